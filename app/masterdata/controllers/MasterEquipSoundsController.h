#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/SoundTables.h"

namespace Zorvan {

class MasterEquipSoundsController : public MasterController<MasterEquipSounds> {
 public:
  using MasterController::MasterController;

  // The music that an item brings along; none for most.
  const MasterEquipSounds* GetRecordByItemId(std::int32_t masterItemId) const;
};

namespace MasterEquipSoundsExtensions {

const MasterBgm* GetMasterBgm(const MasterEquipSounds& sounds);
// With the music itself, or some days after the item was acquired.
DateTime GetExpirationDateTime(const MasterEquipSounds& sounds, DateTime createTime);
bool IsOpening(const MasterEquipSounds& sounds, DateTime createTime);

}  // namespace MasterEquipSoundsExtensions

}  // namespace Zorvan
