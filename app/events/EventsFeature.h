#pragma once

namespace Zorvan {

class MainSystem;

// The Expo, the roulette, the aquarium, Halloween and the riddle rooms.
void AddEventsFeature(MainSystem& mainSystem);

}  // namespace Zorvan
