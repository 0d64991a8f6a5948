/*
 * Finds the manager of one kind of room by its type. GetManager tries a dynamic cast on the
 * entries of a shared list and returns the first that fits, with shared ownership, so a caller's
 * manager outlives CleanUp.
 */
#pragma once

#include <memory>
#include <vector>

#include "app/room/data/RoomDataManager.h"

namespace Zorvan {

//   const auto rooms = RoomDataManagerProvider::GetManager<CharacterRoomDataManager>();
class RoomDataManagerProvider {
 public:
  static void Init(NetworkClient* networkClient, MasterDataManager* masterDataManager);
  static void CleanUp();

  // None after CleanUp.
  template <class T>
  static std::shared_ptr<T> GetManager() {
    for (const auto& manager : RoomDataManagers()) {
      if (auto found = std::dynamic_pointer_cast<T>(manager)) return found;
    }
    return nullptr;
  }

 private:
  static std::vector<std::shared_ptr<RoomDataManager>>& RoomDataManagers();
};

}  // namespace Zorvan
