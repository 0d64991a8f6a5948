#pragma once

#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/SoundData.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/masterdata/tables/SoundTables.h"

namespace Zorvan {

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

// A table of sounds: features ask for them by key, and each names one asset.
template <class TRecord>
class MasterSoundController
    : public MasterAssetController<TRecord, MasterSoundExtensions::GetAssetKeys<TRecord>> {
 public:
  using MasterAssetController<TRecord,
                              MasterSoundExtensions::GetAssetKeys<TRecord>>::MasterAssetController;

  const TRecord* GetRecordByKey(const String& key) const {
    return this->Data().FirstOrNone(&TRecord::Key, key);
  }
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
    return this->AssetKeys(GetRecordsByGroupId((area.*AreaGroupId).value_or(0)));
  }
};

}  // namespace Zorvan
