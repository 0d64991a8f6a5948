#pragma once

namespace Zorvan {

// Rooms with a riddle.
void AddRiddleFeature();

}  // namespace Zorvan
