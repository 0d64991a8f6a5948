/*
 * Opens tutorial, local and riddle tips over a small app and checks paging, closing, the hold on
 * the player and what is remembered. The fixture wires TutorialTipsManager to a Flag that stands
 * for the server's value and logs successful writes in Sent; local tips are kept in a file on the
 * device instead. Its master data mixes pages that may be shown with some that may not, so each
 * test also checks the choice. Tips need frames to open, turn and close, so the tests step or wait
 * before reading the screen.
 */
#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/Startup.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/ui/AppScreens.h"
#include "app/ui/tips/TipsPrefs.h"
#include "app/ui/tips/TutorialTips.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "engine/assets/Template.h"
#include "engine/input/Input.h"
#include "engine/store/FileStore.h"
#include "engine/ui/Canvas.h"
#include "engine/window/Screen.h"
#include "tests/app/text/TextTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

constexpr const char* TipsFile = "Data/showLocalTipsData.json";

class TutorialTipsTest : public TextTest {
 protected:
  TutorialTipsTest() {
    Startup::StartUp([this](MainSystem& main) {
      AppScreens::AddTo(main);
      main.SceneTransition = main.Owner()->Add<SceneTransitionManager>();
      main.TutorialTipsManager = main.Owner()->Add<TutorialTipsManager>();
      // Reads the test's Flag at the time of the call, so a test may set it after the app has
      // started.
      main.TutorialTipsManager->GetSystemFlag = [this](const std::string&) { return Flag; };
      main.TutorialTipsManager->SetSystemFlag = [this](std::string, std::string value) -> Task<> {
        // Thrown before anything is stored, so a failed write leaves Flag and Sent as they were.
        if (IsOffline) throw Canceled();
        Flag = value;
        Sent.push_back(value);
        co_return;
      };
    });
    const DateTime now = ServerDateTime::Now();
    // Open from yesterday until tomorrow, so the time of day doesn't matter.
    const DateTime open = now - TimeSpan::FromDays(1), close = now + TimeSpan::FromDays(1);
    std::vector<MasterTutorialTip> tutorial;
    std::vector<MasterRiddleRoomTip> riddles;
    for (int i = 0; i < 3; ++i) {
      tutorial.push_back({.Id = i + 1, .TutorialType = 3,
                          .TutorialTitle = "Page " + std::to_string(i),
                          .TutorialText = "Text", .TipsId = i == 1 ? 100000 : -1,
                          .OpenAt = open, .CloseAt = close});
    }
    // It has the same type as the three pages but isn't one of them: the test that turns pages
    // finds the last at "Page 2".
    tutorial.push_back({.Id = 100000, .TutorialType = 3, .TutorialTitle = "Behind",
                                       .TutorialText = "More", .TipsId = -1, .OpenAt = open,
                                       .CloseAt = close});
    AllMasterdata data;
    // Of the three types in area 5 only 22 qualifies: 20 lacks the show state and 21 opens
    // tomorrow.
    data.MasterEventTips = {{.Id = 1,
                             .TipsType = 20,
                             .TipsText = "Hidden",
                             .TipsId = -1,
                             .AreaId = 5,
                             .OpenAt = open,
                             .CloseAt = close},
                            {.Id = 2,
                             .TipsType = 21,
                             .TipsText = "Not yet",
                             .TipsId = -1,
                             .AreaId = 5,
                             .OpenAt = close,
                             .CloseAt = close,
                             .DialogShowState = true},
                            {.Id = 3,
                             .TipsType = 22,
                             .TipsTitle = "Fair",
                             .TipsText = "Come!",
                             .TipsId = -1,
                             .AreaId = 5,
                             .OpenAt = open,
                             .CloseAt = close,
                             .DialogShowState = true}};
    // Out of order on purpose, so the riddles come out right only if they are sorted by priority.
    for (const int priority : {3, 1, 2}) {
      riddles.push_back({.Id = priority, .GroupId = 9, .Priority = priority,
                                           .Text = "Riddle " + std::to_string(priority),
                            .OpenAt = open, .CloseAt = close});
    }
    data.MasterTutorialTips = std::move(tutorial);
    data.MasterRiddleRoomTips = std::move(riddles);
    Install(std::move(data));
  }
  TutorialTipsManager& Manager() { return TutorialTipsManager::Current(); }
  TutorialTips* Make() {
    return Template::Instantiate<TutorialTips>(Canvas::Create("Tips")->Owner());
  }
  // Drags one finger sideways; a negative way moves it left and turns to the next page.
  void Swipe(float way) {
    Input& input = Input::Current();
    input.FeedTouch(0, TouchPhase::Began, {500, 1700});
    // Ten small moves instead of one jump, as a real finger would report them.
    for (int i = 1; i <= 10; ++i) input.FeedTouch(0, TouchPhase::Moved, {500 + way * i / 10, 1700});
    // Resting before the release keeps the speed of the drag from deciding; the distance has to.
    Step(0.3);
    input.FeedTouch(0, TouchPhase::Ended, {500 + way, 1700});
    AwaitRest(*this);
  }

