/*
 * Brings the player into a riddle room, plays the films at its start and its solution, and
 * switches between third-person view and close-ups. InitializeAsync first gets the city's consent,
 * then builds the view, places the character, registers the close-up camera and loads the first
 * film; OnInitialized connects the view's callbacks and starts that film. Both films run through
 * PlayVideoAsync with a token from BeginVideo, so skipping and leaving end them alike. Once a film
 * is over its coroutine looks at _mainView again, because OnFormatted clears it.
 */
#include "app/events/riddle/room/RiddleRoomScene.h"

#include "app/api/facade/NetworkClientContest.h"
#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/ops/riddleroom/RiddleRoomRecords.h"
#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/events/EventsTexts.h"
#include "app/events/riddle/host/LookAtObjectCameraController.h"
#include "app/events/riddle/host/RiddleDisplayController.h"
#include "app/events/riddle/host/RiddleRoomItemPovCameraSetting.h"
#include "app/events/riddle/host/RiddleRoomMainView.h"
#include "app/media/gallery/CameraLookAtObject.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"
#include "app/world/areas/scenes/IndoorOfflineScene.h"
#include "app/world/warp/JoinableEvents.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

constexpr float SecondsToThing = 1;

CharacterCameraManager& Cameras() {
  return *MainSystem::Instance()->CharacterCameraManager;
}

// Looked up afresh at each call, so that a changed inventory shows in IsOver.
Box<RiddleRoomDetail> DetailOf(const MasterRiddleRoomEvent& event) {
  return JoinableEvents::Inventory().GetRiddleRoomByEventId(event.Id);
}

}  // namespace

Task<> RiddleRoomScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  const auto params = ParamsAs<SceneParams>(param);
  // Else the music would begin, and stop for the film at once.
  _quiet = std::make_unique<MusicPause>(MusicPause::Options{.FadeIn = 1});
  co_await MasterAreaControlSceneBase::InitializeAsync(param, token);
  // Must be set before EnterAsync, which reads the event's id from it.
  _riddleRoomEvent = params->RiddleRoomEvent;
  // Taken before entering, as the mark against which IsOver later notices a new clear.
  if (const auto room = DetailOf(*_riddleRoomEvent)) _lastClearedAt = room->LastClearedAt;
  const std::int32_t remaining = co_await EnterAsync(token);
  _mainView = co_await viewManager().ChangeViewAsync<RiddleRoomMainView>(
      {.RiddleRoomEvent = *_riddleRoomEvent,
       .Remaining = remaining,
       .LandscapeViewAllowed = AreaRecord().LandscapeViewAllowed,
       .IsCleared = params->IsCleared},
      {}, token);
  co_await IndoorOfflineScene::PlaceCharacterAsync(AreaRecord(), params->SpawnPoint, token,
                                                   CharacterCameraOptions::Reverse());
  SetUpRoom();
  _tutorialVideo = co_await LoadVideoAsync(_riddleRoomEvent->TutorialMovieAssetId.Str(), token);
}

// How many questions are left. Who is refused goes back to where they came from.
Task<std::int32_t> RiddleRoomScene::EnterAsync(CancelToken token) {
  const InlineResponse200 answer =
      co_await NetworkClientContest::Current().EnterAsync(_riddleRoomEvent->Id, token);
  if (answer.ResponseCode != RiddleRoomResponseCode::_0) {
    OkCancelDialog::Open({.Message = GetCanNotEnterErrorMessage(answer.ResponseCode)});
    // Another device has played meanwhile, and the door still looks open here.
    NetworkClientInventory::Current()
        .RequestUpdateCharacterSpecialEventInventory(RequestLevel::Silent)
        .Forget();
    // Ends InitializeAsync too, so no view is built and no character placed for a refused player.
    throw Canceled();
  }
  co_return answer.Remaining;
}

