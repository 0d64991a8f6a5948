#pragma once

#include <unordered_map>

#include "engine/core/Object.h"

namespace Zorvan {

// While a tree is copied: which object or component of the copy stands for which of the original.
class CloneMap {
 public:
  void Add(const Object* original, Object* copy) { _copies[original] = copy; }

  // What lies outside the tree stays what it is.
  template <class T>
  T* Of(T* original) const {
    const auto found = _copies.find(dynamic_cast<const Object*>(original));
    return found == _copies.end() ? original : dynamic_cast<T*>(found->second);
  }
  template <class T>
  T* Of(const Ref<T>& original) const {
    return Of(original.Get());
  }

 private:
  std::unordered_map<const Object*, Object*> _copies;
};

}  // namespace Zorvan
