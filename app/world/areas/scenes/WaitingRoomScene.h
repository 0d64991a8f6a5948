/*
 * Carries what a waiting room needs from the caller to the session: SceneParams joins the area and
 * the arrival point with the id of the meegree. The scene shares these parameters read-only and
 * uses the id again when it joins.
 */
#pragma once

#include "app/realtime/services/MeetAndGreetService.h"
#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/world/areas/AreaArrivalParams.h"
#include "app/world/areas/IAreaMotionValidatorProvider.h"
#include "app/world/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

struct MasterSpawnPoint;

// Where all visitors of a meet-and-greet wait for their turn.
class WaitingRoomScene : public MasterAreaControlSceneBase,
                         public ILiveServiceSubscriber<MeetAndGreetService>,
                         public IAreaMotionValidatorProvider {
 public:
  struct SceneParams : AreaArrivalParams {
    SceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint, std::int32_t meegreeId)
        : AreaArrivalParams(std::move(area), spawnPoint), MeegreeId(meegreeId) {}
    // Anywhere within the spawn point's range.
    SceneParams(Box<Zorvan::MasterArea> area, const MasterSpawnPoint& spawnPoint,
                std::int32_t meegreeId);
    // Only the id goes in, so neither the area nor the spawn point affects which session is named.
    std::string SessionName() const override {
      return MeetAndGreetService::GetWaitingSessionName(MeegreeId);
    }

    const std::int32_t MeegreeId;
  };

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;

 protected:
  Task<LiveServiceReply> JoinSessionAsync(CancelToken token) override;

 private:
  // Empty until InitializeAsync sets it; JoinSessionAsync may only run after that.
  std::shared_ptr<const SceneParams> _sceneParams;
};

}  // namespace Zorvan