void RiddleRoomScene::SetUpRoom() {
  _lookAtObjectCameraCtrl = LookAtObjectCameraController::Create(Owner());
  Cameras().RegisterCustomCamera(_lookAtObjectCameraCtrl.Get());
  const SceneManager& scenes = App::Current().Scenes();
  for (CameraLookAtObject* thing : scenes.FindAll<CameraLookAtObject>()) {
    thing->OnColliderEnter.AddListener(this, [this](SceneObject* near) { OnColliderEnter(near); });
  }
  // Kept as Refs, since a display may be gone by the time a film starts; PlayVideoAsync passes
  // over those.
  for (RiddleDisplayController* display : scenes.FindAll<RiddleDisplayController>()) {
    _displayControllers.push_back(display);
  }
}

Task<std::shared_ptr<VideoClip>> RiddleRoomScene::LoadVideoAsync(std::string key,
                                                                 CancelToken token) {
  const auto video = co_await OrNone(assets().LoadAssetAsync<VideoClip>(key, token), token);
  // Ties the release of the film to the scene's object, and only when something was loaded.
  if (video) RemoteAssetAutoRelease::Create(assets(), Owner(), key);
  co_return video;
}

void RiddleRoomScene::OnInitialized() {
  MasterAreaControlSceneBase::OnInitialized();
  _mainView->OnExitPOV = [this] { OnPOVCamaraDisable(); };
  _mainView->OnSkipVideo = [this] { OnSkipVideo(); };
  // Each film gets a new token at the moment it starts, so an earlier skip does not end it.
  _mainView->OnGameSuccess = [this] { PlayGameSuccessVideoAsync(BeginVideo()).Forget(); };
  _mainView->OnClickHelpButton().Subscribe(this, [this](Unit) { ShowTutorialTips(true); });
  PlayTutorialVideAsync(BeginVideo()).Forget();
}

CancelToken RiddleRoomScene::BeginVideo() {
  // Linked to the scene's life, so leaving the room cancels the film as well. Only the newest
  // source is kept, which makes OnSkipVideo act on the latest film.
  _playLookAtVideoCts = CancelSource::Linked({LifeToken()});
  return _playLookAtVideoCts.Token();
}

void RiddleRoomScene::OnSkipVideo() {
  _playLookAtVideoCts.Cancel();
}

Task<> RiddleRoomScene::PlayTutorialVideAsync(CancelToken token) {
  if (_tutorialVideo) {
    _mainView->SetActiveSkipButton(true);
    // The scene gives up its share of the clip here, so it is not held for the rest of the stay.
    co_await PlayVideoAsync(std::exchange(_tutorialVideo, nullptr), token);
  }
  // Reached without a film too, or the music would stay paused.
  _quiet.reset();
  // The screens of a room that is being left are gone already.
  if (!_mainView) co_return;
  _mainView->SetActiveSpeakEffect(false, true);
  _lookAtObjectCameraCtrl->Interactable = true;
  OnPOVCamaraDisable();
  OnScreenRotated();
  // A notice may have led to another screen meanwhile.
  co_await WaitUntil([this] { return !_mainView || _mainView->IsInFront(); }, LifeToken());
  if (_mainView) ShowTutorialTips(false);
}

Task<> RiddleRoomScene::PlayGameSuccessVideoAsync(CancelToken token) {
  // The city has given the rewards already.
  NetworkClientItem::Current().RequestItemInventory(RequestLevel::Silent, LifeToken()).Forget();
  // Close-ups stay out of the player's hands until the film is over.
  _lookAtObjectCameraCtrl->Interactable = false;
  _mainView->SetActiveSkipButton(true);
  const auto play = [this, token]() -> Task<> {
    const auto video = co_await LoadVideoAsync(_riddleRoomEvent->EndMovieAssetId.Str(), token);
    if (video) co_await PlayVideoAsync(video, token);
  };
  // Loading is inside the cancelable part as well. Skipping during either step, or a missing film,
  // still leads on to the success animation below.
  co_await WithoutCancel(StartTask(play));
  if (!_mainView) co_return;
  _lookAtObjectCameraCtrl->Interactable = true;
  _mainView->SetActiveSpeakEffect(false, true);
  _mainView->SetActiveSkipButton(false);
  _mainView->PlaySuccessAnim();
}

