#pragma once

#include <algorithm>
#include <vector>

#include "engine/physics/Collider.h"

namespace Zorvan {

using ColliderList = std::vector<Ref<Collider>>;

// Around all of them in the world; the zero box without any.
inline Bounds BoundsOf(const ColliderList& colliders) {
  Bounds around = colliders.empty() ? Bounds() : colliders[0]->WorldBounds();
  for (const auto& collider : colliders) around.Encapsulate(collider->WorldBounds());
  return around;
}

inline bool Holds(const ColliderList& colliders, const Collider& collider) {
  return std::ranges::any_of(colliders, [&](const auto& each) { return each.Get() == &collider; });
}

}  // namespace Zorvan
