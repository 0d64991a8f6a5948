/*
 * Builds whole avatars from item ids or from hand-made equipment and examines the resulting scene
 * objects. Build and Await run the factory to its end, after which the tests look at which meshes
 * are shown, where bones and accessories hang, and which pictures the skin carries. Broken,
 * oversized and foreign models are added to the AssetLoader under names of their own and worn like
 * any other. The rest covers building under load: work spread over frames, cancellation when a
 * parent goes, and the release of assets.
 */
#include "app/avatar/assembly/AccessoriesPartBuilder.h"
#include "app/avatar/assembly/AvatarFactory.h"
#include "app/avatar/assembly/SkinTextures.h"
#include "app/masterdata/AllMasterdata.h"
#include "engine/animation/SpringBone.h"
#include "engine/animation/SpringBoneColliderGroup.h"
#include "engine/model/Glb.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/Thing.h"
#include "tests/app/avatar/AvatarTest.h"

namespace Zorvan {

namespace {

using namespace Wardrobe;

// As another tool may export it: in centimetres, with every bone along its limb.
ModelData WithOtherBones(ModelData model) {
  // Applied on the right of a bone's matrix, this turns and scales the bone's own axes but leaves
  // it where it is.
  const Matrix4 change = Matrix4::Rotate(Quaternion::FromEuler({20, 0, 90})) *
                         Matrix4::Scale(Vector3::One() * 100);
  // Nodes that no mesh uses as a bone keep their place and axes.
  std::set<int> bones;
  for (const ModelNode& node : model.Nodes) bones.insert(node.Bones.begin(), node.Bones.end());
  std::vector<Matrix4> places;
  for (int i = 0; i < std::ssize(model.Nodes); ++i) {
    // Places in the whole model, collected for all nodes before any is changed: a node's new local
    // values depend on the new place of its parent as well as its own.
    places.push_back(model.MatrixOf(i));
    if (bones.contains(i)) places.back() = places.back() * change;
  }
  for (int i = 0; i < std::ssize(model.Nodes); ++i) {
    ModelNode& node = model.Nodes[i];
    // Undoes the parent's new place, so a plain node below a changed bone still ends up where it
    // was.
    const Matrix4 local = node.Parent < 0 ? places[i] : places[node.Parent].Inverse() * places[i];
    local.Decompose(node.Position, node.Rotation, node.Scale);
  }
  for (MeshData& mesh : model.Meshes) {
    // Skinning multiplies the bone by its bind pose. With (place * change) * (inverse change *
    // pose) the change cancels out, and the mesh looks the same at rest.
    for (Matrix4& pose : mesh.BindPoses) pose = change.Inverse() * pose;
  }
  return model;
}

class AvatarFactoryTest : public AvatarTest {
 protected:
  Ref<SceneObject> Build(const Avatar& avatar, SceneObject* parent = nullptr) {
    return Await(AvatarFactory::CreateAvatarAsync(avatar, parent));
  }
};

TEST_F(AvatarFactoryTest, EveryPartOfTheCityFitsTheBody) {
  std::vector<std::int32_t> items;
  const AllMasterdata& master = DemoContent()->Master();
  for (const auto& row : master.MasterAvatarBodyParts) items.push_back(row.ItemId);
  for (const auto& row : master.MasterAvatarCostumes) items.push_back(row.ItemId);
  for (const auto& row : master.MasterAvatarAccessories) items.push_back(row.ItemId);
  for (const std::int32_t item : items) {
    const Ref<SceneObject> model = Build(Wearing({item}));
    for (const auto* mesh : model->AllInChildren<SkinnedMeshRenderer>()) {
      // Each bone that the mesh really uses must have been found on the body; unused ones may stay
      // empty.
      for (const auto bone : mesh->GetMesh()->UsedBones()) EXPECT_TRUE(mesh->Bones[bone]) << item;
    }
    // An accessory that found no attach point would be left here.
    for (const SceneObject* child : model->Children()) {
      // Instances carry "(Clone)" in their names, and the shadow is the only one that belongs
      // directly below the model.
      EXPECT_TRUE(!child->Name().ends_with("(Clone)") || child->Name() == "Shadow(Clone)") << item;
    }
    Destroy(model);
  }
}

TEST_F(AvatarFactoryTest, PartsReplaceAndHideWhatTheyCover) {
  // Also below a parent that is hidden, turned and away from the origin.
  SceneObject* parent = SceneObject::Create("holder");
  parent->SetPositionAndRotation({30, 2, -8}, Quaternion::FromEuler({0, 70, 0}));
  // Hidden while the model is built and shown only afterwards, so the build can't depend on an
  // active parent.
  parent->SetActive(false);
  const auto model = Build(Wearing({Twintails, Hoodie, Skirt, CatEars, Beret, DarkSkin}), parent);
  parent->SetActive(true);

  EXPECT_EQ(model->LocalPosition(), Vector3());
  EXPECT_EQ(Shown(model, "hair_obj")->Owner()->Parent()->Name(), "head_GP");
  EXPECT_FALSE(model->FindDescendant("hair_obj_base")->IsActiveSelf());
  // The hoodie hides torso and arms and the skirt hides the hips, while the legs stay in sight.
  EXPECT_FALSE(Shown(model, "torso_obj") || Shown(model, "arm_obj") || Shown(model, "hip_obj"));
  EXPECT_TRUE(Shown(model, "tops_obj") && Shown(model, "leg_obj"));
  EXPECT_FALSE(model->FindDescendant("beret(Clone)")->GetInChildren<Renderer>());
  EXPECT_EQ(model->FindDescendant("beret(Clone)")->Parent()->Name(), "head_attach");
  EXPECT_NE(PictureOf(model, "hed")->Name.find("hed_003"), std::string::npos);
  EXPECT_NE(PictureOf(model, "bdy")->Name.find("bdy_003"), std::string::npos);
  // The undressed avatar must not have this skin, or the two checks above would prove nothing.
  EXPECT_EQ(PictureOf(Build(Wearing({})), "hed")->Name.find("hed_003"), std::string::npos);

  // The hair's own bones lie exactly where its model has them.
  SceneObject* loose =
      AssetLoader::Current().Load<Thing>("avatar/hair/twintails_brown")->Instantiate();
  // Taken from an instance of the hair alone, as the measure for the bone that was moved onto the
  // body.
  const SceneObject* tail = loose->Get<SpringBone>()->RootBones[0];
  const SceneObject* worn = model->FindDescendant(tail->Name());
  EXPECT_LT(Vector3::Distance(worn->LocalPosition(), tail->LocalPosition()), 1e-4f);
  // The spring has to point to the bone inside this model and not to the one in the file's own
  // instance.
  EXPECT_EQ(model->FindChild("spring_root")->Get<SpringBone>()->RootBones[0].Get(), worn);
}

TEST_F(AvatarFactoryTest, WhatIsLostIsLeftOutAndHidesNothing) {
  for (const int item : {Hoodie, Beret, Cat}) Spoil(item);
  const auto model = Build(Wearing({Hoodie, Skirt, Beret}));
  // The hoodie is lost, so torso and arms must stay. The skirt loads and still hides the hips.
  EXPECT_FALSE(Shown(model, "tops_obj"));
  EXPECT_TRUE(Shown(model, "torso_obj") && Shown(model, "arm_obj") && Shown(model, "hair_obj"));
  EXPECT_FALSE(Shown(model, "hip_obj"));
  // One failure each for the hoodie and the beret; the cat is spoilt too but not worn here. The
  // exchange also empties the list for the next count.
  EXPECT_EQ(std::exchange(App().Failures, {}).size(), 2u);

  EXPECT_TRUE(Shown(Build(Wearing({Cat})), "torso_obj"));
  EXPECT_EQ(std::exchange(App().Failures, {}).size(), 1u);
}

TEST_F(AvatarFactoryTest, AGarmentWithBonesOfAnotherMakeSitsAndMovesAlike) {
  AssetLoader& files = AssetLoader::Current();
  const auto hoodie = files.Load<std::string>("avatar/tops/hoodie.glb");
  files.AddFile("foreign.glb", WriteGlb(WithOtherBones(ReadGlb(*hoodie))));
  static const MasterAvatarCostume foreign{.Category = 3, .AssetId = "foreign"};
  AvatarEquipData data(Wearing({}));
  // Added to the equipment directly, because the row exists only here and has no item id that
  // Wearing could take.
  data.EquipItems.push_back({MasterAvatarPartData(foreign), {}});
  const Ref<SceneObject> worn[] = {
      Build(Wearing({Hoodie}), SceneObject::Create("one")),
      Await(AvatarFactory::CreateAvatarAsync(data, SceneObject::Create("other")))};
  // At 0 only the rest pose is compared. The raised arm then shows whether the vertices follow
  // their bones in the same way too.
  for (const float turn : {0, 60}) {
    Bounds bounds[2];
    for (int i = 0; i < 2; ++i) {
      SceneObject* arm = worn[i]->FindDescendant("upper_arm_L");
      ASSERT_TRUE(arm);
      arm->SetLocalRotation(Quaternion::FromEuler({0, 0, turn}));
      bounds[i] = Shown(worn[i], "tops_obj")->PosedBounds();
    }
    EXPECT_LT((bounds[0].Center - bounds[1].Center).Length(), 1e-3f) << turn;
    EXPECT_LT((bounds[0].Extents - bounds[1].Extents).Length(), 1e-3f) << turn;
  }
}

TEST_F(AvatarFactoryTest, BonesAndCollidersThatTheBodyLacksAreLeftBehind) {
  AssetLoader::Current().AddFile("body.thing", "object hips\n  object head\n");
  for (const char* part : {"cape.thing", "veil.thing"}) {
    // The body has head but neither strand nor tail. Strand can move over along with the head it
    // hangs on, while tail and the tip below it have nowhere to go.
    AssetLoader::Current().AddFile(part, R"(
object head
  SpringBoneColliderGroup
  object strand
object tail
  SpringBoneColliderGroup
  object tip
object cloth
  SkinnedMeshRenderer bones=head;strand;tip rootBone=tail
SpringBone rootBones=strand colliderGroups=tail;head
)");
  }
  // The last row has a category of 99 and names a file that was never added; the other two must be
  // built regardless.
  static const MasterAvatarCostume cape{.Category = 3, .AssetId = "cape", .ExclusionBodyId = "#"},
      veil{.Category = 4, .AssetId = "veil"}, unknown{.Category = 99, .AssetId = "missing"};
  AvatarEquipData data(Wearing({}));
  data.BodyAssetPath = "body";
  for (const auto* row : {&cape, &veil, &unknown})
    data.EquipItems.push_back({MasterAvatarPartData(*row), {}});
  const auto model = Await(AvatarFactory::CreateAvatarAsync(data, nullptr));

  SceneObject* head = model->FindChild("hips/head");
  const SkinnedMeshRenderer& cloth = *Shown(model, "cloth");
  EXPECT_EQ(cloth.Bones[0], head);
  EXPECT_EQ(cloth.Bones[1]->Parent(), head);
  // Bones without a place on the body become empty slots, so the ones before them keep their index
  // for the mesh.
  EXPECT_FALSE(cloth.Bones[2] || cloth.RootBone);
  // Both parts bring a group on head and one on tail, four in all. Those on tail are dropped, and
  // head gets one instead of two.
  EXPECT_EQ(model->AllInChildren<SpringBoneColliderGroup>().size(), 1u);
  const auto& groups = model->GetInChildren<SpringBone>()->ColliderGroups;
  // The lost tail leaves a gap in the list, and head stays second as in the file.
  EXPECT_FALSE(groups[0]);
  EXPECT_EQ(groups[1]->Owner(), head);
}

TEST_F(AvatarFactoryTest, AGiftsPhotoIsOnItsOwnShirtAlone) {
  const Color32 red{255, 0, 0, 255};
  Give(PhotoShirt, "gift", red);
  const Box<ItemDetails> gift = Own().ItemInventory.TryGetItemByItemId("gift");
  Avatar avatar = Wearing({PhotoShirt});
  // The photo belongs to this worn part and not to the item, so another shirt with the same id
  // knows nothing of it.
  avatar.AvatarParts.Edit()[0].ItemDetails =
      AvatarPartItemDetails{.GiftedItemInfo = gift->GiftedItemInfo};
  const auto printed = Build(avatar);
  const auto plain = Build(Wearing({PhotoShirt}));
  EXPECT_EQ(PictureOf(printed, "photo_tshirt_base")->GetPixel(1, 1), red);
  // The shirt's picture has its own size, whatever the photo's; this one was 600 wide.
  EXPECT_EQ(PictureOf(printed, "photo_tshirt_base")->Width(), 512);
  // Compares the pictures themselves: a print written into the texture that all these shirts share
  // would show on the plain one as well.
  EXPECT_NE(PictureOf(plain, "photo_tshirt_base"), PictureOf(printed, "photo_tshirt_base"));
}

TEST_F(AvatarFactoryTest, ACrowdIsBuiltOverSeveralFramesAndThoseWhoLeaveEndQuietly) {
  const Avatar avatar = *Own().Avatar;
  // Built first and held to the end, so the assets stay loaded and the crowd's frames go into
  // making models.
  const auto first = Build(avatar);
  std::vector<Ref<SceneObject>> places;
  std::vector<Task<Ref<SceneObject>>> builds;
  for (int i = 0; i < 40; ++i) {
    places.emplace_back(SceneObject::Create("place"));
    builds.push_back(AvatarFactory::CreateAvatarAsync(avatar, places.back()));
  }
  // Some half-dressed, some without a body yet.
  for (int i = 1; i < 40; i += 3) Destroy(places[i]);
  App().Frames(5);
  // Had all been made in one go, none would be pending by now.
  EXPECT_GT(std::ranges::count_if(builds, [](const auto& one) { return one.IsPending(); }), 10);
  App().Frames(40);
  for (int i = 0; i < 40; ++i) {
    // A destroyed place reads as empty here. Its build has to end as canceled and not as failed.
    EXPECT_EQ(builds[i].Status(), places[i] ? TaskStatus::Succeeded : TaskStatus::Canceled) << i;
  }
}

// Of a crowd that came so, each one would hold up the frame.
TEST_F(AvatarFactoryTest, NobodyWearsAHouse) {
  ModelData house = ReadGlb(*AssetLoader::Current().Load<std::string>("avatar/tops/hoodie.glb"));
  MeshData& walls = house.Meshes[0];
  // 70,000 triangles. The added indices are all 0, so they draw nothing; it is their number that
  // matters.
  walls.Indices.resize(70'000 * 3);
  walls.SubMeshes = {{0, static_cast<std::uint32_t>(walls.Indices.size())}};
  walls.FarSubMeshes.clear();
  AssetLoader::Current().AddFile("house.glb", WriteGlb(house));
  static const MasterAvatarCostume asTop{.Category = 3, .AssetId = "house"};
  AvatarEquipData data(Wearing({}));
  data.EquipItems.push_back({MasterAvatarPartData(asTop), {}});
  // The garment is refused and reported as one failure, and the avatar is built without it.
  EXPECT_FALSE(Shown(Await(AvatarFactory::CreateAvatarAsync(data, nullptr)), "tops_obj"));
  EXPECT_EQ(std::exchange(App().Failures, {}).size(), 1u);

  // The same model as a body: since an avatar can't do without one, the usual body has to step in,
  // as its torso shows.
  data.BodyAssetPath = "house";
  data.EquipItems.clear();
  EXPECT_TRUE(Shown(Await(AvatarFactory::CreateAvatarAsync(data, nullptr)), "torso_obj"));
}

// However long others take to make: here each takes 30 ms.
TEST_F(AvatarFactoryTest, AFrameMakesWhatItHasTimeFor) {
  // Qualified, because the fixture's own App() hides the class of that name.
  Clock& clock = Zorvan::App::Current().Time();
  for (int frame = 0; frame < 2; ++frame) {
    int made = 0;
    // After one piece, at 30 ms, there is time left; after the second, at 60 ms, there is none.
    // The limit of 10 ends the loop should time never run out.
    for (; made < 10 && Thing::IsTimeLeft(); ++made) clock.Advance(0.03);
    EXPECT_EQ(made, 2);
    // The next frame brings a fresh allowance, so the second round has to reach 2 again.
    App().Frames(1);
  }
}

TEST_F(AvatarFactoryTest, AssetsGoWithTheirModel) {
  const auto model = Build(Wearing({Hoodie}));
  // Only a weak pointer is kept, so if the asset is still there on the next line, the model is
  // what holds it.
  const std::weak_ptr<Thing> hoodie = AssetLoader::Current().Load<Thing>("avatar/tops/hoodie.glb");
  EXPECT_FALSE(hoodie.expired());
  Destroy(model);
  // Gives the destruction time to take effect before the asset is looked for.
  App().Frames(2);
  EXPECT_TRUE(hoodie.expired());
}

// Needs no guest in the city, since only names are compared.
class AvatarNamesTest : public AppTest {};

TEST_F(AvatarNamesTest, AttachPointsAndSkinPicturesGoByName) {
  using enum EnumAttachCategory;
  // The name has to begin with the category: "backhand_attach_L" counts as Back, while
  // "forehead_attach" is no Head. For ears the side must come last, so "ear_L_attach" doesn't fit,
  // but its case is free, as in "EarAttach_l".
  for (const auto& [name, category, fits] :
       std::vector<std::tuple<std::string, EnumAttachCategory, bool>>{
           {"head_attach_01", Head, true},
           {"forehead_attach", Head, false},
           {"Headattach", Head, false},
           {"backhand_attach_L", Back, true},
           {"ear_attach_L", Ear_L, true},
           {"ear_attach_L", Ear_R, false},
           {"EarAttach_l", Ear_L, true},
           {"ear_L_attach", Ear_L, false}}) {
    EXPECT_EQ(AccessoriesPartBuilder::IsMatch(*SceneObject::Create(name), category), fits) << name;
  }
  // The folder is dropped, skn gives way to the part's own short name, which also becomes the new
  // folder, and _col is added.
  EXPECT_EQ(SkinTextures::BasePartKey("skn/ch004_skn_003", "bdy"), "bdy/ch004_bdy_003_col");
  Material eye("Toon", "eye");
  // Without a picture there is no name to derive a key from, so the result is empty.
  EXPECT_FALSE(SkinTextures::FacePartKey("ch004_skn_003", eye));
  eye.SetMainTexture(std::make_shared<Texture>(1, 1));
  // The first name already has a skin number, 002, which is replaced; the second has none and gets
  // 003 inserted. Both end up with the same key.
  for (const char* picture : {"ch004_eye_001_002_col", "ch004_eye_001_col"}) {
    eye.MainTexture()->Name = picture;
    EXPECT_EQ(SkinTextures::FacePartKey("ch004_skn_003", eye), "ch004_eye_001_003_col");
  }
}

}  // namespace

}  // namespace Zorvan
