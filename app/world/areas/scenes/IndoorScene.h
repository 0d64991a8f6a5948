#pragma once

#include "app/core/util/TransformPoint.h"
#include "app/world/areas/IAreaMotionValidatorProvider.h"
#include "app/world/areas/PublicAreaSceneBase.h"
#include "app/world/warp/WarpParamsBuilder.h"

namespace Zorvan {

// A room that everybody in the area shares. It may be a performer's own.
class IndoorScene : public PublicAreaSceneBase, public IAreaMotionValidatorProvider {
 public:
  struct SceneParams : MasterAreaSceneParams {
    SceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint,
                std::shared_ptr<const Zorvan::LiverCustomRoomDetail> customRoom = nullptr)
        : MasterAreaSceneParams(std::move(area), std::move(customRoom)), SpawnPoint(spawnPoint) {}

    std::shared_ptr<SceneParams> With(
        std::shared_ptr<const Zorvan::LiverCustomRoomDetail> customRoom) const {
      return std::make_shared<SceneParams>(MasterArea, SpawnPoint, std::move(customRoom));
    }

    const TransformPoint SpawnPoint;
  };

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  // Through the area's first portal, else back to where the player came from, else to the title.
  Task<> LeaveRoomAsync();
  void Reload(std::shared_ptr<const LiverCustomRoomDetail> updatedRoomDetail);

 protected:
  Task<LiveServiceReply> JoinSessionAsync(CancelToken token) override;
  Task<LiveServiceReply> RejoinSessionAsync(CancelToken token) override;
  bool TryLeaveFullSession() override;

 private:
  std::optional<WarpTarget> FindWayOut() const;
  void GoBack();

  std::shared_ptr<const SceneParams> _sceneParams;
};

}  // namespace Zorvan
