#pragma once

#include <string>

#include "app/events/expo/pavilion/InteractableView.h"
#include "engine/assets/Element.h"
#include "engine/render/Outline.h"

namespace Zorvan {

class CharacterBase;
class PlayerZone;

// A thing of the pavilion that opens a view when somebody near it taps it. Its own object carries a
// collider; without an outline it can't be tapped.
//   BoxCollider size=1,1,1 trigger=true
//   Outline
//   InteractableViewObject outlines=. controlledView=note reach=4
class InteractableViewObject : public Component {
 public:
  UiEvent<CharacterBase*, InteractableView*> OnBeginInteract;
  // With how it ended, as in the view's State.
  UiEvent<CharacterBase*, InteractableView*, int> OnEndInteract;
  // Each use forgets those who listened to it.
  bool rewriteActions = true;
  // It is worked with quick taps, so each one counts at once, whoever stands before it.
  bool TakesQuickTaps = false;

  void Interact(CharacterBase* character);
  bool IsInReach() const;
  bool CanInteract(const SceneObject* tapped) const;
  void SetClickable(bool isClickable);
  void SetOutlineRenderOrder(int order);

 protected:
  void OnCreate() override;

 private:
  void MakeTrigger();
  void ShowOutlines(bool isShown);
  void EndInteract();

  bool _isClickable = true;
  Ref<CharacterBase> _interactingCharacter;
  Ref<PlayerZone> _trigger;

  ELEMENT(InteractableView, _controlledView);
  OPTIONAL_ELEMENT_LIST(Outline, _outlines);
  TUNED(std::string, _audioClip, "");
  TUNED(float, _reach, 20);
};

}  // namespace Zorvan