// On all screens at once, the first of which the camera looks at. Ends also when it is skipped.
Task<> RiddleRoomScene::PlayVideoAsync(std::shared_ptr<VideoClip> clip, CancelToken token) {
  Ref<RiddleDisplayController> last;
  std::vector<Task<>> begun;
  const CameraLookAtObject* focus = nullptr;
  for (const Ref<RiddleDisplayController>& display : _displayControllers) {
    if (!display) continue;
    last = display;
    std::function<void()> onStartPlay;
    // Displays are given the callback until one with a CameraLookAtObject is found; that one
    // becomes the focus and later ones get none. The callback holds the view by Ref and not the
    // scene, so it can run late without harm to either.
    if (!focus) {
      onStartPlay = [view = _mainView] {
        if (view) view->SetActiveSpeakEffect(true, true);
      };
      focus = display->GetInChildren<CameraLookAtObject>();
    }
    begun.push_back(display->DisplayAsync(clip, false, std::move(onStartPlay), token));
  }
  if (!last) co_return;
  if (focus) {
    _mainView->IsLookAtMonitor = true;
    // A duration of 0 cuts straight to the screen, where walking up to a thing takes
    // SecondsToThing.
    OnPOVCamaraEnable(focus->Owner(), 0);
  }

  // Lives until this method returns, so the music stays paused through the whole wait.
  const MusicPause pause({});
  const auto end = [last, begun, token]() -> Task<> {
    // A film that can't be played is over at once.
    for (const Task<>& one : begun) co_await OrNone(one, token);
    // The tasks above cover the start of each display; the film's end is judged by the last
    // display alone.
    co_await WaitUntil([last] { return !last || !last->IsPlaying(); }, token);
  };
  const bool isOver = co_await WithoutCancel(StartTask(end));
  if (isOver || !_mainView) co_return;
  // Reached when the wait was canceled while the view is still there: the displays would otherwise
  // play on after a skip.
  for (const Ref<RiddleDisplayController>& display : _displayControllers) {
    if (display) display->Stop();
  }
}

void RiddleRoomScene::ShowTutorialTips(bool forcedOpen) {
  MainSystem::Instance()
      ->UIManager->Dialoger
      ->CreateRiddleGameTipsAsync(_riddleRoomEvent->RiddleRoomTipGroupId, AreaId(), forcedOpen)
      .Forget();
}

void RiddleRoomScene::OnColliderEnter(SceneObject* lookAtObject) {
  // Whoever takes photos goes on with that.
  const bool isFree = viewManager().PeekViewType() == ViewClass::Of<RiddleRoomMainView>();
  if (_mainView && isFree) OnPOVCamaraEnable(lookAtObject, SecondsToThing);
}

void RiddleRoomScene::OnPOVCamaraEnable(SceneObject* lookAtObject, float transitionDuration) {
  // Undoes any turn left from the previous close-up.
  _lookAtObjectCameraCtrl->Rig()->SetLocalRotation({});
  _lookAtObjectCameraCtrl->SetTransitionDuration(transitionDuration);
  auto* setting = lookAtObject->Get<RiddleRoomItemPovCameraSetting>();
  // The setting prepares before the camera changes and shows after it; things without one just get
  // the camera.
  if (setting) setting->PrepareShow();
  ChangeCamera(lookAtObject);
  if (setting) setting->Show();
}

void RiddleRoomScene::OnPOVCamaraDisable() {
  _lookAtObjectCameraCtrl->SetTransitionDuration(SecondsToThing);
  ChangeCamera(nullptr);
}

