#pragma once

namespace Zorvan {

class MainSystem;

// The doors of all areas with the list of performers that their live marks read, the move menu,
// and the creatures of the streets.
void AddPortalsFeature(MainSystem& mainSystem);

}  // namespace Zorvan
