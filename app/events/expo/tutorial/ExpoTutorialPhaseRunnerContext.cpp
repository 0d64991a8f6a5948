/*
 * Holds what the phases share: the professor, the stamp, and the steps for camera, texts, binder
 * and highlight. Most steps return only when their effect is complete, so that a phase can simply
 * await them in turn. A telop is the exception: it stays up across calls, with its text source
 * kept here until HideTelopTextAsync. The main view's focus is the common sign that a covering
 * view has gone.
 */
#include "app/events/expo/tutorial/ExpoTutorialPhaseRunnerContext.h"

#include <cmath>

#include "app/api/facade/NetworkClientExpo.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/ops/npc/NpcRecords.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/economy/itembox/GetItemView.h"
#include "app/events/expo/tutorial/ExpoTutorialCameraController.h"
#include "app/events/expo/tutorial/ExpoTutorialConversationView.h"
#include "app/events/expo/tutorial/ExpoTutorialDoctorNPCController.h"
#include "app/events/expo/tutorial/ExpoTutorialMainView.h"
#include "app/events/expo/tutorial/ExpoTutorialScene.h"
#include "app/events/expo/tutorial/ExpoTutorialTelopView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/npc/people/NPCController.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "app/world/interactables/StandUp.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

// The professor and the stamp are looked up once, here, so they must be in the scene before the
// context is made. Either may be null.
ExpoTutorialPhaseRunnerContext::ExpoTutorialPhaseRunnerContext(
    Zorvan::ExpoTutorialScene& expoTutorialScene)
    : ExpoTutorialScene(expoTutorialScene),
      DoctorNPCController(App::Current().Scenes().FindFirst<ExpoTutorialDoctorNPCController>()),
      TutorialStamp(FindTutorialStamp()) {}

Ref<NPCController> ExpoTutorialPhaseRunnerContext::FindTutorialStamp() const {
  // The stamp is known by its flag name, the same one that SetTutorialStampVisibleAsync sends.
  const std::string flag = MasterDataManager::Current().ExpoBasic->GetStampNpcFlagName();
  for (NPCController* npc : App::Current().Scenes().FindAll<NPCController>()) {
    if (npc->FlagName() == flag) return npc;
  }
  return nullptr;
}

Task<> ExpoTutorialPhaseRunnerContext::SetTutorialStampVisibleAsync(bool isVisible,
                                                                    CancelToken token) {
  // The stamp object is not touched here; only its flag is sent.
  const NpcFlag flag{MasterDataManager::Current().ExpoBasic->GetStampNpcFlagName(), isVisible};
  return NetworkClientNpc::Current().RequestNpcUpdateFlag({flag}, RequestLevel::Block, token);
}

Task<> ExpoTutorialPhaseRunnerContext::LookAtTarget(SceneObject* target, CancelToken token) {
  const Ref<ExpoTutorialCameraController> camera = ExpoTutorialScene.TutorialCameraController;
  // The target is set before the camera is asked for, so the picture does not begin on the former
  // one.
  camera->SetTarget(target);
  camera->RequestActivate();
  co_await camera->IsActivatedObservable().First([](bool isActive) { return isActive; }, token);
}

Task<> ExpoTutorialPhaseRunnerContext::DeactivateCameraAsync(CancelToken token) {
  const Ref<ExpoTutorialCameraController> camera = ExpoTutorialScene.TutorialCameraController;
  // A camera that is not active has nothing to wait for.
  if (!camera->IsActivated()) co_return;
  camera->RequestDeactivate();
  co_await camera->IsActivatedObservable().First([](bool isActive) { return !isActive; }, token);
}

void ExpoTutorialPhaseRunnerContext::TurnVisitorTo(const SceneObject& target) {
  const Ref<CharacterBase> visitor = PlayerDataManager::Current().PlayerCharacter;
  if (!visitor) return;
  StandUp();
  // Dropping the height leaves a turn about the upright axis only.
  const Vector3 place = visitor->Owner()->Position(), way = (target.Position() - place).WithY(0);
  // So close by, there is no usable direction to look in.
  if (way.Length() < 0.01f) return;
  // From behind, the visitor would hide what is straight ahead, and the professor would hide both.
  float aside = 12;
  if (DoctorNPCController) {
    const Vector3 toProfessor = (DoctorNPCController->Owner()->Position() - place).WithY(0);
    // Measured from straight behind the visitor, so 0 means the professor stands exactly at the
    // back. At 20 degrees the visitor turns 22 degrees one way, at -20 the other way, and at 60
    // the usual 12 remain.
    const float behind = Vector3::SignedAngle(-way, toProfessor, Vector3::Up());
    if (std::abs(behind) < 45) aside = behind > 0 ? -22 : 22;
  }
  visitor->AvatarController()->SetPosAndRot(
      place, Quaternion::LookRotation(way) * Quaternion::FromEuler({0, aside, 0}));
  MainSystem::Instance()->CharacterCameraManager->SetCharacter(visitor);
}

