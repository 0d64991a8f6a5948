/*
 * Opens and closes a sliding window. An interaction turns the user, waits for the motion and calls
 * Switch; the animation and the announcement on the common stream both hang on the change of
 * State, so they follow a change made through SetIsOpen too.
 */
#include "app/world/interactables/kinds/InteractableSlidingDoor.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/world/WorldTexts.h"
#include "engine/animation/Animator.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {
// One subject for all the windows, so a listener hears of a switch but not of which window it was.
const AppStatic<Subject<bool>> Switches;
}  // namespace

Stream<bool>& InteractableSlidingDoor::SwitchedObservable() { return *Switches; }

void InteractableSlidingDoor::AddKind() {
  InteractableObject::AddKind<InteractableSlidingDoor>("InteractableSlidingDoor")
      .Field("doorAnimator", &InteractableSlidingDoor::_doorAnimator);
}

std::string InteractableSlidingDoor::ConfirmMessage() const {
  return IsOpen() ? Texts::CloseTheWindowText() : Texts::OpenTheWindowText();
}

void InteractableSlidingDoor::OnFirstFrame() {
  // A pane that is part of the wall is moved from the root of the wall's model.
  if (!_doorAnimator) _doorAnimator = GetInParents<Animator>();
  State.SubscribeChanges(this, [this] { OnStateChanged(); });
}

void InteractableSlidingDoor::OnStateChanged() {
  _doorAnimator->SetTrigger(IsOpen() ? AnimatorName("Open") : AnimatorName("Close"));
  Switches->Publish(IsOpen());
}

Task<> InteractableSlidingDoor::InteractInternalAsync(Ref<CharacterBase> character,
                                                      CancelToken token) {
  // The window's own turn plus 190 degrees about the vertical: a window turned by 30 leaves the
  // user at 220.
  character->Owner()->SetRotation(Owner()->Rotation() * Quaternion::FromEuler({0, 190, 0}));
  // Kept from before the wait, so a change meanwhile doesn't reverse the request: an open window
  // is told to close after 0.9 seconds, a closed one to open after 0.71.
  const bool wasOpen = IsOpen();
  co_await Delay(wasOpen ? 0.9 : 0.71, token, TimeKind::Unscaled);
  Switch(character, !wasOpen);
}

}  // namespace Zorvan
