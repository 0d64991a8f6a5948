#pragma once

#include <functional>

#include "studio/kit/Kit.h"

namespace Zorvan::Studio {

// Grass and flowers on a flat lawn, wherever it is free. One walks through them.
void LawnFlowers(Kit& kit, Vector2 low, Vector2 high, const std::function<bool(Vector3)>& isFree);

}  // namespace Zorvan::Studio
