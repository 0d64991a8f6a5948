/*
 * Plays a game master who plans, finds, changes and deletes forum events through the side menu,
 * and a visitor who is shown announcements. The screens are worked by taps as a person would, with
 * waits between them because views open and close over time. What was really stored is then read
 * from the city's database with Planned, so a friendly message alone doesn't pass. Refused input
 * and an event deleted by somebody else are covered too.
 */
#include "app/core/Constants.h"
#include "app/core/PrefsX.h"
#include "app/ui/screens/SharedScreens.h"
#include "engine/store/Database.h"
#include "tests/support/LayoutCheck.h"
#include "tests/support/PlaceTest.h"
#include "tour/HomeSteps.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

class EventPlansTest : public PlaceTest {
 protected:
  EventPlansTest()
      : PlaceTest([](AllMasterdata& master) {
          // One moderator for each area, so that a single registration already reaches the limit.
          for (MasterArea& area : master.MasterAreas.Edit()) area.ForumAreaModeratorLimit = 1;
        }) {}

  static void OpenPlans(Visitor& master) {
    OpenMenu(master, "SideMenuManagementButton");
    master.Tap("eventManagementButton");
    master.WaitFor("createButton");
  }
  // Presses the button and waits for the dialog to close, so it suits input that is accepted.
  // Refused input leaves the dialog open and this would wait in vain.
  static void Decide(Visitor& master) {
    master.Tap("SideMenuEventDialog(Clone)/decideButton");
    master.WaitUntilGone("SideMenuEventDialog(Clone)");
  }
  // The moderators of what is planned, an event each.
  std::string Planned() {
    std::string planned;
    Town().Edit([&](Database& db) {
      // Times are in milliseconds: 3,600,000 / 60,000 gives "60". The left joins keep an event
      // without a moderator, which reads "60 ;", so an empty result means that no event is left.
      // Two moderators on one event would give two entries.
      for (const DatabaseRow& row :
           db.All("SELECT CAST((end_at - start_at) / 60000 AS TEXT) AS minutes, coalesce(user_id, "
                  "'') AS moderator "
                  "FROM forum_events LEFT JOIN forum_moderators ON event_id = forum_events.id "
                  "LEFT JOIN accounts ON accounts.id = account_id")) {
        planned += row.Text("minutes") + " " + row.Text("moderator") + ";";
      }
    });
    return planned;
  }
};

TEST_F(EventPlansTest, AnEventIsPlannedFoundAgainAndDeleted) {
  Visitor& master = Arrive({.Name = "まつり", .IsGameMaster = true});
  Visitor& riku = Arrive({.Name = "リク"});
  OpenPlans(master);
  ExpectGoodLayout("event management");
  master.Tap("createButton");
  master.WaitFor("floorUnit");
  master.Step(1);
  EXPECT_EQ(master.TextOf("floorUnit/infoText"), "みなもフォーラム");
  ExpectGoodLayout("a new event");

  master.Tap("endUnit/editButton");
  AwaitRest(master);
  ExpectGoodLayout("a date");
  // No other change is made to the times, and the event saved from them lasts 60 minutes.
  master.Tap("hour2/upButton");
  Decide(master);
  master.Tap("moderatorUnit/editButton");
  master.WaitFor("bodyInput");
  master.Type("bodyInput", "リク");
  master.Tap("searchButton");
  master.WaitFor("searchScroll/button");
  AwaitRest(master);
  ExpectGoodLayout("found moderators");
  master.Tap("searchScroll/button");
  master.WaitForText("モデレーター登録人数(1/1)");
  // Riku has taken the only place, so another search is answered with the limit and not with a
  // list.
  master.Tap("searchButton");
  master.WaitForText("登録人数上限に達しています。");
  master.Tap("okButton");
  Decide(master);
  master.Tap("saveButton");
  master.WaitForText("イベントを作成しました");
  master.Tap("okButton");
  EXPECT_EQ(Planned(), "60 " + riku.UserId + ";");

  master.Tap("rows/editButton");
  master.Tap("ForumFloor(Clone)");
  master.Tap("EventForumEditScrollBase(Clone)");
  // Two views in a row name their entries alike. Waiting for the moderator's name makes sure the
  // second tap meets the later view.
  master.WaitForText("リク");
  master.Tap("EventForumEditScrollBase(Clone)");
  master.WaitFor("deleteButton");
  master.Step(1);
  // The form is filled from the stored event this time, so the moderator must have been saved with
  // it.
  EXPECT_EQ(master.TextOf("moderatorUnit/nameText"), "リク");
  ExpectGoodLayout("an event");
  master.Tap("deleteButton");
  master.Tap("okButton");
  master.WaitUntilGone("deleteButton");
  EXPECT_EQ(master.Find("EventForumEditScrollBase(Clone)"), nullptr);
  EXPECT_EQ(Planned(), "");
}

