#pragma once

#include <memory>
#include <string>

#include "app/core/SceneMainBase.h"
#include "app/ui/MainServices.h"

namespace Zorvan {

class CharacterRoomController;
class CharacterRoomDataManager;
class InteractableObjectManager;

// A scene in a user's room, alone or with guests.
class RoomSceneBase : public SceneMainBase, protected MainServices {
 public:
  // None until it is built.
  const std::shared_ptr<CharacterRoomController>& Room() const { return _roomController; }

 protected:
  static CharacterRoomDataManager& roomDataManager();

  // Loads and builds it, and makes its furniture usable.
  Task<> BuildRoomAsync(std::string roomId, CancelToken token);
  // They lead to the city, from when the player is in the room.
  void WatchDoors();
  // Whoever only walks about may not mean to go; nothing where they are soon back.
  virtual std::string QuestionAtTheDoor() const { return {}; }
  void PlayRoomMusic();

  std::shared_ptr<CharacterRoomController> _roomController;
  Ref<InteractableObjectManager> _interactableObjectManager;

 private:
  // Day and night come while people are at home, too.
  Task<> FollowTheSkyAsync();
  Task<> GoOutAsync();

  bool _isGoingOut = false;
};

}  // namespace Zorvan