Task<> ExpoTutorialPhaseRunnerContext::ShowGetBinderItemAsync(CancelToken token) {
  const std::int32_t binder =
      MasterDataManager::Current().ExpoBasic->GetExpoTutorialStampCardItemId();
  const auto hasBinder = [=] { return SignedIn::Character().ItemInventory.HaveItem(binder); };
  // A visitor who has the binder already, as on a replay, is not given another but still sees the
  // view below.
  if (!hasBinder()) {
    // It may have come although the answer was lost.
    const bool isAdded = co_await WithoutCancel(StartTask([=]() -> Task<> {
      co_await NetworkClientExpo::Current().RequestExpoItemAdd({binder}, token);
    }));
    // The inventory is fetched again whether or not the request went through, because hasBinder
    // reads the local copy.
    co_await WithoutCancel(NetworkClientItem::Current().RequestItemInventory());
    // The two calls above do not pass a cancellation on, so it has to be checked by hand.
    token.ThrowIfCanceled();
    // A failed request is no obstacle if the binder turns up in the fresh inventory. Only when
    // both fail does the step end as cancelled.
    if (!isAdded && !hasBinder()) throw Canceled();
  }
  co_await GetItemView::ShowAsync(
      {{.MasterItemData = MasterDataManager::Current().Item->GetRecord(binder)}}, token);
  co_await WaitForFocusAsync(token);
}

Task<> ExpoTutorialPhaseRunnerContext::DisplayTutorialTextsAsync(
    std::vector<MasterExpoTutorialText> tutorialTexts, bool isOverlay, CancelToken token) {
  if (tutorialTexts.empty()) co_return;
  // The first text decides for the whole list. A telop shows that one alone, while a window goes
  // through them all.
  if (tutorialTexts.front().Type == EnumExpoTutorialTextType::TELOP) {
    co_await ShowTelopTextAsync(tutorialTexts.front(), isOverlay, token);
  } else {
    co_await ShowWindowTextAsync(std::move(tutorialTexts), isOverlay, token);
  }
}

Task<> ExpoTutorialPhaseRunnerContext::ShowWindowTextAsync(
    std::vector<MasterExpoTutorialText> tutorialTexts, bool isOverlay, CancelToken token) {
  const Ref<SceneObject> doctor = DoctorNPCController ? DoctorNPCController->Owner() : nullptr;
  // The view keeps a copy of these params and completes the source when it ends, which ends the
  // wait below.
  const ExpoTutorialConversationView::Params params{.TutorialTexts = std::move(tutorialTexts),
                                                    .Speaker = doctor,
                                                    .IsReplay = ExpoTutorialScene.IsReplay,
                                                    .CompletionSource = CompletionSource<>(token)};
  co_await viewManager().AddViewAsync<ExpoTutorialConversationView>(params, isOverlay, token);
  co_await params.CompletionSource.GetTask();
  // An overlay may lie over another view, so the main view need not regain focus when it closes.
  if (!isOverlay) co_await WaitForFocusAsync(token);
}

Task<> ExpoTutorialPhaseRunnerContext::ShowTelopTextAsync(MasterExpoTutorialText telopText,
                                                          bool isOverlay, CancelToken token) {
  // A telop that is already up only changes its text. No second view opens, and the overlay
  // setting of the first stays in force.
  if (_tutorialTelopTextSource) co_return _tutorialTelopTextSource->Set(std::move(telopText));
  _isOverlayTelop = isOverlay;
  _tutorialTelopTextSource = std::make_shared<ObservableValue<MasterExpoTutorialText>>(telopText);
  // This returns once the view has been added, not when the text has been read.
  co_await viewManager().AddViewAsync<ExpoTutorialTelopView>(
      {.TutorialTextSource = _tutorialTelopTextSource, .IsReplay = ExpoTutorialScene.IsReplay},
      isOverlay, token);
}

Task<> ExpoTutorialPhaseRunnerContext::HideTelopTextAsync(CancelToken token) {
  if (!_tutorialTelopTextSource) co_return;
  // The member is emptied before Complete, so the next telop opens a new view with a new source.
  std::exchange(_tutorialTelopTextSource, nullptr)->Complete();
  if (!_isOverlayTelop) co_await WaitForFocusAsync(token);
}

Task<> ExpoTutorialPhaseRunnerContext::WaitForFocusAsync(CancelToken token) {
  return WaitUntil([view = ExpoTutorialScene.MainView] { return view->IsFocus(); }, token);
}

// Keeps the highlight on whatever the visitor should press next, until isDone holds. Both
// functions are asked again frame by frame, so the hint can follow the visitor, for instance back
// to an earlier button after a menu was closed.
Task<> ExpoTutorialPhaseRunnerContext::GuideAsync(std::function<Hint()> next,
                                                  std::function<bool()> isDone, CancelToken token) {
  UIHighlightController& highlight = ExpoTutorialScene.MainView->HighlightController();
  Hint shown;
  // isDone is checked first, so a step that is already done shows no highlight at all.
  for (; !isDone(); co_await NextFrame(token)) {
    const Hint hint = next();
    // An unchanged hint is left alone; otherwise the highlight would start anew each frame.
    if (hint == shown) continue;
    shown = hint;
    highlight.Hide();
    // A hint without a target means that nothing is to be lit for now, and the loop goes on
    // asking.
    if (!hint.Target) continue;
    highlight.Prepare();
    co_await highlight.HighlightAsync(hint.Type, hint.Target, token);
  }
  highlight.Hide();
}

}  // namespace Zorvan
