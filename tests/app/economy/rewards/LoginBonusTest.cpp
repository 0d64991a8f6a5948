/*
 * Leads a player through the login bonus: a reward dialog, then a calendar page, once for each
 * bonus that is due. Greet starts the manager's check as a task that stays pending while the
 * dialogs are open, and GoThrough confirms one reward with its calendar. Two are due at the start,
 * so a test that wants the task to end calls GoThrough twice. The last two tests leave the dialogs
 * aside and check the calendar's arithmetic and the expiry of pictures directly on master data.
 */
#include "app/api/ops/loginbonus/LoginBonusRecords.h"
#include "app/core/input/PlayerHold.h"
#include "app/economy/rewards/LoginBonusCalendar.h"
#include "app/economy/rewards/LoginBonusManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLoginBonusController.h"
#include "app/masterdata/controllers/MasterLoginBonusPageController.h"
#include "app/ui/views/ViewManager.h"
#include "engine/input/Input.h"
#include "engine/ui/Text.h"
#include "engine/window/Screen.h"
#include "tests/app/ui/global/GlobalUiTest.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

class LoginBonusTest : public GlobalUiTest {
 protected:
  Task<bool> Greet() { return MainSystem::Instance()->LoginBonusManager->CheckLoginBonus(); }
  // Through the reward and the calendar; gives back its title.
  std::string GoThrough() {
    // The order is fixed: the reward has to be confirmed first, and the title must be read before
    // the calendar is closed.
    App().Tap("getItemDialog/okButton");
    const std::string title = App().TextOf("LoginBonusPageObject(Clone)/titleText");
    App().Tap("LoginBonusDialog(Clone)/closeButton");
    AwaitRest(App());
    return title;
  }
};

TEST_F(LoginBonusTest, WhatIsDueShowsOnceTheWeeksFirst) {
  const Task<bool> greeting = Greet();
  App().WaitFor("getItemDialog/okButton");
  EXPECT_FALSE(Ui().IsMenuButtonInteractState());
  EXPECT_TRUE(PlayerHold::IsAny()) << "keys would walk somebody whom nobody sees";
  // Back must not skip the bonus: GoThrough still finds the reward's button half a second later.
  App().PressBack();
  App().Step(0.5);
  EXPECT_EQ(GoThrough(), "花の週の贈りもの");
  EXPECT_EQ(GoThrough(), "毎日の贈りもの");
  EXPECT_TRUE(greeting.Result());
  EXPECT_TRUE(Ui().IsMenuButtonInteractState());
  EXPECT_FALSE(MainSystem::Instance()->StopBackKeyEvent);
  EXPECT_FALSE(PlayerHold::IsAny());

  // Both bonuses have been received, so the second check ends by itself with false and opens
  // nothing.
  const Task<bool> again = Greet();
  App().Step(1);
  EXPECT_FALSE(again.Result());
  EXPECT_FALSE(App().Find("LoginBonusDialog(Clone)"));
}

TEST_F(LoginBonusTest, TheEnterKeyLeadsThroughAll) {
  const Task<bool> greeting = Greet();
  // The limit of 20 makes the check below fail, rather than the test hang, when the key leads
  // nowhere.
  for (int presses = 0; presses < 20 && greeting.IsPending(); ++presses) {
    Input::Current().FeedKey(Key::Enter, true);
    App().Step();
    Input::Current().FeedKey(Key::Enter, false);
    App().Step(1);
  }
  EXPECT_FALSE(greeting.IsPending());
}

TEST_F(LoginBonusTest, TodaysStampStaysWhenTheScreenIsTurned) {
  Greet().Forget();
  App().WaitFor("getItemDialog/okButton");
  // Turned while the reward still waits for its button, so the calendar has to be laid out anew in
  // the middle of the greeting.
  Screen::Current().Resize(1280, 720);
  App().Step(0.5);
  EXPECT_EQ(App().Find<Text>("titleText")->Style().Size, 46);
  EXPECT_TRUE(App().Find("acquiredIcon"));
}

