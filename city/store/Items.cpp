#include "city/store/Items.h"

#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/server/Call.h"
#include "city/store/Pictures.h"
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
  if (item.IsNull("gift_info")) return {};
  auto info = FromJson<GiftedItemInfo>(item.Text("gift_info"));
  if (info.PhotoUrl.HasValue()) info.PhotoUrl = PictureUrl(call, info.PhotoUrl);
  return info;
}

std::optional<DatabaseRow> FindOwnItem(Call& call, std::string_view itemId) {
  return call.Db.First("SELECT * FROM items WHERE item_id = ? AND character_id = ?", itemId,
                       call.CharacterId);
}

const MasterItem* MasterOf(const Call& call, std::int64_t masterItemId) {
  return FindId(call.Content.Master().MasterItems, masterItemId);
}

ItemDetails GrantItem(Call& call, const NewItem& item) {
  const std::string id = item.ItemId.empty() ? Uuid::Random().ToString() : item.ItemId;
  call.Db.Run(
      "INSERT INTO items (item_id, character_id, master_item_id, is_presented, gift_info, "
      "created_at) VALUES (?, ?, ?, ?, ?, ?)",
      id, item.Owner, item.MasterItemId, item.IsPresented,
      item.Gift ? std::optional(ToJson(*item.Gift)) : std::nullopt, call.Now);
  return ToItemDetails(call, *call.Db.First("SELECT * FROM items WHERE item_id = ?", id));
}

void LeavePresent(Call& call, std::string_view characterId, std::int32_t masterItemId,
                  std::string_view title, std::string_view text, std::string_view senderId) {
  call.Db.Run(
      "INSERT INTO presents (character_id, from_id, item_id, master_item_id, title, text, "
      "created_at) VALUES (?, ?, ?, ?, ?, ?, ?)",
      characterId, senderId, Uuid::Random().ToString(), masterItemId, title, text, call.Now);
}

}  // namespace Zorvan
