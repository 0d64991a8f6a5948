/*
 * Moves the clock over the hours at which things with a term open and close, and checks that the
 * gate, the menu and the masterdata follow while the visitor stays in the city. The tests set the
 * time, step the visitor and then ask the static helpers, which read the scenes and tables of the
 * current app.
 */
#include "app/api/facade/NetworkClientItem.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterMeegreeController.h"
#include "app/masterdata/controllers/MasterTransportMenuController.h"
#include "app/masterdata/tables/PortalTables.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/world/portals/area/AreaPortalController.h"
#include "engine/physics/Collider.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/Soon.h"
#include "tests/support/TimeZone.h"

namespace Zorvan {
namespace {

constexpr std::int32_t PumpkinGate = 80, PumpkinEntry = 30;

// The gate to Pumpkin Lane, which is open every evening, stands in the test square.
class TermsTest : public PlaceTest {
 protected:
  TermsTest()
      : PlaceTest([](AllMasterdata& master) {
          // Only the group is changed, so the gate keeps its own term and moves to the test place.
          for (MasterAreaPortal& door : master.MasterAreaPortals.Edit()) {
            if (door.Id == PumpkinGate) door.GroupId = TestPlace;
          }
        }) {}

  static bool IsGateThere() {
    const auto doors = App::Current().Scenes().FindAll<AreaPortalController>();
    return std::ranges::any_of(
        doors, [](const auto* door) { return door->Data && door->Data->IsVisible(); });
  }
  // A gate is open when its collider is enabled, which is asked apart from whether it can be seen.
  static bool IsGateOpen() {
    const auto doors = App::Current().Scenes().FindAll<AreaPortalController>();
    return std::ranges::any_of(
        doors, [](AreaPortalController* door) { return door->Get<Collider>()->IsEnabled(); });
  }
  static bool IsInMenu() {
    const auto& menu = *MasterDataManager::Current().TransportMenu;
    return OpenTermExtension::IsOpen(*menu.GetRecordById(PumpkinEntry));
  }
};

TEST_F(TermsTest, WhoStaysFindsWhatComesBackWithoutLeaving) {
  Out.SetCityHour(19);
  Visitor& mio = Arrive();
  for (int night = 0; night < 2; ++night) {
    EXPECT_TRUE(IsGateThere());
    EXPECT_TRUE(IsInMenu());
    Out.SetCityHour(6);
    mio.Step(1);
    EXPECT_FALSE(IsGateThere());
    // As any app does now and then.
    mio.Await([] { return NetworkClientItem::Current().RequestCurrencyGet(); });
    mio.Step(12);
    EXPECT_FALSE(IsGateOpen());
    Out.SetCityHour(19);
    mio.Step(1);
  }
  EXPECT_TRUE(IsGateThere());
  EXPECT_EQ(mio.SceneName(), "City");
  EXPECT_FALSE(MainSystem::Instance()->Dialog->IsOpenDialog());
  // The count is exact: a client that downloads the tables more often than this fails here, even
  // if the gate is right.
  EXPECT_EQ(Asked("/system/masterdata/get"), 3u);
}

// The week ends on Monday morning in the city, which is Sunday noon there.
TEST_F(TermsTest, WhatLastsAllWeekIsBackInSecondsOnAPhoneFarAway) {
  // Eight hours behind UTC, without summer time. It has to live as long as the test.
  const TimeZone there("PST8");
  Visitor& mio = Arrive();
  // Five seconds before 20:00 UTC, which is noon at UTC-8. The ten seconds stepped below cross
  // that moment.
  Out.SetTime(DateTime(2026, 4, 5, 19, 59, 55, 0, DateTime::Kind::Utc));
  const auto isOpen = [] {
    return MasterDataManager::Current().Meegree->GetOpeningRecords().Any();
  };
  EXPECT_TRUE(isOpen());
  mio.Step(10);
  mio.Await([] { return NetworkClientItem::Current().RequestCurrencyGet(); });
  EXPECT_FALSE(isOpen());
  mio.Step(6);
  EXPECT_SOON(mio, isOpen());
}

// Its machine was asleep, or the line lost.
TEST_F(TermsTest, WhoIsBackInTheNextEveningFindsTheGateAtOnce) {
  Out.SetCityHour(19);
  Visitor& mio = Arrive();
  // The clock jumps from evening to evening with no step between, so the app never sees the hours
  // in which the gate is closed.
  Out.SetTime(Out.Now().AddDays(1));
  EXPECT_SOON(mio, IsGateThere() && IsInMenu());
}

}  // namespace
}  // namespace Zorvan
