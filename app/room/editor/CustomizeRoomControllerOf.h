/*
 * Answers the editor's virtual calls by handing them to two members: the manager fetches, saves
 * and creates the room's data, and the builder builds and unloads the room itself. Most of these
 * calls work on the base class's _roomDetail, which Detail() gives back in the type that the
 * manager and builder expect. A subclass still has to supply the rest, such as RoomType and
 * CameraAddress.
 */
#pragma once

#include "app/room/data/RoomDataManagerProvider.h"
#include "app/room/editor/CustomizeRoomController.h"

namespace Zorvan {

// Joins the editor to the data manager and the builder of one kind of room.
template <class TManager, class TBuilder>
class CustomizeRoomControllerOf : public CustomizeRoomController {
 public:
  std::shared_ptr<Zorvan::RoomDataManager> RoomDataManager() const override {
    return _roomDataManager;
  }
  Zorvan::RoomBuilder& RoomBuilder() const override { return *_roomBuilder; }

 protected:
  // The cast checks nothing at run time, so _roomDetail must hold TManager's own kind of detail.
  // An empty pointer stays empty.
  typename TManager::Detail Detail() const {
    return std::static_pointer_cast<typename TManager::Detail::element_type>(_roomDetail);
  }

  Task<std::shared_ptr<RoomDetail>> GetRoomDataAsync(std::string roomId,
                                                     CancelToken token) override {
    co_return co_await _roomDataManager->GetRoomDataAsync(roomId, token);
  }
  Task<std::shared_ptr<RoomControllerBase>> BuildNewRoomAsync(CancelToken token) override {
    co_return co_await _roomBuilder->BuildRoomAsync(Detail(), token);
  }
  Task<> SaveRoomAsync() override {
    return _roomDataManager->SaveRoomAsync(Detail(), RequestLevel::Block);
  }
  Task<> CreateNewRoomAsync() override { return _roomDataManager->CreateNewRoomAsync(Detail()); }
  Task<> ReleaseCurrentRoomAssetAsync(CancelToken token) override {
    return _roomBuilder->UnloadRoomAsync(Detail(), token);
  }

  const std::shared_ptr<TBuilder> _roomBuilder = std::make_shared<TBuilder>();
  const std::shared_ptr<TManager> _roomDataManager =
      RoomDataManagerProvider::GetManager<TManager>();
};

}  // namespace Zorvan
