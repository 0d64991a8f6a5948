/*
 * Finds a spoken line by its key in the master data and plays it as a one-shot from the address
 * for the user's language.
 */
#include "app/audio/players/VoicePlayer.h"

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterVoiceController.h"

namespace Zorvan {

void VoicePlayer::Play(const std::string& key) {
  _key = key;
  // Cleared so that IsLoading does not report the earlier load under the new key when no record is
  // found.
  _line = {};
  const MasterDataManager& master = MasterDataManager::Current();
  if (!master.IsInitialized()) return;
  if (const MasterVoice* line = master.Voice->GetRecordByKey(key)) {
    const String& address = *Localized(&line->Address, &line->AddressEn);
    _line = PlayOneShotAsync({address, line->VolumeFactor}, ChannelVolume());
  }
}

}  // namespace Zorvan
