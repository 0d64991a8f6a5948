/*
 * Asks whether a visitor may join a show, by ticket, by role and by the hour, and which shows are
 * offered as running or coming. Three shows differ in their ticket or in when they open.
 */
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"
#include "app/world/warp/JoinableEvents.h"
#include "tests/app/live/hall/HallTest.h"

namespace Zorvan {
namespace {

constexpr std::int32_t Face = 1001, SupportTicket = 7202;

class AdmissionTest : public HallTest {
 protected:
  AdmissionTest()
      : HallTest([](MasterLive& first, AllMasterdata& master) {
          // Both copies are made before the first show gets its ticket, so that ticket applies to
          // the first show alone.
          MasterLive forOwners = first, tonight = first;
          first.TicketMasterItemId = SupportTicket;
          forOwners.Id = 2;
          forOwners.TicketMasterItemId = Face;
          tonight.Id = 3;
          tonight.OpensAt = TestCityTime.AddHours(6);
          master.MasterLives.Add(forOwners);
          master.MasterLives.Add(tonight);
        }) {}

  static bool MayJoin(Visitor& who, std::int32_t liveId) {
    return who.Await([&] {
      return Sessions(who).CheckAdmissionAsync({LiveStreamService::GetSessionName(liveId), "", 0},
                                               {});
    });
  }
};

TEST_F(AdmissionTest, ATicketOpensItsShowWhileTheDoorsAreOpen) {
  Visitor& mio = Out.SignIn();
  Visitor& hana = Out.SignIn({.Name = "ハナ", .IsGameMaster = true});
  // Mio has no support ticket, while Hana gets in as a game master. Show 2 asks for an item Mio
  // holds, show 3 opens in six hours, and there is no show 99.
  EXPECT_FALSE(MayJoin(mio, 1));
  EXPECT_TRUE(MayJoin(hana, 1));
  EXPECT_TRUE(MayJoin(mio, 2));
  EXPECT_FALSE(MayJoin(mio, 3));
  EXPECT_FALSE(MayJoin(mio, 99));

  const auto joinable = [](SpecialEventStatus status) {
    return JoinableEvents::Inventory().GetJoinableLives(status);
  };
  EXPECT_EQ(joinable(SpecialEventStatus::ONLIVE), std::vector<std::int32_t>{2});
  EXPECT_EQ(joinable(SpecialEventStatus::COMINGSOON), std::vector<std::int32_t>{3});
}

}  // namespace
}  // namespace Zorvan
