/*
 * Serves the costume table through the shared controller for wearable parts, with its row helpers
 * under an alias.
 */
#pragma once

#include "app/masterdata/controllers/MasterAvatarPartController.h"

namespace Zorvan {

class MasterAvatarCostumeController : public MasterAvatarPartController<MasterAvatarCostume> {
 public:
  using MasterAvatarPartController::MasterAvatarPartController;
};
using MasterAvatarCostumeExtensions = MasterAvatarPartExtensions;

}  // namespace Zorvan
