#pragma once

#include <vector>

#include "app/room/RoomSceneBase.h"

namespace Zorvan {

class DeliveryCatController;
class RoomCharacter;

// The user's home: the first scene after login, and the one to come back to.
class MyRoomScene : public RoomSceneBase {
 public:
  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  std::optional<GlobalUISetting> GetGlobalUISetting() override;

  // The labels are those of the notifications that the cat is to announce.
  void AppearanceDeliveryCat(std::vector<std::string> labelList);

 protected:
  void OnCreate() override;
  void OnDestroyed() override;

 private:
  Task<> CreateCharacterAsync();
  Task<> AnnouncePresentsAsync();
  Task<> CloseOpenRoomAsync(CancelToken token);

  Ref<RoomCharacter> _roomCharacter;
  Ref<DeliveryCatController> _deliveryCatController;
};

}  // namespace Zorvan
