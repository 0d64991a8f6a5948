#pragma once

namespace Zorvan {

// Rubbish, and what sucks it up.
void AddHalloweenLevelFeature();

}  // namespace Zorvan
