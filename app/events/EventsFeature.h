#pragma once

namespace Zorvan {

class MainSystem;

// Riddle rooms and the stage of Halloween.
void AddEventsFeature(MainSystem& mainSystem);

}  // namespace Zorvan
