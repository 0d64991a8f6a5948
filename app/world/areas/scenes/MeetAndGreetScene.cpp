/*
 * Runs a visit to one section of a meet and greet, from entering its session to the notice at its
 * end. Two paths watch the end: EndWithSectionAsync waits for it and then shows the closing
 * dialog, and ReconnectAsync checks it around each attempt to come back. Both rely on IsOver, and
 * the dialog leads on to ReturnToLounge.
 */
#include "app/world/areas/scenes/MeetAndGreetScene.h"

#include "app/audio/device/DeviceAudioSettingUtility.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterMeegreeController.h"
#include "app/masterdata/controllers/MasterMeegreeSectionController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/SceneNames.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/areas/views/AreaMainViews.h"
#include "app/world/warp/GoThereOrHome.h"
#include "engine/core/Wait.h"

namespace Zorvan {

// The range is resolved to one point here, so SpawnPoint stays fixed for these parameters.
MeetAndGreetScene::SceneParams::SceneParams(Box<Zorvan::MasterArea> area,
                                            const MasterSpawnPoint& spawnPoint,
                                            std::int64_t meegreeSectionId)
    : SceneParams(std::move(area), MasterSpawnPointExtensions::TransformPoint(spawnPoint),
                  meegreeSectionId) {}

bool MeetAndGreetScene::SceneParams::IsOver() const {
  const auto* section =
      MasterDataManager::Current().MeegreeSection->GetRecordById(MeegreeSectionId);
  // A section without a record counts as not over, so missing data doesn't end the visit.
  return section && !MasterMeegreeSectionExtensions::OpenTerm(*section).IsOpen();
}

Task<> MeetAndGreetScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  _sceneParams = ParamsAs<SceneParams>(param);
  co_await MasterAreaControlSceneBase::InitializeAsync(param, token);
  co_await viewManager().ChangeViewAsync<MeetAndGreetMainView>({}, {}, token);
  co_await SetupVRAsync(true);
  co_await EnterSessionAsync(_sceneParams->SpawnPoint, token);
  // Set after the first entry, so a reconnect goes through ReconnectAsync with its checks of the
  // section's end.
  ShutdownHandler->OnReconnectAsync = [scene = Ref(this)](CancelToken life) {
    return scene->ReconnectAsync(life);
  };
}

// The city would refuse whoever comes back after the end. The notice of that leads on.
Task<TaskCompletionStatus> MeetAndGreetScene::ReconnectAsync(CancelToken token) {
  using enum TaskCompletionStatus;
  // Succeed here doesn't mean a joined session; it ends the attempt quietly, so that no failure
  // competes with the closing notice.
  if (_sceneParams->IsOver()) co_return Succeed;
  const TaskCompletionStatus status = co_await ReconnectAndRejoinAsync(token);
  // By the city's clock it may have been over already.
  co_return _sceneParams->IsOver() ? Succeed : status;
}

void MeetAndGreetScene::OnInitialized() {
  MasterAreaControlSceneBase::OnInitialized();
  DeviceAudioSettingUtility::CheckAndShowMuteNoticeAsync(LifeToken()).Forget();
  // Runs beside the visit, bound to the scene's life.
  EndWithSectionAsync().Forget();
}

// The next one has a room of its own, where whoever stayed would miss the performer.
Task<> MeetAndGreetScene::EndWithSectionAsync() {
  co_await WaitUntil(
      [this] {
        // Waits also for other dialogs and scene changes, so the notice neither covers an open
        // dialog, such as the mute notice, nor appears during a transition. If the section ends
        // while a dialog is open, the notice follows once that is closed.
        return _sceneParams->IsOver() && !dialogManager().IsOpenDialog() &&
               !sceneTransition().IsChangingScene();
      },
      LifeToken());
  OkCancelDialog::ShowAreaClosedDialog(true, [scene = Ref(this)] {
    // The dialog may outlast the scene, hence the check.
    if (scene) scene->ReturnToLounge();
  });
}

void MeetAndGreetScene::ReturnToLounge() {
  // Another scene change may have begun while the dialog was open; it takes precedence.
  if (sceneTransition().IsChangingScene()) return;
  const MasterDataManager& master = MasterDataManager::Current();
  const auto* section = master.MeegreeSection->TryGetRecordById(_sceneParams->MeegreeSectionId);
  // The lounge is found from section to meegree to spawn point; a gap at any step leaves it empty
  // and the player goes to MyRoom.
  const auto* meegree = section ? master.Meegree->TryGetRecordById(section->MeegreeId) : nullptr;
  const auto lounge =
      meegree ? WarpParamsBuilder::TryBuildWarpParam(meegree->SpawnPointId) : std::nullopt;
  if (lounge) return GoThereOrHome(*lounge, {.IsForced = true}, LifeToken());
  sceneTransition().GoTo(std::string(SceneNames::MyRoom), nullptr, {.IsForced = true});
}

Task<LiveServiceReply> MeetAndGreetScene::JoinSessionAsync(CancelToken token) {
  // The section id goes along with the area, since the session belongs to one section and not to
  // the area as a whole.
  return GetLiveService()->JoinGreetingAsync(AreaRecord(), _sceneParams->MeegreeSectionId,
                                             ShutdownHandler, token);
}

}  // namespace Zorvan
