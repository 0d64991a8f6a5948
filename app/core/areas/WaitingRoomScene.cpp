/*
 * Enters the waiting room's area, opens its view and then joins the session for the waiting phase.
 */
#include "app/core/areas/WaitingRoomScene.h"

#include "app/core/areas/AreaMainViews.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

WaitingRoomScene::SceneParams::SceneParams(Box<Zorvan::MasterArea> area, const MasterSpawnPoint& spawnPoint,
                                           std::int32_t meegreeId)
    : SceneParams(std::move(area), MasterSpawnPointExtensions::TransformPoint(spawnPoint),
                  meegreeId) {}

Task<> WaitingRoomScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  const auto params = Enter<SceneParams>(param);
  co_await viewManager().ChangeViewAsync<WaitingRoomMainView>({}, {}, token);
  // Keyed by the meet-and-greet rather than by a section, so visitors of all its sections wait
  // together.
  co_await JoinAsync(AreaSession::OfMeetAndGreet("MEEGREE_WAITING", params->MeegreeId), token);
}

}  // namespace Zorvan
