/*
 * Serves background music through the shared controller for grouped sounds, tied to an area by its
 * BgmGroupId.
 */
#pragma once

#include "app/masterdata/controllers/MasterSoundController.h"

namespace Zorvan {

class MasterBgmController
    : public MasterGroupedSoundController<MasterBgm, EnumBgmType, &MasterArea::BgmGroupId> {
 public:
  using MasterGroupedSoundController::MasterGroupedSoundController;
};
using MasterBgmExtensions = MasterSoundExtensions;

}  // namespace Zorvan
