#pragma once

namespace Zorvan {

// The Halloween street and its game.
void AddHalloweenFeature();

}  // namespace Zorvan
