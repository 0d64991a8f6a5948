#pragma once

namespace Zorvan {

class MainSystem;

// The places of the Song House: its lobby with the front desk, and the rooms that people share.
void AddSongHouse(MainSystem& mainSystem);

}  // namespace Zorvan
