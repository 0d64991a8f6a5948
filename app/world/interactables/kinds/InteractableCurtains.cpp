/*
 * Opens and closes curtains through State, where 0 is closed and other values are open. A tap only
 * switches the state; the subscriber then shows the fitting model and enables its colliders. The
 * first sliding door found in the scene has a say too: its state decides whether the curtains can
 * be used.
 */
#include "app/world/interactables/kinds/InteractableCurtains.h"

#include "app/world/WorldTexts.h"
#include "app/world/interactables/kinds/InteractableSlidingDoor.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

namespace {

constexpr float BoxHeight = 0.4f;

}  // namespace

InteractableObject::Objects InteractableCurtains::InteractColliders() const {
  return {_closedCurtainCollider->Owner(), _openCurtainColliderLeft->Owner(),
          _openCurtainColliderRight->Owner()};
}

std::string InteractableCurtains::ConfirmMessage() const {
  return IsOpen() ? Texts::CloseTheCurtainsText() : Texts::OpenTheCurtainsText();
}

// Open from the start, so that a state that arrives before the first frame holds.
void InteractableCurtains::OnCreate() {
  InteractableObject::OnCreate();
  SetIsOpen(true);
}

void InteractableCurtains::OnFirstFrame() {
  State.Subscribe(this, [this] { SetCurtainState(); });
  _interactableRangeTrigger->SetEnabled(true);
}

void InteractableCurtains::OnInitialized() {
  // The door's 0 means closed and makes the curtains usable, its 1 takes them away. Without a door
  // in the scene nothing here switches them off.
  if (auto* window = App::Current().Scenes().FindFirst<InteractableSlidingDoor>()) {
    window->State.Subscribe(this, [this](std::int32_t isOpen) { SetActive(isOpen == 0); });
  }
}

void InteractableCurtains::SetActive(bool isActive) {
  // This switches the objects, EnableColliders the colliders on them; a tap needs both to be on.
  for (SceneObject* target : InteractColliders()) target->SetActive(isActive);
  // Out of everybody's range, or their outline would go on inviting.
  _interactableRangeTrigger->SetEnabled(isActive);
}

void InteractableCurtains::SetCurtainState() {
  if (!_closedCurtain || !_openCurtain) return;
  _openCurtain->SetActive(IsOpen());
  _closedCurtain->SetActive(!IsOpen());
  // The tap target has to change with the model: after closing, the left and right colliders go
  // off and the closed one comes on.
  EnableColliders(true);
}

void InteractableCurtains::EnableColliders(bool isEnabled) {
  _openCurtainColliderLeft->SetEnabled(isEnabled && IsOpen());
  _openCurtainColliderRight->SetEnabled(isEnabled && IsOpen());
  _closedCurtainCollider->SetEnabled(isEnabled && !IsOpen());
}

Task<> InteractableCurtains::InteractInternalAsync(Ref<CharacterBase> character,
                                                   CancelToken token) {
  Switch(character, !IsOpen());
  // AllowPlayMotion is false for curtains, so the use is finished right after the switch.
  OnInteractFinish();
  co_return;
}

void InteractableCurtains::SwitchOnOffCat(bool isCatReady, int nftItemsNum) {
  _catOnlySilhouette->SetActive(isCatReady);
  // The boxes of the last call go first, or each call would pile new ones onto the old.
  for (const Ref<SceneObject>& box : std::exchange(_cardBoardOnlySilhouetteList, {}))
    Destroy(box.Get());
  for (int below = 0; below < nftItemsNum; ++below) {
    SceneObject* box = Clone(*_cardBoardOnlySilhouette, _cardBoardOnlySilhouette->Parent(), true);
    // Each box stands 0.4 above the one before: three items give offsets of 0, 0.4 and 0.8. A
    // count of zero makes none.
    box->SetPosition(_cardBoardOnlySilhouette->Position() + Vector3::Up() * (below * BoxHeight));
    box->SetActive(isCatReady);
    _cardBoardOnlySilhouetteList.push_back(box);
  }
}

}  // namespace Zorvan