TEST_F(EventPlansTest, AnEventThatSomebodyElseHasDeletedGoesFromTheList) {
  Visitor& master = Arrive({.IsGameMaster = true});
  Out.PlanEvent(140, Out.Now().AddHours(1), Out.Now().AddHours(2));
  OpenPlans(master);
  master.Tap("rows/editButton");
  master.Tap("ForumFloor(Clone)");
  master.Tap("EventForumEditScrollBase(Clone)");
  master.WaitFor("EventManageDayEditView(Clone)");
  master.WaitFor("EventForumEditScrollBase(Clone)");
  AwaitRest(master);
  // The entry is already on the screen when its event goes, so the app holds something the city no
  // longer has. Deleting earlier would just give a list without it.
  Town().Edit([&](Database& db) { db.Run("DELETE FROM forum_events"); });
  master.Tap("EventForumEditScrollBase(Clone)");
  master.Tap("okButton");
  master.WaitUntilGone("SideMenuEventView(Clone)");
  // Closing the message leads back to the day, and the entry that was out of date must be gone
  // from it.
  EXPECT_TRUE(master.Find("EventManageDayEditView(Clone)"));
  EXPECT_FALSE(master.Find("EventForumEditScrollBase(Clone)"));
}

TEST_F(EventPlansTest, WhatIsWrongIsToldAndTheFormStays) {
  Visitor& master = Arrive({.IsGameMaster = true});
  OpenPlans(master);
  master.Tap("createButton");
  // Nothing has been filled in, so the city's refusal is shown by its number and the form stays
  // open.
  master.Tap("saveButton");
  master.WaitForText("460006");
  master.Tap("okButton");

  master.Tap("startUnit/editButton");
  master.WaitFor("hour1/wheel");
  master.Drag("hour1/wheel", {0, 400});
  master.Drag("hour2/wheel", {0, 900});
  // Tapped directly and not through Decide, which would wait for the dialog to close. Here it has
  // to stay with the message.
  master.Tap("SideMenuEventDialog(Clone)/decideButton");
  master.WaitForText("時刻設定が正しくありません。");
  master.Tap("okButton");
  master.Tap("closeButton");

  master.Tap("moderatorUnit/editButton");
  master.WaitFor("bodyInput");
  master.Type("bodyInput", "だれでもない");
  master.Tap("searchButton");
  master.WaitForText("見つかりませんでした");
  // One press leaves the search and the next one the dialog. The rest between them keeps the
  // second from falling into the first one's movement.
  master.PressBack();
  AwaitRest(master);
  master.PressBack();
  master.WaitUntilGone("SideMenuEventDialog(Clone)");

  // The first press asks, the second one leaves.
  master.PressBack();
  master.WaitForText("イベント作成中止");
  master.PressBack();
  master.WaitFor("createButton");
  master.WaitUntilGone("SideMenuEventView(Clone)");
  // After all the refused steps nothing may have reached the database.
  EXPECT_EQ(Planned(), "");
}

TEST_F(EventPlansTest, WhoIsGreetedWithNewsSeesAllOfIt) {
  Visitor& mio = Out.SignIn();
  GoHome(mio);
  // Whoever asks for it can leave it on every page.
  mio.Press("landingEventButton");
  mio.WaitFor("LandingEventDialog(Clone)/backButton");
  AwaitRest(mio);
  mio.PressBack();
  mio.WaitUntilGone("LandingEventDialog(Clone)", 3);
  const auto isRead = [](std::int64_t id) {
    return PrefsX::GetBool(Constants::GetLandingEventReadFlagKey(id));
  };
  // Opening the announcements before may have marked some as read, so all three start as unread.
  for (const int id : {1, 2, 3}) PrefsX::SetBool(Constants::GetLandingEventReadFlagKey(id), false);
  // The ids are out of order on purpose: the pages must follow the list, 1, 3, 2, and not the
  // numbers.
  SharedScreen<LandingEventsParam>::Open(
      {{{.Id = 1, .Title = "ひとつめ"}, {.Id = 3, .Title = "つぎ"}, {.Id = 2, .Title = "ふたつめ"}}});
  mio.WaitForText("ひとつめ");
  AwaitRest(mio);
  ExpectGoodLayout("an announcement");
  // Announcements that come by themselves can't be left on the first page, unlike those the
  // visitor asked for above.
  EXPECT_FALSE(mio.CanPress("LandingEventDialog(Clone)/backButton"));
  // A page counts as read when it is shown, so the one still to come must not be marked yet.
  EXPECT_TRUE(isRead(1) && !isRead(2));

  // The keys lead on too.
  mio.PressBack();
  mio.WaitForText("つぎ");
  mio.Step(1);
  // A key press is two events, down and up, and each gets a frame of its own. Input is fed inside
  // In so that it reaches this visitor's app.
  for (const bool isDown : {true, false}) {
    mio.In([&] { Input::Current().FeedKey(Key::Enter, isDown); });
    mio.Step();
  }
  mio.WaitForText("ふたつめ");
  mio.Step(1);
  EXPECT_TRUE(isRead(2));
  mio.Tap("detailButton");
  mio.WaitFor("LandingEventDetailDialog(Clone)/moveButton");
  AwaitRest(mio);
  ExpectGoodLayout("an announcement's text");
  mio.Tap("moveButton");
  // The download is agreed to.
  mio.Tap("okButton");
  mio.WaitForArrival();
  EXPECT_EQ(mio.SceneName(), "City");
}

}  // namespace

}  // namespace Zorvan
