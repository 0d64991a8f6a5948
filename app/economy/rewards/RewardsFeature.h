#pragma once

namespace Zorvan {

class MainSystem;

// Login bonuses, draws, stamp cards, exchanges and campaigns.
void AddRewardsFeature(MainSystem& mainSystem);
// What the things of a draw's effect are made of.
void AddLotteryEffectKinds();

}  // namespace Zorvan
