// The Expo's own components, in the place itself and in an empty one.
#include "app/api/facade/NetworkClientItem.h"
#include "app/audio/SoundManager.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/events/expo/DivisionFendra.h"
#include "app/events/expo/ZivazExpoUtils.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/ui/global/nameplates/NameplateElement.h"
#include "engine/assets/AssetLoader.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/SceneManager.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"
#include "engine/scene/Thing.h"
#include "engine/video/VideoPlayer.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tour/NpcSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

// These tests walk visitors through the Expo place and watch what its halls, music, nameplates,
// stamp stands and gate do as they come and go. Two fixtures share the work: the first takes
// visitors into the real place through an Outing, whose End() must return an empty list after each
// test, and the second sets up hand-written settings and a hand-written thing in a plain place.
// The hall tests go through Enter(), which always starts from the square, and then read the films
// through Playing(). Since Playing() asks App::Current() and no particular visitor, the order in
// which visitors act matters.
constexpr std::int32_t AtSeaHall = 13006;
constexpr Vector3 InSeaHall{-30, 0, 0}, InSkyHall{30, 0, 0}, OnTheSquare{-17, 0, 2};

class ExpoPlaceTest : public testing::Test {
 protected:
  ExpoPlaceTest() { Out.SetTime(DateTime(2026, 4, 4, 12, 0, 0)); }
  void TearDown() override { EXPECT_EQ(Out.End(), std::vector<std::string>()); }

  // In the order of the halls: sea, sky.
  static std::vector<bool> Playing() {
    std::vector<bool> playing;
    for (DivisionFendra* division : App::Current().Scenes().FindAll<DivisionFendra>()) {
      const auto* film = division->GetInChildren<VideoPlayer>(true);
      // A division without a film is left out, so an index in the result counts films and not
      // divisions.
      if (film) playing.push_back(film->IsPlaying());
    }
    return playing;
  }
  static void Enter(Visitor& visitor, Vector3 place) {
    // The detour over the square makes each entry a fresh one from outside, also when the visitor
    // was in the other hall before.
    visitor.StandAt(OnTheSquare);
    visitor.Step(.2);
    visitor.StandAt(place);
    visitor.Step(.3);
  }

  Outing Out;
};

TEST_F(ExpoPlaceTest, AHallPlaysForThoseWhoAreInIt) {
  Visitor& mio = Out.Arrive(AtSeaHall);
  EXPECT_EQ(Playing(), (std::vector{false, false}));
  Enter(mio, InSeaHall);
  EXPECT_EQ(Playing(), (std::vector{true, false}));

  Visitor& riku = Out.Arrive(AtSeaHall, {.Name = "リク"});
  Enter(riku, InSkyHall);
  // Riku acted last, so mio takes a step before the films are read: her own film must go on
  // although he has entered the other hall.
  mio.Step(.5);
  EXPECT_EQ(Playing(), (std::vector{true, false}));

  Enter(mio, InSkyHall);
  EXPECT_EQ(Playing(), (std::vector{false, true}));
}

TEST_F(ExpoPlaceTest, TheMusicOfThePlaceWaitsForAHallsFilm) {
  Visitor& mio = Out.Arrive(AtSeaHall);
  const AudioSource& music = *SoundManager::Current().Bgm().Source();
  EXPECT_SOON(mio, music.IsPlaying());
  Enter(mio, InSeaHall);
  EXPECT_FALSE(music.IsPlaying());
  Enter(mio, InSkyHall);
  EXPECT_FALSE(music.IsPlaying());
  mio.StandAt(OnTheSquare);
  mio.Step(.3);
  // The film of the hall she left still plays while the music is back, so the music goes by where
  // the visitor is and not by whether a film runs.
  EXPECT_EQ(Playing(), (std::vector{false, true}));
  EXPECT_TRUE(music.IsPlaying());
}

TEST_F(ExpoPlaceTest, OnlyInAHallDoNamesKeepClearOfItsFilm) {
  Visitor& mio = Out.Arrive(AtSeaHall);
  const auto showsOwnName = [&](Vector3 place) {
    mio.StandAt(place, 270);
    mio.Step(2);
    return std::ranges::any_of(App::Current().Scenes().FindAll<NameplateElement>(),
                               &NameplateElement::IsShown);
  };
  EXPECT_TRUE(showsOwnName({-10, 0, 0}));
  EXPECT_FALSE(showsOwnName(InSeaHall));
}

TEST_F(ExpoPlaceTest, EveryStampStandTakesATapAlsoFromBehind) {
  constexpr int FirstStand = 130, LastStand = 135;
  constexpr std::int32_t Binder = 7204;
  constexpr const char* Close = "StampCardReceiveView(Clone)/backButton";
  Visitor& mio = Out.SignIn();
  Out.Give(mio, Binder);
  // The inventory is awaited before she sets out, so that the binder is known to the app when the
  // first stand is tapped.
  mio.Await([] { return NetworkClientItem::Current().RequestItemInventory(); });
  mio.GoTo(AtSeaHall);
  for (int stand = FirstStand; stand <= LastStand; ++stand) {
    SCOPED_TRACE(stand);
    TapNpc(mio, stand);
    HearOut(mio, "okButton", Close);
    mio.Tap(Close);
  }
  // The first stand was already tapped in the loop, so this also shows that a stand answers a
  // second time. The tap goes to a point 0.9 above its foot.
  mio.StandAt({2, 0, -32.8f}, 23);
  AwaitRest(mio);
  mio.TapInWorld(FindNpc(mio, FirstStand)->Position() + Vector3{0, .9f, 0});
  mio.WaitFor(Close);
}

