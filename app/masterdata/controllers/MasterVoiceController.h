/*
 * Finds voice lines by key and names the clips to be fetched at initialization, using the Address
 * column alone as the asset key.
 */
#pragma once

#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/tables/SoundTables.h"

namespace Zorvan {

struct MasterVoiceExtensions {
  // The English clips are fetched when they are played.
  static const String& GetAssetKey(const MasterVoice& line) { return line.Address; }
};

class MasterVoiceController
    : public MasterAssetController<MasterVoice, MasterVoiceExtensions::GetAssetKey> {
 public:
  using MasterAssetController::MasterAssetController;

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }

  // Returns the first row with the key, or null, so a later duplicate is never found.
  const MasterVoice* GetRecordByKey(const String& key) const {
    return Data().Where(&MasterVoice::Key, key).FirstOrNone();
  }
};

}  // namespace Zorvan
