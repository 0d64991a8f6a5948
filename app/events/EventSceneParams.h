/*
 * Extends the arrival in an area with what an event's scene needs to know. The riddle room's
 * values are fixed at construction.
 */
#pragma once

#include "app/world/areas/AreaArrivalParams.h"

namespace Zorvan {

struct MasterRiddleRoomEvent;

struct RiddleRoomSceneParams : AreaArrivalParams {
  RiddleRoomSceneParams(Box<Zorvan::MasterArea> area, TransformPoint spawnPoint,
                        const MasterRiddleRoomEvent* event, bool isCleared)
      : AreaArrivalParams(std::move(area), spawnPoint),
        RiddleRoomEvent(event),
        IsCleared(isCleared) {}

  // Not owned: the event must outlive these params.
  const MasterRiddleRoomEvent* const RiddleRoomEvent;
  const bool IsCleared;
};

// Adds no data, only a type of its own with the base's constructors.
struct Halloween2023StageSceneParams : AreaArrivalParams {
  using AreaArrivalParams::AreaArrivalParams;
};

}  // namespace Zorvan
