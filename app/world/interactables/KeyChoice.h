#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

// Which of the things in the player's reach a key begins with: the nearest, and after a no the one
// behind it.
template <class T>
class KeyChoice {
 public:
  // There is at least one.
  Ref<T> NextOf(const std::vector<Ref<T>>& inReach, Vector3 here) {
    const auto isRefused = [this](const Ref<T>& one) {
      return std::ranges::count(_refused, one) > 0;
    };
    if (std::ranges::all_of(inReach, isRefused)) _refused.clear();
    return *std::ranges::min_element(inReach, {}, [&](const Ref<T>& one) {
      return std::pair(isRefused(one), Vector3::Distance(one->Owner()->Position(), here));
    });
  }
  void Refuse(const Ref<T>& one) { _refused.push_back(one); }
  void Forget() { _refused.clear(); }
  // A no holds until the player walks away.
  template <class F>
  void ForgetIf(F isOutOfReach) {
    std::erase_if(_refused, isOutOfReach);
  }

 private:
  std::vector<Ref<T>> _refused;
};

}  // namespace Zorvan
