#pragma once

#include "engine/time/DateTime.h"

namespace Zorvan {

struct MasterBgm;

// Music that a worn part brings along, and until when.
struct AvatarPartBgm {
  const Zorvan::MasterBgm* MasterBgm = nullptr;
  DateTime ExpireTime;
};

}  // namespace Zorvan
