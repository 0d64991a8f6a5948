#pragma once

#include "app/api/ops/myroom/RoomEnums.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// What a light switch works on.
class ILightIntensityController {
 public:
  virtual ~ILightIntensityController() = default;

  virtual Zorvan::LightIntensityLevel LightIntensityLevel() const = 0;
  // Changes only.
  virtual Stream<Zorvan::LightIntensityLevel>& LightIntensityLevelObservable() = 0;
  virtual void NextLightIntensity() = 0;
};

}  // namespace Zorvan
