/*
 * Switches a room's own lights between the intensities they had at creation and zero, and sets the
 * ambient light along with them. Lights added after OnCreate are not touched.
 */
#include "app/room/shell/RoomLightingController.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Environment.h"
#include "engine/render/Light.h"

namespace Zorvan {

bool RoomLightingController::AreLightsOn(LightIntensityLevel level) {
  return level != LightIntensityLevel::Min && level != LightIntensityLevel::Mid;
}

void RoomLightingController::OnCreate() {
  for (Light* light : Owner()->AllInChildren<Light>(true)) {
    // Both lists grow together, since SetLightIntensity pairs them by index.
    _lights.push_back(light);
    _defaultIntensities.push_back(light->Intensity);
  }
}

void RoomLightingController::SetLightIntensity(LightIntensityLevel level) {
  for (std::size_t i = 0; i < _lights.size(); ++i) {
    _lights[i]->Intensity = AreLightsOn(level) ? _defaultIntensities[i] : 0;
  }
  // Mid puts the lights out but keeps the ambient light at 1; Min also halves it.
  Environment::CurrentMood().AmbientIntensity = level == LightIntensityLevel::Min ? 0.5f : 1;
}

}  // namespace Zorvan
