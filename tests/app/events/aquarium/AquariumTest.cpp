/*
 * Builds aquariums from scene text and watches their fish arrive, swim, burst and carry labels.
 * Fill loads the names and captions, sets the manager above the given lines and returns it; the
 * fish arrive over the following frames, so tests wait for them before they touch one. Changes to
 * the scene run inside Mio's app, and where she stands and looks decides which labels appear. The
 * last test checks a plain function without a scene.
 */
#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/events/aquarium/AquariumAssetPool.h"
#include "app/events/aquarium/AquariumManager.h"
#include "app/events/aquarium/AquariumUtils.h"
#include "app/events/aquarium/FishHigh.h"
#include "app/text/UserLanguage.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/nameplates/PlayerNameSwitcher.h"
#include "engine/math/Spline.h"
#include "engine/render/Camera.h"
#include "engine/window/Screen.h"
#include "tests/support/PlaceTest.h"

namespace Zorvan {
namespace {

using ShowMode = PlayerNameSwitcher::ShowMode;

// The root named here is the object that Fill writes below the manager, so the two names have to
// agree.
constexpr const char* Manager =
    "AquariumManager fishConstructorRootList=fishes namePrefs=@aquarium/fish_name.thing "
    "captionPrefs=@aquarium/fish_caption.thing\n";

class AquariumTest : public PlaceTest {
 protected:
  // Lines below "fishes", where the constructors stand.
  AquariumManager* Fill(const std::string& lines, const std::string& around = "") {
    // The manager's line refers to both by label, so they are loaded before the scene text is
    // read.
    for (const char* label : {"aquarium/fish_name", "aquarium/fish_caption"})
      Mio.Await([=] { return MainSystem::Instance()->RemoteAssets->LoadAssetAsync<Thing>(label); });
    return Mio.In([&] {
      // What is passed as around comes before the fishes and at their level, so fields and labels
      // can refer to those objects by name.
      return Thing::FromFile(Manager + around + "object fishes\n" + lines, "test.thing")
          ->Instantiate()
          ->Get<AquariumManager>();
    });
  }
  void WaitForFish(const AquariumManager* aquarium, std::size_t count) {
    // Waits for the exact number, so the caller has to leave out fish that cannot be loaded.
    Mio.Until([&] { return aquarium->CurrentFishes().size() == count; }, "all fish", 60);
  }
  static std::vector<Ref<FishNamePresenter>> Names(const AquariumManager* aquarium) {
    std::vector<Ref<FishNamePresenter>> names;
    // Passing true also finds presenters that are not active, which the tests of hidden names rely
    // on.
    for (auto* each : aquarium->Owner()->AllInChildren<FishNamePresenter>(true))
      names.push_back(each);
    return names;
  }
  void Choose(ShowMode mode) {
    Mio.In([=] { GlobalUIManager::Current().PlayerNameSwitcher()->Mode.Set(mode); });
  }

