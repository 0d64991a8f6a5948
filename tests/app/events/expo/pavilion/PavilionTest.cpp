// The two games of the railway pavilion, as visitors play them, in the rooms themselves.
#include "app/core/MainSystem.h"
#include "app/core/input/PlayerHold.h"
#include "app/events/expo/pavilion/InteractableViewObject.h"
#include "app/events/expo/pavilion/KeyItem.h"
#include "app/events/expo/pavilion/SaveDataManager.h"
#include "app/events/expo/pavilion/TextTable.h"
#include "app/events/expo/pavilion/TimeLimitedView.h"
#include "app/text/UserLanguage.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/user/SignedIn.h"
#include "app/user/holdings/CharacterItemInventory.h"
#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneManager.h"
#include "engine/input/Input.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Thing.h"
#include "engine/ui/ProgressFill.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tour/PavilionSteps.h"
#include "tour/ProfileSteps.h"
#include "tour/ScreenRest.h"
#include "tour/ThingSteps.h"

namespace Zorvan {
namespace {

// Visitors play the two games of the pavilion, one in each room, against the real clock, strength
// bar, messages and city. Begin() brings a visitor to the running clock: first the guide, then the
// toolbox, then the guide again. From there the tests inspect things, let time pass with Step()
// and compare the message shown with TextTable. What was achieved is read in two places: Found()
// counts in the visitor's own app, while CardsInTheCity() loads it anew from the city. A second
// fixture tries the saved data and the timed pages outside the rooms.
constexpr std::int32_t AtThePlatform = 13201, AtTheTracks = 13301, Badge = 150111003;
constexpr const char* Next = "messageView/closeButton";
constexpr const char* Save = "/npc/updateFlag";

class PavilionTest : public testing::Test {
 protected:
  PavilionTest() { Out.SetTime(DateTime(2026, 4, 4, 12, 0, 0)); }
  void TearDown() override { EXPECT_EQ(Out.End(), std::vector<std::string>()); }

  // Up to the moment when the clock runs.
  Visitor& Begin(std::int32_t room) {
    Visitor& mio = Out.Arrive(room);
    HearTheGuide(mio);
    BringTheToolbox(mio);
    HearTheGuide(mio);
    mio.WaitFor("timerView");
    return mio;
  }
  static int Found(Visitor& visitor) {
    int found = 0;
    // Asks the app of the given visitor, not the current one, so it stays right when two visitors
    // are in the room.
    for (const KeyItem* item : visitor.GetApp().Scenes().FindAll<KeyItem>()) {
      found += item->IsFonunded();
    }
    return found;
  }
  // What the city has, however it came there.
  std::vector<bool> CardsInTheCity(Visitor& visitor) {
    const auto save = std::make_shared<SaveDataManager>();
    // The lambda holds its own share of the object, which therefore lives as long as the loading
    // needs it.
    visitor.Await([save] { return save->LoadAsync({}); });
    // The result has eight entries: the seven cards of the first game in order, then the one of
    // the second.
    std::vector<bool> cards(save->Stage1Knowledge.begin(), save->Stage1Knowledge.end());
    cards.push_back(save->Stage2Knowledge[0]);
    return cards;
  }
  std::size_t Asked(const char* path) { return Out.Town().Script().Requests(path).size(); }

