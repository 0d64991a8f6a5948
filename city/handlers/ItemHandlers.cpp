#include "app/api/ops/item/ItemApi.h"
#include "app/api/ops/present/PresentApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/AllHandlers.h"
#include "city/handlers/Paging.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/Characters.h"
#include "city/store/Items.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

ItemInventoryResponse Inventory(Call& call, const ItemInventoryRequest& request) {
  ItemInventoryResponse response;
  response.InventoryItems.Edit();
  const Paging page(request.Offset, request.Limit);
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
  const MasterEmote* emote = FindRow(call.Content.Master().MasterEmotes, [&](const auto& row) {
    return row.ItemId == item->Int("master_item_id") &&
           row.EmoteType == EnumEmoteType::ONCE_EMOTE;
  });
  if (!emote) return {.ResponseCode = Code::NOT_EMOTE_ITEM};
  call.Db.Run("DELETE FROM items WHERE item_id = ?", request.ItemId);
  return {};
}

ItemDebugAddResponse DebugAdd(Call& call, const ItemDebugAddRequest& request) {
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

PresentSendResponse SendPresent(Call& call, const PresentSendRequest& request) {
  using Code = PresentSendResponseCode;
  const auto item = FindOwnItem(call, request.ItemId);
  if (!item) return {.ResponseCode = Code::_7401};
  const auto* rule =
      FindRow(call.Content.Master().MasterPresentableItems, [&](const MasterPresentableItem& row) {
        return row.MasterItemId == item->Number("master_item_id") &&
               IsBetween(call.Now, row.OpenAt, row.ClosesAt);
      });
  if (!rule) return {.ResponseCode = Code::_7402};
  const bool isForFriends = rule->ReceiverType == EnumPresentMasterDataReceiverType::FRIEND;
  const EnumContactStatus status = ContactStatusOf(call, request.CharacterId);
  if (!FindCharacter(call, request.CharacterId) || status == EnumContactStatus::SELF ||
      (isForFriends && status != EnumContactStatus::FRIEND)) {
    return {.ResponseCode = Code::_7403};
  }
  call.Db.Run("DELETE FROM items WHERE item_id = ?", request.ItemId);
  LeavePresent(call, request.CharacterId, rule->ReceivedMasterItemId, "", "", call.CharacterId);
  return {};
}

PresentGetListResponse ListPresents(Call& call, const PresentGetListRequest& request) {
  PresentGetListResponse response;
  response.Presents.Edit();
  const Paging page(request.Offset, request.Limit);
  for (const DatabaseRow& row :
       call.Db.All("SELECT * FROM presents WHERE character_id = ? AND opened_at IS NULL "
                   "ORDER BY id DESC LIMIT ? OFFSET ?",
                   call.CharacterId, page.Limit, page.Offset)) {
    const std::string sender = row.Text("from_id");
    response.Presents.Add({.PresentId = row.Number("id"),
                           .FromType = sender.empty() ? 1 : 0,
                           .FromInformation = sender,
                           .CharacterIdTo = call.CharacterId,
                           .CreateDate = row.Date("created_at"),
                           .PresentTitle = row.Text("title"),
                           .PresentText = row.Text("text"),
                           .AttachedItem = ItemDetails{.ItemId = row.Text("item_id"),
                                                       .MasterItemId = row.Int("master_item_id"),
                                                       .CreatedAt = row.Date("created_at")}});
  }
  return response;
}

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
  if (!present->IsNull("opened_at")) return {.ResponseCode = PresentReadResponseCode::_7102};
  return {.PresentId = request.PresentId, .ResultItem = Take(call, *present)};
}

PresentReadAllResponse TakeAllPresents(Call& call) {
  PresentReadAllResponse response;
  response.ResultItems.Edit();
  for (const DatabaseRow& present :
       call.Db.All("SELECT * FROM presents WHERE character_id = ? AND opened_at IS NULL "
                   "ORDER BY id",
                   call.CharacterId)) {
    response.ResultItems.Add(Take(call, present));
  }
  return response;
}

// A present is announced until its owner has heard of it or taken it.
PresentNotificationRequestResponse ListAnnouncements(Call& call) {
  PresentNotificationRequestResponse response;
  response.Notifications.Edit();
  for (const DatabaseRow& present :
       call.Db.All("SELECT 'present ' || id AS label, created_at FROM presents "
                   "WHERE character_id = ? AND opened_at IS NULL AND is_announced = 0 ORDER BY id",
                   call.CharacterId)) {
    const DateTime since = present.Date("created_at");
    response.Notifications.Add({present.Text("label"), "", since, since});
  }
  return response;
}

PresentNotificationReceivedResponse HearAnnouncements(
    Call& call, const PresentNotificationReceivedRequest& request) {
  for (const String& label : request.Flags) {
    call.Db.Run(
        "UPDATE presents SET is_announced = 1 WHERE character_id = ? AND 'present ' || id = ?",
        call.CharacterId, label);
  }
  return {};
}

}  // namespace

void AddItemHandlers(Handlers& handlers) {
  handlers.On(ItemApi::ItemInventoryPost, Inventory);
  handlers.On(ItemApi::ItemUseOnceEmotePost, UseOnceEmote);
  handlers.On(ItemApi::ItemDebugAddPost, DebugAdd);

  handlers.On(PresentApi::PresentSendPost, SendPresent);
  handlers.On(PresentApi::PresentGetListPost, ListPresents);
  handlers.On(PresentApi::PresentReadPost, TakePresent);
  handlers.On(PresentApi::PresentReadAllPost, TakeAllPresents);
  handlers.On(PresentApi::PresentNotificationRequestPost, ListAnnouncements);
  handlers.On(PresentApi::PresentNotificationReceivedPost, HearAnnouncements);
  handlers.On(PresentApi::PresentRefreshPost, [](Call& call) {
    return PresentRefreshResponse{
        .PresentCount = call.Db.Number("SELECT count(*) FROM presents WHERE character_id = ? "
                                       "AND opened_at IS NULL",
                                       call.CharacterId)};
  });
}

}  // namespace Zorvan
