/*
 * Carries what a karaoke scene is handed on arrival: the area and spawn point go to the base, and
 * the room scenes add the chosen room.
 */
#pragma once

#include "app/world/areas/AreaArrivalParams.h"

namespace Zorvan {

struct MasterKaraokeRoom;

struct KaraokeFrontSceneParams : AreaArrivalParams {
  using AreaArrivalParams::AreaArrivalParams;
};

struct KaraokeRoomSceneParams : AreaArrivalParams {
  // Zorvan:: is needed, as the member of the same name hides the type in here.
  KaraokeRoomSceneParams(Box<Zorvan::MasterArea> area, const Zorvan::MasterKaraokeRoom* room,
                         TransformPoint spawnPoint)
      : AreaArrivalParams(std::move(area), spawnPoint), MasterKaraokeRoom(room) {}

  const Zorvan::MasterKaraokeRoom* const MasterKaraokeRoom;
};

struct KaraokeSingleRoomSceneParams : KaraokeRoomSceneParams {
  using KaraokeRoomSceneParams::KaraokeRoomSceneParams;
};

}  // namespace Zorvan
