#pragma once

namespace Zorvan {

// Badges: won, chosen and worn.
void AddBadgesFeature();

}  // namespace Zorvan
