#pragma once

namespace Zorvan {

struct MasterRiddleRoomEvent;

// The way out of a riddle room, to where its event says. Whoever would rather not download that
// place goes home.
struct RiddleRoomExit {
  // Nothing happens when there is no such place: the player stays.
  static void Go(const MasterRiddleRoomEvent& event);
};

}  // namespace Zorvan
