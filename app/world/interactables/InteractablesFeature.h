#pragma once

namespace Zorvan {

class MainSystem;

// After AddAreasFeature.
void AddInteractablesFeature(MainSystem& mainSystem);

}  // namespace Zorvan
