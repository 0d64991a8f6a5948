/*
 * Runs the visit to the city: main view, VR setup and then the session. Meanwhile a watcher,
 * updated each frame, raises a notice when the connection gets slow. A rejoin waits for as long as
 * a ReconnectHold exists.
 */
#include "app/world/areas/scenes/CityScene.h"

#include "app/realtime/voice/RoundTripTimeWatcher.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/areas/ReconnectHold.h"
#include "app/world/maps/CityMainView.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> CityScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  _sceneParams = ParamsAs<SceneParams>(param);
  SetTutorialType(Constants::TutorialType::City);
  co_await PublicAreaSceneBase::InitializeAsync(param, token);
  co_await viewManager().ChangeViewAsync<CityMainView>(_sceneParams, {}, token);
  co_await SetupVRAsync(true);
  // Last, so the view and the VR setup are done before the session is entered.
  co_await EnterSessionAsync(_sceneParams->SpawnPoint, token);
}

Task<> CityScene::PrepareReconnectAndRejoinAsync(CancelToken token) {
  co_await WaitUntil([] { return !ReconnectHold::IsAny(); }, token);
}

void CityScene::OnInitialized() {
  PublicAreaSceneBase::OnInitialized();
  _roundTripTimeWatcher = std::make_shared<RoundTripTimeWatcher>();
  _roundTripTimeWatcher->OnAlertLowRTT.Subscribe(this, [this] { OnAlertLowRTT().Forget(); });
  _roundTripTimeWatcher->SetEnable(true);
}

void CityScene::OnEachFrame() {
  // Frames may come before OnInitialized has made the watcher.
  if (_roundTripTimeWatcher) _roundTripTimeWatcher->Update();
}

Task<> CityScene::OnAlertLowRTT() {
  // The callback below holds this copy, so the watcher outlives the scene if the dialog does.
  const std::shared_ptr<RoundTripTimeWatcher> watcher = _roundTripTimeWatcher;
  // Off while the notice is open, so that a lasting bad connection doesn't stack further notices.
  watcher->SetEnable(false);
  const auto notice = OkCancelDialog::OpenAsync(
      {.Message = Texts::CommunicationIsUnstableErrorText()}, {.IsPriority = true}, LifeToken());
  notice.OnEnd([watcher] { watcher->SetEnable(true); });
  co_await notice;
}

}  // namespace Zorvan
