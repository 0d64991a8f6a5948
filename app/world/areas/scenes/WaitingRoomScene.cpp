/*
 * Takes a visitor into the waiting room of one meegree: the base scene is set up, the main view is
 * opened, and then the session is entered at the spawn point. JoinSessionAsync reads the same
 * stored parameters, so they are kept before the first await.
 */
#include "app/world/areas/scenes/WaitingRoomScene.h"

#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/areas/views/AreaMainViews.h"

namespace Zorvan {

// The range is resolved to one point here, so the scene works with a fixed place from then on.
WaitingRoomScene::SceneParams::SceneParams(Box<Zorvan::MasterArea> area,
                                           const MasterSpawnPoint& spawnPoint,
                                           std::int32_t meegreeId)
    : SceneParams(std::move(area), MasterSpawnPointExtensions::TransformPoint(spawnPoint),
                  meegreeId) {}

Task<> WaitingRoomScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  _sceneParams = ParamsAs<SceneParams>(param);
  SetTutorialType(Constants::TutorialType::MeetGreet);
  co_await MasterAreaControlSceneBase::InitializeAsync(param, token);
  co_await viewManager().ChangeViewAsync<WaitingRoomMainView>({}, {}, token);
  co_await EnterSessionAsync(_sceneParams->SpawnPoint, token);
}

Task<LiveServiceReply> WaitingRoomScene::JoinSessionAsync(CancelToken token) {
  return GetLiveService()->JoinWaitingAsync(AreaRecord(), _sceneParams->MeegreeId, ShutdownHandler,
                                            token);
}

}  // namespace Zorvan
