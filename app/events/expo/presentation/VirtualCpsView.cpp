/*
 * Plays a scripted presentation inside a view and closes the view when the script has ended.
 * InitAsync loads the master, prepares the child controllers and the camera, and builds the
 * operator last; RunAsync, started by BeginView, needs that operator. While the script runs, its
 * actions come back into the view through the public methods. Format gives back what InitAsync
 * took: the player hold, the control canvas and the camera.
 */
#include "app/events/expo/presentation/VirtualCpsView.h"

#include <stdexcept>

#include "app/api/facade/NetworkClientExpo.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/avatar/camera/CharacterCameraManager.h"
#include "app/core/MainSystem.h"
#include "app/events/expo/presentation/VirtualCpsCameraController.h"
#include "app/events/expo/presentation/VirtualCpsOperator.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewManager.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr const char* MasterCpsKey = "VirtualCPS/MasterCps.asset";
constexpr const char* FirstVisitKey = "VirtualCPS/CpsScript_1001.asset";
constexpr const char* LaterVisitKey = "VirtualCPS/CpsScript_7001.asset";
constexpr double CameraTurnSeconds = 1.2;

CharacterCameraManager& CpsCameras() {
  return *MainSystem::Instance()->CharacterCameraManager;
}

}  // namespace

VirtualCpsView::VirtualCpsView() = default;
VirtualCpsView::~VirtualCpsView() = default;

void VirtualCpsView::OnCreate() {
  UIViewBase::OnCreate();
  _showLogButton->AddClickWithAnimation([this] { ShowLog(); }, Se::Ok);
  _hideLogButton->AddClickWithAnimation([this] { HideLogAsync().Forget(); }, Se::Back);
  _logRoot->SetActive(false);
  _cpsImageController->SetMaximizeController(_cpsMaximizeController);
  _cpsVideoController->SetMaximizeController(_cpsMaximizeController);
  _cpsMessageController->IsAppeared().Subscribe(
      this, [this](bool isAppeared) { _showLogButton->SetActive(isAppeared); });
  // Showing and enabling are separate switches: messages decide whether the button is there, the
  // film whether it can be pressed, so neither undoes the other.
  _cpsVideoController->IsBusy().Subscribe(
      this, [this](bool isBusy) { _showLogButton->SetInteractable(!isBusy); });
}

Task<> VirtualCpsView::InitAsync(CancelToken token) {
  GlobalUIManager::Current().SetControlCanvasVisible(false);
  _hold = PlayerHold::Take();
  const auto master = co_await assets().LoadAssetAsync<MasterCps>(MasterCpsKey, token);
  if (!master) throw std::runtime_error("the presentation has no master");
  assets().ReleaseAsset(MasterCpsKey);
  co_await _cpsMessageController->InitializeAsync(*master, token);
  _cpsAggregateResultController->Initialize(master->Futures);
  // The scroll view is bound to the message controller's own log, so that controller is
  // initialized first.
  _cpsMessageLogScrollRect->Initialize(_cpsMessageController->MessageLogs());
  _cameraController = VirtualCpsCameraController::Create();
  CpsCameras().RegisterCustomCamera(_cameraController.Get());
  const std::int32_t count = co_await NetworkClientExpo::Current().RequestVirtualCpsGetCount(token);
  _operator = std::make_unique<VirtualCpsOperator>(*this, master);
  // The count picks the opening script: 0 gives FirstVisitKey, while 1 or 5 gives LaterVisitKey.
  co_await _operator->AppendScriptAsync(count == 0 ? FirstVisitKey : LaterVisitKey, token);
}

void VirtualCpsView::BeginView() {
  RunAsync().Forget();
}

Task<> VirtualCpsView::RunAsync() {
  const CancelToken token = LifeToken();
  // A refused answer or a lost script ends the presentation; whoever refused has told the user.
  co_await OrNone(WithoutCancel(_operator->ExecuteAsync(token)), token);
  // Another change may be under way, or a dialog open.
  while (!token.IsCanceled()) {
    co_await WaitUntil(
        [] { return viewManager().PeekViewType() == ViewClass::Of<VirtualCpsView>(); }, token);
    co_await CloseViewAsync();
    // The frame in between keeps a close that returns at once from spinning. The loop ends through
    // the token, not through a result of the close.
    co_await NextFrame(token);
  }
}

void VirtualCpsView::Format() {
  _hold = {};
  GlobalUIManager& ui = GlobalUIManager::Current();
  // The script may have been left while it had hidden them.
  ui.SetViewVisible(true);
  ui.SetControlCanvasVisible(true);
  ReleaseCamera();
}

// InitAsync may have failed before the camera was made, hence the null test. The camera is
// deactivated and unregistered while its object still exists, and the object is destroyed last.
void VirtualCpsView::ReleaseCamera() {
  if (!_cameraController) return;
  if (_cameraController->IsActivated()) _cameraController->RequestDeactivate();
  CpsCameras().UnregisterCustomCamera(_cameraController.Get());
  Destroy(_cameraController->Owner());
}

Task<> VirtualCpsView::FocusCameraAsync(std::string targetTag, bool waitForEnd, CancelToken token) {
  _cameraController->SetTarget(targetTag);
  if (_cameraController->IsActivated()) {
    // An active camera merely turns to the new target, with no camera change to wait for, so a
    // fixed 1.2 seconds stands in for the end of the turn. Without waitForEnd the script goes on
    // at once.
    if (waitForEnd) co_await Delay(CameraTurnSeconds, token);
    co_return;
  }
  _cameraController->RequestActivate();
  co_await CpsCameras().WaitForCameraChanged(token);
}

Task<> VirtualCpsView::DeactivateCameraFocus(CancelToken token) {
  // With no active camera nothing is requested, and waiting for a change would have nothing to end
  // it.
  if (!_cameraController->IsActivated()) co_return;
  _cameraController->RequestDeactivate();
  co_await CpsCameras().WaitForCameraChanged(token);
}

Ref<SceneObject> VirtualCpsView::FindTarget(const std::string& targetTag) const {
  return _cameraController->FindTarget(targetTag);
}

// First what lies over the presentation, then the presentation itself.
Task<> VirtualCpsView::BackButtonActionAsync() {
  if (_cpsMaximizeController->Owner()->IsActive()) {
    // One press closes one layer: with both the enlarged view and the log open, the first press
    // minimizes and the second hides the log.
    _cpsMaximizeController->Minimize();
  } else if (_logRoot->IsActive()) {
    co_await HideLogAsync();
  } else {
    co_await UIViewBase::BackButtonActionAsync();
  }
}

void VirtualCpsView::ShowLog() {
  _contentRoot->SetActive(false);
  _logRoot->SetActive(true);
  _cpsMessageLogScrollRect->ShowAsync(LifeToken()).Forget();
}

Task<> VirtualCpsView::HideLogAsync() {
  // The log's root stays active until hiding has finished, and the content comes back after that.
  co_await _cpsMessageLogScrollRect->HideAsync(LifeToken());
  _logRoot->SetActive(false);
  _contentRoot->SetActive(true);
}

}  // namespace Zorvan
