/*
 * Builds a small lantern from a model and a few lines of text, all kept in memory, and checks what
 * becomes of it as an object, in a scene and as a clone. The fixture puts the files into the
 * loader and registers the components that the text names; the tests add or replace files, make
 * the thing and look at its parts. Links are filled before hooks run, and a part that lacks a
 * needed link is dropped. Faults are either thrown or gathered in Failures.
 */
#include "engine/assets/AssetError.h"
#include "engine/core/SceneManager.h"
#include "engine/graphics/Texture.h"
#include "engine/model/Glb.h"
#include "engine/model/Model.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "engine/record/Enum.h"
#include "engine/render/LODGroup.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/scene/ComponentKinds.h"
#include "engine/scene/DataAsset.h"
#include "engine/scene/Thing.h"
#include "tests/support/AppTest.h"
#include "tests/support/Near.h"

namespace Zorvan {
namespace {

NUMBER_ENUM(Fuel, (Oil, 0), (Wax, 1));

struct Lantern : Component {
  void OnCreate() override {
    WasLinked = Flame.Get() != nullptr;
    // Counts itself too, so in a scene with two lanterns even the first hook to run gives 2,
    // provided both were made before it.
    Others = App::Current().Scenes().FindAll<Lantern>(true).size();
  }

  TUNED(Color, Glow, Color::White());
  TUNED(Fuel, Burns, Fuel::Oil);
  TUNED(std::vector<Vector3>, Hooks, {});
  TUNED(std::shared_ptr<Thing>, Smoke, nullptr);
  // Needed: a Lantern without a Flame is left out and reported, whereas Handle may stay empty.
  ELEMENT(SceneObject, Flame);
  OPTIONAL_ELEMENT(BoxCollider, Handle);
  OPTIONAL_ELEMENT_LIST(SceneObject, Moth);
  bool WasLinked = false;
  std::size_t Others = 0;
};

// Next is needed and Ring is not, so a lost link takes along the one that points to it but only
// shortens a Ring.
struct ChainLink : Component {
  ELEMENT(ChainLink, Next);
  OPTIONAL_ELEMENT_LIST(ChainLink, Ring);
};

struct Weather : DataAsset<Weather> {
  struct Cloud {
    float Height = 0;
  };
  // A field is written with set, as in set tint=0,0,2, while a line that starts with the group's
  // name adds one more entry to its vector.
  static Fields<Weather> FieldList() {
    return Fields<Weather>()
        .Field("tint", &Weather::Tint)
        .Group("cloud", &Weather::Clouds, Fields<Cloud>().Field("height", &Cloud::Height));
  }

  Color Tint;
  std::vector<Cloud> Clouds;
};

class ThingTest : public AppTest {
 protected:
  ThingTest() : AppTest({.IsWatched = true}) {
    // Text finds a component by the name given here, so this has to come before anything is made.
    ComponentKinds::Add<Lantern>("Lantern");
    ComponentKinds::Add<ChainLink>("ChainLink");
    ModelData model{.Setup = "node Flame tag=Hot\n"};
    const int cube = model.Add(Mesh::Cube()->Data());
    const int paper = model.Add(ModelMaterial{.Name = "paper", .Shader = "Unlit"});
    // Level 1 goes in before level 0, so the order of the levels must come from the names.
    model.Add(ModelNode{.Name = "shade_LOD1", .Mesh = cube, .Materials = {paper}});
    model.Add(ModelNode{.Name = "shade_LOD0", .Mesh = cube, .Materials = {paper}});
    const int flame = model.Add(ModelNode{.Name = "Flame", .Position = {0, 1, 0}});
    // COL_ turns the mesh into a collider that isn't drawn, with its layer taken from the extras.
    model.Add(ModelNode{.Name = "COL_shade", .Mesh = cube, .Extras = {{"layer", "Sensor"}}});
    // TRG_ makes a trigger without a mesh: a unit box scaled by 2 around y = 5 reaches from 4 to
    // 6.
    model.Add(ModelNode{.Name = "TRG_warm", .Position = {0, 5, 0}, .Scale = {2, 2, 2}});
    MeshData skinned = Mesh::Cube()->Data();
    skinned.Skin.resize(skinned.Positions.size());
    skinned.BindPoses.resize(1);
    model.Add(ModelNode{.Name = "tassel", .Mesh = model.Add(skinned), .Bones = {flame}});
    model.Animations = {{"Rest", {}, {}},
                        {"Flicker", {{"Flame", TrackKind::Scale, "", {2}, {1, 1, 1}}}, {}}};
    Assets.AddFile("Things/Lantern.glb", Glb = WriteGlb(model));
    // A lone 4 among the Hooks stands for 4,4,4. The layer on the root passes on to Moth, which
    // names none.
    Assets.AddFile("Things/Lantern.thing",
                   "root model=Things/Lantern layer=Npc\n"
                   "Lantern Glow=#ff0000 Burns=Wax Hooks=1,2,3;4 Smoke=@Things/Smoke\n"
                   "node Flame\n  object Moth\n  object Moth active=false\n");
    Assets.AddFile("Things/Smoke.thing", "object puff\n");
  }

