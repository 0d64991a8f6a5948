#pragma once

#include "app/core/input/PlayerHold.h"
#include "app/npc/people/INPCController.h"
#include "app/npc/people/NPCHeadFukidashi.h"
#include "engine/assets/Element.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

// The guide of the Expo, in front of his workshop. Who is near and taps him talks with him about
// their stamps. On the guided tour another one has his part.
//   ExpoDoctorNPCController
//   object npcHeadBubble thing=NPC/NPCHeadFukidashi.thing at=0,1.42,0
//   object interactTriggerObject own-layer=Sensor
//     SphereCollider radius=2.6 trigger=true
class ExpoDoctorNPCController : public Component, public INPCController {
 public:
  bool IsInReach() const override { return _isInteractable.Value(); }
  void TryBeginInteract() override;

 protected:
  void OnCreate() override;

 private:
  Task<> InteractAsync();
  Task<> LookPlayerCharacterAsync(CancelToken token);
  void ShowTalking(bool isTalking);

  ObservableValue<bool> _isInteractable;
  ObservableValue<bool> _isInteracting;
  PlayerHold _standing;

  ELEMENT(SceneObject, _interactTriggerObject);
  ELEMENT(NPCHeadFukidashi, _npcHeadBubble);
};

}  // namespace Zorvan
