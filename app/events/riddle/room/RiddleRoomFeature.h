#pragma once

namespace Zorvan {

// The riddle rooms, their gates and results.
void AddRiddleRoomFeature();

}  // namespace Zorvan
