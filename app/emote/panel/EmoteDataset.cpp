/*
 * Collects the emotes the player can use into one candidate list and turns that list into rows for
 * the panel. Build runs the steps in a fixed order: owned items and gifts first, then the added
 * categories, then what is worn. On the way the gift lookups note in _emoteGiftDic which inventory
 * item pays for an emote, and ToRows reads that map to count what is left. Candidates are copies
 * of records, while the lookups hand out pointers into _playable, which stays unchanged for the
 * life of the object.
 */
#include "app/emote/panel/EmoteDataset.h"

#include <algorithm>
#include <set>

#include "app/avatar/character/CharacterBase.h"
#include "app/core/Constants.h"
#include "app/core/PlayerDataManager.h"
#include "app/emote/panel/EmoteDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/controllers/MasterEmoteAddCategoryController.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "app/masterdata/controllers/MasterEmotesGroupController.h"
#include "app/masterdata/controllers/MasterGiftGrantItemController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/masterdata/tables/EmoteTables.h"
#include "app/masterdata/tables/GiftTables.h"
#include "app/masterdata/tables/ItemTables.h"
#include "app/user/EmoteDataLoader.h"
#include "app/user/SignedIn.h"
#include "engine/record/Decimal.h"

namespace Zorvan {

namespace {

using Emote = MasterAvatarEmoteRecord;

// Returns the first match in list order, or null. The pointer leads into the given vector, so one
// into _candidates is dead after the next push_back; the callers use those as a yes or no test.
const Emote* Find(const std::vector<Emote>& emotes, std::int32_t Emote::*column,
                  std::int32_t value) {
  const auto found = std::ranges::find(emotes, value, column);
  return found == emotes.end() ? nullptr : &*found;
}

}  // namespace

std::vector<EmoteScrollData> EmoteDataset::Build(const std::vector<std::int32_t>& addCategories) {
  // ToRows dereferences the character without a check of its own, so this test has to come first.
  if (!PlayerDataManager::Current().PlayerCharacter ||
      !PlayerDataManager::Current().PlayerCharacter->HasAvatar())
    return {};
  EmoteDataset dataset;
  dataset.AddOwnedEmotes();
  for (const std::int32_t id : addCategories) dataset.SetAddCategoryEmote(id);
  // Comes last so that its check by id covers both the owned and the added emotes.
  dataset.AddWornEmotes();
  return dataset.ToRows();
}

EmoteDataset::EmoteDataset()
    : _playable(MasterDataManager::Current().Emote->GetPlayableEmoteList()) {}

void EmoteDataset::AddOwnedEmotes() {
  using Constants::ItemType;
  for (const auto& item : SignedIn::Character().ItemInventory.GetItemsByType(
           {ItemType::ItemUsableEmote, ItemType::LiverGift})) {
    const bool isGift = item.Master->ItemType == static_cast<std::int32_t>(ItemType::LiverGift);
    const Emote* emote =
        isGift ? FindEmoteOfGift(item.Master->Id) : FindEmoteOfItem(item.Master->Id);
    // Emotes without an item and the plain avatar type are left out here. Two items that lead to
    // the same motion give one candidate, that of the item met first.
    if (emote && emote->item_id != 0 && emote->emote_type != EnumEmoteType::AVATAR_EMOTE &&
        !Find(_candidates, &Emote::motion_id, emote->motion_id)) {
      _candidates.push_back(*emote);
    }
  }
}

const Emote* EmoteDataset::FindEmoteOfItem(std::int32_t itemId) {
  const Emote* emote = Find(_playable, &Emote::item_id, itemId);
  // try_emplace keeps the first entry: if items 40 and 41 both lead to emote 7, emote 7 goes on
  // spending item 40.
  if (emote && emote->emote_type == EnumEmoteType::ONCE_EMOTE)
    _emoteGiftDic.try_emplace(emote->id, itemId);
  return emote;
}

const Emote* EmoteDataset::FindEmoteOfGift(std::int32_t itemId) {
  const MasterLiverGift* gift =
      MasterDataManager::Current().LiverGift->TryGetRecordByItemId(itemId);
  if (!gift) return nullptr;
  // Outside the ITEM type, Param1 is itself the id of the emote group; an ITEM gift reaches its
  // groups through the grant table instead.
  if (gift->GiftType != EnumGiftType::ITEM) return FindEmoteOfGroup(gift->Param1, itemId);
  const Emote* chosen = nullptr;
  for (const MasterGiftGrantItem* grant : MasterDataManager::Current().GiftGrantItem->Data().Where(
           &MasterGiftGrantItem::ReturnItemId, gift->ItemId)) {
    // The loop runs on after a hit, so with several fitting grants the last one that yields an
    // emote wins.
    if (const Emote* emote = FindEmoteOfGroup(grant->GroupId, itemId)) chosen = emote;
  }
  return chosen;
}

// Takes the first group member that has a playable counterpart and ties it to the gift. Members
// whose record or counterpart is absent are passed over.
const Emote* EmoteDataset::FindEmoteOfGroup(std::int32_t groupId, std::int32_t giftItemId) {
  for (const MasterEmotesGroup* member : MasterDataManager::Current().EmotesGroup->Data().Where(
           &MasterEmotesGroup::GroupId, groupId)) {
    // By its item, so that who sits gets the seated one.
    const Emote* named = MasterDataManager::Current().Emote->GetEmoteById(member->EmotesId);
    if (const Emote* emote = named ? Find(_playable, &Emote::item_id, named->item_id) : nullptr) {
      _emoteGiftDic.try_emplace(emote->id, giftItemId);
      return emote;
    }
  }
  return nullptr;
}

void EmoteDataset::SetAddCategoryEmote(std::int32_t type) {
  const MasterEmoteAddCategory* category =
      MasterDataManager::Current().EmoteAddCategory->GetEmoteAddCategoryDataId(type);
  if (!category) return;
  const auto add = [&](std::int32_t id) {
    const Emote* emote = MasterDataManager::Current().Emote->GetEmoteById(id);
    // The record comes from the master data and not from _playable, so whether the character can
    // play it is tested later, in ToRows. An emote without an added category fails the comparison.
    if (emote && emote->add_category == Decimal(type)) _candidates.push_back(*emote);
  };
  if (category->Type == EmoteAddCategory::eLimitedTime) {
    for (const Emote& emote : MasterDataManager::Current().Emote->GetCategoryData(type))
      add(emote.motion_id);
  } else if (category->Type == EmoteAddCategory::eArea) {
    if (const auto motions = EmoteDataManager::GetAreaMotionList()) {
      for (const MasterAreaMotion* motion : *motions) add(motion->MotionId);
    }
  }
}

void EmoteDataset::AddWornEmotes() {
  for (const std::int32_t itemId : EmoteDataManager::WornItemIds()) {
    for (const MasterEmotesGroup* tie :
         MasterDataManager::Current().EmotesGroup->GetRecordsByUsableItemsId(itemId)) {
      const Emote* emote = Find(_playable, &Emote::id, tie->EmotesId);
      // Compared by id and not by motion, unlike the owned emotes, so a worn emote may share its
      // motion with a candidate.
      if (emote && !Find(_candidates, &Emote::id, emote->id)) _candidates.push_back(*emote);
    }
  }
}

std::vector<EmoteScrollData> EmoteDataset::ToRows() const {
  const std::vector<std::int64_t> seen = EmoteDataLoader::LoadLocalData();
  std::set<std::int32_t> oneTimeItems;
  std::vector<EmoteScrollData> rows;
  for (const Emote& emote : _candidates) {
    if (!PlayerDataManager::Current().PlayerCharacter->CanPlayEmote(emote.id)) continue;
    EmoteScrollData row{.Data = emote, .IsNew = std::ranges::count(seen, emote.item_id) == 0};
    // The order of the two tests matters: CountItems fills the row and rejects an emote with
    // nothing left before its item id is taken. With two emotes of item 30, the first without
    // stock and the second with 2, the second still gets the row. Other categories skip the count
    // and keep Value at 0.
    if (emote.category != EmoteDataManager::oneTime ||
        (CountItems(row) && oneTimeItems.insert(emote.item_id).second)) {
      rows.push_back(std::move(row));
    }
  }
  return rows;
}

// False when none is left.
bool EmoteDataset::CountItems(EmoteScrollData& row) const {
  const auto item = _emoteGiftDic.find(row.Data.id);
  if (item == _emoteGiftDic.end()) return false;
  row.SpentItemId = item->second;
  // The stock is the number of inventory entries of that master item, so three entries give 3.
  row.Value = static_cast<int>(
      SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(item->second).size());
  if (const MasterItem* master = MasterDataManager::Current().Item->GetRecordById(item->second)) {
    // Without a master record the row has no item picture, and the tile falls back on the emote's
    // thumbnail.
    row.ItemIconName = MasterItemExtensions::ThumbnailAddress(*master);
  }
  return row.Value > 0;
}

}  // namespace Zorvan
