/*
 * Covers what the player owns and where the player is: items, music notices, gifts, events and the
 * current area. Most tests install a small set of master data first, because the inventories
 * resolve the ids of items, sounds and areas through it. They then pass records in as the server
 * would deliver them and query the result. The music notices also depend on the server time, and
 * the gifts on a file that outlives the inventory.
 */
#include <gmock/gmock.h>

#include "app/api/ops/building/BuildingArea.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/api/ops/item/ItemDetails.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/user/holdings/CharacterHoldings.h"
#include "app/user/holdings/EquipSoundNotices.h"
#include "app/user/holdings/GiftDetail.h"
#include "engine/store/FileStore.h"
#include "tests/app/text/TextTest.h"

namespace Zorvan {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class InventoryTest : public TextTest {
 protected:
  static ItemDetails Item(const char* id, int masterItemId, DateTime createdAt = {}) {
    return {.ItemId = id, .MasterItemId = masterItemId, .CreatedAt = createdAt};
  }
  template <class TItems>
  static std::vector<std::string> IdsOf(const TItems& items) {
    std::vector<std::string> ids;
    for (const auto& item : items) ids.push_back(item->ItemId);
    return ids;
  }

  CharacterHoldings _holdings;
};

TEST_F(InventoryTest, ItemsAreFoundByThemselvesByKindAndByType) {
  const auto masterItem = [](int id, Constants::ItemType type) {
    MasterItem item;
    item.Id = id;
    item.ItemType = static_cast<std::int32_t>(type);
    return item;
  };
  AllMasterdata data;
  data.MasterItems = {masterItem(1, Constants::ItemType::Emote),
                      masterItem(2, Constants::ItemType::Ticket)};
  Install(data);

  CharacterItemInventory& inventory = _holdings.ItemInventory;
  // "b" arrives twice and is kept once, since items are told apart by ItemId. "c" refers to a
  // master item that is not installed.
  inventory.UpdateInventory(
      {Item("a", 2), Item("b", 1), Item("c", 99), Item("d", 2), Item("b", 1)});
  EXPECT_THAT(IdsOf(inventory.AllItems()), ElementsAre("a", "b", "c", "d"));
  // Ownership is answered from the items alone, so it holds for 99 even without master data.
  EXPECT_TRUE(inventory.HaveItem(99));
  EXPECT_FALSE(inventory.HaveItem(3));
  EXPECT_THAT(IdsOf(inventory.GetItemDetailsByMasterItemId(2)), ElementsAre("a", "d"));
  const auto emotes =
      inventory.GetItemsByType({Constants::ItemType::Emote, Constants::ItemType::Emote});
  // "b" is the sole Emote, and it is returned once for each time its type is named, here twice.
  // Callers that want it once must not repeat a type.
  EXPECT_EQ(emotes.size(), 2u);
  const auto groups = inventory.GroupUserItemDistinct();
  ASSERT_EQ(groups.size(), 2u) << "an item that the master data lacks is in no group";
  EXPECT_THAT(IdsOf(groups[0].Items), ElementsAre("a", "d"));
}

TEST_F(InventoryTest, NewMusicIsToldToRunOut) {
  const DateTime now(2026, 4, 1, 12);
  const auto musicItem = [](int id, int soundsId) {
    MasterItem item;
    item.Id = id;
    item.EquipSoundsId = soundsId;
    return item;
  };
  AllMasterdata data;
  data.MasterItems = {musicItem(1, 10), musicItem(2, 20)};
  // Sound 10 runs out two days after the item was received. Sound 20 has no span, so the closing
  // date of its music decides, ten days from now.
  data.MasterEquipSounds = {
      MasterEquipSounds{.Id = 10, .BgmId = 5, .ExpireText = "終わり", .ExpirationSpan = 2},
      MasterEquipSounds{.Id = 20, .BgmId = 5, .ExpireText = "最後"}};
  data.MasterBgm = {MasterBgm{.Id = 5, .CloseAt = now.AddDays(10)}};
  Install(data);
  ServerDateTime::SetServerTime(now);
  GetApp().Time().BeginFrame();

  std::vector<std::string> told;
  EquipSoundNotices::Current().Schedule = [&](const std::vector<EquipSoundNotice>& notices) {
    for (const EquipSoundNotice& notice : notices) {
      // Whole hours are compared, so the moment that passes before the second update doesn't
      // change the expected 240.
      told.push_back(notice.ItemId + " " + notice.Message + " " +
                     std::to_string(std::lround(notice.DelaySeconds / 3600)));
    }
  };
  // "days" has used one of its two days, leaving 24 hours. "over" ended a day ago, and its delay
  // is 0 instead of negative. "music" has the full ten days, 240 hours. "late" was received a day
  // after its music closes and gets no notice.
  const List<ItemDetails> items = {Item("days", 1, now.AddDays(-1)),
                                   Item("over", 1, now.AddDays(-3)), Item("music", 2, now),
                                   Item("late", 2, now.AddDays(11))};
  _holdings.ItemInventory.UpdateInventory(items);
  EXPECT_THAT(std::exchange(told, {}),
              ElementsAre("days 終わり 24", "over 終わり 0", "music 最後 240"));
  Step(1);
  // The same items again: those with a span of their own are not announced twice, while the one
  // that ends with its music is.
  _holdings.ItemInventory.UpdateInventory(items);
  EXPECT_THAT(std::exchange(told, {}), ElementsAre("music 最後 240")) << "others are known";
}

TEST_F(InventoryTest, SeenGiftsStaySeenOnThisDevice) {
  // Each call builds a new inventory, so whatever it knows of earlier gifts can come from the
  // saved file alone.
  const auto receive = [](std::initializer_list<int> ids) {
    List<Gift> gifts;
    for (const int id : ids) {
      // Gift 9 comes from a character who is not among the profiles, and it is left out of the
      // result.
      gifts.Add({.UserGiftId = id, .FromCharacterId = id == 9 ? "gone" : "a"});
    }
    CharacterGiftInventory inventory;
    inventory.UpdateReceivedInventory(gifts, {CharacterGetProfileList{.CharacterId = "a"}});
    inventory.Save();
    // Read after saving, which shows that Save() doesn't clear the new ids of the inventory that
    // saved them.
    return inventory.NewReceivedGiftIds();
  };
  EXPECT_THAT(receive({12, 34, 9}), ElementsAre(12, 34));
  EXPECT_THAT(receive({12, 34}), IsEmpty());
  EXPECT_THAT(receive({34, 56}), ElementsAre(56));
  // Each save replaces the one before it. The last call stored 34 and 56, so 12 counts as new
  // again.
  EXPECT_THAT(receive({12, 34}), ElementsAre(12)) << "it was not among the last saved";

  // The file held 12 until now. A file that can't be read counts as no file, so the gift is new
  // again and nothing throws.
  Platform::Current().Data().Write("Data/received_gift_data.qv", "damaged");
  EXPECT_THAT(receive({12}), ElementsAre(12));
}

TEST_F(InventoryTest, JoinableEventsGoByTheirOwnStatusOrTheirSections) {
  using enum SpecialEventStatus;
  CharacterSpecialEventDetailInventory& inventory = _holdings.SpecialEventDetailInventory;
  using Section = CharacterSpecialEventDetailInventory::Section;
  inventory.UpdateMeegreeDetails(
      {{.Id = 1, .Status = ONLIVE, .Sections = {{.Seq = 1, .Status = ONLIVE, .CanJoin = false}}},
       {.Id = 2,
        .Status = COMINGSOON,
        .Sections = {{.Seq = 1, .Status = EXPIRED, .CanJoin = false},
                     {.Seq = 2, .Status = ONLIVE, .CanJoin = true}}}});
  // Event 1 has the right status but no section to join. Event 2 has such a section, but its own
  // status is COMINGSOON. An event needs both.
  EXPECT_THAT(inventory.GetJoinableMeegrees({ONLIVE}), IsEmpty());
  EXPECT_THAT(inventory.GetJoinableMeegrees({ONLIVE, COMINGSOON}), ElementsAre(2));
  // Here the status of the section counts and not that of its event, so section 2 of event 2 is
  // found although the event is still to come.
  EXPECT_THAT(inventory.GetJoinableMeegreeSections({ONLIVE}), ElementsAre(Section{2, 2}));

  inventory.UpdateLiveDetails({{.Id = 1, .Status = ONLIVE, .CanJoin = false},
                               {.Id = 2, .Status = EXPIRED, .CanJoin = true},
                               {.Id = 3, .Status = ONLIVE, .CanJoin = true}});
  // Lives have no sections and go by their own CanJoin. An expired one is returned when its status
  // is asked for.
  EXPECT_THAT(inventory.GetJoinableLives({EXPIRED, ONLIVE}), ElementsAre(2, 3));
  inventory.UpdateRiddleRoomDetails({{.Id = 7, .CanEnter = true}});
  EXPECT_TRUE(inventory.GetRiddleRoomByEventId(7));
  EXPECT_FALSE(inventory.GetRiddleRoomByEventId(8));
}

TEST_F(InventoryTest, ThePlayerIsInAnAreaOrInABuilding) {
  AllMasterdata data;
  data.MasterWorlds = {MasterWorld{.Id = 4, .Name = "Harbour"}};
  MasterArea area;
  area.Id = 6;
  area.WorldId = 4;
  data.MasterAreas = {area};
  MasterBuilding building;
  building.Id = 8;
  building.EntranceAreaId = 6;
  data.MasterBuildings = {building};
  Install(data);

  PlayerDataManager player;
  int changes = -1;
  player.CurrentAreaObservable().Subscribe([&] { ++changes; });
  player.SetCurrentArea(Box<MasterArea>(area));
  player.SetCurrentArea(Box<MasterArea>(area));
  // Counted from -1, a value of 1 means two calls over the subscription and both settings of the
  // same area, so one of the three made none.
  EXPECT_EQ(changes, 1);
  EXPECT_EQ(player.CurrentWorld()->Name, "Harbour");
  // A building's area has no world of its own. The way leads from building 8 to its entrance area
  // 6 and on to world 4, while the area id reads 0 because this is no master area.
  player.SetCurrentArea(Box<BuildingArea>(BuildingArea{.Id = 1, .MasterBuildingId = 8}));
  EXPECT_EQ(player.CurrentAreaId(), 0);
  EXPECT_EQ(player.CurrentWorld()->Name, "Harbour");
  player.ClearCurrentArea();
  EXPECT_EQ(player.CurrentWorld(), nullptr);
}

}  // namespace
}  // namespace Zorvan
