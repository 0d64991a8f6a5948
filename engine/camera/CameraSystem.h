#pragma once

#include <cstdint>

#include "engine/core/EnabledList.h"

namespace Zorvan {

class CameraBrain;
class VirtualCamera;

// Finds the leading virtual camera of one app in every frame, and hands it to the brains.
class CameraSystem {
 public:
  static CameraSystem& Current();
  CameraSystem();

  EnabledList<VirtualCamera> VirtualCameras;
  EnabledList<CameraBrain> Brains;
  std::uint64_t NextTurn() { return ++_turns; }

 private:
  void Advance();

  std::uint64_t _turns = 0;
};

}  // namespace Zorvan
