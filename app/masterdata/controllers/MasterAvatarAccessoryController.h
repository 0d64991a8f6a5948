/*
 * Serves the accessory table through the shared controller for wearable parts, and reuses its row
 * helpers under another name.
 */
#pragma once

#include "app/masterdata/controllers/MasterAvatarPartController.h"

namespace Zorvan {

class MasterAvatarAccessoryController : public MasterAvatarPartController<MasterAvatarAccessory> {
 public:
  using MasterAvatarPartController::MasterAvatarPartController;
};
using MasterAvatarAccessoryExtensions = MasterAvatarPartExtensions;

}  // namespace Zorvan
