#pragma once

#include <string>

#include "engine/core/Component.h"

namespace Zorvan {

// Something that a presentation's script can turn the camera to.
class VirtualCpsCameraTarget : public Component {
 public:
  std::string TargetTag;
};

}  // namespace Zorvan
