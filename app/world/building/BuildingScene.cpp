/*
 * Runs a lobby or a stream room from the player's entry to the way out. Entering refreshes the
 * custom room, notes where the player is, builds the area, shows the view and only then enters the
 * live session. Joining and rejoining read the area and the custom room from the stored
 * parameters, so these must be final by then. Leaving and reloading both end in a new scene with
 * parameters of its own.
 */
#include "app/world/building/BuildingScene.h"

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/assets/CachedImageLoader.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/masterdata/controllers/MasterBuildingSettingController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/avatars/NetworkAvatarView.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "app/world/areas/CustomRooms.h"
#include "app/world/building/BuildingAreaExtensions.h"
#include "app/world/building/BuildingAreaTransitionUtil.h"
#include "app/world/livers/BuildingRoomCloseListener.h"
#include "app/world/maps/NavigationManager.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

class TitleScene;

Task<> BuildingScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  _sceneParams = ParamsAs<SceneParams>(param);
  const auto room = co_await CustomRooms::RefreshAsync(_sceneParams->LiverCustomRoomDetail, token);
  // The parameters can't be edited, so a copy with the refreshed custom room takes their place.
  // This has to come before the steps below, which read the custom room from _sceneParams.
  _sceneParams = _sceneParams->With(room);
  PlayerDataManager::Current().SetCurrentArea(Box<BuildingArea>(buildingArea()));
  NavigationManager::Current().OnEnterBuildingArea(buildingArea());
  co_await BuildAreaAsync(_sceneParams, token);
  const Ref<IndoorMainView> view =
      co_await viewManager().ChangeViewAsync<IndoorMainView>({}, {}, token);
  CustomRooms::SetUp(Ref(this), view, _sceneParams->LiverCustomRoomDetail);
  co_await SetupVRAsync(true);
  co_await EnterSessionAsync(_sceneParams->SpawnPoint, token);
  // Announcements are for stream rooms only; in a lobby nobody is subscribed to the arrivals.
  if (buildingArea().BuildingAreaType == EnumBuildingAreaType::STREAM_ROOM) AnnounceVisitors();
  // The id comes from the refreshed parameters, so the listener is told of the custom room that
  // the scene really shows.
  Owner()->Add<BuildingRoomCloseListener>()->SetData(
      buildingArea(), CustomRooms::IdOf(_sceneParams->LiverCustomRoomDetail));
}

void BuildingScene::AnnounceVisitors() {
  LiveSessionMemberManager& members = LiveSessionManager::Instance()->MemberManager();
  members.MemberJoinedObservable().Subscribe(
      this, [this, &members](Ref<NetworkAvatarModel> member) {
        // Who was there before the player may be made known late, on a slow line or a new one.
        const NetworkAvatarModel* player = members.TryGetMember(SignedIn::Character().ID);
        // Ids serve as the order of arrival. With the player at 7, a member with 5 was there
        // before and is passed over, while one with 9 is announced. As long as the player's own
        // model isn't known there is nothing to compare with, and nobody is announced.
        if (!player || member->Id() < player->Id()) return;
        // Whoever nobody sees, such as a moderator in stealth, comes in unannounced too.
        const bool isSeen = !member->IsMute() && !member->Get<NetworkAvatarView>()->IsStealth();
        if (!isSeen || member->HasStateAuthority()) return;
        // Nobody waits for this task, so the life token is what ends it.
        SetNotification(member->characterIdValue(), LifeToken()).Forget();
      });
}

Task<> BuildingScene::SetNotification(std::string characterId, CancelToken token) {
  const auto profile =
      co_await NetworkClientCharacter::Current().RequestCharacterGetProfileDetailAsync(
          characterId, RequestLevel::Silent, token);
  const auto icon = co_await CachedImageLoader::LoadImageAsync(profile->IconPath, token,
                                                               CachedImageLoader::LongestIconSide);
  // Without this check, a cancel that came while the image was loading could still be followed by
  // a notice.
  token.ThrowIfCanceled();
  // The loader's default texture counts as no icon; the notification is then given null and the
  // name alone.
  const bool hasIcon = icon != CachedImageLoader::DefaultTexture();
  GlobalUIManager::Current().AddEventNotification(hasIcon ? icon : nullptr,
                                                  profile->CharacterName);
}

Task<LiveServiceReply> BuildingScene::JoinSessionAsync(CancelToken token) {
  co_return co_await GetLiveService()->JoinAsync(
      buildingArea(), ShutdownHandler, CustomRooms::SettingOf(_sceneParams->LiverCustomRoomDetail),
      token);
}

// Takes the area and the custom room's setting from the same parameters as JoinSessionAsync. The
// two must stay in step, or a rejoin would ask for something other than the first join did.
Task<LiveServiceReply> BuildingScene::RejoinSessionAsync(CancelToken token) {
  co_return co_await GetLiveService()->RejoinAsync(
      buildingArea(), true, CustomRooms::SettingOf(_sceneParams->LiverCustomRoomDetail), token);
}

// True means that leaving has begun, not that it is done: the task goes on by itself after the
// return. Areas that are joined at random return false, and the scene is not left here.
bool BuildingScene::TryLeaveFullSession() {
  if (BuildingAreaExtensions::IsJoinSessionRandomly(buildingArea())) return false;
  LeaveRoomAsync().Forget();
  return true;
}

Task<> BuildingScene::LeaveRoomAsync() {
  // Who leaves a full session or a closed room can't stay, whatever the server answers.
  if (const auto lobby = co_await OrNone(FindLobbyAsync(), LifeToken())) {
    sceneTransition().GoTo<BuildingScene>(lobby);
  } else if (!sceneTransition().GotoPreviousScene()) {
    sceneTransition().GoTo<TitleScene>();
  }
}

Task<std::shared_ptr<BuildingScene::SceneParams>> BuildingScene::FindLobbyAsync() {
  const auto room = _sceneParams->BuildingRoomWithFloorData;
  const Box<BuildingRoomData> lobby = room->buildingFloorData.entranceFloorRoom;
  const MasterBuildingSetting* setting = room->buildingSetting();
  // Null tells LeaveRoomAsync that there is no lobby to go to, and it takes the next way out.
  if (!lobby || !setting) co_return nullptr;
  // Room numbers count from 1 and the spawn points from 0, so room 3 asks for index 2. Where no
  // point is found, the player arrives at the lobby's own spawn point.
  const MasterSpawnPoint* door = MasterBuildingSettingExtensions::GetExitSpawnPointAt(
      *setting, BuildingAreaExtensions::GetRoomNumberOnFloor(buildingArea()) - 1);
  const TransformPoint arrival = door ? MasterSpawnPointExtensions::TransformPoint(*door)
                                      : BuildingRoomDataExtensions::GetSpawnTransformPoint(*lobby);
  co_return co_await BuildingAreaTransitionUtil::CreateBuildingSceneParamAsync(
      *lobby->BuildingArea, arrival, LifeToken());
}

// Keeps the floor data and the spawn point and swaps only the custom room. The new scene passes
// through InitializeAsync again, which refreshes that room once more.
void BuildingScene::Reload(std::shared_ptr<const LiverCustomRoomDetail> updatedRoomDetail) {
  sceneTransition().GoTo<BuildingScene>(_sceneParams->With(updatedRoomDetail));
}

}  // namespace Zorvan
