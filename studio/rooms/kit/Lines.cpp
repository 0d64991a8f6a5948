/*
 * Writes numbers, vectors and boxes in the form that .thing lines take.
 */
#include "studio/rooms/kit/Lines.h"

#include <cmath>
#include <sstream>

namespace Zorvan::Studio {

std::string Written(float number) {
  std::ostringstream text;
  // Keeps four decimals. Adding 0 turns a negative zero into a plain one, so that -.00001 becomes
  // "0" and not "-0".
  text << std::round(number * 1e4) / 1e4 + 0.;
  return text.str();
}

std::string Written(Vector3 vector) {
  return Written(vector.X) + "," + Written(vector.Y) + "," + Written(vector.Z);
}

Bounds BoxOn(Vector3 foot, Vector3 size) {
  // Bounds hold the center and half the size.
  return {foot + Vector3{0, size.Y / 2, 0}, size / 2};
}

std::string ColliderLine(const Bounds& box) {
  return "BoxCollider center=" + Written(box.Center) + " size=" + Written(box.Extents * 2);
}

std::string TriggerLine(const Bounds& box) {
  return ColliderLine(box) + " trigger=true";
}

}  // namespace Zorvan::Studio
