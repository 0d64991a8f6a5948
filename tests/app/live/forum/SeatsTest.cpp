/*
 * Checks which of the forum's rooms a visitor is led to when places are few, an event is near or
 * the connection fails. Visitors enter one after another and the names of their sessions are
 * compared, so the order of the entrances decides each result. The last test needs no visitors: it
 * hands lists made by hand to the function that picks the main room.
 */
#include "app/live/forum/ForumService.h"
#include "city/relay/Relay.h"
#include "tests/app/live/forum/ForumTest.h"

namespace Zorvan {
namespace {

// Four places, of which one is kept for a moderator and one for a game master.
class SeatsTest : public ForumTest {
 protected:
  SeatsTest()
      : ForumTest([](AllMasterdata& master) {
          // Only the forum is changed. Four places less the two that are kept leave two for
          // guests, so the third guest has to go elsewhere.
          for (MasterArea& area : master.MasterAreas.Edit()) {
            if (area.Id != Forum) continue;
            area.ParticipaintLimit = 4;
            area.ForumAreaModeratorLimit = area.ForumAreaGMLimit = 1;
          }
        }) {}
};

TEST_F(SeatsTest, ThoseWhoLookAfterAnEventStayWhereTheStageIs) {
  Visitor& akane = Out.SignIn({.Name = "アカネ"});
  Visitor& midori = Out.SignIn({.Name = "ミドリ"});
  Plan(5, 60, {&akane, &midori});
  const std::string main = RoomOf(Enter({.Name = "ミオ"}));
  EXPECT_EQ(RoomOf(Enter({.Name = "リク"})), main);
  const std::string beside = RoomOf(Enter({.Name = "ハナ"}));
  EXPECT_NE(beside, main) << "the last places are kept";
  // The first game master takes the place that is kept for one. The second finds it taken and
  // joins the guest in the other room.
  EXPECT_EQ(RoomOf(Enter({.Name = "運営", .IsGameMaster = true})), main);
  EXPECT_EQ(RoomOf(Enter({.Name = "支配人", .IsGameMaster = true})), beside);
  // Two guests, one game master and Akane make four. Midori is still let in at the end, as the
  // fifth.
  EXPECT_EQ(RoomOf(GoIn(akane)), main);
  // It is full now, and nobody tries it in vain.
  EXPECT_EQ(RoomOf(Enter({.Name = "ソウ"})), beside);
  // Somebody's app may have taken a seat that was kept.
  EXPECT_EQ(RoomOf(GoIn(midori)), main);
}

TEST_F(SeatsTest, AModeratorWhoCameEarlyMeetsHerAudience) {
  Visitor& akane = Out.SignIn({.Name = "アカネ"});
  Visitor& mio = Enter({.Name = "ミオ"});
  Enter({.Name = "リク"});
  EXPECT_NE(RoomOf(GoIn(akane)), RoomOf(mio)) << "a guest like all others";
  Plan(5, 30, {&akane});
  // She taps nothing herself: the planned event alone has to move her into the room where Mio is.
  akane.Until([&] { return RoomOf(akane) == RoomOf(mio); }, "her own event", 50);
  WaitToSee(mio, akane);
  EXPECT_TRUE(akane.Find("LiveMicrophone"));
}

TEST_F(SeatsTest, WhoeverCameForTheFilmMeetsTheGuestsOfTheNextEvent) {
  Visitor& mio = Enter({.Name = "ミオ"});
  Plan(0, 30);
  Visitor& riku = Enter({.Name = "リク"});
  EXPECT_EQ(RoomOf(riku), RoomOf(mio));
  // Mio came before the event was planned and Riku after it. The wait lets her visit take up the
  // event that his began with.
  mio.Step(35);
  EXPECT_EQ(SceneOf(mio).EventDetail()->ForumEventId, SceneOf(riku).EventDetail()->ForumEventId);
}

// Between a look at the rooms and the way in.
TEST_F(SeatsTest, WhoeverComesAsTheLastGuestVanishesMeetsThemWhenTheyAreBack) {
  Visitor& mio = Enter({.Name = "ミオ"});
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Weather(riku).Delay = 0.1;
  // Runs once, when Riku has his first list of rooms. Mio is sent away at that moment, so the list
  // he acts on still shows her room, and the delay set above keeps his way in from being over too
  // soon.
  Sessions(riku).SessionEvent().SessionListUpdated().First().OnEnd([&] {
    for (const Admission& visit : Town().Relay().Admissions()) {
      if (visit.Who.CharacterId == mio.CharacterId)
        Town().Relay().SendAway(visit, SessionShutdownReason::CloudTimeout);
    }
  });
  GoIn(riku);
  EXPECT_TRUE(SceneOf(riku).GetLiveService()->IsInMainRoom());
  WaitToSee(riku, mio);
}

TEST_F(SeatsTest, TheMainRoomIsTheOneWithMostPeople) {
  const MasterArea area{.Id = 7};
  const auto room = [](const char* name, int players, const char* event, int isMain,
                       const char* place, bool isOpen = true) {
    return SessionInfo{name,
                       players,
                       50,
                       isOpen,
                       {{"isMainRoom", isMain}, {"eventId", event}, {"MasterId", place}}};
  };
  // An empty name stands for no room found.
  const auto find = [&](std::vector<SessionInfo> rooms) {
    const auto found = ForumService::FindMainSessionInfo(area, "3", rooms);
    return found ? found->Name : "";
  };
  // With 12 people in both, the first in the list wins.
  EXPECT_EQ(find({room("a", 12, "3", 1, "7"), room("b", 12, "3", 1, "7")}), "a");
  // The four rooms with 9 people each fail in one point: event, place, the mark of a main room, or
  // being open. Of the two that are left, 3 people beat 2.
  EXPECT_EQ(find({room("a", 2, "3", 1, "7"), room("other event", 9, "4", 1, "7"),
                  room("other place", 9, "3", 1, "8"), room("beside", 9, "3", 0, "7"),
                  room("closed", 9, "3", 1, "7", false), room("b", 3, "3", 1, "7")}),
            "b");
  // It fits in everything else, but a room without people is not chosen.
  EXPECT_EQ(find({room("empty", 0, "3", 1, "7")}), "");
  // Somebody's own, to lead people astray.
  SessionInfo trap = room("trap", 9, "3", 1, "7");
  // This one property rules the room out, although its 9 people would beat the 2 in the other.
  trap.Properties["gmLimit"] = 1;
  EXPECT_EQ(find({room("a", 2, "3", 1, "7"), trap}), "a");
}

}  // namespace
}  // namespace Zorvan
