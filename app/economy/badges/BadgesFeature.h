#pragma once

namespace Zorvan {

class MainSystem;

// Badges: won, chosen and worn.
void AddBadgesFeature(MainSystem& mainSystem);

}  // namespace Zorvan