  Visitor& Mio = Arrive();
};

TEST_F(AquariumTest, FishComeInTheirOrderAndOnlyTheLostOnesAreLeftOut) {
  const AquariumManager* aquarium = Fill(R"(  object spawner
    SelfNavigationField
    FishSpawner movementField=.
      fish fishPref=fish/tang amount=2 scaleBiasRange=3
      fish fishPref=fish/never_drawn amount=2
      fish fishPref=fish/clownfish
  object first
    DisplayMovementField
    FishPreplacedConstructor movementField=. prePlacedFishList=unknown;blank
    object unknown active=false
      FishBlank id=kraken
    object blank active=false
      FishBlank id=sardine
)");
  WaitForFish(aquarium, 4);
  std::vector<std::pair<std::string, float>> fish;
  for (const Ref<FishBase>& each : aquarium->CurrentFishes()) {
    fish.emplace_back(each->Id(), each->InstanceIdNormalizeInGroup());
    // The wide scale bias given to the tangs must not make a scale negative.
    EXPECT_GE(each->ScaleRatio(), 0);
  }
  // Preplaced fish come before spawned ones, although their object stands second. Numbers are
  // given before anything is loaded, so lost fish leave gaps. The spawner counts 2 + 2 + 1 = 5:
  // the tangs get 0/5 and 1/5, the two that are never drawn would have had 2/5 and 3/5, and the
  // clownfish gets 4/5 = .8. The sardine is the second of two, hence .5.
  EXPECT_EQ(fish, (std::vector<std::pair<std::string, float>>{
                      {"sardine", .5f}, {"tang", 0}, {"tang", .2f}, {"clownfish", .8f}}));
  // One failure for each id that cannot be loaded, not for each fish: the one with amount 2 is
  // reported once.
  EXPECT_EQ(Mio.Failures.size(), 2u) << testing::PrintToString(Mio.Failures);
  Mio.Failures.clear();

  Mio.In([] {
    AquariumAssetPool& pool = AquariumAssetPool::Instance();
    EXPECT_EQ(pool.GetFishData("tang")->LocalizedName(), "ナンヨウハギ");
    // After this the pool no longer knows the fish that it returned a moment ago.
    pool.Dispose();
    EXPECT_EQ(pool.GetFishData("tang"), nullptr);
  });
}

TEST_F(AquariumTest, WhoLeavesWhileTheFishComeLeavesNothingBehind) {
  const AquariumManager* aquarium = Fill(R"(  SelfNavigationField
  FishSpawner movementField=.
    fish fishPref=fish/tang amount=9
)");
  // Three of nine fish are there, so the aquarium is destroyed while the spawner is still at work.
  Mio.Until([&] { return aquarium->Owner()->AllInChildren<FishHigh>().size() == 3; }, "some fish");
  Mio.In([&] { Destroy(aquarium->Owner()); });
  // Gives what was still under way time to end. Nothing is compared here; the test is about
  // failures that late fish would cause.
  Mio.Step(3);
}

TEST_F(AquariumTest, NamesFollowTheChoiceOfNameplatesAlsoWhenTheyComeLater) {
  // Chosen before there are any fish, so the names have to take up the mode when they are created.
  Choose(ShowMode::ONLY_ME);
  const AquariumManager* aquarium = Fill(R"(  DisplayMovementField
  FishSpawner movementField=.
    fish fishPref=fish/tang amount=2
)");
  WaitForFish(aquarium, 2);
  // Sets the mode and reads the first name right away, without a step in between.
  const auto shown = [&](ShowMode mode) {
    Choose(mode);
    return Names(aquarium)[0]->IsActive();
  };
  EXPECT_FALSE(Names(aquarium)[0]->IsActive());
  for (const auto& [mode, isShown] : {std::pair{ShowMode::ON, true},
                                      {ShowMode::OFF, false},
                                      {ShowMode::OFFICIAL_ME, true},
                                      {ShowMode::ONLY_ME, false}}) {
    EXPECT_EQ(shown(mode), isShown) << static_cast<int>(mode);
  }
  // Both tangs belong to one group, and only the first of them carries the name.
  EXPECT_TRUE(Names(aquarium)[0]->IsEnable());
  EXPECT_FALSE(Names(aquarium)[1]->IsEnable()) << "one name for the whole group";
}

TEST_F(AquariumTest, ANameShowsWhereTheCameraSeesTheFishInTheUsersLanguage) {
  // From here the camera looks along Z past the wall at -2 to the mark at 0. The wall's collider
  // starts disabled, so at first nothing blocks the view.
  Mio.StandAt({0, 0, -8}, 0);
  Mio.Step(1);
  const AquariumManager* aquarium = Fill(R"(  FollowMovementField target=place forceStrength=0
  FishPreplacedConstructor movementField=. prePlacedFishList=fish
  object fish active=false
    FishSmall id=sardine traceTarget=place vfx=vfx infoLabelTrans=mark
)",
                                         R"(object place at=0,2,0
object mark at=0,2,0
object vfx
  MeshRenderer shape=cube
  FishSchoolEffect body=. target=place count=3
object wall at=0,2,-2 layer=BackGroundObject
  BoxCollider enabled=false size=4,4,0.2
)");
  WaitForFish(aquarium, 1);
  const Ref<FishNamePresenter> name = Names(aquarium)[0];
  const auto shows = [&] {
    // Appearing and vanishing take a while, so each look comes after 1.2 seconds.
    Mio.Step(1.2);
    return name->IsAppear();
  };
  EXPECT_TRUE(shows());
  EXPECT_EQ(name->GetInChildren<Text>()->GetText(), "マイワシ");
  // The text has to change at once: no frame passes between the choice of the language and the
  // check.
  Mio.In([] { UserLanguage().Set(SystemLanguage::English); });
  EXPECT_EQ(name->GetInChildren<Text>()->GetText(), "Japanese sardine");

