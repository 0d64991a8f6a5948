/*
 * Opens and closes a window by playing a named animator state and waiting frame by frame until it
 * has run through. Without an animator, the base class does the work.
 */
#include "app/ui/unused/StateWindowPanel.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> StateWindowPanel::DoOpen(CancelToken token) {
  return Get<Animator>() ? PlayStateAsync(OpenStateName, token)
                         : AnimatedWindowPanel::DoOpen(token);
}

Task<> StateWindowPanel::DoClose(CancelToken token) {
  return Get<Animator>() ? PlayStateAsync(CloseStateName, token)
                         : AnimatedWindowPanel::DoClose(token);
}

Task<> StateWindowPanel::PlayStateAsync(std::string state, CancelToken token) {
  const Ref<Animator> animator = Get<Animator>();
  const AnimatorName name = state;
  animator->Play(name, LayerIndex, 0);
  // A requested state may still be pending, which counts as playing. After that, the wait lasts
  // while the layer is in this state and short of its end, 1.
  const auto isPlaying = [&] {
    const AnimatorStateInfo now = animator->CurrentState(LayerIndex);
    return animator->HasPendingState(LayerIndex) || (now.Name == name && now.NormalizedTime < 1);
  };
  // A state that the animator lacks is over at once.
  do {
    co_await NextFrame(token);
    const Clock& time = App::Current().Time();
    // Adds only the time that scaling takes away: with a real frame of 0.02 it steps 0.02 when
    // time stands still, 0.01 at half speed and 0 at full speed. At double speed the difference is
    // negative and is cut to 0.
    if (animator) animator->Step(std::max(time.UnscaledDelta() - time.Delta(), 0.f));
  } while (animator && isPlaying());
}

}  // namespace Zorvan
