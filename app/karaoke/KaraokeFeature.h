#pragma once

namespace Zorvan {

class MainSystem;

// The Song House.
void AddKaraokeFeature(MainSystem& mainSystem);

}  // namespace Zorvan
