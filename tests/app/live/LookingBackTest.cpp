/*
 * Checks what a performer can look up after her streams: the visitors, the history by months and
 * the income. The fixture has Riku hold a room; AddGift and AddStream write the past into the
 * city's data, and the tests then open a menu in her app and read its texts. Dates are counted
 * from Out.Now(), and entries have to be written before the menu that shows them is opened.
 */
#include "app/live/menu/LiverInfoView.h"
#include "app/live/visitors/LiverInfoUserScrollItem.h"
#include "app/ui/settings/SettingPopupWindow.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/http/HandlerHttpClient.h"
#include "engine/platform/Platform.h"
#include "engine/store/Database.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/window/Screen.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/support/Soon.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

// What Riku finds after a stream that Mio has seen.
class LookingBackTest : public MeetingTest {
 protected:
  LookingBackTest() : Riku(Arrive({.Name = "リク", .IsPerformer = true})) {
    Out.HoldRoom(Riku, TestPlace);
  }

  // Writes the row directly, so the date can lie in the past. An empty message makes a gift
  // without a chat, which the income's sums leave out.
  void AddGift(const Visitor& giver, int el, const std::string& message, DateTime at) {
    Town().Edit([&](Database& db) {
      db.Run("INSERT INTO gifts (character_id, from_id, master_item_id, el, message, created_at) "
             "VALUES (?, ?, 7003, ?, ?, ?)",
             Riku.CharacterId, giver.CharacterId, el, message, at);
    });
  }
  void AddStream(const std::string& name, DateTime start, int minutes) {
    Out.AddStream(Riku, name, start, minutes);
  }
  void OpenPerformersMenu() {
    Riku.Await([] { return LiverInfoView::OpenAsync(); });
    AwaitRest(Riku);
  }
  // From the top.
  std::string Visitors() {
    // A map sorts by key from small to large, so the negated height puts the top row first: rows
    // at 5 and 3 get the keys -5 and -3.
    std::map<float, std::string> names;
    for (const auto* row : Riku.GetApp().Scenes().FindAll<LiverInfoUserScrollItem>()) {
      names[-row->Owner()->Position().Y] = row->Row()->Name;
    }
    std::string all;
    for (const auto& [place, name] : names) all += name;
    return all;
  }

  Visitor& Riku;
};

TEST_F(LookingBackTest, VisitorsComeInTheOrderThatIsChosenAndTellWhatTheyDid) {
  Visitor& mio = Arrive();
  AddGift(mio, 300, "", Out.Now());
  // Five minutes between the arrivals give the two an order: Kei, the later one, stands first
  // until another sort is chosen.
  Out.SetTime(Out.Now().AddMinutes(5));
  Arrive({.Name = "ケイ"});
  // May be there unseen, and the list must not tell.
  Arrive({.Name = "見回り", .IsGameMaster = true});
  OpenPerformersMenu();
  Riku.Tap("toggleSummary");
  Riku.WaitForText("2<size=47%>名");
  EXPECT_TRUE(Riku.IsTextShown("300<size=47%>eL"));
  Riku.Tap("toggleUser");
  Riku.Step(1);
  EXPECT_EQ(Visitors(), "ケイミオ");
  Riku.Tap("buttonSort");
  Riku.Tap("cell0");
  Riku.Tap("sortButton");
  Riku.Step(0.5);
  EXPECT_EQ(Visitors(), "ミオケイ");
  Riku.Tap("buttonLog");
  Riku.WaitForText("来場回数:   1回");
  Riku.WaitForText("300eL");
  Riku.Tap("buttonClose");
  AwaitRest(Riku);
}

TEST_F(LookingBackTest, TheHistorySkipsMonthsWithoutStreams) {
  const DateTime now = Out.Now();
  // These 62 minutes are the 1:02:00 of the month's total below.
  AddStream("春", now.AddHours(-2), 62);
  AddStream("冬", now.AddMonths(-3), 5);
  AddStream("冬の二つ目", now.AddMonths(-3).AddHours(1), 5);
  OpenPerformersMenu();
  Riku.In([&] { Riku.Find("settings")->Get<ScrollView>()->SetVerticalPosition(0); });
  Riku.Tap("liverHistoricalButton");
  Riku.WaitForText("2026年 4月");
  EXPECT_EQ(Riku.TextOf("totalTimeText"), "月間合計時間: 1:02:00");
  Riku.Tap("leftButton");
  Riku.WaitForText("2026年 1月");
  // One tap went from April straight to January; before that there is nothing, so the second
  // changes nothing.
  Riku.Tap("leftButton");
  EXPECT_TRUE(Riku.IsTextShown("2026年 1月"));
  Riku.Tap("detailButton");
  Riku.WaitForText("冬の二つ目");
  Riku.Tap("LiverHistoricalRecordDialog(Clone)/closeButton");
  AwaitRest(Riku);
  // Back leads to the settings first.
  Riku.PressBack();
  Riku.WaitUntilReady("toggleUser");
}

