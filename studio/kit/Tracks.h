#pragma once

#include <functional>

#include "engine/model/ModelData.h"

// Movements of a model's part, away from where it was made. The functions are asked from 0 to 1.
namespace Zorvan::Studio {

AnimationTrack TurnTrack(const ModelData& model, std::string_view part, Vector3 axis, float seconds,
                         const std::function<float(float)>& degrees);
AnimationTrack MoveTrack(const ModelData& model, std::string_view part, float seconds,
                         const std::function<Vector3(float)>& offset);

}  // namespace Zorvan::Studio
