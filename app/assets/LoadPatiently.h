#pragma once

#include <algorithm>
#include <type_traits>

#include "engine/assets/AssetError.h"
#include "engine/core/Wait.h"

namespace Zorvan {

// For what shows by itself and nobody waits for: a line that was cut off only delays it.
//   const auto film = co_await LoadPatiently(
//       [=] { return assets().LoadAssetAsync<VideoClip>(address, token); }, token);
template <class F>
auto LoadPatiently(F load, CancelToken token) -> std::invoke_result_t<F&> {
  constexpr double LongestPause = 300;
  // What stays away for good costs little.
  for (double pause = 5;; pause = std::min(2 * pause, LongestPause)) {
    try {
      co_return co_await load();
    } catch (const DownloadError&) {
    }
    co_await Delay(pause, token, TimeKind::Unscaled);
  }
}

}  // namespace Zorvan
