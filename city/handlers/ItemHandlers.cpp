/*
 * Handles what a character owns and what it gives away or is given. A present is a row in presents
 * that becomes an item only when its receiver takes it, and both ways of taking go through the
 * same step. Requests that show presents first hand out rewards that are due, so these are already
 * in the list. Sending checks everything before it removes the giver's item, since the receiver
 * gets a new present and not the same piece.
 */
#include <ranges>

#include "app/api/ops/item/ItemApi.h"
#include "app/api/ops/present/PresentApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/Distinct.h"
#include "city/push/PushService.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/Characters.h"
#include "city/store/Items.h"
#include "city/store/Language.h"
#include "city/store/Mutes.h"
#include "city/store/Paging.h"
#include "city/store/Rewards.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// How many taken presents of a character are remembered; ForgetTakenPresents removes older ones.
constexpr std::int64_t MostTakenPresents = 100;
// Apps come again for the rest, and others have their turn between.
constexpr std::int32_t MostItemsAtOnce = 1000;

ItemInventoryResponse Inventory(Call& call, const ItemInventoryRequest& request) {
  ItemInventoryResponse response;
  response.InventoryItems.Edit();
  // A limit below 1 or above the most counts as the most, so an app that asks for everything gets
  // 1000 and HasNext.
  const bool wantsAll = request.Limit < 1 || request.Limit > MostItemsAtOnce;
  // One row more than the page is read, to learn whether others follow. With a limit of 50, a 51st
  // row is dropped again and sets HasNext; with 50 rows or fewer this was the last page.
  const Paging page(request.Offset, wantsAll ? MostItemsAtOnce : request.Limit);
  for (const DatabaseRow& item :
       call.Db.All("SELECT * FROM items WHERE character_id = ? ORDER BY rowid LIMIT ? OFFSET ?",
                   call.CharacterId, page.Limit + 1, page.Offset)) {
    response.InventoryItems.Add(ToItemDetails(call, item));
  }
  if (response.InventoryItems.size() > static_cast<std::size_t>(page.Limit)) {
    response.InventoryItems.Edit().pop_back();
    response.HasNext = true;
  }
  return response;
}

ItemUseOnceEmoteResponse UseOnceEmote(Call& call, const ItemUseOnceEmoteRequest& request) {
  using Code = ItemUseOnceEmoteResponseCode;
  const auto item = FindOwnItem(call, request.ItemId);
  if (!item) return {.ResponseCode = Code::NOT_FOUND_ITEM};
  // An item that an emote doesn't use up is refused here, or a lasting thing would be deleted by
  // showing it.
  if (!IsUsedUpByEmote(call, item->Int("master_item_id"))) {
    return {.ResponseCode = Code::NOT_EMOTE_ITEM};
  }
  call.Db.Run("DELETE FROM items WHERE item_id = ?", request.ItemId);
  return {};
}

ItemDebugAddResponse DebugAddItem(Call& call, const ItemDebugAddRequest& request) {
  if (!call.IsGameMaster) return {.ResponseCode = ItemDebugAddResponseCode::_6101};
  ItemDebugAddResponse response;
  for (const auto& item : request.MasterItemIds) {
    if (!MasterOf(call, item.MasterItemId)) return {.ResponseCode = ItemDebugAddResponseCode::_6102};
    response.AddedItems.Add(
        GrantItem(call, {.Owner = OwnCharacter(call),
                         .MasterItemId = static_cast<std::int32_t>(item.MasterItemId)}));
  }
  return response;
}

// Of several equal things one that stands nowhere goes first, and last of all one from the room that
// the giver lives in.
std::string SpareCopyOf(Call& call, const String& itemId) {
  // Ranks the equal copies by loss: 2 in the room lived in, 1 in another room or in a saved custom
  // room, 0 otherwise. Within one rank the copy the giver named goes first, as its <> yields 0. If
  // they name one from their living room and another lies unused, the unused one goes. IS compares
  // NULL with NULL as equal, so things without gift_info match each other. The named item matches
  // itself, so a row is found as long as it is the caller's: check with FindOwnItem before.
  return call.Db
      .First("SELECT item_id, CASE WHEN EXISTS (SELECT 1 FROM room_objects JOIN rooms USING (room_id) "
             "WHERE room_objects.item_id = items.item_id AND attribute = 1) THEN 2 "
             "WHEN EXISTS (SELECT 1 FROM room_objects WHERE room_objects.item_id = items.item_id) "
             "OR item_id IN (SELECT json_extract(value, '$.itemId') FROM custom_rooms, "
             "json_each(content, '$.objects') WHERE custom_rooms.character_id = ?1) THEN 1 ELSE 0 END "
             "AS loss FROM items WHERE character_id = ?1 AND (master_item_id, gift_info) IS "
             "(SELECT master_item_id, gift_info FROM items WHERE item_id = ?2) "
             "ORDER BY loss, item_id <> ?2 LIMIT 1",
             call.CharacterId, itemId)
      ->Text("item_id");
}

