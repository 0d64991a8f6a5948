#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/masterdata/MasterDataManager.h"
#include "engine/record/Box.h"
#include "engine/record/String.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

struct GiftedItemInfo;
struct MasterGift;
struct MasterItem;
struct MasterLiverGift;

// A set of bits.
enum class ItemTagType { None = 0, Emote = 1, GroupEmote = 2 };

// How every screen names, pictures and tells apart an item.
namespace MasterItemExtensions {

std::string LocalizedName(const MasterItem& item);
std::string LocalizedExplanation(const MasterItem& item);
std::string LocalizedAddressS(const MasterItem& item);
std::string ItemTypeName(const MasterItem& item);
// With the names of those who gave and received it; `name` stands in for the item's own.
std::string GetItemNameWithSubstitutedUsernames(const MasterItem& item,
                                                const Box<GiftedItemInfo>& gift,
                                                const String& name = {});

std::string ThumbnailAddress(const MasterItem& item,
                             const MasterDataManager& master = MasterDataManager::Current());
std::vector<String> GetAssetKeys(const MasterItem& item,
                                 const MasterDataManager& master = MasterDataManager::Current());

ItemTagType GetTagType(const MasterItem& item);
bool HasTag(const MasterItem& item, ItemTagType tag);
// Whether screens offer a button for its details.
bool IsShowDetail(const MasterItem& item);
bool IsInitial(const MasterItem& item);
// Tickets.
bool IsLive(const MasterItem& item);
bool IsMeegree(const MasterItem& item);
inline bool IsGallery(const MasterItem&) {
  return false;
}

// Whether a copy that is acquired now brings music along.
bool HasOpeningSound(const MasterItem& item);
// When the music of a copy ends; none when it has none, or none any more.
std::optional<DateTime> HasOpeningSound(const MasterItem& item, DateTime createTime);

const MasterGift* GetGift(const MasterItem& item);
const MasterLiverGift* GetLiverGift(const MasterItem& item);
bool IsLiverGiftWithMessage(const MasterItem& item);
inline bool CheckLiverGiftItemGiftType(const MasterItem& item) {
  return IsLiverGiftWithMessage(item);
}
bool IsReceivedMessageItemGift(const MasterItem& item);

}  // namespace MasterItemExtensions

}  // namespace Zorvan
