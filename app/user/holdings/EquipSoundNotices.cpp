/*
 * Turns newly acquired items into notices of when their music runs out. CharacterItemInventory
 * calls Announce on each update; the remaining notices go to Schedule as one list.
 */
#include "app/user/holdings/EquipSoundNotices.h"

#include <algorithm>

#include "app/api/ops/item/ItemDetails.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterEquipSoundsController.h"
#include "app/text/LocalizedTextList.h"
#include "app/user/NPCFlags.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

EquipSoundNotices& EquipSoundNotices::Current() {
  static const AppStatic<EquipSoundNotices> notices;
  return *notices;
}

void EquipSoundNotices::Announce(const std::vector<Box<ItemDetails>>& newItems,
                                 DateTime now) const {
  std::vector<EquipSoundNotice> notices;
  for (const Box<ItemDetails>& item : newItems) {
    const MasterEquipSounds* sounds =
        MasterDataManager::Current().EquipSounds->GetRecordByItemId(item->MasterItemId);
    // The server keeps a flag under the id of each item whose end was told already.
    if (!sounds || NPCFlags::GetFlagValue(item->ItemId) != 0) continue;
    const DateTime end =
        MasterEquipSoundsExtensions::GetExpirationDateTime(*sounds, item->CreatedAt);
    // An end that is not after the creation gets no notice.
    if (end <= item->CreatedAt) continue;
    // An end 30 minutes ahead gives 1800 seconds; one already past gives 0 instead of a negative
    // delay.
    notices.push_back({.DelaySeconds = std::max(0.0, (end - now).TotalSeconds()),
                       .Title = Texts::NewsText(),
                       .Message = Localized(sounds->ExpireText, sounds->ExpireTextEn),
                       .ItemId = item->ItemId,
                       .EquipSoundsId = sounds->Id});
  }
  // Calling an empty std::function would throw. When set, it is called even with an empty list.
  if (Schedule) Schedule(notices);
}

}  // namespace Zorvan
