#pragma once

namespace Zorvan {

// The round, its scene and its session.
void AddHalloweenGameFeature();

}  // namespace Zorvan
