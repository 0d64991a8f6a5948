/*
 * Looks up rows in the presentation's tables and describes how those tables are read. Callers come
 * with a name, an id or a future and get a pointer to the matching row, or null, which they have
 * to check. The rows belong to the asset, so a pointer is good only while the asset lives and its
 * lists stay unchanged.
 */
#include "app/events/expo/presentation/MasterCps.h"

#include <algorithm>

#include "app/api/ops/expo/VirtualCpsRecords.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"

namespace Zorvan {

namespace {

// A linear scan that compares one member of each row with the value. With the ids 4, 7, 7, a
// search for 7 gives the second row and never reaches the third, so the order in the data decides
// between duplicates.
template <class T, class V, class M>
const T* FirstCpsWith(const std::vector<T>& list, const V& value, M member) {
  const auto found = std::ranges::find(list, value, member);
  return found == list.end() ? nullptr : &*found;
}

}  // namespace

const CpsNpc* MasterCps::TryGetNpc(const std::string& npcName) const {
  // The match is exact, with letter case and spaces.
  return FirstCpsWith(Npcs, npcName, &CpsNpc::Name);
}

const CpsSelectionListItem* MasterCps::TryGetSelectionListItem(std::int32_t id) const {
  return FirstCpsWith(SelectionListItems, id, &CpsSelectionListItem::Id);
}

const CpsSelectionCarouselItem* MasterCps::TryGetCarouselListItem(std::int32_t id) const {
  return FirstCpsWith(SelectionCarouselItems, id, &CpsSelectionCarouselItem::Id);
}

const CpsResult* MasterCps::TryGetResult(EnumZivazExpoVirtualCpsFuture future) const {
  return FirstCpsWith(Results, future, &CpsResult::Future);
}

std::string MasterCps::TextOf(const std::string& key) {
  // The second key is the fallback.
  return MasterDataManager::Current().BasicText->GetText(key, key);
}

Fields<MasterCps> MasterCps::FieldList() {
  // The quoted names are those that the data uses, so changing one means changing the data too. A
  // member can be renamed without that, as long as its line here follows.
  return Fields<MasterCps>()
      .Group("npc", &MasterCps::Npcs,
             Fields<CpsNpc>()
                 .Field("name", &CpsNpc::Name)
                 .Field("avatarAssetId", &CpsNpc::AvatarAssetId)
                 .Field("targetTag", &CpsNpc::TargetTag))
      .Group("listItem", &MasterCps::SelectionListItems,
             Fields<CpsSelectionListItem>()
                 .Field("id", &CpsSelectionListItem::Id)
                 .Field("label", &CpsSelectionListItem::Label)
                 .Field("jumpScriptId", &CpsSelectionListItem::JumpScriptId)
                 .Field("type", &CpsSelectionListItem::Type))
      .Group("carouselItem", &MasterCps::SelectionCarouselItems,
             Fields<CpsSelectionCarouselItem>()
                 .Field("id", &CpsSelectionCarouselItem::Id)
                 .Field("label", &CpsSelectionCarouselItem::Label)
                 .Field("imageAssetId", &CpsSelectionCarouselItem::ImageAssetId)
                 .Field("jumpScriptId", &CpsSelectionCarouselItem::JumpScriptId))
      .Group("result", &MasterCps::Results,
             Fields<CpsResult>()
                 .Field("future", &CpsResult::Future)
                 .Field("jumpScriptId", &CpsResult::JumpScriptId))
      .Group("future", &MasterCps::Futures,
             Fields<CpsFuture>()
                 .Field("futureType", &CpsFuture::FutureType)
                 .Field("title", &CpsFuture::Title)
                 .Field("imageAssetId", &CpsFuture::ImageAssetId));
}

}  // namespace Zorvan
