#pragma once

#include <functional>

#include "engine/core/AppStatic.h"
#include "engine/core/Task.h"

namespace Zorvan {

// A screen that other features open without knowing its feature. SharedScreens.h says what each is
// opened with. The feature that has the screen provides it in its Add...Feature function:
//   SharedScreen<ShopViewParam>::Provide([](ShopViewParam param) -> Task<> { ... });
// and everybody opens it:
//   SharedScreen<ItemBoxParam>::Open({.State = ItemBoxState::Present, .UserID = id});
// TResult is what the opener learns; without a provider it is the default value.
template <class TParam, class TResult = typename TParam::Result>
class SharedScreen {
 public:
  using Opener = std::function<Task<TResult>(TParam param)>;

  static void Provide(Opener open) { *_opener = std::move(open); }
  // Whether to offer a way there.
  static bool IsProvided() { return *_opener != nullptr; }
  // Ends when the provider says so, mostly as soon as the screen is there.
  static Task<TResult> OpenAsync(TParam param = {}) {
    if (IsProvided()) return (*_opener)(std::move(param));
    return Nothing();
  }
  static void Open(TParam param = {}) { OpenAsync(std::move(param)).Forget(); }

 private:
  static Task<TResult> Nothing() {
    if constexpr (std::is_void_v<TResult>) {
      co_return;
    } else {
      co_return TResult();
    }
  }

  static inline const AppStatic<Opener> _opener;
};

}  // namespace Zorvan
