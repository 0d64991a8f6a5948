#pragma once

#include <algorithm>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/core/Object.h"

namespace Zorvan {

// The enabled components of one kind, for the engine module that works through them in a phase.
// They may come and go during a walk; one that fails keeps no other from its turn.
template <class T>
class EnabledList {
 public:
  void Add(T* component) { _components.push_back(component); }
  void Remove(T* component) {
    if (auto found = std::ranges::find(_components, component, &Ref<T>::Get);
        found != _components.end()) {
      *found = nullptr;
    }
  }

  template <class F>
  void ForEach(F visit) {
    std::erase(_components, nullptr);
    for (std::size_t i = 0; i < _components.size(); ++i) {
      if (T* component = _components[i]) RunGuarded([&] { visit(*component); });
    }
  }

 private:
  std::vector<Ref<T>> _components;
};

}  // namespace Zorvan
