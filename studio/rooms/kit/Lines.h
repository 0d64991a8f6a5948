#pragma once

#include <string>

#include "engine/math/Bounds.h"

// Values as they are written in a .thing file.
namespace Zorvan::Studio {

std::string Written(float number);
std::string Written(Vector3 vector);
// A box that stands on the middle of its underside, as the kit's do.
Bounds BoxOn(Vector3 foot, Vector3 size);
// "BoxCollider center=… size=…", without the end of the line.
std::string ColliderLine(const Bounds& box);
std::string TriggerLine(const Bounds& box);

}  // namespace Zorvan::Studio
