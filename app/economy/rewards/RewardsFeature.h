#pragma once

namespace Zorvan {

class MainSystem;

// Login bonuses, draws, stamp cards, exchanges and campaigns.
void AddRewardsFeature(MainSystem& mainSystem);

}  // namespace Zorvan
