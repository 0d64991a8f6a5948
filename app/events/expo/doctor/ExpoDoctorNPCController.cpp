/*
 * Lets the player talk with a figure who stands in a trigger zone. The zone sets _isInteractable,
 * and TryBeginInteract starts a talk when that is true and none is running. The talk is one
 * coroutine: it raises _isInteracting, turns the figure to the player, opens the view and waits
 * until the view completes its source. Input, the player's hold, the head bubble and the animation
 * all follow _isInteracting, so lowering it undoes them together.
 */
#include "app/events/expo/doctor/ExpoDoctorNPCController.h"

#include "app/avatar/character/PlayerZone.h"
#include "app/core/MainSystem.h"
#include "app/events/EventsTexts.h"
#include "app/events/expo/NpcFigure.h"
#include "app/events/expo/ZivazExpoUtils.h"
#include "app/events/expo/doctor/ZivazDoctorInteractView.h"
#include "app/npc/people/TurnToPlayer.h"
#include "app/text/UserLanguage.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "engine/animation/Animator.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/render/Outline.h"

namespace Zorvan {

namespace {

void EnableControls(bool isEnabled) {
  // An app that closes ends its talks last.
  const Ref<MainSystem> system = MainSystem::IsInstance() ? MainSystem::Instance() : nullptr;
  if (system && system->GlobalUIManager) system->GlobalUIManager->SetUserInputEnable(isEnabled);
}

}  // namespace

void ExpoDoctorNPCController::OnCreate() {
  // On the tutorial scene the object goes before anything is subscribed.
  if (ZivazExpoUtils::IsTutorialScene()) return Destroy(Owner());
  auto* reach = _interactTriggerObject->GetOrAdd<PlayerZone>();
  reach->OnArrived.Subscribe(this, [this] { _isInteractable.Set(true); });
  reach->OnExited.Subscribe(this, [this] { _isInteractable.Set(false); });
  auto* outline = Owner()->GetOrAdd<Outline>();
  outline->Mode = OutlineMode::Visible;
  _isInteractable.Subscribe(this, [outline](bool isNear) { outline->SetEnabled(isNear); });
  _isInteracting.Subscribe(this, [this](bool isTalking) {
    EnableControls(!isTalking);
    ShowTalking(isTalking);
  });
  _npcHeadBubble->TakeTaps();
  UserLanguage().Subscribe(this, [this] { _npcHeadBubble->SetText(Texts::ExpoDoctorLabelText()); });
}

void ExpoDoctorNPCController::TryBeginInteract() {
  // A second talk beside a running one would give the controls back as soon as either of them
  // ended.
  if (_isInteractable.Value() && !_isInteracting.Value()) InteractAsync().Forget();
}

Task<> ExpoDoctorNPCController::InteractAsync() {
  // The player may leave the place in the middle of it.
  const AtEnd over(
      [doctor = Ref(this)] { doctor ? doctor->_isInteracting.Set(false) : EnableControls(true); });
  // Raised only after the guard above exists, so that a cancelled turn or a failed view lowers it
  // again. If this object is gone by then, its subscription can't free the input, and the guard
  // does so itself.
  _isInteracting.Set(true);
  co_await LookPlayerCharacterAsync(LifeToken());
  const ZivazDoctorInteractView::Params params{.Doctor = Owner()};
  const Ref<ZivazDoctorInteractView> view =
      co_await MainSystem::Instance()->ViewManager->ChangeViewAsync<ZivazDoctorInteractView>(
          params, {}, LifeToken());
  // Without a view there is nothing to wait for, and the talk ends at once.
  if (view) co_await WithoutCancel(params.CompletionSource.GetTask());
}

Task<> ExpoDoctorNPCController::LookPlayerCharacterAsync(CancelToken token) {
  return TurnToPlayerAsync(*this, _npcHeadBubble.Get(), token);
}

void ExpoDoctorNPCController::ShowTalking(bool isTalking) {
  _standing = isTalking ? PlayerHold::Take() : PlayerHold();
  isTalking ? _npcHeadBubble->Disappear() : _npcHeadBubble->Appear();
  const auto* figure = GetInChildren<NpcFigure>(true);
  if (figure && figure->IsDressed()) figure->Animator()->SetBool("talk", isTalking);
}

}  // namespace Zorvan
