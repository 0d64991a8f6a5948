/*
 * Sorts emote rows into lists by category, by added category and by recent use. InitData rebuilds
 * them all from one set of rows, but it refills only the added categories that SetAddCategoryList
 * has already entered, so those calls have to come first. Recent use is kept twice, as ids in the
 * preferences and as rows in memory, and UpdateUsedEmoteInfo changes both.
 */
#include "app/emote/panel/EmoteDataManager.h"

#include <algorithm>
#include <set>

#include "app/api/ops/character/Avatar.h"
#include "app/core/PlayerDataManager.h"
#include "app/emote/EmotePrefs.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterAreaMotionController.h"
#include "app/masterdata/controllers/MasterEmotesGroupController.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/masterdata/tables/EmoteTables.h"
#include "app/user/SignedIn.h"
#include "engine/record/Decimal.h"

namespace Zorvan {

namespace {

using EmoteList = EmoteDataManager::EmoteList;

// Copies the matching rows in their given order, so a sorted input gives a sorted list.
template <class F>
EmoteList Select(const EmoteList& rows, F test) {
  EmoteList list;
  for (const EmoteScrollData& row : rows) {
    if (test(row.Data)) list.push_back(row);
  }
  return list;
}

// A performer's gift brings emotes that want nothing worn.
bool IsUsableAsDressed(std::int32_t emoteId, const std::vector<std::int32_t>& worn) {
  const auto ties = MasterDataManager::Current()
                        .EmotesGroup->Data()
                        .Where(&MasterEmotesGroup::EmotesId, emoteId)
                        .Where([](const MasterEmotesGroup* tie) { return tie->UsableItemsId != 0; })
                        .ToList();
  // Without ties to an item the emote is free to use; otherwise one worn item is enough. If it is
  // tied to items 7 and 9, wearing 9 will do.
  return ties.empty() || std::ranges::any_of(ties, [&](const MasterEmotesGroup* tie) {
           return std::ranges::count(worn, tie->UsableItemsId) > 0;
         });
}

}  // namespace

void EmoteDataManager::InitData(EmoteList rows) {
  RebuildRecentList(rows);
  // Lower numbers come first, and rows of equal priority keep the order they came in.
  std::ranges::stable_sort(rows, {}, [](const EmoteScrollData& row) { return row.Data.priority; });
  const auto of = [&](emoteCategory category) {
    return Select(rows, [&](const auto& emote) { return emote.category == category; });
  };
  PositiveEmoteList = of(positive);
  NegativeEmoteList = of(negative);
  ActionEmoteList = of(action);
  DanceEmoteList = of(dance);
  SelfCameraEmoteList = of(selfie);
  UsableEquipEmote = of(UsableEquip);

  std::set<std::int32_t> items;
  // insert reports true only for an item not seen before, so each item keeps its first row, the
  // one with the lowest priority number.
  OneTimeEmoteList =
      Select(of(oneTime), [&](const auto& emote) { return items.insert(emote.item_id).second; });
  for (auto& [id, list] : _addEmoteCategoryDic) {
    // Cleared for each category, so an item may appear once in several of them.
    items.clear();
    list = Select(rows, [&](const auto& emote) {
      // Area emotes stay even when they share an item, but they still enter it in the set: of
      // three rows with item 5 where the second is an area emote, the first two stay and the third
      // is dropped.
      return emote.add_category == Decimal(id) &&
             (items.insert(emote.item_id).second || emote.emote_type == EnumEmoteType::AREA_EMOTE);
    });
  }
}

// Follows the order of the stored ids, latest use first. Ids of 0, ids without a row and emotes
// whose item is not worn are skipped and take no place in the limit.
void EmoteDataManager::RebuildRecentList(const EmoteList& rows) {
  RecentEmoteList.clear();
  const std::vector<std::int32_t> worn = WornItemIds();
  for (const std::int32_t id : Prefs::RecentUsedEmoteId.Get()) {
    const auto row =
        std::ranges::find(rows, id, [](const EmoteScrollData& one) { return one.Data.id; });
    if (id != 0 && row != rows.end() && IsUsableAsDressed(id, worn))
      RecentEmoteList.push_back(*row);
    if (RecentEmoteList.size() == RECENT_EMOTE_COUNT_LITMIT) return;
  }
}

void EmoteDataManager::UpdateUsedEmoteInfo(EmoteScrollData row) {
  // Puts the used id in front and drops repeats: using 3 when 5, 3, 8 are stored gives 3, 5, 8.
  std::vector<std::int32_t> ids{row.Data.id};
  for (const std::int32_t id : Prefs::RecentUsedEmoteId.Get()) {
    if (std::ranges::count(ids, id) == 0) ids.push_back(id);
  }
  Prefs::RecentUsedEmoteId.Set(ids);

  // The row is this method's own copy, so the mark is cleared in the recent list and not in the
  // other lists.
  row.IsNew = false;
  std::erase_if(RecentEmoteList,
                [&](const EmoteScrollData& one) { return one.Data.id == row.Data.id; });
  RecentEmoteList.insert(RecentEmoteList.begin(), std::move(row));
}

void EmoteDataManager::SetAddCategoryList(std::int32_t type, EmoteList list) {
  // A type that is already there keeps its list; the new one is then ignored.
  _addEmoteCategoryDic.try_emplace(type, std::move(list));
}

// Null means that the type was never entered, unlike a list that is merely empty. The result
// points to the stored list, which InitData refills.
const EmoteList* EmoteDataManager::GetAddCategoryListData(std::int32_t type) const {
  const auto found = _addEmoteCategoryDic.find(type);
  return found == _addEmoteCategoryDic.end() ? nullptr : &found->second;
}

// None means that the id is no area motion at all; an empty list means that it is one, but not in
// the group of the current area.
std::optional<std::vector<const MasterArea*>> EmoteDataManager::GetNowAreaMotionDataBase(
    std::int32_t id) {
  const auto motions =
      MasterDataManager::Current().AreaMotion->Data().Where(&MasterAreaMotion::MotionId, id);
  if (!motions.Any()) return std::nullopt;
  return MasterDataManager::Current()
      .Area->Data()
      .Where(&MasterArea::Id, PlayerDataManager::Current().CurrentAreaId())
      .Where([&](const MasterArea* area) {
        return motions.Where(&MasterAreaMotion::GroupId, area->AreaMotionGroupId).Any();
      })
      .ToList();
}

// None when the current area has no record; otherwise the motions of its group, lowest priority
// number first.
std::optional<std::vector<const MasterAreaMotion*>> EmoteDataManager::GetAreaMotionList() {
  const MasterArea* area = MasterDataManager::Current().Area->GetRecordById(
      PlayerDataManager::Current().CurrentAreaId());
  if (!area) return std::nullopt;
  return MasterDataManager::Current()
      .AreaMotion->GetRecordsByGroup(area->AreaMotionGroupId)
      .OrderBy(&MasterAreaMotion::Priority)
      .ToList();
}

std::vector<std::int32_t> EmoteDataManager::WornItemIds() {
  std::vector<std::int32_t> ids;
  // Without an avatar the list stays empty, and only emotes that are tied to no item then count as
  // usable.
  if (const Box<Avatar>& avatar = SignedIn::Character().Avatar) {
    for (const AvatarPart& part : avatar->AvatarParts) ids.push_back(part.MasterItemId);
  }
  return ids;
}

}  // namespace Zorvan
