#pragma once

#include "app/api/ops/myroom/MyroomRecords.h"
#include "app/room/data/CharacterRoomDetail.h"
#include "app/room/data/RoomDataManager.h"

namespace Zorvan {

// The user's own room with its saved layouts, and the rooms of others as their guests see them.
class CharacterRoomDataManager final : public RoomDataManagerOf<CharacterRoomDetail> {
 public:
  bool CanSaveNewLayout() const override;
  Task<> GetRoomListAsync(CancelToken token = {}) override;
  Task<> DeleteRoomAsync(std::string customRoomId, CancelToken token = {}) override;

  // A room that is not in the list is somebody else's.
  Task<Detail> GetRoomDataAsync(std::string roomId, CancelToken token = {}) override;
  Task<> CreateNewRoomAsync(Detail roomDetail, CancelToken token = {}) override;
  Task<> SaveRoomAsync(Detail roomDetail, RequestLevel level, CancelToken token = {}) override;
  Task<Detail> GetDefaultRoomDetailAsync(CancelToken token = {}) override;
  // Nothing else: another phone may have furnished the room since it was loaded.
  Task<> SaveLightAsync(Detail roomDetail);

  // Has the server forget furniture that the user no longer owns. Guests would see it, and number
  // the lamps and doors differently from their host.
  Task<> DropLostItemsAsync(std::string roomId, CancelToken token = {});

 private:
  Task<Detail> RoomInStyleAsync(MyroomGetStyleResponse style, CancelToken token);
  Detail EmptyRoom(std::int32_t categoryId, std::int32_t floorStyleId,
                   std::int32_t wallStyleId) const;
  Task<> SetStyleAsync(std::string roomId, Detail room, RequestLevel level, CancelToken token);
};

}  // namespace Zorvan