void RiddleRoomScene::ChangeCamera(SceneObject* lookAt) {
  // Going from one thing straight to another takes the new hold before the old one is dropped, so
  // the player is not let go in between. An empty hold releases it.
  _hold = lookAt ? PlayerHold::Take() : PlayerHold();
  _lookAtObjectCameraCtrl->SetActive(lookAt != nullptr);
  _lookAtObjectCameraCtrl->SetLookAtTarget(lookAt);
  if (lookAt) {
    _lookAtObjectCameraCtrl->RequestActivate();
  } else {
    Cameras().ChangeToThirdPersonView();
  }
  _mainView->OnPOVActive(lookAt != nullptr);
}

void RiddleRoomScene::RefreshCamera() {
  _lookAtObjectCameraCtrl->Refresh();
  const CameraLookAtObject* target = _lookAtObjectCameraCtrl->Target();
  // There may be no target, or one without a setting of its own.
  auto* setting = target ? target->Get<RiddleRoomItemPovCameraSetting>() : nullptr;
  if (setting) setting->Refresh();
}

void RiddleRoomScene::OnEachFrame() {
  if (!_mainView) return;
  const Screen& screen = Screen::Current();
  const float shape = static_cast<float>(screen.Width()) / static_cast<float>(screen.Height());
  // The stored shape starts at 0, so the first frame with a view always lays it out. Going from
  // 1920x1080 to 1600x1080 changes 1.78 to 1.48 and counts, though both are landscape; 960x540
  // keeps 1.78 and does not.
  if (std::exchange(_screenShape, shape) != shape) OnScreenRotated();
  _mainView->OnGroupUpdate();
}

void RiddleRoomScene::OnScreenRotated() {
  _mainView->OnScreenRotated(Screen::Current().IsLandscape());
  if (_mainView->IsPOVMode()) RefreshCamera();
}

void RiddleRoomScene::OnFormatted() {
  MasterAreaControlSceneBase::OnFormatted();
  // Cleared before the film is canceled, so that its coroutine finds no view when it goes on and
  // leaves the screens alone.
  _mainView = nullptr;
  OnSkipVideo();
  _quiet.reset();
  // The close-up has hidden everybody.
  Cameras().ChangeToThirdPersonView();
}

// The screen has asked the city anew when it closed.
bool RiddleRoomScene::IsOver() const {
  if (!_riddleRoomEvent) return false;
  const auto room = DetailOf(*_riddleRoomEvent);
  // Any clear time other than the one at arrival counts, so a room cleared on an earlier visit is
  // not over merely for that.
  return !room || !room->CanEnter || room->LastClearedAt != _lastClearedAt;
}

std::string RiddleRoomScene::GetCanNotEnterErrorMessage(RiddleRoomResponseCode code) {
  using enum RiddleRoomResponseCode;
  switch (code) {
    case _900203:
    case _900204:
      return Texts::NoAnswersRemainingErrorText();
    case _900205:
      return Texts::ClearedRoomEntryErrorText();
    case _900206:
      return Texts::OutsideTheEventPeriodEntryErrorText();
    default:
      // Other codes give an empty text.
      return {};
  }
}

std::string RiddleRoomScene::GetCanNotEnterErrorMessage(const Box<RiddleRoomDetail>& riddleRoom) {
  using enum RiddleRoomResponseCode;
  if (!riddleRoom) return GetCanNotEnterErrorMessage(_900206);
  // Checked before the clear time: with 0 questions left even a cleared room reports that no
  // answers remain. With 3 left, a cleared room gives the cleared text and an uncleared one the
  // text for being outside the period.
  if (riddleRoom->RemainingQuestions == 0) return GetCanNotEnterErrorMessage(_900204);
  return GetCanNotEnterErrorMessage(riddleRoom->LastClearedAt != DateTime() ? _900205 : _900206);
}

}  // namespace Zorvan
