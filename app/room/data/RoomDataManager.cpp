/*
 * Gives a room manager the two services it works with, and on disposal completes the streams that
 * announce saves and creations.
 */
#include "app/room/data/RoomDataManager.h"

#include "app/api/facade/NetworkClient.h"

namespace Zorvan {

void RoomDataManager::Inject(Zorvan::NetworkClient* networkClient,
                             Zorvan::MasterDataManager* masterDataManager) {
  NetworkClient = networkClient;
  MasterDataManager = masterDataManager;
}

void RoomDataManager::Dispose() {
  _onSaveSucceedSubject.Complete();
  _onCreateSucceedSubject.Complete();
}

}  // namespace Zorvan