PresentSendResponse SendPresent(Call& call, const PresentSendRequest& request) {
  using Code = PresentSendResponseCode;
  const auto item = FindOwnItem(call, request.ItemId);
  if (!item) return {.ResponseCode = Code::_7401};
  // An item can be given only while a row for it is open. The row also says who may receive it and
  // what arrives, which may be another item than the one given.
  const auto* rule =
      FindRow(call.Content.Master().MasterPresentableItems, [&](const MasterPresentableItem& row) {
        return row.MasterItemId == item->Number("master_item_id") &&
               IsBetween(call.Now, row.OpenAt, row.ClosesAt);
      });
  if (!rule) return {.ResponseCode = Code::_7402};
  const bool isForFriends = rule->ReceiverType == EnumPresentMasterDataReceiverType::FRIEND;
  const EnumContactStatus status = ContactStatusOf(call, request.CharacterId);
  // An unknown receiver, oneself, somebody who isn't a friend where that is asked, and a muting
  // all get the same code, so the giver can't tell which it was.
  if (!FindCharacter(call, request.CharacterId) || status == EnumContactStatus::SELF ||
      (isForFriends && status != EnumContactStatus::FRIEND) ||
      Mutes::IsMuted(call, request.CharacterId, call.CharacterId)) {
    return {.ResponseCode = Code::_7403};
  }
  // Both questions about room come before the DELETE below: on a refusal the giver must still have
  // the item.
  if (!HasRoomFor(call, request.CharacterId, rule->ReceivedMasterItemId) ||
      !MakeRoomForPresent(call, request.CharacterId)) {
    return {.ResponseCode = Code::_7403};
  }
  call.Db.Run("DELETE FROM items WHERE item_id = ?", SpareCopyOf(call, request.ItemId));
  LeavePresent(call, {.To = request.CharacterId,
                      .MasterItemId = rule->ReceivedMasterItemId,
                      .From = call.CharacterId});
  PushService::TellOfPresent(call, request.CharacterId);
  HandOutRewards(call);
  return {};
}

PresentGetListResponse ListPresents(Call& call, const PresentGetListRequest& request) {
  PresentGetListResponse response;
  response.Presents.Edit();
  // Before the list is read, so rewards due by now are in it.
  HandOutRewards(call);
  const bool isEnglish = ReadsEnglish(call);
  const Paging page(request.Offset, request.Limit);
  for (const DatabaseRow& row :
       WaitingPresents(call) | std::views::drop(page.Offset) | std::views::take(page.Limit)) {
    const std::string sender = row.Text("from_id");
    // Picks the column or its twin ending in _en, by the language the player reads.
    const auto text = [&](const std::string& column) {
      return InLanguage(isEnglish, row.Text(column), row.Text(column + "_en"));
    };
    // A present without a sender comes from the city itself: type 1 and not marked as presented.
    // Its item id is the one Take grants later, so what the app has listed keeps its id once
    // taken.
    response.Presents.Add({.PresentId = row.Number("id"),
                           .FromType = sender.empty() ? 1 : 0,
                           .FromInformation = sender,
                           .CharacterIdTo = call.CharacterId,
                           .CreateDate = row.Date("created_at"),
                           .PeriodDate = row.IsNull("expires_at")
                                             ? std::nullopt
                                             : std::optional(row.Date("expires_at")),
                           .PresentTitle = text("title"),
                           .PresentText = text("text"),
                           .AttachedItem = ItemDetails{.ItemId = row.Text("item_id"),
                                                       .MasterItemId = row.Int("master_item_id"),
                                                       .IsPresented = !sender.empty(),
                                                       .CreatedAt = row.Date("created_at")}});
  }
  return response;
}

// The latest are still known, for who takes one on two devices. A thing that goes to and fro
// between two friends would leave one each time.
void ForgetTakenPresents(Call& call) {
  // The inner query finds the 101st newest taken present, and it goes with all before it. With
  // taken ids 1 to 103 that is 3, so 1 to 3 are deleted and 100 stay. With 100 or fewer it yields
  // NULL, the comparison is never true, and nothing goes. Newest means by id, not by when it was
  // opened.
  call.Db.Run(
      "DELETE FROM presents WHERE character_id = ?1 AND opened_at NOT NULL AND id <= "
      "(SELECT id FROM presents WHERE character_id = ?1 AND opened_at NOT NULL "
      "ORDER BY id DESC LIMIT 1 OFFSET ?2)",
      call.CharacterId, MostTakenPresents);
}

