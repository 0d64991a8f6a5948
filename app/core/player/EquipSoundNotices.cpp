/*
 * Works out when the music that comes with newly acquired items ends, and prepares a notice for
 * each end. Announce finds an item's sounds in the master data, takes the end from EndOf, turns it
 * into a delay from now and hands the whole list to Schedule.
 */
#include "app/core/player/EquipSoundNotices.h"

#include <algorithm>

#include "app/api/ops/item/ItemDetails.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBgmController.h"
#include "app/masterdata/controllers/MasterEquipSoundsController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/npc/NPCFlags.h"
#include "app/text/LocalizedTextList.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const MasterEquipSounds* SoundsOf(const ItemDetails& item) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterItem* masterItem = master.Item->GetRecordById(item.MasterItemId);
  // Items without sounds are ordinary; Announce skips them on null.
  if (!masterItem || !masterItem->EquipSoundsId) return nullptr;
  return master.EquipSounds->GetRecordById(*masterItem->EquipSoundsId);
}

// With the music itself, or some days after the item was acquired.
DateTime EndOf(const MasterEquipSounds& sounds, DateTime createdAt) {
  const MasterBgm* music = MasterDataManager::Current().Bgm->GetRecordById(sounds.BgmId);
  // The earliest date fails the check against CreatedAt in Announce, so sounds without a music
  // record get no notice.
  if (!music) return DateTime::MinValue();
  if (!sounds.ExpirationSpan) return music->CloseAt;
  // The earlier end counts: with music that closes 30 days after the item was acquired and a span
  // of 7, it is day 7.
  return std::min(music->CloseAt, createdAt.AddDays(*sounds.ExpirationSpan));
}

}  // namespace

EquipSoundNotices& EquipSoundNotices::Current() {
  static const AppStatic<EquipSoundNotices> notices;
  return *notices;
}

void EquipSoundNotices::Announce(const std::vector<Box<ItemDetails>>& newItems,
                                 DateTime now) const {
  std::vector<EquipSoundEndNotice> notices;
  for (const Box<ItemDetails>& item : newItems) {
    const MasterEquipSounds* sounds = SoundsOf(*item);
    // The server keeps a flag under the id of each item whose end was told already.
    if (!sounds || NPCFlags::GetFlagValue(item->ItemId) != 0) continue;
    const DateTime end = EndOf(*sounds, item->CreatedAt);
    if (end <= item->CreatedAt) continue;
    // An end that has passed already gives a delay of 0, not a negative one.
    notices.push_back({.DelaySeconds = std::max(0.0, (end - now).TotalSeconds()),
                       .Title = Texts::NewsText(),
                       .Message = Localized(sounds->ExpireText, sounds->ExpireTextEn),
                       .ItemId = item->ItemId,
                       .EquipSoundsId = sounds->Id});
  }
  if (Schedule) Schedule(notices);
}

}  // namespace Zorvan