TEST_F(ExpoPlaceTest, TheGateToTheWorldAsksFirst) {
  constexpr Vector3 gate{-23.05f, 0, 23.05f};
  Visitor& mio = Out.Arrive(AtSeaHall);
  const auto& opened = Platform::Current().Device().Browser->Opened;
  Enter(mio, gate);
  mio.WaitForText("万博の外のページ");
  // The address is asked for before the visitor has agreed; cancelling only keeps it from the
  // browser.
  EXPECT_EQ(Out.Town().Script().Requests("/link/redirectUrl/publish").size(), 1u);
  mio.Tap("cancelButton");
  mio.Step(1);
  EXPECT_TRUE(opened.empty());

  Enter(mio, gate);
  mio.WaitForText("万博の外のページ");
  mio.Tap("okButton");
  mio.Until([&] { return !opened.empty(); }, "the browser");
  // The browser gets an address of the city, which redirects, so the city itself is asked where it
  // leads.
  const HttpResponse way = Out.Town().Handle({.Url = opened[0]});
  EXPECT_TRUE(way.Headers.Get("Location").ends_with("/expo")) << opened[0];
}

class ExpoSettingsTest : public PlaceTest {
 protected:
  static MasterExpoBasicController& Settings() { return *MasterDataManager::Current().ExpoBasic; }
  static void Set(std::vector<std::pair<const char*, const char*>> values) {
    List<MasterExpoBasic> rows;
    rows.Edit();
    // The size is taken before the row is added, so ids run 0, 1, 2 and a key may occur twice.
    for (const auto& [key, value] : values) rows.Add({static_cast<int>(rows.size()), key, value});
    Settings().SetData(std::make_shared<const List<MasterExpoBasic>>(std::move(rows)));
  }
};

TEST_F(ExpoSettingsTest, UnreadableSettingsAreNoneAndNeverOpenIt) {
  Arrive();
  for (const auto& [text, number] : {std::pair(" +12 ", 12),
                                     {"-3", -3},
                                     {"1.5", 0},
                                     {"", 0},
                                     {"twelve", 0},
                                     {"9999999999", 0}}) {
    // The second row must never win: for "1.5" the answer is 0 and not 7, so an unreadable first
    // row does not fall through to the next one with its key.
    Set({{"expo_spawn_point", text}, {"expo_spawn_point", "7"}});
    EXPECT_EQ(Settings().GetExpoSpawnPointId(), number) << text;
  }
  // An opening date long past is not enough; without a closing date the Expo stays shut.
  Set({{"expo_open_at", "2000/1/1 0:00:00"}});
  EXPECT_FALSE(ZivazExpoUtils::IsExpoOpen());
  Set({{"expo_open_at", "2000/1/1 0:00:00"}, {"expo_close_at", "2099-01-01"}});
  EXPECT_TRUE(ZivazExpoUtils::IsExpoOpen());
}

TEST_F(ExpoSettingsTest, ObstaclesFollowThePlayersHeight) {
  Visitor& mio = Arrive();
  AssetLoader::Current().AddFile("test/storeys.thing", R"(root
BoxCollider center=0,2,0 size=4,12,4 trigger=true
NavMeshObstacleCollider up=2 down=1 max=-3
object obstacleUp at=1,5,0
  NavMeshObstacle
object obstacleDown at=1,-8,0
  NavMeshObstacle
)");
  SceneObject* storeys = AssetLoader::Current().Load<Thing>("test/storeys")->Instantiate();
  storeys->SetPosition({10, 0, 0});
  // The box is 4 wide and its thing stands at x = 10, so it reaches from 8 to 12 and the origin
  // lies outside.
  mio.StandAt({});
  mio.Step(.2);
  const auto heightOf = [&](const char* name) {
    return storeys->FindDescendant(name)->Position().Y;
  };
  mio.StandAt({10, 0, 0});
  mio.Step(.3);
  const float height = mio.Position().Y;
  // The upper obstacle rises by the visitor's height plus up=2, which makes 7 on ground at height
  // 0. The lower one comes to -3, the value of max.
  EXPECT_FLOAT_EQ(heightOf("obstacleUp"), 5 + height + 2);
  EXPECT_FLOAT_EQ(heightOf("obstacleDown"), -3);
  // Leaving the box must put both obstacles back to the heights they were given in the text.
  mio.StandAt({});
  mio.Step(.3);
  EXPECT_FLOAT_EQ(heightOf("obstacleUp"), 5);
  EXPECT_FLOAT_EQ(heightOf("obstacleDown"), -8);
}

}  // namespace
}  // namespace Zorvan