  auto* wall = aquarium->Owner()->FindDescendant("wall")->Get<Collider>();
  Mio.In([&] { wall->SetEnabled(true); });
  EXPECT_FALSE(shows()) << "behind a wall";
  Mio.In([&] { wall->SetEnabled(false); });
  EXPECT_TRUE(shows());
  // The label follows the mark and not the fish, so moving the mark is enough to test distances.
  SceneObject* mark = aquarium->Owner()->FindDescendant("mark");
  const Vector3 eye = Mio.In([] { return Camera::Main()->Owner()->Position(); });
  const Vector3 ahead = Mio.In([] { return Camera::Main()->Owner()->Forward(); });
  // In order: too close to the camera, within reach, too far away, and behind the camera.
  for (const auto& [distance, isShown] :
       {std::pair{.4f, false}, {5.f, true}, {25.f, false}, {-3.f, false}}) {
    Mio.In([&, distance = distance] { mark->SetPosition(eye + ahead * distance); });
    EXPECT_EQ(shows(), isShown) << distance;
  }
}

TEST_F(AquariumTest, APathIsPassedByTheFishsOwnTime) {
  // All fish have lived for 5 seconds and a round takes 4, so they are 5 / 4 = 1.25 rounds along,
  // which is a share of .25. In reverse that becomes 1 - .25 = .75. With the random option the
  // second of four is a quarter further on, at .5.
  const std::tuple<const char*, int, float> cases[] = {
      {"", 0, .25f}, {"isReverse=true", 0, .75f}, {"isRandomAround=true", 1, .5f}};
  for (const auto& [options, index, share] : cases) {
    // The speed ratio of 0 stops the fish's clock.
    const AquariumManager* aquarium =
        Fill(std::string("  PathMovementField path=way aroundBaseTime=4 ") + options +
                 R"(
  FishPreplacedConstructor movementField=. prePlacedFishList=a;b;c;d
  object a active=false
    FishBlank id=tang speedRatio=0 lifeTimeOffset=5
  object b active=false
    FishBlank id=tang speedRatio=0 lifeTimeOffset=5
  object c active=false
    FishBlank id=tang speedRatio=0 lifeTimeOffset=5
  object d active=false
    FishBlank id=tang speedRatio=0 lifeTimeOffset=5
)",
             "object way\n  object p at=0,1,0\n  object q at=4,1,0\n  object r at=4,1,4\n  object "
             "s at=0,1,4\n");
    WaitForFish(aquarium, 4);
    // Half a second of a clock at full speed would move the share by .5 / 4 = .125, far more than
    // the tolerance allows.
    Mio.Step(.5);
    // The same corners as the objects p to s, closed to a loop, so the expected place is computed
    // apart from the fish.
    const Spline way({{0, 1, 0}, {4, 1, 0}, {4, 1, 4}, {0, 1, 4}}, true);
    const Vector3 place = aquarium->CurrentFishes()[index]->Owner()->Position();
    EXPECT_LT(Vector3::Distance(place, way.PositionAt(share)), .01f) << options;
  }
}

