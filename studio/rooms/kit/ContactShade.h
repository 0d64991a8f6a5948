#pragma once

#include "engine/math/Bounds.h"
#include "engine/model/ModelData.h"
#include "studio/kit/Kit.h"

namespace Zorvan::Studio {

// Traces how a piece darkens the floor below it, or the wall behind it, into a see-through card.
void AddContactShade(ModelData& model, const Kit& kit, const Bounds& around, bool isOnWall);

}  // namespace Zorvan::Studio
