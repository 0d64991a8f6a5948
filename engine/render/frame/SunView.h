#pragma once

#include "engine/render/frame/Frame.h"

namespace Zorvan {

// Fits a shadow map around those of the draws that lie within the mood's reach; none without any.
std::shared_ptr<const ShadowCasters> SeeFromSun(std::vector<MeshDraw> draws, const Mood& mood);

}  // namespace Zorvan
