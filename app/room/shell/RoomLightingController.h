#pragma once

#include <vector>

#include "app/api/ops/myroom/RoomEnums.h"
#include "engine/core/Component.h"

namespace Zorvan {

class Light;

// The room's own lights: all that are on or below its object.
class RoomLightingController : public Component {
 public:
  static bool AreLightsOn(LightIntensityLevel level);
  void SetLightIntensity(LightIntensityLevel level);

 protected:
  void OnCreate() override;

 private:
  std::vector<Ref<Light>> _lights;
  std::vector<float> _defaultIntensities;
};

}  // namespace Zorvan
