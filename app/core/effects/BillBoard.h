#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// Keeps its object upright, with its front to the main camera.
class BillBoard : public Component {
 protected:
  void OnEachFrame() override { FaceCamera(); }
  void OnLateFrame() override { FaceCamera(); }

 private:
  void FaceCamera();
};

}  // namespace Zorvan
