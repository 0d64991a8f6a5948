#pragma once

#include <cstdint>

namespace Zorvan {

struct MasterRiddleRoomEvent;

// The riddles in an area, as the city has last told of them.
struct RiddleRooms {
  // The first that the player may go to; none when there is none.
  static const MasterRiddleRoomEvent* FindJoinable(std::int32_t areaId);
  // The one whose span begins next.
  static const MasterRiddleRoomEvent* FindComing(std::int32_t areaId);
};

}  // namespace Zorvan
