#pragma once

#include "app/core/scene/EndsWhenLeft.h"
#include "app/realtime/services/MeetAndGreetService.h"
#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/world/areas/AreaArrivalParams.h"
#include "app/world/areas/IAreaMotionValidatorProvider.h"
#include "app/world/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

struct MasterSpawnPoint;

// The booth in which a performer greets the visitors of one section.
class MeetAndGreetScene : public MasterAreaControlSceneBase,
                          public ILiveServiceSubscriber<MeetAndGreetService>,
                          public IAreaMotionValidatorProvider {
 public:
  struct SceneParams : AreaArrivalParams, EndsWhenLeft {
    SceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint,
                std::int64_t meegreeSectionId)
        : AreaArrivalParams(std::move(area), spawnPoint), MeegreeSectionId(meegreeSectionId) {}
    // Anywhere within the spawn point's range.
    SceneParams(Box<Zorvan::MasterArea> area, const MasterSpawnPoint& spawnPoint,
                std::int64_t meegreeSectionId);
    std::string SessionName() const override {
      return MeetAndGreetService::GetGreetingSessionName(MeegreeSectionId);
    }
    // The city lets nobody in after the section's end, and a week later its dates come back.
    bool IsOver() const override;

    const std::int64_t MeegreeSectionId;
  };

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  void OnInitialized() override;

 protected:
  Task<LiveServiceReply> JoinSessionAsync(CancelToken token) override;

 private:
  Task<TaskCompletionStatus> ReconnectAsync(CancelToken token);
  Task<> EndWithSectionAsync();
  void ReturnToLounge();

  std::shared_ptr<const SceneParams> _sceneParams;
};

}  // namespace Zorvan