// Turns a present into an item, without looking whether it may still be taken: callers pass only
// one that is unopened and not expired. The row stays, marked as opened, so a second try can be
// told apart from an unknown present.
ItemDetails Take(Call& call, const DatabaseRow& present) {
  call.Db.Run("UPDATE presents SET opened_at = ? WHERE id = ?", call.Now, present.Number("id"));
  return GrantItem(call, {.Owner = call.CharacterId,
                          .MasterItemId = present.Int("master_item_id"),
                          .ItemId = present.Text("item_id"),
                          .IsPresented = !present.Text("from_id").empty()});
}

PresentReadResponse TakePresent(Call& call, const PresentReadRequest& request) {
  const auto present = call.Db.First("SELECT * FROM presents WHERE id = ? AND character_id = ?",
                                     request.PresentId, call.CharacterId);
  if (!present) return {.ResponseCode = PresentReadResponseCode::_7101};
  // A present that expires exactly now is gone already; ListAnnouncements draws the same line with
  // its >.
  const bool isExpired = !present->IsNull("expires_at") && present->Date("expires_at") <= call.Now;
  // An opened one answers 7102 like an expired one, while one that is unknown or somebody else's
  // answers 7101. Once ForgetTakenPresents has dropped the row, the answer becomes 7101.
  if (isExpired || !present->IsNull("opened_at")) {
    return {.ResponseCode = PresentReadResponseCode::_7102};
  }
  const ItemDetails item = Take(call, *present);
  ForgetTakenPresents(call);
  return {.PresentId = request.PresentId, .ResultItem = item};
}

PresentReadAllResponse TakeAllPresents(Call& call) {
  PresentReadAllResponse response;
  response.ResultItems.Edit();
  for (const DatabaseRow& present : WaitingPresents(call)) {
    response.ResultItems.Add(Take(call, present));
  }
  // Once after the loop is enough, as it trims down to the limit however many were taken.
  ForgetTakenPresents(call);
  return response;
}

// What is one of a kind comes with the delivery cat, who waits until its owner has heard of it or
// taken it. Everything else just lies in the box.
PresentNotificationRequestResponse ListAnnouncements(Call& call) {
  PresentNotificationRequestResponse response;
  response.Notifications.Edit();
  HandOutRewards(call);
  for (const DatabaseRow& present :
       call.Db.All("SELECT 'present ' || id AS label, master_item_id, created_at FROM presents "
                   "WHERE character_id = ? AND opened_at IS NULL AND is_announced = 0 "
                   "AND (expires_at IS NULL OR expires_at > ?) ORDER BY id",
                   call.CharacterId, call.Now)) {
    const MasterItem* item = MasterOf(call, present.Number("master_item_id"));
    // Leaves out presents whose item isn't in the master data, and those that aren't one of a
    // kind.
    if (!item || !item->IsNft) continue;
    const DateTime since = present.Date("created_at");
    response.Notifications.Add({present.Text("label"), "", since, since});
  }
  return response;
}

PresentNotificationReceivedResponse HearAnnouncements(
    Call& call, const PresentNotificationReceivedRequest& request) {
  for (const String& label : Distinct(request.Flags)) {
    // The label is "present " and the id, as ListAnnouncements wrote it. SQLite counts from 1 and
    // the prefix has eight characters, so substr from 9 gives the number: "present 42" yields 42.
    // That lets the row be looked up by id; the comparison of the whole label then refuses one
    // such as "present 42x", which would be cast to 42 as well. A label that fits nothing changes
    // nothing.
    call.Db.Run(
        "UPDATE presents SET is_announced = 1 WHERE character_id = ?1 AND 'present ' || id = ?2 "
        "AND id = CAST(substr(?2, 9) AS INTEGER)",
        call.CharacterId, label);
  }
  return {};
}

}  // namespace

void AddItemHandlers(Handlers& handlers) {
  handlers.On(ItemApi::ItemInventoryPost, Inventory);
  handlers.On(ItemApi::ItemUseOnceEmotePost, UseOnceEmote);
  handlers.On(ItemApi::ItemDebugAddPost, DebugAddItem);

  handlers.On(PresentApi::PresentSendPost, SendPresent);
  handlers.On(PresentApi::PresentGetListPost, ListPresents);
  handlers.On(PresentApi::PresentReadPost, TakePresent);
  handlers.On(PresentApi::PresentReadAllPost, TakeAllPresents);
  handlers.On(PresentApi::PresentNotificationRequestPost, ListAnnouncements);
  handlers.On(PresentApi::PresentNotificationReceivedPost, HearAnnouncements);
  // Counts all waiting presents, not a page of them, after due rewards were added.
  handlers.On(PresentApi::PresentRefreshPost, [](Call& call) {
    HandOutRewards(call);
    return PresentRefreshResponse{.PresentCount = std::ssize(WaitingPresents(call))};
  });
}

}  // namespace Zorvan
