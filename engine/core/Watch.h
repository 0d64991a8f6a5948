#pragma once

#include <optional>
#include <utility>

#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

// Reads a plain value once a frame: delivers the first value seen, then every difference from the
// value seen last, until its owner is gone.
template <class TGet, class F>
void WatchEachFrame(Object* owner, TGet get, F handler) {
  StartTask([owner = Ref<Object>(owner), get = std::move(get),
       handler = std::move(handler)]() mutable -> Task<> {
    std::optional<std::decay_t<std::invoke_result_t<TGet&>>> last;
    while (owner) {
      auto value = get();
      if (!last || !(*last == value)) {
        last = value;
        handler(value);
      }
      co_await NextFrame();
    }
  }).Forget();
}

}  // namespace Zorvan
