#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/SoundData.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/masterdata/tables/SoundTables.h"

namespace Zorvan {

// A table of sounds: features ask for them by key, and each names one asset.
template <class TRecord>
class MasterSoundController : public MasterController<TRecord> {
 public:
  using MasterController<TRecord>::MasterController;
  using MasterController<TRecord>::Data;

  const TRecord* GetRecordByKey(const String& key) const {
    return Data().FirstOrNone(&TRecord::Key, key);
  }

  Rows<String> GetExpiredAssetKeys() const override {
    return this->FilterKeys(
        GetAllAssetKeys(),
        Data().Where(OpenTermExtension::WhenNotClosed).Select(&TRecord::Address));
  }
  Rows<String> GetAllAssetKeys() const override { return Data().Select(&TRecord::Address); }
};

// An area plays one sound of its group: the standing one, or a limited one during its term.
template <class TRecord, class TType, auto AreaGroupId>
class MasterGroupedSoundController : public MasterSoundController<TRecord> {
 public:
  using MasterSoundController<TRecord>::MasterSoundController;

  Rows<const TRecord*> GetRecordsByGroupId(int32_t groupId) const {
    return this->Data().Where(&TRecord::GroupId, groupId);
  }
  const TRecord* GetCurrentRecordByGroupId(int32_t groupId) const {
    const Rows<const TRecord*> group = GetRecordsByGroupId(groupId);
    const TRecord* limited =
        group.Where(&TRecord::Type, TType::LIMITED_TIME).FirstOrNone(OpenTermExtension::WhenOpen);
    return limited ? limited : group.FirstOrNone(&TRecord::Type, TType::DEFAULT);
  }

  Rows<String> GetAssetKeysOnAreaTransition(const MasterArea& area) const override {
    return GetRecordsByGroupId((area.*AreaGroupId).value_or(0)).Select(&TRecord::Address);
  }
};

struct MasterSoundExtensions {
  template <class TRecord>
  static SoundData ToSoundData(const TRecord& sound) {
    return {sound.Address, sound.VolumeFactor};
  }
  template <class TRecord>
  static const String& GetAssetKeys(const TRecord& sound) {
    return sound.Address;
  }
};

}  // namespace Zorvan
