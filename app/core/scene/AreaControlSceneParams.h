#pragma once

#include "app/core/SceneParam.h"

namespace Zorvan {

// What scenes of areas are entered with: it says how the screen may lie there.
class AreaControlSceneParams : public SceneParam {
 public:
  virtual bool LandscapeViewAllowed() const = 0;
  virtual bool IsForceLandscapeScene() const = 0;
};

}  // namespace Zorvan
