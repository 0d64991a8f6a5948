#include "app/events/riddle/room/RiddleRoomFeature.h"

namespace Zorvan {

void AddRiddleRoomFeature() {}

}  // namespace Zorvan
