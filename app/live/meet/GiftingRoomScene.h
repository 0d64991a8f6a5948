/*
 * Declares the gifting room's scene and what it must be given on arrival. SceneParams adds the
 * meet-and-greet and its section to the usual arrival data and names the session. InitializeAsync
 * stores it, and has to do so before Exit or NameOfWayOut is called.
 */
#pragma once

#include <string>

#include "app/realtime/services/MeetAndGreetService.h"
#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/world/areas/AreaArrivalParams.h"
#include "app/world/areas/IAreaMotionValidatorProvider.h"
#include "app/world/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

struct MasterSpawnPoint;

// Where the guests of a meet-and-greet give their gifts to its performer.
class GiftingRoomScene : public MasterAreaControlSceneBase,
                         public ILiveServiceSubscriber<MeetAndGreetService>,
                         public IAreaMotionValidatorProvider {
 public:
  struct SceneParams : AreaArrivalParams {
    SceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint, std::int32_t meegreeId,
                std::int64_t meegreeSectionId)
        : AreaArrivalParams(std::move(area), spawnPoint),
          MeegreeId(meegreeId),
          MeegreeSectionId(meegreeSectionId) {}
    // Anywhere within the spawn point's range.
    SceneParams(Box<Zorvan::MasterArea> area, const MasterSpawnPoint& spawnPoint,
                std::int32_t meegreeId, std::int64_t meegreeSectionId);
    // Made from the meet-and-greet alone, so all sections of one share a session name.
    std::string SessionName() const override {
      return MeetAndGreetService::GetGiftSessionName(MeegreeId);
    }

    // Constant, so the session name derived from it cannot change after arrival.
    const std::int32_t MeegreeId;
    const std::int64_t MeegreeSectionId;
  };

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  // Back to where the guests wait.
  void Exit();
  // Empty when the place cannot be found.
  std::string NameOfWayOut() const;

 protected:
  Task<LiveServiceReply> JoinSessionAsync(CancelToken token) override;

 private:
  // Null until InitializeAsync sets it, and read-only from then on.
  std::shared_ptr<const SceneParams> _sceneParams;
};

}  // namespace Zorvan
