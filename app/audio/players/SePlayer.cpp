#include "app/audio/players/SePlayer.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterSeController.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

namespace {

// At a first start on a slow line, presses would be heard when their sounds have been downloaded:
// all at once, and long after.
constexpr double LatestSeconds = 1;

}  // namespace

void SePlayer::Play(const std::string& key, float volume) {
  const MasterDataManager& master = MasterDataManager::Current();
  if (!master.IsInitialized()) return;
  if (const MasterSe* sound = master.Se->GetRecordByKey(key)) {
    PlayOneShotAsync(MasterSeExtensions::ToSoundData(*sound), volume, LatestSeconds).Forget();
  }
}

std::span<const std::string_view> SePlayer::ResourceAssetKeys() const {
  static constexpr std::string_view keys[] = {Se::Ok, Se::Back, Se::Cancel, Se::Close, Se::Popup};
  return keys;
}

}  // namespace Zorvan
