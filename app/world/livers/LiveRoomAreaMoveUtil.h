#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Task.h"
#include "engine/record/Box.h"

namespace Zorvan {

struct BuildingArea;

// Takes the player to where a performer has registered to stream.
struct LiveRoomAreaMoveUtil {
  // Of the server's answer to a registration, or to the question for it.
  template <class TResponse>
  static void MoveArea(const TResponse& response) {
    MoveAreaInner(response.MasterAreaId, response.BuildingArea, response.LiverCustomRoomId.Str());
  }
  static void MoveAreaInner(std::int32_t masterAreaId, const Box<BuildingArea>& buildingArea,
                            const std::string& liverCustomRoomId);

  // Nothing happens unless the area is an open live room.
  static void MoveToOtherArea(std::int32_t masterAreaId);
  static Task<> MoveToCustomRoomOtherArea(std::int32_t masterAreaId, std::string liverCustomRoomId);
};

}  // namespace Zorvan
