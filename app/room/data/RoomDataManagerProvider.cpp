/*
 * Keeps one manager for each kind of room in a single shared list. Init hands its services to
 * every entry, and CleanUp disposes them all before it empties the list.
 */
#include "app/room/data/RoomDataManagerProvider.h"

#include "app/room/data/CharacterRoomDataManager.h"
#include "app/room/data/LiverCustomRoomDataManager.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

using Managers = std::vector<std::shared_ptr<RoomDataManager>>;

const AppStatic<Managers> Registry{[] {
  return Managers{std::make_shared<CharacterRoomDataManager>(),
                  std::make_shared<LiverCustomRoomDataManager>()};
}};

}  // namespace

void RoomDataManagerProvider::Init(NetworkClient* networkClient,
                                   MasterDataManager* masterDataManager) {
  for (const auto& manager : *Registry) manager->Inject(networkClient, masterDataManager);
}

void RoomDataManagerProvider::CleanUp() {
  for (const auto& manager : *Registry) manager->Dispose();
  // While the list is empty, GetManager finds nothing and Init has nothing to inject into.
  Registry->clear();
}

Managers& RoomDataManagerProvider::RoomDataManagers() {
  return *Registry;
}

}  // namespace Zorvan
