#pragma once

namespace Zorvan {

// What an avatar does on the street.
void AddHalloweenPlayerFeature();

}  // namespace Zorvan