  std::string Flag;
  std::vector<std::string> Sent;
  bool IsOffline = false;
};

TEST_F(TutorialTipsTest, PagesTurnAndTheLastOneCloses) {
  bool isClosed = false;
  // Bit 1 is set beforehand, to see that finishing tutorial 3 adds its own bit and keeps this one.
  Flag = "2";
  Make()->CreateAsync(3, true, false, [&] { isClosed = true; }).Forget();
  Step();
  EXPECT_TRUE(PlayerHold::IsAny());
  EXPECT_EQ(TextOf("titleText"), "Page 0");
  EXPECT_EQ(Find("leftButton"), nullptr);
  EXPECT_EQ(Find("closeButton"), nullptr);
  // There is nothing before the first page, so it springs back.
  Swipe(150);
  EXPECT_EQ(TextOf("titleText"), "Page 0");
  // However far it goes, one finger turns one page.
  Swipe(-450);
  EXPECT_EQ(TextOf("titleText"), "Page 1");
  Press("subPageButton");
  WaitForText("More");
  // This swipe is over the subpage; the main page beneath must still be "Page 1" once that closes.
  Swipe(-150);
  Press("subCloseButton");
  AwaitRest(*this);
  EXPECT_EQ(TextOf("titleText"), "Page 1");
  Press("subPageButton");
  AwaitRest(*this);
  // Back closes the subpage alone and leaves the tips open.
  PressBack();
  EXPECT_SOON(*this, !IsTextShown("More"));
  EXPECT_EQ(TextOf("titleText"), "Page 1");
  Press("rightButton");
  EXPECT_SOON(*this, Find("rightButton") == nullptr);
  EXPECT_EQ(TextOf("titleText"), "Page 2");
  Press("closeButton");
  EXPECT_SOON(*this, isClosed);
  EXPECT_FALSE(PlayerHold::IsAny());
  // 2 plus bit 3, which is 8, makes 10, sent once.
  EXPECT_EQ(Sent, std::vector<std::string>{"10"});
  EXPECT_EQ(Find("TutorialTips(Clone)"), nullptr);

  // Shown once, they only come back when they are asked for, and leave no trace.
  Make()->CreateAsync(3).Forget();
  Step();
  EXPECT_EQ(Find("titleText"), nullptr);
  EXPECT_FALSE(PlayerHold::IsAny());
  TutorialTips* forced = Make();
  // The third argument forces the tips open although their bit is set.
  forced->CreateAsync(3, true, true).Forget();
  Step();
  EXPECT_EQ(TextOf("titleText"), "Page 0");
  forced->CloseButtonEnter();
  EXPECT_EQ(Sent.size(), 1u);
}

TEST_F(TutorialTipsTest, TheScreenCanBeTurnedUnderOpenTips) {
  // Opened on a wide screen and turned upright, so pages laid out for one width have to turn at
  // another.
  Screen::Current().Resize(1920, 1080);
  Make()->CreateAsync(3).Forget();
  Step();
  Screen::Current().Resize(1080, 1920);
  Step();
  for (int page = 0; page < 2; ++page) {
    Press("rightButton");
    AwaitRest(*this);
  }
  Press("closeButton");
  EXPECT_SOON(*this, !PlayerHold::IsAny());
}

TEST_F(TutorialTipsTest, TipsThatAreDestroyedLetThePlayerGo) {
  TutorialTips* tips = Make();
  tips->CreateAsync(3).Forget();
  Step();
  EXPECT_TRUE(PlayerHold::IsAny());
  Destroy(tips->Owner());
  Step();
  EXPECT_FALSE(PlayerHold::IsAny());
  // Destroyed tips weren't read to the end, so they may not be marked as shown.
  EXPECT_TRUE(Sent.empty());
}

