/*
 * Turns a tap or a key press into the wish to see a work. The outline doubles as the record of
 * nearness: the trigger callbacks switch it, and IsInReach reads it back. A tap is tested, cast as
 * a ray into the world and, through the tap controller, passed on to TalkKey. ConfirmAsync, which
 * the key interface calls, asks the user and fires OnTapObject after an OK.
 */
#include "app/media/gallery/InteractableArtWork.h"

#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/media/MediaTexts.h"
#include "app/npc/people/TalkKey.h"
#include "app/realtime/avatars/LiveCharacterTapController.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/Outline.h"
#include "engine/ui/PointerHandlers.h"

namespace Zorvan {

namespace {

// From the camera, which stands some way behind the player.
constexpr float ReachMetres = 10;

}  // namespace

void InteractableArtWork::OnCreate() {
  SetOutline(false);
  GlobalUIManager::Current().OnControlBackPanelClickedObservable().Subscribe(
      this, [this](const PointerEvent& tap) { OnTap(tap.PressPosition); });
}

void InteractableArtWork::SetOutline(bool isOn) {
  if (_outline) _outline->SetEnabled(isOn);
}

void InteractableArtWork::OnTriggerEnter(Collider& other) {
  if (IsPlayer(other)) SetOutline(true);
}

void InteractableArtWork::OnTriggerExit(Collider& other) {
  if (IsPlayer(other)) SetOutline(false);
}

bool InteractableArtWork::IsInReach() const { return _outline && _outline->IsEnabled(); }

bool InteractableArtWork::CanBeChosen() const {
  return IsInReach() && !_isOpenPopDialog && !MainSystem::Instance()->ViewManager->TakesWorldTaps();
}

void InteractableArtWork::OnTap(Vector2 screenPoint) {
  if (!CanBeChosen()) return;
  const Ref<Camera> camera = MainSystem::Instance()->CharacterCameraManager->MainCamera();
  const auto hit = Physics::Raycast(camera->ScreenPointToRay(screenPoint), ReachMetres,
                                    Layers::GetMask({"GalleryObject"}));
  // Each work listens to the same panel and hears taps meant for others, so it goes on only if the
  // collider belongs to itself, be it on a child object.
  if (!hit || hit->Collider->GetInParents<GalleryArtWork>() != this) return;
  const auto use = [this] {
    // Tested again because this may run later than the tap, when the player has left or a dialog
    // has opened.
    if (CanBeChosen()) MainSystem::Instance()->Get<TalkKey>()->BeginAsync(this).Forget();
  };
  LiveCharacterTapController::TapThingAsync(hit->Distance, screenPoint, false, use, LifeToken())
      .Forget();
}

Task<bool> InteractableArtWork::ConfirmAsync() {
  _isOpenPopDialog = true;
  // Clears the flag also when the dialog is cancelled. Until then, the ten frames below included,
  // CanBeChosen refuses.
  const AtEnd close([this] { _isOpenPopDialog = false; });
  const std::string question = Type == InteractableArtWorkType::TiltDisplay
                                   ? Texts::WantToSeeTheTiltDisplayText()
                                   : Texts::WantToSeeTheShowcaseText();
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel, .Message = question}, LifeToken());
  if (answer.SelectOK) OnTapObject.Invoke(Owner());
  // The tap on the dialog's button is no tap on the work.
  co_await Frames(10, LifeToken());
  co_return answer.SelectOK;
}

}  // namespace Zorvan
