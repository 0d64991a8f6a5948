#pragma once

#include <string>

#include "app/room/build/LiverCustomRoomController.h"
#include "app/room/build/RoomBuilder.h"

namespace Zorvan {

class LiverCustomRoomAssetController;

// Loads the scene of a performer's room beside the others, makes it the active one and furnishes
// it.
class LiverCustomRoomBuilder final
    : public RoomBuilderOf<LiverCustomRoomDetail, LiverCustomRoomController> {
 public:
  Task<std::shared_ptr<LiverCustomRoomController>> BuildRoomAsync(
      std::shared_ptr<LiverCustomRoomDetail> roomDetail, CancelToken token = {}) override;
  Task<> UnloadRoomAsync(std::shared_ptr<const LiverCustomRoomDetail> roomDetail,
                         CancelToken token = {}) override;

  Task<Ref<StreamItemController>> CreateStreamItemAsync(Ref<SceneObject> parent,
                                                        StreamItemData item,
                                                        CancelToken token = {});

 private:
  Task<Ref<LiverCustomRoomAssetController>> LoadShellAsync(std::string key, CancelToken token);

  // Empty while there is none.
  std::string _sceneName;
};

}  // namespace Zorvan
