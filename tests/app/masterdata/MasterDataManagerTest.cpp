/*
 * Checks how downloaded master data gets into the store and how records are found across its
 * tables. A test puts rows into Response or hands them to Install, InitAsync fills the
 * controllers' tables from them, and lookups on Master then follow ids from one table to the next.
 * While the store holds valid data InitAsync downloads nothing, so another download needs an
 * Invalidate first.
 */
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterKaraokeController.h"
#include "app/masterdata/controllers/MasterLiveController.h"
#include "app/masterdata/controllers/MasterMeegreeController.h"
#include "app/masterdata/controllers/MasterMeegreeSectionController.h"
#include "tests/app/masterdata/MasterDataTest.h"

namespace Zorvan {
namespace {

class MasterDataManagerTest : public MasterDataTest {};

TEST_F(MasterDataManagerTest, ADownloadReachesTheTablesBeforeAnybodyHearsOfIt) {
  std::vector<std::string> log;
  const auto state = [&] {
    return std::to_string(Master.Area->Count()) + (Master.IsMasterDataValid() ? " valid" : "");
  };
  Master.IsInitializedObservable().Subscribe(
      [&](bool ready) { log.push_back((ready ? "ready " : "not ready ") + state()); });
  Master.OnUpdatedObservable().Subscribe([&] { log.push_back("updated " + state()); });
  Response.MasterdataVersion = 9;
  Response.Data = AllMasterdata{List<MasterArea>{MasterArea{.Id = 1}}};
  Master.InitAsync().Result();
  // Valid data is already there, so this call downloads nothing and notifies nobody: Downloads
  // stays at 1 and the log at three entries.
  Master.InitAsync().Result();
  // The row is in its table when ready turns true, but IsMasterDataValid still says no; it says
  // yes by the time the update is announced.
  EXPECT_EQ(log, (std::vector<std::string>{"not ready 0", "ready 1", "updated 1 valid"}));
  EXPECT_EQ(Downloads, 1);
  EXPECT_EQ(Master.CurrentMasterDataVersion(), 9);
  EXPECT_EQ(&MasterDataManager::Current(), &Master);
}

TEST_F(MasterDataManagerTest, AFailedDownloadChangesNothing) {
  Response.MasterdataVersion = 3;
  Install({List<MasterArea>{MasterArea{.Id = 1}}});
  Master.Invalidate();
  Response.MasterdataVersion = 4;
  IsOffline = true;
  EXPECT_EQ(Master.InitAsync().Status(), TaskStatus::Canceled);
  IsOffline = false;
  // The second way to fail: an answer arrives, with version 4, but carries no data. Version 3 and
  // its row stay in place.
  Response.Data = nullptr;
  EXPECT_EQ(Master.InitAsync().Status(), TaskStatus::Canceled);
  EXPECT_FALSE(Master.IsInitialized());
  EXPECT_FALSE(Master.IsMasterDataValid());
  EXPECT_EQ(Master.CurrentMasterDataVersion(), 3);
  EXPECT_TRUE(Master.Area->HasRecord(1));
}

TEST_F(MasterDataManagerTest, ListsReplaceTheirTablesAndAbsentOnesLeaveThem) {
  // Id 5 comes twice: the last record wins but keeps the place of the first, so the order is 5, 7
  // and the count is 2.
  Install({List<MasterArea>{MasterArea{.Id = 5, .Name = "old"}, MasterArea{.Id = 7},
                            MasterArea{.Id = 5, .Name = "new"}}});
  // These rows are read from the table each time they are walked, so the same object gives 5 and 7
  // now and 9 after a later download.
  const Rows<const MasterArea*> areas = Master.Area->Data();
  EXPECT_EQ(IdsOf(areas), (Ids{5, 7}));
  EXPECT_EQ(Master.Area->Count(), 2);
  const MasterArea* held = Master.Area->GetRecordById(5);
  EXPECT_EQ(held->Name, "new");

  Install({List<MasterWorld>{MasterWorld{.Id = 1}}});
  EXPECT_EQ(IdsOf(areas), (Ids{5, 7}));
  Install({List<MasterArea>{MasterArea{.Id = 9}}});
  EXPECT_EQ(IdsOf(areas), (Ids{9}));
  // The record has left the table, yet a pointer taken earlier must stay readable.
  EXPECT_EQ(held->Name, "new");
  // A list that is present but empty clears the table, unlike an absent one.
  Install({List<MasterArea>(std::vector<MasterArea>())});
  EXPECT_EQ(Master.Area->Count(), 0);
  EXPECT_FALSE(Master.Area->HasRecord(9));
}

TEST_F(MasterDataManagerTest, ATableFindsEveryIdOfMany) {
  std::vector<MasterItem> items;
  // Ids start at -70000 and go up by 1024, so they share their low ten bits and would collide in a
  // hash that used only those. No id + 1 is itself an id.
  for (int i = 0; i < 5000; ++i) items.push_back({.Id = i * 1024 - 70000});
  Install({List<MasterItem>(items)});
  for (const MasterItem& item : items) {
    ASSERT_EQ(Master.Item->GetRecordById(item.Id)->Id, item.Id);
    ASSERT_EQ(Master.Item->GetRecordById(item.Id + 1), nullptr);
  }
}

TEST_F(MasterDataManagerTest, ControllersComeInTheOrderOfTheDownload) {
  ASSERT_EQ(Master.Controllers().size(), 158u);
  EXPECT_EQ(Master.Controllers().front().get(), Master.Item);
  EXPECT_EQ(Master.Controllers().back().get(), Master.Karaoke);
}

TEST_F(MasterDataManagerTest, AreasAreFoundThroughTheirSpawnPoints) {
  Install({List<MasterArea>{MasterArea{.Id = 1, .SpawnPointGroupId = 10},
                            MasterArea{.Id = 2, .SpawnPointGroupId = 10},
                            MasterArea{.Id = 3, .SpawnPointGroupId = 20}},
           List<MasterAreaPortal>{MasterAreaPortal{.Id = 61, .SpawnPointId = 102},
                                  MasterAreaPortal{.Id = 62, .SpawnPointId = 101},
                                  MasterAreaPortal{.Id = 63, .SpawnPointId = 999}},
           List<MasterSpawnPoint>{MasterSpawnPoint{.Id = 101, .GroupId = 10},
                                  MasterSpawnPoint{.Id = 102, .GroupId = 10},
                                  MasterSpawnPoint{.Id = 103, .GroupId = 30}}});
  // Point 102 is in group 10, which areas 1 and 2 share, and the first area wins. Point 103
  // exists, but no area has its group 30.
  EXPECT_EQ(Master.TryGetAreaRecordBySpawnPointId(102)->Id, 1);
  EXPECT_EQ(Master.TryGetAreaRecordBySpawnPointId(103), nullptr);
  EXPECT_EQ(Master.TryGetAreaRecordBySpawnPointId(104), nullptr);
  // The portals follow the order of the spawn points, 101 then 102, not their own. Area 3 has no
  // points and gives an empty list, while the unknown area 4 gives no list at all.
  EXPECT_EQ(IdsOf(*Master.GetAreaPortalRecordsByTargetAreaId(1)), (Ids{62, 61}));
  EXPECT_EQ(IdsOf(*Master.GetAreaPortalRecordsByTargetAreaId(3)), Ids());
  EXPECT_FALSE(Master.GetAreaPortalRecordsByTargetAreaId(4));
}

TEST_F(MasterDataManagerTest, TicketsLeadToTheirEvents) {
  Install({List<MasterLive>{MasterLive{.Id = 1, .TicketMasterItemId = 50}, MasterLive{.Id = 2}},
           List<MasterMeegree>{MasterMeegree{.Id = 2}, MasterMeegree{.Id = 3}},
           List<MasterMeegreeSection>{
               MasterMeegreeSection{.Id = 1LL << 40, .MeegreeId = 2, .TicketMasterItemId = 51},
               MasterMeegreeSection{.Id = 2, .MeegreeId = 3, .TicketMasterItemId = 52}}});
  const auto live = Master.TryGetEventRecordByItemId(50);
  EXPECT_TRUE(live.Live && !live.Meegree && !live.Section);
  // Ticket 51 belongs to a section, whose MeegreeId 2 gives the meegree; the live is the one that
  // shares the id 2. For ticket 52 there is a meegree 3 but no live 3.
  const auto both = Master.TryGetEventRecordByItemId(51);
  EXPECT_EQ(both.Live->Id, 2);
  EXPECT_EQ(both.Meegree->Id, 2);
  EXPECT_EQ(both.Section, Master.MeegreeSection->GetRecordById(1LL << 40));
  const auto meegree = Master.TryGetEventRecordByItemId(52);
  EXPECT_TRUE(meegree && !meegree.Live && meegree.Meegree);
  EXPECT_FALSE(Master.TryGetEventRecordByItemId(53));
}

}  // namespace
}  // namespace Zorvan
