/*
 * Answers questions about one item row: its texts, pictures and tags from its own columns, and its
 * role as ticket, gift, emote or bringer of music from other tables. Most of those lookups search
 * for a row that names the item's id; music starts from the item's EquipSoundsId instead. Nothing
 * is kept between calls, so an answer goes by the tables of that moment. Functions without a
 * `master` parameter that need a table ask the current store, which must exist by then.
 */
#include "app/masterdata/MasterItemExtensions.h"

#include "app/api/ops/item/ItemDetails.h"
#include "app/core/Constants.h"
#include "app/core/util/StringExtensions.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterEmoteController.h"
#include "app/masterdata/controllers/MasterEquipSoundsController.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/masterdata/controllers/MasterGiftController.h"
#include "app/masterdata/controllers/MasterInitialItemController.h"
#include "app/masterdata/controllers/MasterLiveController.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/masterdata/controllers/MasterMeegreeSectionController.h"
#include "app/masterdata/controllers/MasterMessageItemGiftController.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

namespace MasterItemExtensions {

namespace {

using Type = Constants::ItemType;

const MasterDataManager& Master() {
  return MasterDataManager::Current();
}
// A number that has no case in ItemTypeName ends in its default, and so in an empty name.
Type TypeOf(const MasterItem& item) {
  return static_cast<Type>(item.ItemType);
}

// Null when no section names the item as its ticket; if several do, the first in the table's order
// counts.
const MasterMeegreeSection* SectionOfTicket(const MasterItem& item) {
  return Master().MeegreeSection->Data().FirstOrNone(&MasterMeegreeSection::TicketMasterItemId,
                                                     item.Id);
}

}  // namespace

std::string LocalizedName(const MasterItem& item) {
  return Localized(item.Name, item.NameEn);
}

std::string LocalizedExplanation(const MasterItem& item) {
  return Localized(item.Explanation, item.ExplanationEn);
}

std::string LocalizedAddressS(const MasterItem& item) {
  return Localized(item.AddressS, item.AddressSEn);
}

// Some types share a text, so the name can't be used to tell types apart. Callers must cope with
// an empty one.
std::string ItemTypeName(const MasterItem& item) {
  switch (TypeOf(item)) {
    case Type::Avatar:
      return Texts::AvatarText();
    case Type::Emote:
    case Type::ItemUsableEmote:
      return Texts::EmoteText();
    case Type::Interior:
      return Texts::InteriorText();
    case Type::Room:
      return Texts::RoomText();
    case Type::Floor:
      return Texts::FloorStyleText();
    case Type::Wall:
      return Texts::WallStyleText();
    case Type::Feel:
      return Texts::FeelText();
    case Type::Gift:
    case Type::LiverGift:
      return Texts::OtherText();
    case Type::Character:
      return Texts::CharacterText();
    case Type::Parts:
      return Texts::PartsText();
    case Type::Clothes:
      return Texts::ClothingText();
    case Type::Accessory:
      return Texts::AccessoryText();
    case Type::Material:
      return Texts::MaterialText();
    case Type::StampCard:
      return Texts::StampCardText();
    default:
      return "";
  }
}

// A `name` that has a value wins over the item's localized one. Without a gift the placeholders
// stay in the text as they are. With LiverName "Mia" and FromUserName "Ken", "【send_user_name】 for
// 【receive_user_name】" becomes "Ken for Mia".
std::string GetItemNameWithSubstitutedUsernames(const MasterItem& item,
                                                const Box<GiftedItemInfo>& gift,
                                                const String& name) {
  using StringExtensions::ReplaceAll;
  std::string text = name.HasValue() ? name.Str() : LocalizedName(item);
  if (!gift) return text;
  text = ReplaceAll(std::move(text), "【receive_user_name】", gift->LiverName);
  return ReplaceAll(std::move(text), "【send_user_name】", gift->FromUserName);
}

// The picture of a usable emote comes from the emote row that points back at the item, not from
// the item's own columns. Without such a row the address is empty.
std::string ThumbnailAddress(const MasterItem& item, const MasterDataManager& master) {
  if (TypeOf(item) != Type::ItemUsableEmote) return LocalizedAddressS(item);
  const MasterEmote* emote = master.Emote->Data().FirstOrNone(&MasterEmote::ItemId, item.Id);
  return emote ? Localized(emote->ThumbnailAddress, emote->ThumbnailAddressEn).Str() : "";
}

// Gives three keys in a fixed order; the first is empty for a usable emote that has no emote row.
std::vector<String> GetAssetKeys(const MasterItem& item, const MasterDataManager& master) {
  return {ThumbnailAddress(item, master), item.AddressM, item.AddressL};
}

// Words other than the two known ones are ignored. "emote,group_emote" gives 1 | 2 = 3, which
// equals no enumerator, so test the result by its bits, as HasTag does, and not with ==.
ItemTagType GetTagType(const MasterItem& item) {
  int tags = 0;
  for (const std::string& word : StringExtensions::Split(item.Tags, ',')) {
    if (word == "emote") tags |= static_cast<int>(ItemTagType::Emote);
    if (word == "group_emote") tags |= static_cast<int>(ItemTagType::GroupEmote);
  }
  return static_cast<ItemTagType>(tags);
}

// One shared bit is enough: an item tagged only Emote (1) passes for a `tag` of 3. Asking for None
// is false for every item.
bool HasTag(const MasterItem& item, ItemTagType tag) {
  return static_cast<int>(GetTagType(item)) & static_cast<int>(tag);
}

bool IsShowDetail(const MasterItem& item) {
  // For this type the type alone doesn't decide: only gifts that carry a message have details,
  // which takes a look at the gift's row.
  if (TypeOf(item) == Type::LiverGift) return CheckLiverGiftItemGiftType(item);
  constexpr auto detailed =
      BitMask::GetMask({Type::Interior, Type::Floor, Type::Wall, Type::Clothes, Type::Accessory,
                        Type::ItemUsableEmote});
  return BitMask::Contain(detailed, item.ItemType);
}

bool IsInitial(const MasterItem& item) {
  return Master().InitialItem->IsInitialItem(item.Id);
}

// An item is a show's ticket in two ways: a show names it, or it is the ticket of a section whose
// MeegreeId is also the id of a show. If item 70 is the ticket of a section with MeegreeId 5, a
// show with id 5 makes this true, though that show doesn't name item 70.
bool IsLive(const MasterItem& item) {
  if (Master().Live->Data().FirstOrNone(&MasterLive::TicketMasterItemId, item.Id)) return true;
  const MasterMeegreeSection* section = SectionOfTicket(item);
  return section && Master().Live->HasRecord(section->MeegreeId);
}

// The expo's ticket is ruled out even if a section names it. This doesn't exclude IsLive: a
// section's ticket can pass both tests.
bool IsMeegree(const MasterItem& item) {
  return item.Id != Master().ExpoBasic->GetExpoTicketItemId() && SectionOfTicket(item);
}

bool HasOpeningSound(const MasterItem& item) {
  return HasOpeningSound(item, ServerDateTime::Now()).has_value();
}

// The time of acquisition decides, not the present, so an old copy and a new one of the same item
// can get different answers.
std::optional<DateTime> HasOpeningSound(const MasterItem& item, DateTime createTime) {
  if (!item.EquipSoundsId) return std::nullopt;
  const MasterEquipSounds* sounds = Master().EquipSounds->GetRecordById(*item.EquipSoundsId);
  // The row may be missing although the item has an id for it, so the null test has to come before
  // the row is used.
  if (!sounds || !MasterEquipSoundsExtensions::IsOpening(*sounds, createTime)) return std::nullopt;
  return MasterEquipSoundsExtensions::GetExpirationDateTime(*sounds, createTime);
}

// Null for an item that is no gift; of several rows for one item the first counts.
const MasterGift* GetGift(const MasterItem& item) {
  return Master().Gift->Data().FirstOrNone(&MasterGift::ItemId, item.Id);
}

const MasterLiverGift* GetLiverGift(const MasterItem& item) {
  return Master().LiverGift->TryGetRecordByItemId(item.Id);
}

// False, too, for items without a gift row, so it can be asked of any item.
bool IsLiverGiftWithMessage(const MasterItem& item) {
  const MasterLiverGift* gift = GetLiverGift(item);
  return gift && gift->GiftType == EnumGiftType::MESSAGE_ITEM;
}

bool IsReceivedMessageItemGift(const MasterItem& item) {
  return Master().MessageItemGift->IsMessageItemGiftByItemId(item.Id);
}

}  // namespace MasterItemExtensions

}  // namespace Zorvan
