#pragma once

namespace Zorvan {

// The screens of a round.
void AddHalloweenScreensFeature();

}  // namespace Zorvan
