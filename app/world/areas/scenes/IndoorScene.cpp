/*
 * Runs a shared room that may be a performer's own. The room's details are refreshed first,
 * because the view setup, the session settings and the close listener all read them from
 * _sceneParams. Ways out go through the area's portal where one can be built, else to the previous
 * scene, else to the title.
 */
#include "app/world/areas/scenes/IndoorScene.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/areas/CustomRooms.h"
#include "app/world/areas/views/IndoorMainView.h"
#include "app/world/livers/LiveRoomCloseListener.h"
#include "app/world/warp/GoThereOrHome.h"

namespace Zorvan {

class TitleScene;

Task<> IndoorScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  _sceneParams = ParamsAs<SceneParams>(param);
  const auto room = co_await CustomRooms::RefreshAsync(_sceneParams->LiverCustomRoomDetail, token);
  // The parameters are immutable, so a copy with the fresh room replaces them; area and spawn
  // point stay the same.
  _sceneParams = _sceneParams->With(room);
  co_await PublicAreaSceneBase::InitializeAsync(_sceneParams, token);
  const Ref<IndoorMainView> view =
      co_await viewManager().ChangeViewAsync<IndoorMainView>({}, {}, token);
  CustomRooms::SetUp(Ref(this), view, _sceneParams->LiverCustomRoomDetail);
  co_await SetupVRAsync(true);
  co_await EnterSessionAsync(_sceneParams->SpawnPoint, token);
  Owner()->Add<LiveRoomCloseListener>()->SetArea(
      _sceneParams->MasterArea, CustomRooms::IdOf(_sceneParams->LiverCustomRoomDetail));
}

Task<LiveServiceReply> IndoorScene::JoinSessionAsync(CancelToken token) {
  co_return co_await GetLiveService()->JoinAsync(
      AreaRecord(), ShutdownHandler, CustomRooms::SettingOf(_sceneParams->LiverCustomRoomDetail),
      token);
}

Task<LiveServiceReply> IndoorScene::RejoinSessionAsync(CancelToken token) {
  // Unlike the plain public areas, this asks for asynchronous error handling on a rejoin.
  co_return co_await GetLiveService()->RejoinAsync(
      AreaRecord(), true, CustomRooms::SettingOf(_sceneParams->LiverCustomRoomDetail), token);
}

// Without a session nobody can stay.
bool IndoorScene::TryLeaveFullSession() {
  // False leaves the full session to the caller; only a single-instance area has no other instance
  // to offer.
  if (!AreaRecord().IsSingleInstance) return false;
  const auto door = FindWayOut();
  door ? GoThereOrHome(*door, {.IsForced = true}, LifeToken()) : GoBack();
  return true;
}

Task<> IndoorScene::LeaveRoomAsync() {
  const auto door = FindWayOut();
  door ? door->Go() : GoBack();
  co_return;
}

// None if the portal group is empty or no target can be built from the first portal's spawn point.
std::optional<WarpTarget> IndoorScene::FindWayOut() const {
  const MasterAreaPortal* door =
      MasterDataManager::Current()
          .AreaPortal->GetRecordsByGroup(AreaRecord().AreaWarpGateGroupId)
          .FirstOrNone();
  return door ? WarpParamsBuilder::TryBuildWarpParam(door->SpawnPointId) : std::nullopt;
}

void IndoorScene::GoBack() {
  if (!sceneTransition().GotoPreviousScene()) sceneTransition().GoTo<TitleScene>();
}

void IndoorScene::Reload(std::shared_ptr<const LiverCustomRoomDetail> updatedRoomDetail) {
  // Goes to a new IndoorScene instead of changing this one, so the session is entered again with
  // the updated room's settings.
  sceneTransition().GoTo<IndoorScene>(_sceneParams->With(updatedRoomDetail));
}

}  // namespace Zorvan
