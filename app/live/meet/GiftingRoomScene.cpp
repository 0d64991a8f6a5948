/*
 * Runs the gifting room from arrival to leaving. InitializeAsync keeps the scene's parameters,
 * then prepares the area, the view and the session in turn. The meet-and-greet in those parameters
 * later decides which session is joined, where Exit leads and what NameOfWayOut returns; the last
 * two start from the same record's spawn point.
 */
#include "app/live/meet/GiftingRoomScene.h"

#include "app/core/SceneTransitionManager.h"
#include "app/live/meet/GiftingRoomMainView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterMeegreeController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/ui/global/SceneNames.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/warp/WarpParamsBuilder.h"

namespace Zorvan {

// Turns the spawn point into a pose and leaves the rest to the other constructor, so both forms
// set the same fields.
GiftingRoomScene::SceneParams::SceneParams(Box<Zorvan::MasterArea> area,
                                           const MasterSpawnPoint& spawnPoint,
                                           std::int32_t meegreeId, std::int64_t meegreeSectionId)
    : SceneParams(std::move(area), MasterSpawnPointExtensions::TransformPoint(spawnPoint),
                  meegreeId, meegreeSectionId) {}

Task<> GiftingRoomScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  // Comes first: joining, leaving and the gate's label all read these parameters without a null
  // check.
  _sceneParams = ParamsAs<SceneParams>(param);
  co_await MasterAreaControlSceneBase::InitializeAsync(param, token);
  co_await viewManager().ChangeViewAsync<GiftingRoomMainView>({}, {}, token);
  co_await SetupVRAsync(true);
  // Comes last, so that the area and the view are set up before the session is entered.
  co_await EnterSessionAsync(_sceneParams->SpawnPoint, token);
}

Task<LiveServiceReply> GiftingRoomScene::JoinSessionAsync(CancelToken token) {
  return GetLiveService()->JoinGiftingAsync(AreaRecord(), _sceneParams->MeegreeId,
                                            _sceneParams->MeegreeSectionId, ShutdownHandler, token);
}

void GiftingRoomScene::Exit() {
  // Ignored while the scene is already changing, since GiftingRoomExit calls this whenever its
  // trigger is entered.
  if (sceneTransition().IsChangingScene()) return;
  const MasterMeegree* meegree =
      MasterDataManager::Current().Meegree->GetRecordById(_sceneParams->MeegreeId);
  // Empty without a record or when no warp can be built; the steps below then take over.
  const auto warp =
      meegree ? WarpParamsBuilder::TryBuildWarpParam(meegree->SpawnPointId) : std::nullopt;
  if (warp) return void(warp->Go());
  // Tries the city first and goes to MyRoom just when that returns false.
  if (!sceneTransition().BackToScene(std::string(SceneNames::City))) {
    sceneTransition().GoTo(std::string(SceneNames::MyRoom));
  }
}

std::string GiftingRoomScene::NameOfWayOut() const {
  const MasterDataManager& master = MasterDataManager::Current();
  // A missing link in the chain from meet-and-greet to spawn point to area gives an empty name
  // instead of a null access.
  const MasterMeegree* meegree = master.Meegree->TryGetRecordById(_sceneParams->MeegreeId);
  const MasterSpawnPoint* place =
      meegree ? master.SpawnPoint->TryGetRecordById(meegree->SpawnPointId) : nullptr;
  const MasterArea* area = place ? MasterSpawnPointExtensions::GetArea(*place) : nullptr;
  return area ? MasterAreaExtensions::LocalizedName(*area).Str() : "";
}

}  // namespace Zorvan
