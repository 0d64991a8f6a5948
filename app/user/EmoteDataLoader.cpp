/*
 * Keeps a list of emote item ids in one file on this device, and fills it from the initial items
 * of the master data when there is none. A reset writes those starting emotes again, while
 * ForgetLocalData removes the file, so that the next load begins it anew.
 */
#include "app/user/EmoteDataLoader.h"

#include "app/core/Constants.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterInitialItemController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/user/LocalIdFile.h"

namespace Zorvan::EmoteDataLoader {

namespace {

constexpr LocalIdFile File("Data/emoteLocalData.json");

std::vector<std::int64_t> InitialEmotes() {
  std::vector<std::int64_t> itemIds;
  const MasterDataManager& master = MasterDataManager::Current();
  for (const MasterInitialItem* initial : master.InitialItem->Data()) {
    const MasterItem* item = master.Item->GetRecordById(initial->ItemId);
    const auto emote = static_cast<std::int32_t>(Constants::ItemType::ItemUsableEmote);
    if (item && item->ItemType == emote) itemIds.push_back(initial->ItemId);
  }
  return itemIds;
}

}  // namespace

std::vector<std::int64_t> LoadLocalData() {
  // A file that can't be read gives an empty list rather than none, so it is not filled again
  // here.
  if (const auto itemIds = File.Load()) return *itemIds;
  ClearLocalData();
  return InitialEmotes();
}

void LocalDataSave(const std::vector<std::int64_t>& itemIds) {
  File.Save(itemIds);
}

void ClearLocalData() {
  File.Save(InitialEmotes());
}

void ForgetLocalData() {
  File.Delete();
}

}  // namespace Zorvan::EmoteDataLoader
