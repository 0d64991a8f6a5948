/*
 * Follows guests through the lounge, booth and gift room of a meet-and-greet, which open by ticket
 * and by the hour. A guest gets the ticket in the city, the app learns of it by asking for the
 * details, and then the clock is moved across the edges of the parts. Doors are judged from two
 * sides: what the app offers as a way, and whether the session check admits the visitor. The rest
 * covers links and presents that concern a ticket, being led out when a part ends, and the
 * performer that the city itself provides.
 */
#include "app/api/facade/NetworkClientEvent.h"
#include "app/realtime/services/MeetAndGreetService.h"
#include "app/social/links/DeeplinkNavigator.h"
#include "app/world/portals/area/AreaPortalController.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "city/performers/CityPerformers.h"
#include "engine/render/WorldText.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/support/InWorld.h"
#include "tests/support/Soon.h"
#include "tour/ItemBoxSteps.h"
#include "tour/LinkSteps.h"

namespace Zorvan {
namespace {

// The first three are spawn points to warp to and Ticket is a master item. MeetSora goes into the
// names of the waiting and gift sessions, whereas a greeting session is named by its part.
constexpr std::int32_t Lounge = 31101, Booth = 31201, Gifts = 31301, Ticket = 7206, MeetSora = 2;

// The city's own meet-and-greet. It is noon on a Wednesday: the morning's part ends at that moment,
// the next begins at one o'clock.
class MeetAndGreetTest : public MeetingTest {
 protected:
  // Giving the ticket changes the city's side; the refresh afterwards is what tells the app, so
  // the order matters.
  Visitor& Invite(const VisitorProfile& profile) {
    Visitor& guest = Out.SignIn(profile);
    Out.Give(guest, Ticket);
    Refresh(guest);
    return guest;
  }
  // Fetches the meet-and-greet details anew. A ticket given after the sign-in has no effect on the
  // app's ways until this is done.
  static void Refresh(Visitor& guest) {
    guest.Await([] {
      return NetworkClientEvent::Current().RequestMeegreeDetails(0, 0, 100, RequestLevel::Silent,
                                                                 {});
    });
  }
  // Puts the question to the session check, apart from what the app would offer, so a visitor
  // without a ticket can be tried on a session by name.
  static bool IsLetIn(Visitor& who, const std::string& session) {
    return who.Await([&] { return Sessions(who).CheckAdmissionAsync({session, "", 0}, {}); });
  }
  // Asks the visitor's own app whether it can build a warp there. Nobody moves.
  static bool HasWay(Visitor& who, std::int32_t spawnPoint) {
    return who.In([&] { return WarpParamsBuilder::TryBuildWarpParam(spawnPoint).has_value(); });
  }
  // Looks through the portals of the scene the visitor is in. The answer is also false where no
  // portal leads to that spawn point, so a closed door is best checked beside an open one.
  static bool IsDoorOpen(Visitor& who, std::int32_t spawnPoint) {
    return who.In([&] {
      const auto doors = App::Current().Scenes().FindAll<AreaPortalController>();
      return std::ranges::any_of(doors, [&](const auto* door) {
        return door->Data->MasterAreaPortal->SpawnPointId == spawnPoint && door->Data->CanBeginWarp;
      });
    });
  }
};

TEST_F(MeetAndGreetTest, ATicketOpensItsDoorsInTime) {
  Visitor& mio = Invite({.Name = "ミオ"});
  Visitor& riku = Out.SignIn({.Name = "リク"});
  // Ten minutes to one: the lounge already admits ticket holders, while booth and gift room wait
  // for the part to begin.
  Out.SetTime(TestCityTime.AddMinutes(50));
  Refresh(mio);
  EXPECT_TRUE(HasWay(mio, Lounge));
  EXPECT_FALSE(HasWay(mio, Booth) || HasWay(mio, Gifts) || HasWay(riku, Lounge));
  EXPECT_TRUE(IsLetIn(mio, MeetAndGreetService::GetWaitingSessionName(MeetSora)));
  EXPECT_FALSE(IsLetIn(riku, MeetAndGreetService::GetWaitingSessionName(MeetSora)));

  // Wednesday's second part.
  const std::string turn = MeetAndGreetService::GetGreetingSessionName(10);
  EXPECT_FALSE(IsLetIn(mio, turn));
  Out.SetTime(TestCityTime.AddMinutes(61));
  Refresh(mio);
  EXPECT_TRUE(HasWay(mio, Booth) && HasWay(mio, Gifts) && IsLetIn(mio, turn));
  EXPECT_FALSE(IsLetIn(riku, turn) ||
               IsLetIn(riku, MeetAndGreetService::GetGiftSessionName(MeetSora)));
  EXPECT_FALSE(IsLetIn(mio, MeetAndGreetService::GetGreetingSessionName(11))) << "a later part";
}

TEST_F(MeetAndGreetTest, ALinkWaitsForTheLoginThatTellsOfTheTicket) {
  Visitor& mio = Out.SignIn({.Name = "ミオ"});
  Out.Give(mio, Ticket);
  OpenLink(Town(), mio, "kelmor://open?spawn=31101");
  // The ticket is in the city but the app hasn't heard of it, so there is nothing yet for which to
  // hold the link.
  EXPECT_FALSE(mio.In(DeeplinkNavigator::HasOnHoldRequest));
  Refresh(mio);
  mio.Until(DeeplinkNavigator::HasOnHoldRequest, "the link to be held", 1);
}

TEST_F(MeetAndGreetTest, ATicketThatCameAsAPresentOpensThemOnceItIsReceived) {
  Visitor& mio = Arrive();
  Out.SetTime(TestCityTime.AddMinutes(50));
  // Without a WHERE this turns every present in the city into a ticket, so it doesn't matter which
  // one is received.
  Town().Edit([](Database& db) { db.Run("UPDATE presents SET master_item_id = ?", Ticket); });
  OpenItemBox(mio);
  EXPECT_FALSE(HasWay(mio, Lounge));
  mio.Tap("allReceiveButton");
  EXPECT_SOON(mio, HasWay(mio, Lounge));
  // And says to what it admits.
  mio.Tap("closeButton");
  mio.Tap("toggleTicket");
  mio.WaitForText("ふれあい会チケット");
  EXPECT_TRUE(mio.Find("tagMeetAndGreet"));
  EXPECT_FALSE(mio.Find("tagLive"));
}

TEST_F(MeetAndGreetTest, TheDoorsOfTheLoungeFollowEachPart) {
  // The details are fetched at ten to twelve and not again by the test, so from here on the doors
  // have to follow the clock.
  Out.SetTime(TestCityTime.AddMinutes(-10));
  Visitor& mio = Invite({.Name = "ミオ"});
  Out.SetTime(TestCityTime.AddMinutes(30));
  mio.GoTo(Lounge);
  EXPECT_SOON(mio, !IsDoorOpen(mio, Booth));
  // 1.1 hours after noon is 13:06 and five hours later 18:06; 7.1 gives 19:06 and 00:06. Each pair
  // lies just inside a part and just after it.
  for (const double hours : {1.1, 7.1}) {
    Out.SetTime(TestCityTime.AddHours(hours));
    EXPECT_SOON(mio, IsDoorOpen(mio, Booth) && IsDoorOpen(mio, Gifts));
    Out.SetTime(TestCityTime.AddHours(hours + 5));
    EXPECT_SOON(mio, !(IsDoorOpen(mio, Booth) || IsDoorOpen(mio, Gifts)));
  }
}

TEST_F(MeetAndGreetTest, TheBoothIsOpenForOneWhoLastAskedBeforeAnEarlierPart) {
  Out.SetTime(TestCityTime.AddMinutes(30));
  Visitor& mio = Invite({.Name = "ミオ"});
  // From half past twelve straight to eight in the evening, past the whole part that began at one.
  // What was fetched before must still serve for the later one.
  Out.SetTime(TestCityTime.AddHours(8));
  mio.GoTo(Lounge);
  EXPECT_SOON(mio, IsDoorOpen(mio, Booth));
}

TEST_F(MeetAndGreetTest, TheGuestsGoFromRoomToRoom) {
  Visitor& mio = Invite({.Name = "ミオ"});
  Visitor& sora = Invite({.Name = "ソラ", .IsPerformer = true});
  Out.SetTime(TestCityTime.AddHours(2));
  Refresh(mio);
  Refresh(sora);
  mio.GoTo(Lounge);
  EXPECT_EQ(mio.SceneName(), "WaitingRoom");
  sora.GoTo(Booth);
  mio.GoTo(Booth);
  EXPECT_EQ(mio.SceneName(), "MeetAndGreet");
  WaitToSee(mio, sora);

  mio.GoTo(Gifts);
  EXPECT_EQ(mio.SceneName(), "GiftingRoom");
  EXPECT_EQ(InWorld(mio, "portalLabel")->Get<WorldText>()->GetText(), "ふれあい会 待合室");
  // The back key doesn't lead out of this room; walking into the portal does.
  mio.PressBack();
  mio.Step(1);
  EXPECT_EQ(mio.SceneName(), "GiftingRoom");
  mio.WalkTo({0, 0, -5});
  mio.WaitForArrival();
  EXPECT_EQ(mio.SceneName(), "WaitingRoom");
}

TEST_F(MeetAndGreetTest, WhoIsInTheBoothAsItsPartEndsGoesBackToTheLounge) {
  Visitor& mio = Invite({.Name = "ミオ"});
  Out.SetTime(TestCityTime.AddHours(5.5));
  Refresh(mio);
  mio.GoTo(Booth);
  mio.Step(5);
  // At half past five the part is still on, so the notice must not come early. At six minutes past
  // six it must.
  EXPECT_FALSE(mio.IsTextShown("エリアが閉まりました"));
  Out.SetTime(TestCityTime.AddHours(6.1));
  mio.WaitForText("エリアが閉まりました");
  mio.Tap("okButton");
  mio.WaitForArrival();
  EXPECT_EQ(mio.SceneName(), "WaitingRoom");
}

TEST_F(MeetAndGreetTest, WhoseLineIsAwayAsThePartEndsIsLedToTheLoungeToo) {
  Visitor& mio = Invite({.Name = "ミオ"});
  Out.SetTime(TestCityTime.AddHours(5.5));
  Refresh(mio);
  mio.GoTo(Booth);
  // The line is cut before the clock moves, so the app is offline at the moment the part ends and
  // has to find out afterwards.
  Weather(mio).IsCut = true;
  mio.WaitForText("通信が不安定な状態です。");
  Out.SetTime(TestCityTime.AddHours(6.1));
  Weather(mio).IsCut = false;
  // Longer than it would try to come back.
  mio.Step(40);
  mio.Tap("okButton");
  mio.WaitForArrival();
  EXPECT_EQ(mio.SceneName(), "WaitingRoom");
}

TEST_F(MeetAndGreetTest, TheCitysOwnPerformerComesWhenAGuestHasCome) {
  Visitor& mio = Invite({.Name = "ミオ"});
  Out.SetTime(TestCityTime.AddHours(2));
  Refresh(mio);
  // No app is really started.
  CityPerformers performers(Town(), "", "/bin/false");
  // Each call also runs one update of the performers, so it moves things on as well as looking.
  // The answer is whether a live area is held by the account of city performer 2.
  const auto isOnAir = [&] {
    bool is = false;
    performers.Update();
    Town().Edit([&](Database& db) {
      is = db.Number(
               "SELECT count(*) FROM live_areas JOIN accounts ON character_id = performer_id "
               "WHERE city_performer = 2") > 0;
    });
    return is;
  };
  EXPECT_TRUE(isOnAir());
  mio.GoTo(Booth);
  // Her entry stands while the booth is empty and is gone at the first update after a guest came
  // in.
  EXPECT_FALSE(isOnAir());
  Town().Edit([](Database& db) {
    // Two updates have run by now, and her account must hold exactly one ticket, not one for each
    // update.
    EXPECT_EQ(db.Number("SELECT count(*) FROM items JOIN accounts USING (character_id) "
                        "WHERE city_performer = 2 AND master_item_id = ?",
                        Ticket),
              1);
  });
  mio.GoTo(TestPlace);
  // Her entry is expected back after the booth has been without a guest for a minute.
  mio.Step(60);
  EXPECT_TRUE(isOnAir());
  mio.GoTo(Gifts);
  EXPECT_FALSE(isOnAir()) << "presents are for her";

  mio.GoTo(Booth);
  EXPECT_FALSE(isOnAir());
  Out.SetTime(TestCityTime.AddHours(6.1));
  EXPECT_TRUE(isOnAir()) << "who stays after a part doesn't keep her";
}

}  // namespace
}  // namespace Zorvan
