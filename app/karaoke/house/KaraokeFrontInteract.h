#pragma once

#include "engine/core/SceneObject.h"
#include "engine/core/Task.h"

namespace Zorvan {

class InteractableNpcCameraController;
class NPCController;

// Beside the NPC of a front desk: from here the user looks at the NPC while the list of rooms is
// open.
class KaraokeFrontInteract : public Component {
 public:
  // Made when it is first asked for.
  static KaraokeFrontInteract* Of(NPCController& npc);

  // Ends a moment after the camera has arrived.
  Task<> LocalInteractAsync(CancelToken token);
  void EndInteract();
  // It shows only while the player is near.
  void NpcOutlineVisible(bool isVisible);

 protected:
  void OnCreate() override;
  void OnDestroyed() override;

 private:
  Ref<InteractableNpcCameraController> _interactableNpcCameraController;
};

}  // namespace Zorvan
