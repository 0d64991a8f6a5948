#pragma once

namespace Zorvan {

// Riddle rooms and the stage of Halloween.
void AddEventsFeature();

}  // namespace Zorvan
