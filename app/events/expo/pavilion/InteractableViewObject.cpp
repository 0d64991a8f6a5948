/*
 * Carries one use of a thing from its start to the closing of its view. Interact tells the
 * listeners, hooks EndInteract onto the view and opens it; EndInteract then passes on how it went.
 * A sphere around the thing knows whether the player is near, which steers both the outline and
 * whether a tap counts. While rewriteActions is set, listeners serve for one use and have to be
 * added again for the next.
 */
#include "app/events/expo/pavilion/InteractableViewObject.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/character/PlayerZone.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Living.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/Renderer.h"

namespace Zorvan {

void InteractableViewObject::OnCreate() {
  // EndInteract isn't hooked up yet, so this closing doesn't count as the end of a use.
  _controlledView->CloseView();
  Owner()->Layer = ZorvanLayers::InteractionObject;
  for (Outline* outline : Living(_outlines)) {
    outline->Mode = OutlineMode::Visible;
    outline->SetEnabled(false);
  }
  // Without outlines _trigger stays empty, and IsInReach therefore answers false.
  if (!_outlines.empty()) MakeTrigger();
}

void InteractableViewObject::MakeTrigger() {
  SceneObject* object = SceneObject::Create("HighlightTrigger", Owner());
  object->Layer = ZorvanLayers::Sensor;
  auto* sphere = object->Add<SphereCollider>();
  sphere->IsTrigger = true;
  sphere->Radius = _reach;
  _trigger = object->Add<PlayerZone>();
  // Reads _isClickable on arrival, so a thing that was switched off in the meantime stays dark.
  _trigger->OnArrived.Subscribe(this, [this] { ShowOutlines(_isClickable); });
  _trigger->OnExited.Subscribe(this, [this] { ShowOutlines(false); });
}

void InteractableViewObject::ShowOutlines(bool isShown) {
  for (Outline* outline : Living(_outlines)) outline->SetEnabled(isShown);
}

bool InteractableViewObject::IsInReach() const {
  return _isClickable && IsActive() && _trigger && _trigger->IsPlayerInside();
}

bool InteractableViewObject::CanInteract(const SceneObject* tapped) const {
  return tapped == Owner() && IsInReach();
}

// Also far away: it shows where to go.
void InteractableViewObject::SetClickable(bool isClickable) {
  _isClickable = isClickable;
  ShowOutlines(isClickable);
}

void InteractableViewObject::SetOutlineRenderOrder(int order) {
  for (Outline* outline : Living(_outlines)) {
    if (auto* renderer = outline->Get<Renderer>()) renderer->SortingOrder = order;
  }
}

void InteractableViewObject::Interact(CharacterBase* character) {
  _interactingCharacter = character;
  // Told before the view opens, so listeners can still prepare it.
  OnBeginInteract.Invoke(character, _controlledView);
  // A view that never closes, such as sparks, would gather them.
  const UiEvent<>::Listener end(this, &InteractableViewObject::EndInteract);
  _controlledView->OnCloseView.RemoveListener(end);
  _controlledView->OnCloseView.AddListener(end);
  _controlledView->OpenView();
  if (!_audioClip->empty()) PlaySe(_audioClip);
  if (rewriteActions) OnBeginInteract.RemoveAllListeners();
}

void InteractableViewObject::EndInteract() {
  // State is read at the moment of closing, so a view has to set it before it calls CloseView.
  OnEndInteract.Invoke(_interactingCharacter.Get(), _controlledView, _controlledView->State);
  if (rewriteActions) OnEndInteract.RemoveAllListeners();
}

}  // namespace Zorvan
