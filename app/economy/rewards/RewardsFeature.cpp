#include "app/economy/rewards/RewardsFeature.h"

namespace Zorvan {

void AddRewardsFeature(MainSystem&) {}

}  // namespace Zorvan
