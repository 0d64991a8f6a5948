/*
 * Runs a scene whose area comes from the master data, from entering it to leaving it.
 * InitializeAsync makes the area the current one, loads the NPC data and builds, after which
 * tutorial or area tips may appear. OnInitialized then starts two loops that last as long as the
 * scene: one reports the number of players, the other looks whether the area has closed and leads
 * the player out. OnFormatted cleans up and reports the length of the stay, but only for what was
 * really begun.
 */
#include "app/world/areas/MasterAreaControlSceneBase.h"

#include "app/avatar/data/NPCAvatarDataFactory.h"
#include "app/avatar/motion/NetworkAvatarController.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "app/world/maps/NavigationManager.h"
#include "app/world/warp/GoThereOrHome.h"
#include "engine/core/Wait.h"
#include "engine/store/Hash.h"

namespace Zorvan {

class MyRoomScene;

namespace {

constexpr double WatchSeconds = 60;

Dialoger& Tips() {
  return *MainSystem::Instance()->UIManager->Dialoger;
}

}  // namespace

Task<> MasterAreaControlSceneBase::InitializeAsync(SceneParamPtr param, CancelToken token) {
  // Tips still open from the scene before would otherwise stay over this one.
  if (Tips().CheckNowOpenTips()) Tips().DeleteNowOpenTips();
  _areaRecord = ParamsAs<MasterAreaSceneParams>(param)->MasterArea;
  PlayerDataManager::Current().SetCurrentArea(_areaRecord);
  NavigationManager::Current().OnEnterArea(*_areaRecord);
  co_await NPCAvatarDataFactory::InitializeAsync(token);
  // Set only after the data has loaded, so that OnFormatted cleans up nothing when loading was
  // cancelled.
  _hasNpcData = true;
  co_await BuildAreaAsync(param, token);
  ShowTutorialAsync().Forget();
}

Task<> MasterAreaControlSceneBase::ShowTutorialAsync() {
  const int type = static_cast<int>(_checkTutorialType);
  // A type below 1 stands for no tutorial. Then, or when the stored state is true, the area's own
  // tips come at once; otherwise they follow when the tutorial calls back.
  if (type < 1 || TutorialTipsManager::Current().LoadTutorialTipsShowState(type)) {
    co_return co_await ShowAreaTipsAsync();
  }
  co_await Tips().TryCreateTutorialTipsAsync(type, [scene = Ref(this)] {
    if (scene) scene->ShowAreaTipsAsync().Forget();
  });
}

Task<> MasterAreaControlSceneBase::ShowAreaTipsAsync() {
  const int index = TutorialTipsManager::Current().CheckTipsShowState(AreaId());
  if (index >= 0) co_await Tips().CreateTipsAsync(index, AreaId());
}

void MasterAreaControlSceneBase::InitializeNetworkAvatar(LiveCharacter& liveCharacter,
                                                         NetworkAvatarController& avatarController,
                                                         CharacterCameraOptions cameraOptions) {
  // The area's speeds are set before the base allows running and hands the character to the
  // camera.
  avatarController.SetSceneMoveSpeed(AreaRecord().RunningSpeed, AreaRecord().WalkingSpeed);
  AreaControlSceneBase::InitializeNetworkAvatar(liveCharacter, avatarController, cameraOptions);
}

void MasterAreaControlSceneBase::OnInitialized() {
  AnalyticsEventSender::SendAreaVisitHistory(MasterAreaExtensions::LocalizedName(AreaRecord()));
  if (LiveSessionManager::Instance()->IsAlreadyJoinedSession()) {
    // Only set in a session, so a visit without one reports no duration on leaving.
    _eventInUtcTime = ServerDateTime::Now().ToUtc();
    ReportConnectionsAsync().Forget();
  }
  WatchClosingAsync().Forget();
}

Task<> MasterAreaControlSceneBase::ReportConnectionsAsync() {
  const Ref<LiveSessionManager> sessions = LiveSessionManager::Instance();
  const auto hash = static_cast<std::int32_t>(Crc32(sessions->SessionName()));
  // Reports at once and then every 60 seconds. The loop has no exit of its own: the delay is
  // cancelled with the scene's life.
  while (true) {
    AnalyticsEventSender::SendAreaConnectionAmount(
        MasterAreaExtensions::LocalizedName(AreaRecord()), sessions->PlayerCount(), hash);
    co_await Delay(WatchSeconds, LifeToken());
  }
}

Task<> MasterAreaControlSceneBase::WatchClosingAsync() {
  // The change that brought the player here ends first.
  co_await WaitUntil([] { return !sceneTransition().IsChangingScene(); }, LifeToken());
  while (true) {
    // While a dialog is open or the scene is changing, the notice waits for the next round. If the
    // area closes 10 seconds after a check, the notice comes 50 seconds later, or 110 if a dialog
    // is open at that moment.
    const bool isBusy = dialogManager().IsOpenDialog() || sceneTransition().IsChangingScene();
    if (!isBusy && !MasterAreaExtensions::IsOpen(AreaRecord())) {
      OkCancelDialog::ShowAreaClosedDialog(true, [scene = Ref(this)] {
        if (scene) scene->LeaveClosedArea();
      });
    }
    co_await Delay(WatchSeconds, LifeToken());
  }
}

void MasterAreaControlSceneBase::LeaveClosedArea() {
  // A change of scene closes the notice too, and has a goal of its own.
  if (sceneTransition().IsChangingScene()) return;
  const std::optional<std::int32_t> exit = AreaRecord().ForcedExitSpawnPointId;
  // Empty both when the area names no exit and when no warp can be built to it; either way the
  // player goes to their own room.
  const auto warp = exit ? WarpParamsBuilder::TryBuildWarpParam(*exit) : std::nullopt;
  if (!warp) return sceneTransition().GoTo<MyRoomScene>(nullptr, {.IsForced = true});
  GoThereOrHome(*warp, {.IsForced = true}, LifeToken());
}

void MasterAreaControlSceneBase::OnFormatted() {
  AreaControlSceneBase::OnFormatted();
  // The exchange clears the flag as it is read, so a second call does not clean up again; the
  // entry time below is handled alike.
  if (std::exchange(_hasNpcData, false)) NPCAvatarDataFactory::CleanUp();
  if (const auto entered = std::exchange(_eventInUtcTime, std::nullopt)) {
    AnalyticsEventSender::SendAreaStayDurationHistory(AreaId(), *entered,
                                                      ServerDateTime::Now().ToUtc());
  }
}

}  // namespace Zorvan
