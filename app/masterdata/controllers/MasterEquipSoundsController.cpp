/*
 * Finds the music that comes with an item and works out until when it can be used. The path runs
 * from the item to its sounds record and from there to the music row, and a gap at any step gives
 * null or an expired date.
 */
#include "app/masterdata/controllers/MasterEquipSoundsController.h"

#include <algorithm>

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterBgmController.h"
#include "app/masterdata/controllers/MasterItemController.h"

namespace Zorvan {

const MasterEquipSounds* MasterEquipSoundsController::GetRecordByItemId(
    std::int32_t masterItemId) const {
  const MasterItem* item = Manager.Item->GetRecordById(masterItemId);
  return item && item->EquipSoundsId ? GetRecordById(*item->EquipSoundsId) : nullptr;
}

namespace MasterEquipSoundsExtensions {

const MasterBgm* GetMasterBgm(const MasterEquipSounds& sounds) {
  return MasterDataManager::Current().Bgm->GetRecordById(sounds.BgmId);
}

DateTime GetExpirationDateTime(const MasterEquipSounds& sounds, DateTime createTime) {
  const MasterBgm* music = GetMasterBgm(sounds);
  // The lowest date makes IsOpening false when the music has no row.
  if (!music) return DateTime::MinValue();
  if (!sounds.ExpirationSpan) return music->CloseAt;
  // The earlier end wins. If the music closes on day 10 and the span is 7, an item acquired on day
  // 1 ends on day 8, but one acquired on day 5 ends on day 10.
  return std::min(music->CloseAt, createTime.AddDays(*sounds.ExpirationSpan));
}

bool IsOpening(const MasterEquipSounds& sounds, DateTime createTime) {
  return GetExpirationDateTime(sounds, createTime) > ServerDateTime::Now();
}

}  // namespace MasterEquipSoundsExtensions

}  // namespace Zorvan
