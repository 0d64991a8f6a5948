#pragma once

namespace Zorvan {

// The zombies.
void AddHalloweenZombieFeature();

}  // namespace Zorvan
