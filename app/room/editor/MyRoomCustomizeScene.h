#pragma once

#include "app/core/SceneMainBase.h"
#include "app/masterdata/RoomKinds.h"
#include "app/ui/MainServices.h"

namespace Zorvan {

class CustomizeRoomController;

// The room editor. It leads back to the scene that it was entered from.
//   sceneTransition().GoTo<MyRoomCustomizeScene>(
//       std::make_shared<MyRoomCustomizeScene::SceneParams>(RoomType::CharacterRoom));
class MyRoomCustomizeScene : public SceneMainBase, private MainServices {
 public:
  struct SceneParams : SceneParam {
    explicit SceneParams(Zorvan::RoomType roomType) : RoomType(roomType) {}
    Zorvan::RoomType RoomType;
  };

  // None for an unknown kind of room.
  static std::shared_ptr<CustomizeRoomController> CreateCustomizeRoomController(RoomType roomType);
  const std::shared_ptr<CustomizeRoomController>& Editor() const {
    return _customizeRoomController;
  }

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  Task<> FormatAsync(CancelToken token) override;
  std::optional<GlobalUISetting> GetGlobalUISetting() override;
  DeeplinkNavigationAllowable RequestChangeSceneByDeeplink() override {
    return DeeplinkNavigationAllowable::Reject;
  }

 private:
  std::shared_ptr<CustomizeRoomController> _customizeRoomController;
};

}  // namespace Zorvan