TEST_F(LoginBonusTest, AnAnswerThatIsLostCostsNoDay) {
  // Just one answer is lost, so a repeated request gets through. The text below must still speak
  // of the first day: the repetition may not count as a second one.
  Town.Script().Once("/loginBonus/receive", CityScript::Lost());
  const Task<bool> greeting = Greet();
  App().Until([&] { return App().CanPress("getItemDialog/okButton"); }, "the bonus", 120);
  EXPECT_EQ(App().TextOf("LoginBonusPageObject(Clone)/nowLoggedInDaysText"), "1日目");
  GoThrough();
  GoThrough();
  EXPECT_TRUE(greeting.Result());
}

TEST_F(LoginBonusTest, OnlyTheOwnRoomAsks) {
  Enter("Elsewhere");
  // The result is read without a step in between, and no request for the list may have gone out.
  EXPECT_FALSE(Greet().Result());
  EXPECT_EQ(Asked("/loginBonus/receivableList"), 0u);
  EXPECT_TRUE(Ui().IsMenuButtonInteractState());
}

TEST_F(LoginBonusTest, TheMenuGivesWayToIt) {
  // Joins the shared screen to the real manager and hands on BeforeFirst, so that whoever opens
  // the screen can act before the first dialog.
  SharedScreen<LoginBonusParam>::Provide([](LoginBonusParam param) {
    return MainSystem::Instance()->LoginBonusManager->CheckLoginBonus(std::move(param.BeforeFirst));
  });
  Use(MenuButton);
  // This press brings the two bonuses in place of the friends. The same button opens the friends
  // further below, when nothing is due any more.
  App().Press("SideMenuFriendButton/button");
  GoThrough();
  GoThrough();
  EXPECT_FALSE(App().Find("FriendView(Clone)"));
  Use(MenuButton);
  Use("SideMenuFriendButton/button");
  EXPECT_TRUE(App().Find("FriendView(Clone)"));
}

TEST_F(LoginBonusTest, TheCalendarKnowsPagesAndDays) {
  const MasterLoginBonus* daily = MasterDataManager::Current().LoginBonus->GetRecordById(1);
  struct Case {
    int Count;
    std::size_t Pages;
    int Today;
    int ToNext;
  };
  // A page holds seven days. A Count of 8 fills the first page and makes today day 1 of the
  // second, with one day to the next reward; 21 fills three pages and ends on day 7, with none to
  // go. 40 gives the same as 28, since there are no more than four pages.
  for (const Case& one : {Case{1, 1, 1, 1}, Case{7, 1, 7, 0}, Case{8, 2, 1, 1}, Case{21, 3, 7, 0},
                          Case{28, 4, 7, 0}, Case{40, 4, 7, 0}}) {
    const auto pages =
        LoginBonusCalendar::PagesOf(*daily, {.MasterLoginBonusId = 1, .Count = one.Count});
    ASSERT_EQ(pages.size(), one.Pages) << one.Count;
    EXPECT_EQ(pages.back().Today, one.Today) << one.Count;
    EXPECT_EQ(pages.back().DaysToNextReward(), one.ToNext) << one.Count;
    EXPECT_EQ(pages.back().TodaysReward()->Day, one.Today) << one.Count;
    // Just the last page has a reward for today; the full pages before it must give none.
    for (std::size_t i = 0; i + 1 < pages.size(); ++i) EXPECT_FALSE(pages[i].TodaysReward());
  }
}

TEST_F(LoginBonusTest, PicturesExpireWithTheLastPageThatShowsThem) {
  MasterDataManager& master = MasterDataManager::Current();
  const auto setPages = [&](std::vector<std::pair<std::string, int>> pages) {
    const auto list = std::make_shared<List<MasterLoginBonusPage>>();
    for (const auto& [picture, year] : pages) {
      // The size is read before the page is added, so the ids run from 1 upwards.
      list->Add({.Id = static_cast<std::int32_t>(list->size()) + 1,
                 .CloseAt = DateTime(year, 1, 1),
                 .AssetId = picture});
    }
    master.LoginBonusPage->SetData(list);
  };
  // "shared" is on a page that closed in 2020 and on one that stays open until 2099, so it must be
  // kept. "old" is on a closed page alone and must be named once.
  setPages({{"shared", 2020}, {"old", 2020}, {"shared", 2099}});
  std::vector<std::string> expired;
  for (const String& key : master.LoginBonusPage->GetExpiredAssetKeys()) expired.push_back(key);
  EXPECT_EQ(std::ranges::count(expired, "old"), 1);
  EXPECT_EQ(std::ranges::count(expired, "shared"), 0);
}

}  // namespace

}  // namespace Zorvan
