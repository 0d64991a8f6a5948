#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/api/client/RequestLevel.h"
#include "app/room/data/RoomInfo.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

class MasterDataManager;
class NetworkClient;

// The only way between rooms and the server; RoomDataManagerProvider has one for each kind of room.
class RoomDataManager : public std::enable_shared_from_this<RoomDataManager> {
 public:
  virtual ~RoomDataManager() = default;

  void Inject(Zorvan::NetworkClient* networkClient, Zorvan::MasterDataManager* masterDataManager);
  void Dispose();

  // Refreshes the list, and makes the default room for who has no active one.
  virtual Task<> InitializeAsync(CancelToken token = {}) = 0;
  virtual Task<> GetRoomListAsync(CancelToken token = {}) = 0;
  virtual Task<> DeleteRoomAsync(std::string customRoomId, CancelToken token = {}) = 0;

  // As of the last refresh.
  const std::vector<RoomInfo>& RoomInfoList() const { return _roomInfoList; }
  virtual bool CanSaveNewLayout() const = 0;
  std::string ActiveRoomId;

  Stream<Unit>& SaveSucceedObservable() { return _onSaveSucceedSubject; }
  Stream<Unit>& CreateSucceedObservable() { return _onCreateSucceedSubject; }

 protected:
  Ref<Zorvan::NetworkClient> NetworkClient;
  Zorvan::MasterDataManager* MasterDataManager = nullptr;
  std::vector<RoomInfo> _roomInfoList;
  Subject<> _onSaveSucceedSubject;
  Subject<> _onCreateSucceedSubject;
};

// For rooms whose detail is a T.
template <class T>
class RoomDataManagerOf : public RoomDataManager {
 public:
  using Detail = std::shared_ptr<T>;

  Task<> InitializeAsync(CancelToken token = {}) override {
    co_await GetRoomListAsync(token);
    if (!ActiveRoomId.empty()) co_return;
    const Detail first = co_await GetDefaultRoomDetailAsync(token);
    first->Attribute = RoomAttribute::Active;
    co_await CreateNewRoomAsync(first, token);
  }

  virtual Task<Detail> GetRoomDataAsync(std::string roomId, CancelToken token = {}) = 0;
  // The detail keeps its RoomId; the new one is in the list.
  virtual Task<> CreateNewRoomAsync(Detail roomDetail, CancelToken token = {}) = 0;
  virtual Task<> SaveRoomAsync(Detail roomDetail, RequestLevel level, CancelToken token = {}) = 0;
  virtual Task<Detail> GetDefaultRoomDetailAsync(CancelToken token = {}) = 0;
};

}  // namespace Zorvan
