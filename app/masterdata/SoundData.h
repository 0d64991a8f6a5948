#pragma once

#include "engine/record/String.h"

namespace Zorvan {

// What the sound service plays: the asset and how loud it is within its channel.
struct SoundData {
  String Address;
  float VolumeFactor = 0;

  friend bool operator==(const SoundData&, const SoundData&) = default;
};

}  // namespace Zorvan
