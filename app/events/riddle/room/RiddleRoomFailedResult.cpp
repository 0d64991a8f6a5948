/*
 * Gives the result screen the event's fail message and, once that is confirmed, leaves through
 * RiddleRoomExit, as the give-up button does.
 */
#include "app/events/riddle/room/RiddleRoomFailedResult.h"

#include "app/events/riddle/room/RiddleRoomExit.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"

namespace Zorvan {

void RiddleRoomFailedResult::Init(const MasterRiddleRoomEvent& data) {
  Prepare(data, MasterRiddleRoomEventExtensions::LocalizedFailMessage(data));
}

void RiddleRoomFailedResult::Confirm(const MasterRiddleRoomEvent& event) {
  RiddleRoomExit::Go(event);
}

}  // namespace Zorvan
