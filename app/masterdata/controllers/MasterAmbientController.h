/*
 * Ties the grouped sound lookup to the ambient table, its type enum and the group id that an area
 * holds; the lookup itself comes from the base class.
 */
#pragma once

#include "app/masterdata/controllers/MasterSoundController.h"

namespace Zorvan {

class MasterAmbientController : public MasterGroupedSoundController<MasterAmbient, EnumAmbientType,
                                                                    &MasterArea::AmbientGroupId> {
 public:
  using MasterGroupedSoundController::MasterGroupedSoundController;
};
using MasterAmbientExtensions = MasterSoundExtensions;

}  // namespace Zorvan
