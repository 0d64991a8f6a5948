#pragma once

#include "app/avatar/camera/CustomViewCameraController.h"
#include "app/core/input/PlayerHold.h"

namespace Zorvan {

class KaraokeFrontInteract;

// Looks at the NPC behind a desk, past all who stand before it. The player, who is not in the
// picture, stands still.
class InteractableNpcCameraController : public CustomViewCameraController {
 public:
  static constexpr double MoveSeconds = 0.5;

  // `anchor` is where the move ends, but for the distance; it looks at `target`.
  void Init(Ref<SceneObject> anchor, Ref<SceneObject> target);
  Task<> DoInteractAsync(CancelToken token);
  // From wherever the view was to its own place beside the desk, without regard to the screen.
  Task<> MoveCameraToPositionAsync(CancelToken token);
  void ChangeLookAtTarget(Ref<SceneObject> newTarget);
  void StopInteract() { RequestDeactivate(); }

  Task<> SetCharacterAsync(Ref<CharacterBase>, CharacterCameraOptions) override { co_return; }

 protected:
  void OnActivateChanged(bool isActivate) override;

 private:
  // Nearer on a wide screen, which sees less of the height.
  static float Distance();

  Ref<SceneObject> _anchor;
  Ref<VirtualCamera> _virtualCamera;
  PlayerHold _standing;
};

}  // namespace Zorvan