TEST_F(TutorialTipsTest, AreasAndRiddlesHaveTipsOfTheirOwn) {
  EXPECT_EQ(Manager().CheckTipsShowState(5), 22);
  // An area without tips answers -1.
  EXPECT_EQ(Manager().CheckTipsShowState(6), -1);
  Make()->CreateLocalTipsAsync(22, 5).Forget();
  Step();
  EXPECT_EQ(TextOf("titleText"), "Fair");
  Press("closeButton");
  Step(0.5);
  // Local tips don't touch the server's flag.
  EXPECT_TRUE(Sent.empty());
  Make()->CreateRiddleGameAsync(9, 5).Forget();
  for (const char* text : {"Riddle 1", "Riddle 2", "Riddle 3"}) {
    Step(0.5);
    EXPECT_EQ(TextOf("descriptionText"), text);
    // The last riddle has no right button, so the loop ends there with the tips open.
    if (Find("rightButton")) Press("rightButton");
  }
  // No pages: the event still comes.
  bool isClosed = false;
  Make()->CreateLocalTipsAsync(99, 5, true, false, [&] { isClosed = true; }).Forget();
  // No step in between: with nothing to show, the event comes within the call itself.
  EXPECT_TRUE(isClosed);
}

TEST_F(TutorialTipsTest, TheServersFlagHasABitForEachTutorial) {
  // A flag that is empty or no number counts as no bit set.
  for (const char* none : {"", "many"}) {
    Flag = none;
    EXPECT_FALSE(Manager().LoadTutorialTipsShowState(1));
  }
  // As 32 bits this is 80000002 in hex: bits 1 and 31. The negative number must be read as bits,
  // so tutorial 1 is shown and 2 is not.
  Flag = "-2147483646";
  EXPECT_TRUE(Manager().LoadTutorialTipsShowState(1));
  EXPECT_FALSE(Manager().LoadTutorialTipsShowState(2));
  // An id below zero counts as shown already.
  EXPECT_TRUE(Manager().LoadTutorialTipsShowState(-1));
}

TEST_F(TutorialTipsTest, TheDeviceRemembersLocalTips) {
  const FileStore& files = Platform::Current().Data();
  EXPECT_FALSE(Manager().CheckLocalTipsLoadData(5, 12));
  // Asking alone writes the file, with one entry of -1 and -1.
  EXPECT_EQ(files.Read(TipsFile), R"({"_localData":[{"_id":-1,"_areaId":-1}]})");
  // Area 12 is added twice but kept once; an entry is the pair of id and area.
  for (const int area : {12, 12, 13}) Manager().AddLocalTipsData(5, area);
  EXPECT_EQ(files.Read(TipsFile),
            R"({"_localData":[{"_id":-1,"_areaId":-1},{"_id":5,"_areaId":12},)"
            R"({"_id":5,"_areaId":13}]})");
  // A bare list, a broken text and an empty file each count as nothing remembered.
  for (const char* unreadable : {"[{\"_id\":5,\"_areaId\":12}]", "{", ""}) {
    files.Write(TipsFile, unreadable);
    EXPECT_FALSE(Manager().CheckLocalTipsLoadData(5, 12));
  }
  Manager().AddLocalTipsData(5, 12);
  // Adding starts a fresh list over the unreadable file.
  EXPECT_EQ(files.Read(TipsFile), R"({"_localData":[{"_id":5,"_areaId":12}]})");
}

TEST_F(TutorialTipsTest, WhatAnOldVersionKeptIsAddedToTheServersFlag) {
  Flag = "8";
  Prefs::TutorialTips.Set(2);
  IsOffline = true;
  Manager().CarryOverLocalDataAsync().Forget();
  Step();
  // The old value may go only once the server has taken it; offline it stays for another try.
  EXPECT_TRUE(Prefs::TutorialTips.Exists());
  IsOffline = false;
  Manager().CarryOverLocalDataAsync().Forget();
  Step();
  // 8 and 2 are joined bit by bit into 10, so neither side's tutorials are lost.
  EXPECT_EQ(Flag, "10");
  EXPECT_FALSE(Prefs::TutorialTips.Exists());
}

TEST_F(TutorialTipsTest, TipsThatFollowOthersKeepThePlayerStill) {
  // Runs as the first tips' closing event and opens the riddles from there.
  const auto next = [this] { Make()->CreateRiddleGameAsync(9, 5, true).Forget(); };
  Make()->CreateLocalTipsAsync(22, 5, true, true, next).Forget();
  Tap("closeButton");
  WaitForText("Riddle 1");
  Step(1);
  // The first tips let go as they close, but the riddles hold the player by then, so the hold must
  // outlast the change.
  EXPECT_TRUE(PlayerHold::IsAny());
}

}  // namespace
}  // namespace Zorvan