  Outing Out;
};

TEST_F(PavilionTest, WhatWasFoundIsKeptAlsoWhenTheVisitorLeavesAtOnce) {
  Visitor& mio = Begin(AtThePlatform);
  Inspect(mio, 1, false);
  EXPECT_EQ(Found(mio), 0) << "a wrong answer finds nothing";
  // Five finds are enough for the badge when the time runs out; with four, as in a later test, the
  // game is lost.
  for (const int item : {1, 2, 4, 6, 7}) Inspect(mio, item);
  EXPECT_EQ(Found(mio), 5);
  mio.Step(150);
  mio.Tap("okButton");
  EXPECT_TRUE(SignedIn::Character().ItemInventory.HaveItem(Badge));
  mio.GoTo(AtTheTracks);
  // She has already left the room when the saving is given time to end. Finds 1, 2, 4, 6 and 7
  // must be true in the city, 3 and 5 false, and the last entry belongs to the game not yet
  // played.
  mio.Step(3);
  EXPECT_EQ(CardsInTheCity(mio), (std::vector{true, true, false, true, false, true, true, false}));

  // The badge is given once.
  mio.GoTo(AtThePlatform);
  HearTheGuide(mio);
  BringTheToolbox(mio);
  HearTheGuide(mio);
  // With all seven found the game ends by itself, without waiting for the clock.
  for (int item = 1; item <= 7; ++item) Inspect(mio, item);
  mio.WaitFor(Next);
  EXPECT_EQ(mio.TextOf("messageView/text"), TextTable::Stage1GameCleared(7));
  // The count covers both rounds, so the second win did not ask for the badge again.
  EXPECT_EQ(Asked("/zivazExpo/item/add"), 1u);
}

// All who play need it first.
TEST_F(PavilionTest, WhoStandsBeforeTheToolboxKeepsNobodyFromIt) {
  Visitor& mio = Out.Arrive(AtThePlatform);
  Visitor& riku = Out.Arrive(AtThePlatform, {.Name = "リク"});
  HearTheGuide(mio);
  StandAtThing(mio, "toolbox_1");
  const auto* toolbox = ThingNamed<InteractableViewObject>(mio, "toolbox_1")->Get<Collider>();
  const Vector3 middle = toolbox->WorldBounds().Center;
  // Riku is put one unit from the middle of the toolbox, towards mio. With the middle at (0, 1, 0)
  // and mio at (3, 0, 0), the direction flattened is (3, 0, 0), its unit (1, 0, 0), and he stands
  // at (1, 0, 0). Flattening before normalizing keeps the distance at one whatever the heights
  // are.
  riku.StandAt((middle + (mio.Position() - middle).WithY(0).Normalized()).WithY(0));
  // Mio's app must show him first, or the taps would meet nobody in front of the toolbox.
  mio.Until([&] { return Sees(mio, riku); }, "the other before it", 5);
  const auto hasNote = [&] { return mio.Find("notePanel/noteButton") != nullptr; };
  // Indoors two taps mean the person.
  for (int tap = 0; tap < 2; ++tap) mio.TapInWorld(middle);
  WaitForProfile(mio);
  EXPECT_FALSE(hasNote());
  mio.Tap("canvasGroup/closeButton");
  AwaitRest(mio);
  // With the profile closed, a single tap at the same point goes to the toolbox behind him.
  mio.TapInWorld(middle);
  EXPECT_SOON(mio, hasNote());
}

// It wants taps as quick as those that open a profile.
TEST_F(PavilionTest, WhoStandsBeforeTheLeverKeepsNobodyFromWorkingIt) {
  Visitor& mio = Begin(AtTheTracks);
  Visitor& riku = Out.Arrive(AtTheTracks, {.Name = "リク"});
  StandAtThing(mio, "pointSwitch_1");
  const auto* lever = ThingNamed<InteractableViewObject>(mio, "pointSwitch_1")->Get<Collider>();
  const Vector3 middle = lever->WorldBounds().Center;
  riku.StandAt((middle + (mio.Position() - middle).WithY(0).Normalized()).WithY(0));
  mio.Until([&] { return Sees(mio, riku); }, "the other before it", 5);
  // Ten taps, a tenth of a second apart: the pace that means the person at the toolbox must here
  // count for the lever.
  for (int tap = 0; tap < 10; ++tap) {
    mio.TapInWorld(middle);
    mio.Step(.1);
  }
  EXPECT_GT(mio.Find<ProgressFill>("clickProgressBar")->Value(), .05f);
  // No profile or other dialog may have opened from the quick taps.
  EXPECT_FALSE(MainSystem::Instance()->Dialog->IsOpenDialog());
}

TEST_F(PavilionTest, TooFewFindsBeginAnewAndALateAnswerIsNone) {
  Visitor& mio = Begin(AtThePlatform);
  for (const int item : {1, 2, 3, 4}) Inspect(mio, item);
  // The fifth find would be the winning one, but its question is still open when the time runs
  // out.
  UseThing(mio, "keyItem_5");
  mio.WaitFor("quizPanel");
  mio.Step(150);
  EXPECT_EQ(mio.Find("quizPanel"), nullptr) << "the time is up";
  EXPECT_EQ(mio.TextOf("messageView/text"), TextTable::GameFailed());
  // A lost game sends nothing to the city, not even the four finds.
  EXPECT_EQ(Asked(Save), 0u);
  mio.Press(Next);
  mio.Step(.3);
  EXPECT_EQ(mio.TextOf("messageView/text"), TextTable::Stage1Introduction1());
  EXPECT_EQ(Found(mio), 0);
}

TEST_F(PavilionTest, WrongThingsCostStrengthWhichComesBack) {
  Visitor& mio = Begin(AtThePlatform);
  // Ends as soon as the message of exhaustion can be found; 14 is only the upper limit of tries.
  for (int i = 0; i < 14 && !mio.Find(Next); ++i) {
    UseThing(mio, "wrongItem_2");
    mio.Tap("notePanel/noteButton");
    mio.Step(.1);
  }
  EXPECT_EQ(mio.TextOf("messageView/text"), TextTable::Exhausted());
  mio.PressBack();
  mio.Step(.2);
  EXPECT_FALSE(PlayerHold::IsAny());
  EXPECT_LT(mio.Find<ProgressFill>("tapLimitBar")->Value(), 0.11f);
  // With the bar still nearly empty even a right thing opens no question. After the 12 seconds
  // below, the same thing can be answered.
  UseThing(mio, "keyItem_1");
  EXPECT_EQ(mio.Find("quizPanel"), nullptr);
  mio.Step(12);
  Inspect(mio, 1);
  EXPECT_EQ(Found(mio), 1);
}

TEST_F(PavilionTest, NoKeyClosesWhatTheCameraCovers) {
  Visitor& mio = Begin(AtThePlatform);
  mio.Tap("CameraButton/button");
  mio.WaitFor("captureButton");
  // The time runs out while the camera covers the screen, so the message waits underneath.
  mio.Step(150);
  EXPECT_FALSE(PlayerHold::IsAny()) << "nobody sees yet what there is to read";
  // The key that would close the message is pressed and let go in separate steps while the camera
  // is open. The message must still be there afterwards.
  mio.In([] { Input::Current().FeedKey(Key::E, true); });
  mio.Step(.1);
  mio.In([] { Input::Current().FeedKey(Key::E, false); });
  // The first press of back belongs to the camera alone and leaves the message standing.
  mio.PressBack();
  mio.WaitUntilGone("captureButton");
  ASSERT_TRUE(mio.CanPress(Next));
  EXPECT_EQ(mio.TextOf("messageView/text"), TextTable::GameFailed());
  mio.In([] { GlobalUIManager::Current().OpenSideMenu(); });
  AwaitRest(mio);
  // The side menu lies over the message, so it takes this press; only the next one closes the
  // message and starts the game anew.
  mio.PressBack();
  mio.Step(1);
  EXPECT_FALSE(mio.In([] { return GlobalUIManager::Current().IsOpenSideMenu(); }));
  EXPECT_EQ(mio.TextOf("messageView/text"), TextTable::GameFailed());
  mio.PressBack();
  mio.Step(.3);
  EXPECT_EQ(mio.TextOf("messageView/text"), TextTable::Stage1Introduction1());
}

TEST_F(PavilionTest, TheTurtleIsFreedWithTheKeysAlone) {
  Visitor& mio = Out.Arrive(AtTheTracks);
  // A press lasts 0.05 seconds and is followed by the given pause, so a talk with its usual pause
  // takes 0.15 seconds in all.
  const auto press = [&](Key key, double seconds) {
    mio.In([key] { Input::Current().FeedKey(key, true); });
    mio.Step(.05);
    mio.In([key] { Input::Current().FeedKey(key, false); });
    mio.Step(seconds);
  };
  const auto talk = [&](double seconds = .1) { press(Key::E, seconds); };
  const auto listen = [&] {
    while (mio.Find("messageView") || mio.Find("notePanel")) press(Key::Enter, .3);
  };
  mio.WaitFor(Next);
  listen();
  for (const char* thing : {"toolbox_1", "worker_1"}) {
    StandAtThing(mio, thing);
    mio.Step(.5);
    talk(.3);
    EXPECT_TRUE(mio.Find("notePanel")) << thing;
    listen();
    // Once its note has been read, another press at the same thing must not open it again.
    talk(.3);
    EXPECT_FALSE(mio.Find("notePanel")) << thing << ": a press too many";
  }
  StandAtThing(mio, "pointSwitch_1");
  for (int i = 0; i < 30; ++i) talk();
  const float pushed = mio.Find<ProgressFill>("clickProgressBar")->Value();
  // Thirty presses add 0.01 each, which makes 0.3. Meanwhile the bar loses 0.02 a second for 30 ×
  // 0.15 = 4.5 seconds, which is 0.09, so about 0.21 is left.
  EXPECT_NEAR(pushed, 0.3f - 0.02f * 30 * .15f, 0.03f);
  mio.Step(3);
  // At 0.02 a second, three seconds without a press cost about 0.06, safely more than the 0.04
  // asked for.
  EXPECT_LT(mio.Find<ProgressFill>("clickProgressBar")->Value(), pushed - 0.04f) << "it falls back";
  // Each press gains about 0.007 net, so some 120 more fill the bar up to 1; 200 leaves room to
  // spare.
  for (int i = 0; i < 200 && mio.Find("clickProgressPanel"); ++i) talk();
  mio.WaitFor(Next);
  EXPECT_EQ(mio.TextOf("messageView/text"), TextTable::GameFinished());
  mio.Step(3);
  EXPECT_TRUE(CardsInTheCity(mio).back());
  listen();
  EXPECT_FALSE(PlayerHold::IsAny());
}

TEST_F(PavilionTest, TheClockLeavesAPerformersSwitchFree) {
  Visitor& yuna = Out.Arrive(AtThePlatform, {.Name = "ユナ", .IsPerformer = true});
  for (const char* form : {"upright", "lying"}) {
    AwaitRest(yuna);
    const Rect live = yuna.Find<RectTransform>("LiveToggle")->WorldRect();
    // The two rectangles are compared in world space, since the elements need not share a parent.
    EXPECT_FALSE(yuna.Find<RectTransform>("hud")->WorldRect().Overlaps(live)) << form;
    // Turns the screen for the second pass; the first has checked the form the app started in.
    yuna.Await([] { return GlobalUIManager::Current().ScreenRotate(); });
  }
}

TEST_F(PavilionTest, WithoutARewardTheGameGoesOn) {
  Visitor& mio = Begin(AtThePlatform);
  // The city fails only on the first request for the badge. The game must still reach its closing
  // message with all seven finds.
  Out.Town().Script().Once("/zivazExpo/item/add", CityScript::Status(500));
  for (int item = 1; item <= 7; ++item) Inspect(mio, item);
  mio.Tap("okButton");
  mio.WaitFor(Next);
  EXPECT_EQ(mio.TextOf("messageView/text"), TextTable::Stage1GameCleared(7));
}

class PavilionSaveTest : public PlaceTest {};

TEST_F(PavilionSaveTest, WhatCouldNotBeReadIsNotWrittenBackAsLost) {
  Visitor& mio = Arrive();
  const auto first = std::make_shared<SaveDataManager>();
  mio.Await([&] { return first->SetStage1Knowledge({false, true, true}); });
  // The saves of the first object are forgotten, so the ten counted below belong to the second
  // alone.
  Town().Script().ForgetRequests();

  const auto second = std::make_shared<SaveDataManager>();
  // The second object has never loaded anything. It must end with finds 2 and 3 from the city and
  // its own find 1; the false given for find 2 does not take it back.
  mio.Await([&] { return second->SetStage1Knowledge({true, false}); });
  EXPECT_EQ(second->Stage1Knowledge, (std::array{true, true, true, false, false, false, false}));
  const std::vector<HttpRequest> saves = Town().Script().Requests(Save);
  // One request for each of the ten flags, in the order of the names below. The assertion stops
  // the test before the loop could reach past the end.
  ASSERT_EQ(saves.size(), 10u);
  const char* names[] = {"001", "002", "010", "011", "012", "013", "014", "015", "016", "020"};
  for (int i = 0; i < 10; ++i) {
    const std::size_t at = saves[i].Body->find("zivaz_expo_" + std::string(names[i]));
    EXPECT_NE(at, std::string::npos) << *saves[i].Body;
  }
}

TEST_F(PavilionSaveTest, PagesTakeTurnsAndSignsFollowTheLanguage) {
  Visitor& mio = Arrive();
  AssetLoader::Current().AddFile("test/pages.thing", R"(TimeLimitedView
  page view=one viewLimitTime=1
  page view=two viewLimitTime=2
object one
  EffectView particleSystem=first
object first
  ParticleSystem
object two
  EffectView particleSystem=second
object second
  ParticleSystem
LocalizedObject
object japanese
object english
)");
  SceneObject* pages = AssetLoader::Current().Load<Thing>("test/pages")->Instantiate();
  int closed = 0;
  pages->Get<TimeLimitedView>()->OnCloseView.AddListener([&] { ++closed; });
  pages->Get<TimeLimitedView>()->OpenView();
  const auto shown = [&](const char* name) { return pages->FindDescendant(name)->IsActive(); };
  mio.Step(.5);
  EXPECT_TRUE(shown("first") && !shown("second"));
  EXPECT_SOON(mio, !shown("first") && shown("second"));
  // The second page has its own two seconds, counted from its appearance, so after one more second
  // nothing has closed yet.
  mio.Step(1);
  EXPECT_EQ(closed, 0);
  mio.Step(1);
  EXPECT_EQ(closed, 1);
  EXPECT_FALSE(shown("second"));
  AssetLoader::Current().AddFile("test/blank.thing", "TimeLimitedView\n");
  auto* blank =
      AssetLoader::Current().Load<Thing>("test/blank")->Instantiate()->Get<TimeLimitedView>();
  // The counter is shared with the first view and stands at one already.
  blank->OnCloseView.AddListener([&] { ++closed; });
  blank->OpenView();
  // A view without pages closes within OpenView() itself; no time passes between the call and this
  // check.
  EXPECT_EQ(closed, 2);

  EXPECT_TRUE(shown("japanese") && !shown("english"));
  // The signs change at once with the language, without a step in between and without being loaded
  // again.
  UserLanguage().Set(SystemLanguage::English);
  EXPECT_TRUE(!shown("japanese") && shown("english"));
}

}  // namespace
}  // namespace Zorvan
