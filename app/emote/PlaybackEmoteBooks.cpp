/*
 * Leads a character through reading a book: a question, the walk to the shelf's stand, the book in
 * the hand, a dialog with its text, and the way back to idle. The animator's "PickUpBook" flag
 * ties the parts together: PickUpBook sets it, StopReading clears it, and HoldBookAsync, running
 * alongside, waits for that to put the book away. The avatar's controllers are switched off before
 * the question and stay off until the reading ends, the player declines or the action throws.
 * _bookShelfPosition remembers the shelf in between.
 */
#include <functional>
#include <string>

#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/emote/PlaybackEmote.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/core/util/SceneObjectExtensions.h"
#include "app/emote/EmoteTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/world/interactables/kinds/BookShelfInteractionRange.h"
#include "app/world/interactables/kinds/InteractableBookShelf.h"
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorName.h"
#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Task.h"
#include "engine/core/Wait.h"

namespace Zorvan {

// The half of PlaybackEmote that reads a book from a shelf.

namespace {
constexpr double InteractionCooldown = 0.25;
// The hand takes as long to the shelf with the book as without.
constexpr double SecondsToShelf = 0.55;
constexpr const char* IdleState = "Idle Walk Run Blend";
}  // namespace

void PlaybackEmote::InteractWithObject(Ref<SceneObject> slot) {
  if (_interactionAvailableTime > App::Current().Time().GameTime()) return;
  _interactionAvailableTime += InteractionCooldown;
  // Only a character in the idle and walking state may start, so a reading or another motion under
  // way is not interrupted.
  if (_animator->CurrentState(0).Name != AnimatorName(IdleState) ||
      slot->Tag != "InteractableBookshelf")
    return;
  CallInteractionDialog(Texts::TakeTheBookText(), [this, slot] { return PickUpBook(slot); });
}

void PlaybackEmote::CallInteractionDialog(std::string dialogMessage,
                                          std::function<Task<>()> objectAction) {
  // Animator values persist, so a speed left from walking would keep the legs moving while the
  // controllers are off.
  _animator->SetFloat("Speed", 0);
  DisableControllers();
  AskAsync(std::move(dialogMessage), std::move(objectAction)).Forget();
}

Task<> PlaybackEmote::AskAsync(std::string message, std::function<Task<>()> action) {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel, .Message = message}, LifeToken());
  if (!answer.SelectOK) co_return EnableControllers();
  try {
    co_await action();
  } catch (...) {
    // Only failure switches the controllers on here. After success the reading still goes on, and
    // WaitForStopReading does it.
    EnableControllers();
    throw;
  }
}

Task<> PlaybackEmote::PickUpBook(Ref<SceneObject> bookShelfPosition) {
  const auto [title, text] =
      InteractableBookShelf::GetBookDetails(bookShelfPosition->Name().back() - '0');
  _bookTitle = title;
  _bookText = text;

  const Ref<SceneObject> stand = bookShelfPosition->Children().at(0);
  // The parent is moved, and the character's own height is kept, so that the stand sets only the
  // place on the floor and the direction.
  Owner()->Parent()->SetPositionAndRotation(stand->Position().WithY(Owner()->Position().Y),
                                            stand->Rotation());
  // Has to be set before the outline is switched, which does nothing without a shelf.
  _bookShelfPosition = bookShelfPosition;
  SwitchBookshelfOutline();
  _animator->SetBool("PickUpBook", true);
  // Must not be awaited: it ends only after "PickUpBook" is cleared, which happens when the dialog
  // opened below is closed.
  HoldBookAsync().Forget();
  // The idle state is waited out too, because the animator has not left it yet right after the
  // flag is set.
  co_await WaitWhileInAsync(IdleState, "ToRead");
  ReadBookDialog();
}

Task<> PlaybackEmote::HoldBookAsync() {
  const CancelToken token = LifeToken();
  const Ref<SceneObject> hand = Owner()->FindDescendant("hand_attach_R");
  // What else the hand holds makes room for it.
  const AtEnd free([motions = MotionController()] {
    // The controller may be gone by the time this runs, hence the check.
    if (motions) motions->DisplayHandHeldItem(true);
  });
  MotionController()->DisplayHandHeldItem(false);
  // The book appears only once the hand has reached the shelf, 0.55 seconds after the start, plus
  // the time it takes to load.
  co_await Delay(SecondsToShelf, token);
  const Ref<SceneObject> book = co_await assets().InstantiateAsync("emote/book.glb", hand, token);
  SceneObjectExtensions::SetLayerRecursively(*book, hand->Layer);
  co_await WaitUntil([animator = _animator] { return !animator->GetBool("PickUpBook"); }, token);
  // The same 0.55 seconds on the way back, so the book vanishes at the shelf and not in front of
  // the reader.
  co_await Delay(SecondsToShelf, token);
  Destroy(book.Get());
}

void PlaybackEmote::ReadBookDialog() {
  MainSystem::Instance()->UIManager->Dialoger->OpenCommonOkDialog(
      {.Title = _bookTitle, .Message = _bookText, .OKButtonText = Texts::CloseText()},
      [reader = Ref(this)](const OkCancelDialog::Result&) {
        // The dialog can outlast the character, so the reference is checked before use.
        if (reader) reader->StopReading();
      },
      {.DialogType = EDialogType::Leave});
}

void PlaybackEmote::StopReading() {
  _animator->SetBool("PickUpBook", false);
  WaitForStopReading().Forget();
}

Task<> PlaybackEmote::WaitForStopReading() {
  // "Read" is included because the animator may still be in it just after the flag is cleared.
  co_await WaitWhileInAsync("Read", "StopReading");
  EnableControllers();
  // The counterpart of the call in PickUpBook; it needs the shelf, which is therefore forgotten
  // only afterwards.
  SwitchBookshelfOutline();
  _bookShelfPosition = nullptr;
}

Task<> PlaybackEmote::WaitWhileInAsync(const char* state, const char* otherState) {
  // Ends at the first check that finds layer 0 in neither state. The lambda holds copies and does
  // not reach through the character.
  return WaitUntil(
      [animator = _animator, one = AnimatorName(state), other = AnimatorName(otherState)] {
        const AnimatorName current = animator->CurrentState(0).Name;
        return current != one && current != other;
      },
      LifeToken());
}

void PlaybackEmote::SwitchBookshelfOutline() {
  if (!_bookShelfPosition) return;
  if (auto* range = _bookShelfPosition->Parent()->GetInChildren<BookShelfInteractionRange>())
    range->SwitchBookshelfOutline();
}

void PlaybackEmote::DisableControllers() {
  if (_defaultAvatarController) _defaultAvatarController->SetEnabled(false);
}

void PlaybackEmote::EnableControllers() {
  if (_defaultAvatarController) _defaultAvatarController->SetEnabled(true);
}

}  // namespace Zorvan
