/*
 * Serves the body part table through the shared controller for wearable parts, adding nothing.
 */
#pragma once

#include "app/masterdata/controllers/MasterAvatarPartController.h"

namespace Zorvan {

class MasterAvatarBodyPartController : public MasterAvatarPartController<MasterAvatarBodyPart> {
 public:
  using MasterAvatarPartController::MasterAvatarPartController;
};

}  // namespace Zorvan
