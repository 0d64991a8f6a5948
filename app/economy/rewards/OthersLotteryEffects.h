#pragma once

namespace Zorvan {

class MainSystem;

// What other people in the city draw is seen by all who are there.
struct OthersLotteryEffects {
  static void Show(MainSystem& mainSystem);
};

}  // namespace Zorvan
