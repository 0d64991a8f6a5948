#pragma once

#include "app/realtime/avatars/NetworkModelBase.h"
#include "engine/realtime/Interpolated.h"

namespace Zorvan {

// On every avatar. Carries its player's spin of a roulette to the others: their wheels turn along
// until the result comes.
class NetworkRouletteModel : public NetworkModelBase {
 public:
  struct Result {
    std::int32_t SelectedIndex = 0;
    Quaternion Rotation;
  };

  // What the others' spins came to.
  Stream<Result>& RotateResultObservable() { return _rotateResultSubject; }

  // Shows the others how the wheel turns until a slot is chosen, and then sends them that. One that
  // is cancelled has no result.
  void StartTracking(Ref<SceneObject> target, CompletionSource<std::int32_t> completionSource);
  Task<> TrackRotationAsync(Ref<SceneObject> target, CancelToken token);
  // The wheel that turns with this member's; none when nobody watches.
  void SetTarget(Ref<SceneObject> target) { _target = target; }

  RPC(Others, RPC_SetResult, std::int32_t selectedIndex, Quaternion rotation);

 protected:
  void OnRender() override;

 private:
  // Together, so that no wheel jumps to where the last spin ended.
  struct Spin {
    bool IsTracking = false;
    Quaternion Rotation;
    WIRE_FIELDS(IsTracking, Rotation);
  };

  Task<> TrackUntilChosenAsync(Ref<SceneObject> target, Task<std::int32_t> choice);

  INTERPOLATED(Spin, _spin);
  Subject<Result> _rotateResultSubject;
  Ref<SceneObject> _target;
};

}  // namespace Zorvan
