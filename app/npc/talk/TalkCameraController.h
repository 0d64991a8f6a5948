#pragma once

#include "app/avatar/camera/CustomViewCameraController.h"

namespace Zorvan {

class AIChatPanel;
class LookAtAim;
class NPCController;

// Looks at somebody who is being asked, whose face stays beside or above the panel of the talk. The
// player, who would stand in between, is not in the picture.
class TalkCameraController : public CustomViewCameraController {
 public:
  static Ref<TalkCameraController> Begin(NPCController& npc, Ref<AIChatPanel> panel);
  // Back to the player's own view. It is gone then.
  void End();

  Task<> SetCharacterAsync(Ref<CharacterBase>, CharacterCameraOptions) override { co_return; }

 protected:
  void OnEachFrame() override;
  void OnActivateChanged(bool isActivate) override;

 private:
  void Look(NPCController& npc);

  Ref<AIChatPanel> _panel;
  Ref<VirtualCamera> _virtualCamera;
  Ref<LookAtAim> _aim;
  float _faceHeight = 0;
};

}  // namespace Zorvan
