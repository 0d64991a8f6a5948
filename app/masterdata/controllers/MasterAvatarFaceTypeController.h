#pragma once

#include "app/masterdata/controllers/MasterAvatarPartController.h"

namespace Zorvan {

class MasterAvatarFaceTypeController : public MasterAvatarPartController<MasterAvatarFaceType> {
 public:
  using MasterAvatarPartController::MasterAvatarPartController;
};
using MasterAvatarFaceTypeExtensions = MasterAvatarPartExtensions;

}  // namespace Zorvan
