#include "app/core/player/EquipSoundNotices.h"

#include <algorithm>

#include "app/api/client/ClientHost.h"
#include "app/api/client/ClientTexts.h"
#include "app/api/client/IClientState.h"
#include "app/api/ops/item/ItemDetails.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBgmController.h"
#include "app/masterdata/controllers/MasterEquipSoundsController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

constexpr ClientText News{"News", "お知らせ"};

const MasterEquipSounds* SoundsOf(const ItemDetails& item) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterItem* masterItem = master.Item->GetRecordById(item.MasterItemId);
  if (!masterItem || !masterItem->EquipSoundsId) return nullptr;
  return master.EquipSounds->GetRecordById(*masterItem->EquipSoundsId);
}

// With the music itself, or some days after the item was acquired.
DateTime EndOf(const MasterEquipSounds& sounds, DateTime createdAt) {
  const MasterBgm* music = MasterDataManager::Current().Bgm->GetRecordById(sounds.BgmId);
  if (!music) return DateTime::MinValue();
  if (!sounds.ExpirationSpan) return music->CloseAt;
  return std::min(music->CloseAt, createdAt.AddDays(*sounds.ExpirationSpan));
}

std::string MessageOf(const MasterEquipSounds& sounds) {
  const bool isEnglish = !ClientHost::Current().State->IsJapanese() && !sounds.ExpireTextEn.empty();
  return isEnglish ? sounds.ExpireTextEn : sounds.ExpireText;
}

}  // namespace

EquipSoundNotices& EquipSoundNotices::Current() {
  static const AppStatic<EquipSoundNotices> notices;
  return *notices;
}

void EquipSoundNotices::Announce(const std::vector<Box<ItemDetails>>& newItems, DateTime now) const {
  std::vector<EquipSoundEndNotice> notices;
  for (const Box<ItemDetails>& item : newItems) {
    const MasterEquipSounds* sounds = SoundsOf(*item);
    if (!sounds || (FlagValue && FlagValue(item->ItemId) != 0)) continue;
    const DateTime end = EndOf(*sounds, item->CreatedAt);
    if (end <= item->CreatedAt) continue;
    notices.push_back({.DelaySeconds = std::max(0.0, (end - now).TotalSeconds()),
                       .Title = News(),
                       .Message = MessageOf(*sounds),
                       .ItemId = item->ItemId,
                       .EquipSoundsId = sounds->Id});
  }
  if (Schedule) Schedule(notices);
}

}  // namespace Zorvan
