#pragma once

namespace Zorvan {

class MainSystem;

// The loading screens, the quality settings, the usual shared controls, and the entries and pages
// of the side menu and the settings that belong to no other feature. After the scene transition
// manager is there.
void AddGlobalUIFeature(MainSystem& mainSystem);

}  // namespace Zorvan
