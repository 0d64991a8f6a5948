/*
 * Sends the turning of one member's wheel to the others and then the slot it came to. On the
 * spinner's side a task writes the rotation into `_spin` frame by frame until the choice is made.
 * On the other side OnRender applies it to the target, and the result arrives by a separate call.
 */
#include "app/events/roulette/NetworkRouletteModel.h"

#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void NetworkRouletteModel::StartTracking(Ref<SceneObject> target,
                                         CompletionSource<std::int32_t> completionSource) {
  TrackUntilChosenAsync(target, completionSource.GetTask()).Forget();
}

Task<> NetworkRouletteModel::TrackUntilChosenAsync(Ref<SceneObject> target,
                                                   Task<std::int32_t> choice) {
  CancelSource tracking = CancelSource::Linked({LifeToken()});
  // Stops the tracking whether the choice was made or cancelled.
  const AtEnd ended([&tracking] { tracking.Cancel(); });
  TrackRotationAsync(target, tracking.Token()).Forget();
  const std::int32_t selectedIndex = co_await choice;
  // Wheel or avatar may have gone while the choice was awaited.
  if (target && IsSpawned()) RPC_SetResult(selectedIndex, target->Rotation());
}

Task<> NetworkRouletteModel::TrackRotationAsync(Ref<SceneObject> target, CancelToken token) {
  const AtEnd ended([this] {
    // Keeps the last rotation and only lowers the flag, so watchers stop following without a jump.
    if (IsSpawned()) _spin = Spin{false, _spin.Value().Rotation};
  });
  while (target && IsSpawned()) {
    _spin = Spin{true, target->Rotation()};
    co_await NextFrame(token);
  }
}

// The state comes less often than pictures do, and a wheel that turns in steps seems to stand
// still.
void NetworkRouletteModel::OnRender() {
  if (!_target) return;
  if (const auto span = _spin.Interpolate()) {
    // A span with one end outside a spin is skipped: blending it would sweep the wheel from the
    // old resting place to the new start.
    if (span->From.IsTracking && span->To.IsTracking)
      _target->SetRotation(
          Quaternion::Slerp(span->From.Rotation, span->To.Rotation, span->Fraction));
  } else if (_spin.Value().IsTracking) {
    _target->SetRotation(_spin.Value().Rotation);
  }
}

void NetworkRouletteModel::OnRPC_SetResult(PlayerRef, std::int32_t selectedIndex,
                                           Quaternion rotation) {
  _rotateResultSubject.Publish({selectedIndex, rotation});
}

}  // namespace Zorvan
