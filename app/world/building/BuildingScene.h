/*
 * Declares the scene for a lobby or a stream room, with the parameters that it starts from. The
 * parameters are shared and never edited; a change is made by building a new set and swapping the
 * pointer. The scene's accessors read through that pointer, which is null until InitializeAsync
 * has set it, so they must not be called earlier.
 */
#pragma once

#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/world/areas/AreaControlSceneBase.h"
#include "app/world/areas/PublicAreaService.h"
#include "app/world/building/BuildingAreaSceneParam.h"
#include "app/world/building/BuildingRoomWithFloorData.h"

namespace Zorvan {

// The lobby of a floor, or a stream room.
class BuildingScene : public AreaControlSceneBase,
                      public ILiveServiceSubscriber<PublicAreaService> {
 public:
  struct SceneParams : BuildingAreaSceneParam {
    SceneParams(std::shared_ptr<const Zorvan::BuildingRoomWithFloorData> room,
                TransformPoint spawnPoint,
                std::shared_ptr<const Zorvan::LiverCustomRoomDetail> customRoom = nullptr)
        : BuildingAreaSceneParam(std::move(room), std::move(customRoom)), SpawnPoint(spawnPoint) {}

    // Copies the room and the spawn point and takes the custom room as given, so null removes it.
    // Whoever still holds the old parameters sees no change.
    std::shared_ptr<SceneParams> With(
        std::shared_ptr<const Zorvan::LiverCustomRoomDetail> customRoom) const {
      return std::make_shared<SceneParams>(BuildingRoomWithFloorData, SpawnPoint,
                                           std::move(customRoom));
    }
    const BuildingArea& buildingArea() const { return BuildingRoomWithFloorData->buildingArea(); }
    const MasterBuilding* building() const { return BuildingRoomWithFloorData->building(); }

    const TransformPoint SpawnPoint;
  };

  const BuildingArea& buildingArea() const { return _sceneParams->buildingArea(); }
  const MasterBuilding* building() const { return _sceneParams->building(); }

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  // To the lobby, in front of the room's door; without one back to where the player came from, else
  // to the title.
  Task<> LeaveRoomAsync();
  void Reload(std::shared_ptr<const LiverCustomRoomDetail> updatedRoomDetail);

 protected:
  Task<LiveServiceReply> JoinSessionAsync(CancelToken token) override;
  Task<LiveServiceReply> RejoinSessionAsync(CancelToken token) override;
  bool TryLeaveFullSession() override;

 private:
  void AnnounceVisitors();
  Task<std::shared_ptr<SceneParams>> FindLobbyAsync();
  // Static, so it keeps no pointer to the scene while it waits for the profile and the icon.
  static Task<> SetNotification(std::string characterId, CancelToken token);

  // Set twice in InitializeAsync: as it was passed in, then with the refreshed custom room.
  std::shared_ptr<const SceneParams> _sceneParams;
};

}  // namespace Zorvan