TEST_F(AquariumTest, FishTurnBeforeTheGlassAndStayLevel) {
  const AquariumManager* aquarium = Fill(R"(  object spawner at=20,2.5,20
    SelfNavigationField bendStrength=3,0.5 bendOctarve=0.4 bendSpeed=2 limitationForce=5 levelling=1.2
    FishSpawner movementField=. emitterRadius=1 tryAvoidInstancingOverlap=true
      fish fishPref=fish/butterflyfish amount=3
      fish fishPref=fish/boxfish amount=2
)",
                                         R"(object water at=20,2.5,20 tag=OverlapArea
  BoxCollider size=10.7,3.3,3.1 trigger=true
  TankArea areaCollider=. margin=1.3,0.8,0.9
)");
  WaitForFish(aquarium, 5);
  float farthest = 0;
  int steep = 0;
  // 240 steps of a quarter of a second make one minute of swimming.
  for (int i = 0; i < 240; ++i) {
    Mio.Step(.25);
    for (const Ref<FishBase>& fish : aquarium->CurrentFishes()) {
      // Measured from the middle of the water. The limits below are half the size of its box: 10.7
      // / 2 = 5.35, 3.3 / 2 = 1.65 and 3.1 / 2 = 1.55.
      const Vector3 place = fish->Owner()->Position() - Vector3{20, 2.5f, 20};
      EXPECT_LT(std::abs(place.X), 5.35f);
      EXPECT_LT(std::abs(place.Y), 1.65f);
      EXPECT_LT(std::abs(place.Z), 1.55f);
      // A forward vector of length 1 with a height of .85 points about 58 degrees up or down.
      steep += std::abs(fish->Owner()->Forward().Y) > .85f;
      farthest = std::max(farthest, std::abs(place.X));
    }
  }
  EXPECT_LT(steep, 60) << "of 1200 looks: now and then one dives";
  // Fish that stayed in the middle would keep all the limits above, so one of them has to come
  // more than 3 of the 5.35 units out.
  EXPECT_GT(farthest, 3) << "they use their room";
}

TEST_F(AquariumTest, ABurstTakesTenSecondsAndItsEventsPlayTheEffect) {
  const AquariumManager* aquarium = Fill(R"(  PathMovementField path=way
  FishSpawner movementField=.
    fish fishPref=fish/tang
)",
                                         "object way\n  object p\n  object q at=3,0,0\n");
  WaitForFish(aquarium, 1);
  const Ref<FishBase> fish = aquarium->CurrentFishes()[0];
  // A burst does not come at a fixed moment, hence the long limit.
  Mio.Until([&] { return fish->CurrentState() == FishBase::State::Axel; }, "a burst", 600);
  Mio.Step(1);
  EXPECT_GT(fish->AxelRate(), .5f);
  EXPECT_TRUE(fish->GetInChildren<ParticleSystem>()->IsEmitting());
  // The next one may begin right behind it.
  const double begin = Mio.GetApp().Time().GameTime();
  Mio.Until([&] { return fish->CurrentState() == FishBase::State::Move; }, "its end", 20);
  // One second of the ten had passed when the clock was read, which leaves 9; the tolerance covers
  // the length of frames.
  EXPECT_NEAR(Mio.GetApp().Time().GameTime() - begin, 9, .2);
  EXPECT_EQ(fish->AxelRate(), 0);
  EXPECT_FALSE(fish->GetInChildren<ParticleSystem>()->IsEmitting());
}

