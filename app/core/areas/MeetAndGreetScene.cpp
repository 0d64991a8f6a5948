/*
 * Enters the booth's area, opens its view and then joins the session for the greeting phase.
 */
#include "app/core/areas/MeetAndGreetScene.h"

#include "app/core/areas/AreaMainViews.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

// The spawn point is turned into a place once, here, so all later readers of SpawnPoint see the
// same one.
MeetAndGreetScene::SceneParams::SceneParams(Box<Zorvan::MasterArea> area,
                                            const MasterSpawnPoint& spawnPoint,
                                            std::int64_t meegreeSectionId)
    : SceneParams(std::move(area), MasterSpawnPointExtensions::TransformPoint(spawnPoint),
                  meegreeSectionId) {}

Task<> MeetAndGreetScene::InitializeAsync(SceneParamPtr param, CancelToken token) {
  const auto params = Enter<SceneParams>(param);
  co_await viewManager().ChangeViewAsync<MeetAndGreetMainView>({}, {}, token);
  // The id is the section's, not the whole meet-and-greet's, so visitors of different sections
  // don't share a booth session.
  co_await JoinAsync(AreaSession::OfMeetAndGreet("MEEGREE_GREETING", params->MeegreeSectionId),
                     token);
}

}  // namespace Zorvan
