#pragma once

#include "app/room/data/LiverCustomRoomDetail.h"
#include "app/room/data/RoomDataManager.h"

namespace Zorvan {

class LiveAreaStyleItemData;
struct LiverCustomRoom;

// The rooms that performers furnish. They have no saved layouts and are never deleted.
class LiverCustomRoomDataManager final : public RoomDataManagerOf<LiverCustomRoomDetail> {
 public:
  bool CanSaveNewLayout() const override { return false; }
  Task<> GetRoomListAsync(CancelToken token = {}) override;
  Task<> DeleteRoomAsync(std::string customRoomId, CancelToken token = {}) override;

  Task<Detail> GetRoomDataAsync(std::string roomId, CancelToken token = {}) override;
  Task<> CreateNewRoomAsync(Detail roomDetail, CancelToken token = {}) override;
  // Blocks the screen, whatever the level.
  Task<> SaveRoomAsync(Detail roomDetail, RequestLevel level, CancelToken token = {}) override;
  Task<Detail> GetDefaultRoomDetailAsync(CancelToken token = {}) override;

  // The server's version if it is newer than this one, else none.
  Task<Detail> FindUpdateAsync(std::shared_ptr<const LiverCustomRoomDetail> detail,
                               CancelToken token = {});
  // The first version on the server that is newer than this one.
  Task<Detail> WaitForUpdateAsync(std::shared_ptr<const LiverCustomRoomDetail> detail,
                                  CancelToken token = {});
  // The performer's rooms as choices of where to stream from.
  Task<std::vector<std::shared_ptr<LiveAreaStyleItemData>>> GetAllCustomRoomAreaStyleAsync(
      CancelToken token = {});

  // Leaves out the fixtures whose time is over.
  Detail ToLiverCustomRoomDetail(const LiverCustomRoom& room) const;

 private:
  Detail EmptyRoom(std::int32_t settingId) const;
  Task<std::shared_ptr<LiveAreaStyleItemData>> GetRoomAsync(RoomInfo row, CancelToken token);
};

}  // namespace Zorvan
