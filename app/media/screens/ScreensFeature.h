#pragma once

namespace Zorvan {

class MainSystem;

// Billboards, films and boards in the streets.
void AddScreensFeature(MainSystem& mainSystem);

}  // namespace Zorvan
