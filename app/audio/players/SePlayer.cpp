#include "app/audio/players/SePlayer.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterSeController.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void SePlayer::Play(const std::string& key, float volume) {
  const MasterDataManager& master = MasterDataManager::Current();
  if (!master.IsInitialized()) return;
  if (const MasterSe* sound = master.Se->GetRecordByKey(key)) {
    PlayOneShotAsync(MasterSeExtensions::ToSoundData(*sound), volume).Forget();
  }
}

std::span<const std::string_view> SePlayer::ResourceAssetKeys() const {
  static constexpr std::string_view keys[] = {Se::Ok, Se::Back, Se::Cancel, Se::Close, Se::Popup};
  return keys;
}

}  // namespace Zorvan
