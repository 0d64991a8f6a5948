#pragma once

namespace Zorvan {

class MainSystem;

// The navigation, and the side menu's way to the full map.
void AddMapsFeature(MainSystem& mainSystem);

}  // namespace Zorvan