  SceneObject* Make(const std::string& key) { return Assets.Load<Thing>(key)->Instantiate(); }
  // Puts each text under the same key, so a text that names Bad contains itself. Gives the message
  // of what was thrown, or none.
  std::string FaultOf(const std::string& text) {
    Assets.AddFile("Bad.thing", text);
    try {
      Make("Bad");
    } catch (const std::runtime_error& error) {
      return error.what();
    }
    return "none";
  }

  AssetLoader& Assets = AssetLoader::Current();
  std::string Glb;
};

TEST_F(ThingTest, AThingIsWholeBeforeItsFirstHook) {
  // The ending asked for needn't be that of the file: .prefab finds Lantern.thing.
  SceneObject* object = Make("Things/Lantern.prefab");
  EXPECT_EQ(object->Name(), "Lantern(Clone)");
  const Lantern& lantern = *Ref(object->Get<Lantern>());
  EXPECT_TRUE(lantern.WasLinked);
  EXPECT_EQ(*lantern.Glow, Color(1, 0, 0));
  EXPECT_EQ(*lantern.Burns, Fuel::Wax);
  EXPECT_EQ(*lantern.Hooks, (std::vector<Vector3>{{1, 2, 3}, {4, 4, 4}}));
  EXPECT_EQ((*lantern.Smoke)->Name(), "Smoke");
  EXPECT_EQ(lantern.Flame->Tag, "Hot");
  EXPECT_FALSE(lantern.Handle);
  ASSERT_EQ(lantern.Moth.size(), 2u);
  EXPECT_FALSE(lantern.Moth[1]->IsActive());
  EXPECT_EQ(lantern.Moth[0]->Layer, Layers::NameToLayer("Npc"));
}

TEST_F(ThingTest, AModelsNamesMakeCollidersAndLevels) {
  SceneObject* object = Make("Things/Lantern");
  // The ray starts at y = 10 and meets the trigger's top at 6 before the cube's at 0.5, yet the
  // cube is expected first: the list isn't sorted by distance.
  const auto hits = Physics::RaycastAll({{0, 10, 0}, Vector3::Down()});
  ASSERT_EQ(hits.size(), 2u);
  EXPECT_NEAR(hits[0].Point.Y, 0.5, 0.001);
  EXPECT_EQ(hits[0].Collider->Owner()->Layer, Layers::NameToLayer("Sensor"));
  EXPECT_FALSE(hits[0].Collider->Get<Renderer>());
  EXPECT_NEAR(hits[1].Point.Y, 6, 0.001);
  EXPECT_TRUE(hits[1].Collider->IsTrigger);
  const std::vector<LOD>& levels = Ref(object->GetInChildren<LODGroup>())->LODs();
  ASSERT_EQ(levels.size(), 2u);
  EXPECT_EQ(levels[0].Renderers.at(0)->Name(), "shade_LOD0");
  EXPECT_EQ(Assets.Load<AnimationClip>("Things/Lantern#Flicker")->Length(), 2);
}

TEST_F(ThingTest, AppsShareMeshesButNotMaterials) {
  const auto thing = Assets.Load<Thing>("Things/Lantern.glb");
  const auto *one = thing->Instantiate()->GetInChildren<MeshRenderer>(),
             *two = Make("Things/Lantern")->GetInChildren<MeshRenderer>();
  EXPECT_EQ(one->SharedMaterial(), two->SharedMaterial());
  const AppDriver other;
  // Current() is now the loader of the other app, while Assets still refers to the first one's.
  AssetLoader::Current().AddFile("Things/Lantern.glb", Glb);
  const auto* theirs = AssetLoader::Current()
                           .Load<Thing>("Things/Lantern")
                           ->Instantiate()
                           ->GetInChildren<MeshRenderer>();
  EXPECT_EQ(theirs->GetMesh(), one->GetMesh());
  EXPECT_NE(theirs->SharedMaterial(), one->SharedMaterial());
}

TEST_F(ThingTest, ASceneNestsThingsAndChangesThem) {
  // Handle names a path from the scene's top, and post comes only later in the text and is
  // inactive, so the link can't be found until the later objects are there.
  Assets.AddFile("Areas/Yard.scene",
                 "object first thing=Things/Lantern at=5,0,0 turn=0,90,0\n"
                 "  set Lantern Glow=#00ff00 Handle=post/grip\n"
                 "object second thing=Things/Lantern\n"
                 "object post active=false\n  object grip\n    BoxCollider size=1,2,3\n");
  Thing::ServeScenes();
  const Task<> load = GetApp().Scenes().LoadAsync("Areas/Yard", SceneMode::Additive);
  Until([&] { return !load.IsPending(); }, "the scene");
  load.Result();
  const std::vector<SceneObject*> roots = GetApp().Scenes().Find("Yard")->Roots();
  ASSERT_EQ(roots.size(), 3u);
  const Lantern& first = *Ref(roots[0]->Get<Lantern>());
  EXPECT_EQ(*first.Glow, Color(0, 1, 0));
  EXPECT_EQ(first.Handle->Size, (Vector3{1, 2, 3}));
  EXPECT_EQ(first.Others, 2u);
  // Flame stands 1 above the lantern, on the axis it is turned about, so the quarter turn leaves
  // it at 5,1,0.
  EXPECT_TRUE(IsNear(first.Flame->Position(), {5, 1, 0}));
  EXPECT_EQ(roots[1]->Get<Lantern>()->Flame->Parent(), roots[1]);
  EXPECT_FALSE(roots[2]->IsActive());
}

TEST_F(ThingTest, AFaultNamesItsFileAndLineAndLeavesNothing) {
  // Each of Bomb0 to Bomb6 holds ten of the next and Bomb7 is empty, so a few short files ask for
  // 10 + 100 + ... + 10,000,000 objects, over eleven million. None of them contains itself, so
  // only a limit on the number can stop it.
  for (int i = 0; i < 8; ++i) {
    std::string lines;
    for (int j = 0; j < 10 && i < 7; ++j)
      lines += "object x thing=Bomb" + std::to_string(i + 1) + "\n";
    Assets.AddFile("Bomb" + std::to_string(i) + ".thing", lines);
  }
  const std::pair<const char*, const char*> cases[] = {
      {"node ghost\n", "no node \"ghost\""},
      {"set Lantern\n", "has no Lantern"},
      {"root model=Nothing\n", "there is no asset \"Nothing\""},
      {"object a thing=Bad\n", "needs itself"},
      {"root thing=Bomb0\n", "too many objects"}};
  for (const auto& [text, message] : cases) {
    const std::string fault = FaultOf(text);
    EXPECT_NE(fault.find(message), std::string::npos) << fault;
    EXPECT_TRUE(GetApp().Scenes().Active()->Roots().empty());
  }
}

// An app of yesterday visits a city of today, or one that means it harm.
TEST_F(ThingTest, WhatMeansNothingIsLeftOutAndTheRestStands) {
  // Each text has one thing in it that can't be used and a BoxCollider of size 1,2,3 that must
  // come through all the same; beside it stands part of the expected message.
  const std::pair<const char*, const char*> cases[] = {
      {"Lamp\nBoxCollider size=1,2,3\n", "line 1: unknown kind \"Lamp\""},
      {"object grip\n  BoxCollider size=1,2,3\nobject a thing=Things/Lantern\n  set Lamp oil=3\n",
       "line 4: unknown kind \"Lamp\""},
      {"BoxCollider bounces=true size=1,2,3\n",
       "line 1: \"bounces\" of BoxCollider can't be set to \"true\""},
      {"BoxCollider center=far size=1,2,3\n", "can't be set to \"far\""},
      {"object a\n  Lantern\nBoxCollider size=1,2,3\n", "line 2: Lantern has no part \"Flame\""},
      {"ParticleSystem maxParticles=2000000000\nBoxCollider size=1,2,3\n", "to \"2000000000\""},
      {"BoxCollider\n  spring force=2\n  set size=1,2,3\n", "line 2: \"spring\" says nothing"},
      {"BoxCollider enabled=perhaps size=1,2,3\n", "can't be set to \"perhaps\""},
      {"object board ui=LaterBoard\n  BoxCollider size=1,2,3\n", "line 1: \"ui\""},
      {"object a at=nan\n  BoxCollider size=1,2,3\n", "line 1: \"at\""},
      {"object a layer=Nowhere\n  BoxCollider size=1,2,3\n", "line 1: \"layer\""}};
  for (std::size_t i = 0; i < std::size(cases); ++i) {
    SCOPED_TRACE(cases[i].first);
    const std::string key = "Later" + std::to_string(i);
    Assets.AddFile(key + ".thing", cases[i].first);
    const SceneObject* thing = Make(key);
    ASSERT_EQ(Failures.size(), 1u);
    EXPECT_NE(Failures[0].find("\"" + key + "\", "), std::string::npos) << Failures[0];
    EXPECT_NE(Failures[0].find(cases[i].second), std::string::npos) << Failures[0];
    const auto* lantern = thing->GetInChildren<Lantern>();
    // A Lantern is either whole or absent: an unknown kind set on it doesn't cost it its Flame.
    EXPECT_TRUE(!lantern || lantern->WasLinked);
    const BoxCollider& box = *Ref(thing->GetInChildren<BoxCollider>());
    EXPECT_EQ(box.Size, (Vector3{1, 2, 3}));
    EXPECT_TRUE(box.IsEnabled());
    Failures.clear();
  }
}

TEST_F(ThingTest, WhatCantBeReadIsLeftOutWithAllThatNamesIt) {
  Assets.AddFile("Things/Lost.glb", "no model");
  // Replaces the file of the fixture, so the Smoke that the lantern names can't be built and stays
  // null.
  Assets.AddFile("Things/Smoke.thing", "root model=Nothing\n");
  Assets.AddFile("Areas/Yard.thing",
                 "object lamp thing=Things/Lantern\n  set Lantern Handle=pole/grip\n"
                 "object pole model=Things/Lost\n  object grip\n    BoxCollider\n"
                 "object post\n");
  SceneObject* yard = Make("Areas/Yard");
  ASSERT_EQ(yard->Children().size(), 2u);
  const Lantern& lantern = *Ref(yard->GetInChildren<Lantern>());
  EXPECT_TRUE(lantern.Flame);
  // The grip went with the pole, whose model can't be read. Handle is optional, so the link is
  // emptied and the Lantern survives.
  EXPECT_FALSE(lantern.Handle);
  EXPECT_FALSE(*lantern.Smoke);
  ExpectFailures(2);
}

TEST_F(ThingTest, WhatIsLeftOutTakesAllAlongThatNeedIt) {
  // With this many, one nested call per link could exhaust the stack.
  constexpr int Links = 20000;
  std::string text = "object Ring\n  ChainLink Next=Ring\n";
  for (int i = 0; i < Links; ++i) {
    const std::string next = "object l" + std::to_string(i + 1) + "\n  ChainLink Next=l";
    // l1 needs l2 and so on up to l20000, which needs an l20001 that isn't there. The loss starts
    // at that end and runs back to l1, and from there to the second Ring; the first needs only
    // itself.
    text += next + std::to_string(i + 2) + "\n";
  }
  // One that can hold others, at the end of a chain that can't.
  text += "object Ring\n  ChainLink Next=l1\n";
  Assets.AddFile("Chain.thing", text);
  const SceneObject* chain = Make("Chain");
  const std::vector<ChainLink*> whole = chain->AllInChildren<ChainLink>(true);
  ASSERT_EQ(whole.size(), 1u);
  EXPECT_EQ(whole[0]->Next, whole[0]);
  ASSERT_EQ(whole[0]->Ring.size(), 1u) << "without a gap for what was left out";
  EXPECT_EQ(whole[0]->Ring[0], whole[0]);
  EXPECT_GE(Failures.size(), std::size_t{Links});
  Failures.clear();
}

TEST_F(ThingTest, ACloneRefersToItsOwnPartsAndLacksWhatWasDestroyed) {
  SceneObject* original = Make("Things/Lantern");
  original->SetPosition({3, 0, 0});
  // Changed after it was made, so the copy has to follow the object as it is now and not the text.
  original->Add<BoxCollider>()->Size = {7, 7, 7};
  Destroy(original->FindChild("TRG_warm"));
  SceneObject* shelf = SceneObject::Create("shelf");
  shelf->SetPosition({0, 9, 0});

  // With true the copy keeps its place in the world; without it, 3,0,0 counts from the shelf at
  // height 9 and gives 3,9,0.
  SceneObject* copy = Clone(*original, shelf, true);
  EXPECT_TRUE(IsNear(copy->Position(), {3, 0, 0}));
  EXPECT_FALSE(copy->FindChild("TRG_warm"));
  EXPECT_EQ(Ref(copy->Get<BoxCollider>())->Size.X, 7);
  const Lantern& lantern = *Ref(copy->Get<Lantern>());
  EXPECT_TRUE(lantern.WasLinked);
  EXPECT_EQ(lantern.Flame->Parent(), copy);
  EXPECT_EQ(*lantern.Burns, Fuel::Wax);
  // References inside the copied tree move over to the copy's own parts, bones included.
  EXPECT_EQ(Ref(copy->GetInChildren<SkinnedMeshRenderer>())->Bones.at(0), lantern.Flame.Get());
  EXPECT_TRUE(IsNear(Clone(*original, shelf)->Position(), {3, 9, 0}));
}

TEST_F(ThingTest, ADataAssetIsReadByItsFields) {
  Assets.AddFile("Rain.data", "set tint=0,0,2\ncloud height=40\ncloud height=60\n");
  const auto rain = Assets.Load<Weather>("Rain.asset");
  EXPECT_EQ(rain->Tint, Color(0, 0, 2));
  ASSERT_EQ(rain->Clouds.size(), 2u);
  EXPECT_EQ(rain->Clouds[1].Height, 60);
  // An unknown field costs only itself: the cloud is still added.
  Assets.AddFile("Hail.data", "cloud weight=1\n");
  EXPECT_EQ(Assets.Load<Weather>("Hail")->Clouds.size(), 1u);
  ExpectFailures(1);
}

TEST_F(ThingTest, ThePicturesOfAThingAreDecodedWhileItIsFetched) {
  const std::string red = Texture(2, 2, {255, 0, 0, 255}).EncodePng();
  for (const std::string name : {"paper", "spare"}) Assets.AddFile(name + ".png", red);
  // Cut inside the PNG header, just after the width, so it starts like a picture but can't be
  // decoded.
  Assets.AddFile("torn.png", red.substr(0, 20));
  const std::string lantern = "root model=Things/Lantern\nMeshRenderer shape=cube\n  material ";
  Assets.AddFile("Red.thing", lantern + "_MainTex=@paper");
  Assets.AddFile("Spare.thing", lantern + "_MainTex=@spare _NightMap=@torn");
  // Goes through LoadAsync, since it is the fetching that decodes the pictures ahead of their use.
  const auto load = [&](const std::string& key) {
    const auto task = Assets.LoadAsync<Thing>(key);
    Until([&] { return !task.IsPending(); }, key);
    return task.Result();
  };
  const auto thing = load("Red");
  // Bytes that are no picture would fail, were they decoded now.
  EXPECT_EQ(DecodeAsset<Texture>("", "paper")->GetPixel(0, 0).R, 255);
  EXPECT_EQ(thing->Instantiate()->Get<Renderer>()->SharedMaterial()->MainTexture()->Name, "paper");

  // The torn picture doesn't fail the thing that names it, only the load of the picture itself.
  load("Spare");
  EXPECT_THROW(Assets.Load<Texture>("torn"), AssetError);
  // This thing is never instantiated, so its picture waits unused; once these steps have passed it
  // is dropped, and the empty bytes would really be decoded.
  Step(11);
  EXPECT_THROW(DecodeAsset<Texture>("", "spare"), AssetError) << "nobody came for it";
}

}  // namespace
}  // namespace Zorvan
