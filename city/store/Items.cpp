/*
 * Keeps what characters own and what waits for them as presents, and answers questions about kinds
 * of items from the master data. Items and presents are separate tables: checks of ownership and
 * of room count both, so that a waiting present weighs as much as an item in hand. Whoever sends a
 * present should ask MakeRoomForPresent before LeavePresent, which checks nothing itself. The
 * photo of a gift is stored by name and gets its address only on the way out.
 */
#include "city/store/Items.h"

#include "app/core/Constants.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/server/Call.h"
#include "city/store/Characters.h"
#include "city/store/Givers.h"
#include "city/store/Paging.h"
#include "city/store/Pictures.h"
#include "city/store/ToArray.h"
#include "engine/json/Json.h"
#include "engine/store/Database.h"

namespace Zorvan {

ItemDetails ToItemDetails(const Call& call, const DatabaseRow& item) {
  return {.ItemId = item.Text("item_id"),
          .MasterItemId = item.Int("master_item_id"),
          .IsPresented = item.Number("is_presented") != 0,
          .CreatedAt = item.Date("created_at"),
          .GiftedItemInfo = GiftInfoOf(call, item)};
}

Box<GiftedItemInfo> GiftInfoOf(const Call& call, const DatabaseRow& item) {
  // GrantItem stores null when there is no gift, and this is where it is read back as none.
  if (item.IsNull("gift_info")) return {};
  auto info = FromJson<GiftedItemInfo>(item.Text("gift_info"));
  if (info.PhotoUrl.HasValue()) info.PhotoUrl = PictureUrl(call, info.PhotoUrl);
  return info;
}

std::optional<DatabaseRow> FindOwnItem(Call& call, std::string_view itemId) {
  return call.Db.First("SELECT * FROM items WHERE item_id = ? AND character_id = ?", itemId,
                       call.CharacterId);
}

std::vector<DatabaseRow> FindOwnItems(Call& call, const std::set<std::int64_t>& masterItemIds) {
  // The kinds travel as one JSON array, so the statement stays the same for any number of them,
  // and an empty set finds nothing. The plus keeps SQLite from walking the table in rowid order;
  // it sorts the matches instead.
  return call.Db.All(
      "SELECT * FROM items WHERE character_id = ? "
      "AND master_item_id IN (SELECT value FROM json_each(?)) ORDER BY +rowid",
      call.CharacterId, ToArray(masterItemIds));
}

bool Owns(Call& call, std::int64_t masterItemId) {
  return Owns(call, call.CharacterId, masterItemId);
}

bool Owns(Call& call, std::string_view characterId, std::int64_t masterItemId) {
  // Presents that were opened or have run out don't count.
  return call.Db.Number(
      "SELECT EXISTS (SELECT 1 FROM items WHERE character_id = ?1 AND master_item_id = ?2) OR "
      "EXISTS (SELECT 1 FROM presents WHERE character_id = ?1 AND master_item_id = ?2 "
      "AND opened_at IS NULL AND expires_at > ?3)",
      characterId, masterItemId, call.Now);
}

bool HoldsTicket(const Call& call, const std::string& characterId, std::int64_t masterItemId) {
  if (masterItemId == 0) return true;
  // The copy lets the lookups run as the other character without changing who is signed in for the
  // rest of the call.
  Call theirs = call;
  theirs.CharacterId = characterId;
  const auto character = FindCharacter(theirs, characterId);
  // Somebody unknown gets in only where no ticket is asked for.
  return character && (character->Number("is_game_master") != 0 || Owns(theirs, masterItemId));
}

const MasterItem* MasterOf(const Call& call, std::int64_t masterItemId) {
  return FindId(call.Content.Master().MasterItems, masterItemId);
}

bool IsOfUseOnce(const Call& call, std::int64_t masterItemId) {
  using enum Constants::ItemType;
  const MasterItem* item = MasterOf(call, masterItemId);
  if (!item) return false;
  const Constants::ItemType types[] = {Avatar, Floor, Wall, Parts, Clothes, Accessory,
                                       ItemUsableEmote};
  // The type alone is not enough: an emote that is used up, or an item that can be given away, is
  // worth having twice.
  return std::ranges::count(types, Constants::ItemType(item->ItemType)) > 0 &&
         !IsUsedUpByEmote(call, masterItemId) &&
         !FindRow(call.Content.Master().MasterPresentableItems,
                  [&](const auto& row) { return row.MasterItemId == masterItemId; });
}

bool IsUsedUpByEmote(const Call& call, std::int64_t masterItemId) {
  const AllMasterdata& master = call.Content.Master();
  const MasterLiverGift* gift = FindRow(
      master.MasterLiverGifts, [&](const auto& row) { return row.ItemId == masterItemId; });
  // There are two ways to be used up: the item is a gift that brings a one-time emote, or it is
  // itself the item of such an emote.
  return (gift && OneTimeEmoteOf(call, *gift)) ||
         FindRow(master.MasterEmotes, [&](const MasterEmote& row) {
           return row.ItemId == masterItemId && row.EmoteType == EnumEmoteType::ONCE_EMOTE;
         });
}

const MasterEmote* OneTimeEmoteOf(const Call& call, const MasterLiverGift& gift) {
  if (gift.GiftType != EnumGiftType::ONCE_EMOTE) return nullptr;
  const AllMasterdata& master = call.Content.Master();
  for (const MasterEmotesGroup& row : master.MasterEmotesGroup) {
    // The gift names a group in Param1, not an emote; the first one-time emote of that group is
    // taken, and the group's other emotes are passed over.
    const MasterEmote* emote =
        row.GroupId == gift.Param1 ? FindId(master.MasterEmotes, row.EmotesId) : nullptr;
    if (emote && emote->EmoteType == EnumEmoteType::ONCE_EMOTE) return emote;
  }
  return nullptr;
}

bool HasRoomFor(const Call& call, std::string_view characterId, std::int64_t masterItemId,
                std::int64_t count) {
  constexpr std::int64_t MostOfKind = 1000;
  // With 990 items and 5 waiting presents, 5 more still fit, as 1000 is allowed, but 6 don't.
  return call.Db.Number(
             "SELECT (SELECT count(*) FROM items WHERE character_id = ?1 AND master_item_id = ?2) + "
             "(SELECT count(*) FROM presents WHERE character_id = ?1 AND master_item_id = ?2 "
             "AND opened_at IS NULL AND expires_at > ?3)",
             characterId, masterItemId, call.Now) +
             count <=
         MostOfKind;
}

std::int32_t PriceOf(const Call& call, std::int64_t masterItemId) {
  const ShopPackageRow* package =
      FindRow(call.Content.ShopPackages, [&](const ShopPackageRow& row) {
        // Only a package that holds nothing but this item tells its price. Ten pieces for 500 make
        // 50 each; three for 100 make 33, as the division rounds down. An empty package has to be
        // ruled out first, because all_of holds for it and the division would be by zero.
        return !row.Items.empty() && std::ranges::all_of(row.Items, [&](std::int32_t item) {
          return item == masterItemId;
        });
      });
  return package ? package->Price / static_cast<std::int32_t>(package->Items.size()) : 0;
}

bool IsInterior(const Call& call, std::int64_t masterItemId) {
  return FindRow(call.Content.Master().MasterInteriors,
                 [&](const MasterInterior& row) { return row.ItemId == masterItemId; });
}

ItemDetails GrantItem(Call& call, const NewItem& item) {
  // The id is settled before the insert, because the new row is read back by it to give the
  // details.
  const std::string id = item.ItemId.empty() ? Uuid::Random().ToString() : item.ItemId;
  call.Db.Run(
      "INSERT INTO items (item_id, character_id, master_item_id, is_presented, gift_info, "
      "created_at, from_id) VALUES (?, ?, ?, ?, ?, ?, ?)",
      id, item.Owner, item.MasterItemId, item.IsPresented,
      item.Gift ? std::optional(ToJson(*item.Gift)) : std::nullopt, call.Now, item.From);
  return ToItemDetails(call, *call.Db.First("SELECT * FROM items WHERE item_id = ?", id));
}

void LeavePresent(Call& call, const NewPresent& present) {
  // What friends send waits longer: it is theirs, and they may be away.
  const TimeSpan patience = TimeSpan::FromDays(present.From.empty() ? 30 : 180);
  // No row in items comes from this. The present carries a fresh item id, and until it is opened
  // or runs out, Owns and HasRoomFor find it here.
  call.Db.Run(
      "INSERT INTO presents (character_id, from_id, item_id, master_item_id, title, title_en, text, "
      "text_en, created_at, expires_at) VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?)",
      present.To, present.From, Uuid::Random().ToString(), present.MasterItemId,
      present.Title.View(), present.TitleEn.View(), present.Text.View(), present.TextEn.View(),
      call.Now, call.Now + patience);
  call.Db.Run("UPDATE characters SET presents_sent = presents_sent + 1 WHERE character_id = ?",
              present.From);
}

bool MakeRoomForPresent(Call& call, std::string_view receiver) {
  constexpr std::size_t MostFromPeople = 500;
  // The left joins keep presents whose sender no longer exists, so they still count. The order by
  // id is what WhatMakesRoom needs to find the oldest.
  const auto waiting = call.Db.All(
      "SELECT presents.id, master_item_id, from_id AS giver, address FROM presents "
      "LEFT JOIN characters ON characters.character_id = from_id "
      "LEFT JOIN accounts ON accounts.id = account_id "
      "WHERE presents.character_id = ? AND from_id <> '' AND opened_at IS NULL AND expires_at > ? "
      "ORDER BY presents.id",
      receiver, call.Now);
  // At 499 there is room for one more; at 500 one has to go first.
  if (waiting.size() < MostFromPeople) return true;
  const auto returned = WhatMakesRoom(call, waiting);
  if (!returned) return false;
  call.Db.Run("DELETE FROM presents WHERE id = ?", returned->Number("id"));
  const std::string giver = returned->Text("giver");
  const std::int32_t received = returned->Int("master_item_id");
  // A present may turn into another item for its receiver. The rule is looked up backwards, so
  // that the giver gets the item they gave, not the one that would have been received.
  const auto* rule = FindRow(call.Content.Master().MasterPresentableItems, [&](const auto& row) {
    return row.ReceivedMasterItemId == received;
  });
  // If the giver's character is gone, the present is dropped without a return.
  if (FindCharacter(call, giver)) {
    GrantItem(call, {.Owner = giver, .MasterItemId = rule ? rule->MasterItemId : received});
  }
  return true;
}

std::vector<DatabaseRow> WaitingPresents(Call& call) {
  std::vector<DatabaseRow> presents = call.Db.All(
      "SELECT * FROM presents WHERE character_id = ? AND opened_at IS NULL "
      "AND (expires_at IS NULL OR expires_at > ?) ORDER BY id DESC LIMIT ?",
      call.CharacterId, call.Now, Paging(0, 0).Limit);
  // This comes after the limit, so the list can be shorter than the limit though more presents
  // wait.
  std::erase_if(presents, [&](const DatabaseRow& present) {
    return !MasterOf(call, present.Number("master_item_id"));
  });
  return presents;
}

}  // namespace Zorvan
