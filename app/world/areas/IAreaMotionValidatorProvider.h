#pragma once

#include <functional>

#include "engine/core/Task.h"

namespace Zorvan {

struct MasterAreaMotion;

// Whether a motion of the area may be played now.
using AreaMotionPlayValidator = std::function<Task<bool>(const MasterAreaMotion* motion)>;

// An area scene that offers the motions of its area; all of them, unless it says otherwise.
class IAreaMotionValidatorProvider {
 public:
  virtual ~IAreaMotionValidatorProvider() = default;

  virtual AreaMotionPlayValidator GetValidator() {
    return [](const MasterAreaMotion*) -> Task<bool> { co_return true; };
  }
};

}  // namespace Zorvan
