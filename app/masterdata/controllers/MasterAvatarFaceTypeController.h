/*
 * Serves the face type table through the shared controller for wearable parts, adding nothing.
 */
#pragma once

#include "app/masterdata/controllers/MasterAvatarPartController.h"

namespace Zorvan {

class MasterAvatarFaceTypeController : public MasterAvatarPartController<MasterAvatarFaceType> {
 public:
  using MasterAvatarPartController::MasterAvatarPartController;
};

}  // namespace Zorvan