TEST_F(AquariumTest, ACaptionOpensForWhoStandsBeforeTheStand) {
  const AquariumManager* aquarium = Fill(R"(  DisplayMovementField
  FishDisplayConstructor movementField=. prePlacedFishList=stand
  object stand active=false at=6,0,0
    FishDisplay id=seahorse anchor=turning rotateSpeed=90
    SphereCollider radius=2 trigger=true
    object turning
)");
  WaitForFish(aquarium, 1);
  Visitor& riku = Arrive({.Name = "リク"});
  const auto* caption = aquarium->Owner()->GetInChildren<FishCaptionPresenter>(true);
  // One unit from the stand and well inside its sphere of radius 2, but it is Mio's app that is
  // asked for the caption.
  riku.WalkTo({5, 0, 0});
  Mio.Step(1);
  EXPECT_FALSE(caption->IsAppear()) << "somebody else stands there";
  Mio.WalkTo({6, 0, -1});
  Mio.Step(.5);
  EXPECT_TRUE(caption->IsAppear());
  // Her feet are 1.7 from the centre and so inside the sphere of radius 2. At that distance it
  // reaches only about 1.05 high, since 1.7² + 1.05² is close to 4.
  Mio.WalkTo({6, 0, -1.7f});
  Mio.Step(.5);
  EXPECT_TRUE(caption->IsAppear()) << "only the head is outside";
  Mio.WalkTo({0, 0, 0});
  Mio.Step(.5);
  EXPECT_FALSE(caption->IsAppear());
}

TEST_F(AquariumTest, LabelsCanBeReadInAWindowOfAnyShape) {
  const AquariumManager* aquarium = Fill(R"(  FollowMovementField target=place forceStrength=0
  FishPreplacedConstructor movementField=. prePlacedFishList=fish
  FishDisplayConstructor movementField=. prePlacedFishList=stand
  object fish active=false
    FishSmall id=sardine traceTarget=place vfx=vfx infoLabelTrans=place
  object stand active=false at=6,0,0
    FishDisplay id=seahorse anchor=turning infoLabelTrans=captionPlace
    SphereCollider radius=2 trigger=true
    object turning
    object captionPlace at=0,2.5,0
)",
                                         R"(object place at=6,2,2
object vfx
  MeshRenderer shape=cube
  FishSchoolEffect body=. target=place count=3
)");
  WaitForFish(aquarium, 2);
  Mio.StandAt({6, 0, -1}, 0);
  // Turns a height on the label's sheet into a point in the window, so sizes can be compared in
  // pixels.
  const auto screenPoint = [&](const FishInfoPresenterBase& label, float units) {
    const SceneObject* sheet = label.GetInChildren<WorldCanvas>(true)->Owner();
    return Mio.In([&] {
      return Camera::Main()->WorldToScreenPoint(sheet->TransformPoint({0, units, 0}));
    });
  };
  // The height of one line in the units of the sheet.
  constexpr float Line = 40;
  for (const auto& [width, height] : {std::pair(406, 722), {722, 406}}) {
    Mio.In([=] { Screen::Current().Resize(width, height); });
    for (const bool isFirstPerson : {false, true}) {
      SCOPED_TRACE(std::to_string(width) + (isFirstPerson ? ", first person" : ""));
      Mio.In([=] {
        CharacterCameraManager& cameras = *MainSystem::Instance()->CharacterCameraManager;
        isFirstPerson ? cameras.ChangeToFirstPersonView() : cameras.ChangeToThirdPersonView();
      });
      // Leaves time for the camera to change its view and for the labels to adapt.
      Mio.Step(2);
      const auto* caption = aquarium->Owner()->GetInChildren<FishCaptionPresenter>(true);
      // The two labels have different types, so the list names their common base.
      for (const FishInfoPresenterBase* label :
           std::initializer_list<const FishInfoPresenterBase*>{caption, Names(aquarium)[0].Get()}) {
        // A line must be more than 8.5 pixels high in a tall window and in a wide one, from either
        // view.
        EXPECT_GT(screenPoint(*label, Line).Y - screenPoint(*label, 0).Y, 8.5f);
      }
      EXPECT_LT(screenPoint(*caption, 4 * Line).Y, height) << "the caption is not in the picture";
    }
  }
  // She stays within reach of the stand but turns her back on it.
  Mio.StandAt({6, 0, -1}, 180);
  Mio.Step(.5);
  const auto* caption = aquarium->Owner()->GetInChildren<FishCaptionPresenter>(true);
  const SceneObject* sheet = caption->GetInChildren<WorldCanvas>(true)->Owner();
  // A point 40 units up the sheet falls on the sheet's own position only when the sheet is scaled
  // to nothing.
  EXPECT_EQ(sheet->TransformPoint({0, Line, 0}), sheet->Position()) << "it was left hanging there";
}

