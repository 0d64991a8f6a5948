#pragma once

namespace Zorvan {

class MainSystem;

// Homes: the own room, visits to the rooms of others, and the rooms of performers.
void AddRoomFeature(MainSystem& mainSystem);
// What the files of rooms and furniture may name.
void AddRoomKinds();

}  // namespace Zorvan