TEST_F(LookingBackTest, AWheelLiesOverTheWholeMenu) {
  OpenPerformersMenu();
  Riku.In([&] { Riku.Find("settings")->Get<ScrollView>()->SetVerticalPosition(0); });
  Riku.Tap("audioModeSettingButton");
  AwaitRest(Riku);
  EXPECT_FALSE(Riku.IsTextShown("並び替え")) << "these are no orders";
  const Rect screen(0, 0, Screen::Current().Width(), Screen::Current().Height());
  const Rect veil = RectTransform::Of(Riku.Find("dismissButton"))->WorldRect();
  // The veil may be larger than the screen, but its part within the screen has to be the whole of
  // it.
  EXPECT_EQ(veil.Intersection(screen), screen);
  EXPECT_FALSE(Riku.CanPress("contactButton"));
}

// It asks for one month after the other, from now back to the city's first year.
TEST_F(LookingBackTest, TheMenuCanBeUsedWhileTheHistoryLoads) {
  AddStream("春", Out.Now().AddHours(-2), 62);
  Riku.In([] {
    // Runs a job in the app after a delay; the client uses it to hold back each answer by 0.3
    // seconds.
    const auto after = [](double seconds, std::function<void()> job) {
      StartTask([seconds, job = std::move(job)]() -> Task<> {
        co_await Delay(seconds);
        job();
      }).Forget();
    };
    dynamic_cast<HandlerHttpClient&>(Platform::Current().Http())
        .SetDelay([](const HttpRequest&) { return 0.3; }, after);
    // Started and not awaited, as the point is what can be done before it has finished.
    LiverInfoView::OpenAsync().Forget();
  });
  EXPECT_SOON(Riku, Riku.CanPress("liveRoomUseButton"));
  Riku.In([&] { Riku.Find("settings")->Get<ScrollView>()->SetVerticalPosition(0); });
  Riku.Tap("liverHistoricalButton");
  EXPECT_SOON(Riku, Riku.IsTextShown("2026年 4月"));
}

TEST_F(LookingBackTest, IncomeIsSummedByDays) {
  Visitor& mio = Arrive();
  const DateTime now = Out.Now();
  AddGift(mio, 1000, "今日", now);
  AddGift(mio, 2000, "昨日", now.AddDays(-1));
  AddGift(mio, 500, "先月", now.AddDays(-30));
  AddGift(mio, 150, "", now);
  // More than one answer holds.
  Town().Edit([&](Database& db) {
    // Makes 1000 gifts of 500 with a message, 60 days old, so they count in the average but not in
    // the week.
    db.Run("WITH RECURSIVE numbers (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM numbers "
           "WHERE i < 1000) INSERT INTO gifts (character_id, from_id, master_item_id, el, message, "
           "created_at) SELECT ?, ?, 7003, 500, 'いつも', ? FROM numbers",
           Riku.CharacterId, mio.CharacterId, now.AddDays(-60));
  });
  Town().Edit([&](Database& db) {
    db.Run("DELETE FROM accounts WHERE character_id = ?", mio.CharacterId);
  });
  OpenMenu(Riku, "SideMenuSettingButton");
  Riku.Tap("incomeHistoryButton");
  Riku.Tap("superChatToggle");
  Riku.Until([&] { return Riku.TextOf("todayIncome") == "￥1,000"; }, "the sums");
  EXPECT_EQ(Riku.TextOf("yesterdayIncome"), "￥2,000");
  // Two texts joined: 1000 + 2000 make ￥3,000, from 2 chats. The gift of 150 has no message, and
  // the one of 30 days ago is too old.
  EXPECT_EQ(Riku.TextOf("weekIncome") + Riku.TextOf("weekChatCount"), "￥3,0002件");
  // 503,500 from 1003 chats is 501.99, shown without the fraction.
  EXPECT_EQ(Riku.TextOf("totalIncomePerChat"), "￥501/件");
  EXPECT_EQ(Riku.TextOf("userNameText"), "退会済み");
}

}  // namespace

}  // namespace Zorvan