TEST_F(AquariumTest, NamesOfAShoalCanAllBeReadInASmallWindow) {
  std::string fish, marks;
  for (const std::string id : {"sardine", "tang", "napoleon", "clownfish"}) {
    // All four fish hang their names on the same place, so the names have to move apart by
    // themselves.
    fish += "  object " + id + " active=false\n    FishSmall id=" + id +
            " traceTarget=place vfx=vfx infoLabelTrans=place\n";
  }
  const AquariumManager* aquarium = Fill(R"(  FollowMovementField target=place forceStrength=0
  FishPreplacedConstructor movementField=. prePlacedFishList=sardine;tang;napoleon;clownfish
)" + fish,
                                         R"(object place at=0.9,1.4,0
object vfx
  MeshRenderer shape=cube
  FishSchoolEffect body=. target=place count=3
)");
  WaitForFish(aquarium, 4);
  Mio.In([] { Screen::Current().Resize(360, 640); });
  // In the narrow window the place at X 0.9 lies to the right of the middle, so long names come
  // near the edge.
  Mio.StandAt({0, 0, -4}, 0);
  Mio.Step(3);
  std::vector<Rect> seen;
  for (const Ref<FishNamePresenter>& name : Names(aquarium)) {
    EXPECT_TRUE(name->IsAppear());
    const SceneObject* sheet = name->GetInChildren<WorldCanvas>()->Owner();
    const Vector2 half = RectTransform::Of(name->GetInChildren<Text>()->Owner())->Size() / 2;
    // Goes from the middle of the sheet by half the size of the text: -1 gives the lower left
    // corner, 1 the upper right one.
    const auto corner = [&](float side) {
      return Mio.In([&] {
        const Vector3 point = sheet->TransformPoint(Vector3{half.X, half.Y, 0} * side);
        const Vector3 pixel = Camera::Main()->WorldToScreenPoint(point);
        return Vector2{pixel.X, pixel.Y};
      });
    };
    const Rect place = Rect::FromMinMax(corner(-1), corner(1));
    EXPECT_LT(place.MaxX(), 360);
    // Comparing with the names before it covers each pair once.
    for (const Rect& other : seen) EXPECT_FALSE(place.Overlaps(other));
    seen.push_back(place);
  }
}

TEST(AquariumUtilsTest, PointsArePushedTowardsTheSurface) {
  using namespace AquariumUtils;
  const Vector3 half{0, 1, 0};
  // The point lies 1 from the centre, halfway to the radius of 2, and lands halfway between the
  // least distance and 2: 1 + .5 = 1.5 for 1, 0 + 1 = 1 for 0, and 2 for 2.
  for (const auto& [least, distance] : {std::pair{1.f, 1.5f}, {0.f, 1.f}, {2.f, 2.f}})
    EXPECT_EQ(RemapSpherePoint({}, half, 2, least, 2), Vector3::Up() * distance);
  // The centre has no direction to be pushed in, so it stays where it is even with a least
  // distance of 2.
  EXPECT_EQ(RemapSpherePoint({}, {}, 2, 2, 2), Vector3());
}

}  // namespace
}  // namespace Zorvan
