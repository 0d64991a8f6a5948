/*
 * Reads the furnishing of a first room from a JSON file and fits it to the inventory of whoever is
 * signed in. LoadAsync gives a copy of the parsed file; InteriorItems and StreamItems build their
 * pieces from it anew at each call, so the inventory and the master data must be loaded by then.
 */
#include "app/room/data/DefaultLayout.h"

#include <algorithm>

#include "app/api/ops/item/ItemDetails.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/controllers/MasterInteriorController.h"
#include "app/masterdata/controllers/MasterStreamItemController.h"
#include "app/user/SignedIn.h"

namespace Zorvan {

namespace {

void ReadItem(const JsonValue& entry, RoomItemData& item) {
  const auto part = [&](const char* of, const char* axis) {
    return static_cast<float>(entry[of][axis].Number());
  };
  item.MasterItemId = static_cast<std::int32_t>(entry["MasterItemId"].Number());
  item.Position = {part("Position", "x"), part("Position", "y"), part("Position", "z")};
  item.Rotation = Quaternion{part("Rotation", "x"), part("Rotation", "y"), part("Rotation", "z"),
                             part("Rotation", "w")}
                      .Normalized();
}

// An owned copy counts as taken once a piece in the list bears its id. With copies a and b and
// three equal chairs, the first takes a, the second b, and the third keeps the id that the file
// gave it.
void TakeOwnedCopy(InteriorItemData& item, const std::vector<InteriorItemData>& all) {
  // The city takes no room with a piece that has been retired.
  if (!MasterDataManager::Current().Interior->GetRecordByItemId(item.MasterItemId)) return;
  const auto& inventory = SignedIn::Character().ItemInventory;
  for (const auto& owned : inventory.GetItemDetailsByMasterItemId(item.MasterItemId)) {
    if (std::ranges::count(all, owned->ItemId.Str(), &InteriorItemData::ItemId) > 0) continue;
    item.ItemId = owned->ItemId.Str();
    return;
  }
}

}  // namespace

std::shared_ptr<DefaultLayout> DefaultLayout::FromFile(std::string_view json, const std::string&) {
  return std::make_shared<DefaultLayout>(json);
}

Task<DefaultLayout> DefaultLayout::LoadAsync(std::string address, CancelToken token) {
  const auto layout =
      co_await MainSystem::Instance()->RemoteAssets->LoadOrEmptyAsync<DefaultLayout>(address,
                                                                                     token);
  // The shared pointer keeps the file alive past the release, so it can still be copied below.
  MainSystem::Instance()->RemoteAssets->ReleaseAsset(address);
  co_return *layout;
}

std::int32_t DefaultLayout::Number(std::string_view key) const {
  return static_cast<std::int32_t>(_file[key].Number());
}

std::vector<InteriorItemData> DefaultLayout::InteriorItems() const {
  std::vector<InteriorItemData> items;
  for (const JsonValue& entry : _file["InteriorItems"].Items()) {
    ReadItem(entry, items.emplace_back());
    items.back().ItemId = entry["ItemId"].Text();
  }
  // A second pass, because ids that the file gives further down the list also count as taken.
  for (InteriorItemData& item : items) TakeOwnedCopy(item, items);
  return items;
}

std::vector<StreamItemData> DefaultLayout::StreamItems() const {
  std::vector<StreamItemData> items;
  for (const JsonValue& entry : _file["StreamItems"].Items()) ReadItem(entry, items.emplace_back());
  // As in a room that has been saved.
  std::erase_if(items, [](const StreamItemData& item) {
    // A stream item's MasterItemId is the id of its row, not an item id as for interiors.
    const auto* row = MasterDataManager::Current().StreamItem->GetRecordById(item.MasterItemId);
    return !row || !OpenTermExtension::IsOpen(*row);
  });
  return items;
}

}  // namespace Zorvan
