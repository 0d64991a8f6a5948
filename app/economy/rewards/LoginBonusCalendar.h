#pragma once

#include <vector>

#include "app/economy/rewards/LoginBonusItemIcon.h"

namespace Zorvan {

struct LoginBonus;
struct MasterLoginBonus;
struct MasterLoginBonusPage;

// A page of a login bonus as the user has it.
struct LoginBonusCalendar {
  // Up to the page of the day that was counted last, which is the last one here.
  static std::vector<LoginBonusCalendar> PagesOf(const MasterLoginBonus& master,
                                                 const LoginBonus& bonus);

  const MasterLoginBonusPage* Page = nullptr;
  std::vector<LoginBonusDay> Days;
  // The day of this page that was counted last.
  int Today = 0;

  // None on a day without a reward.
  const LoginBonusDay* TodaysReward() const;
  // From today on; none when this page has no more.
  int DaysToNextReward() const;
  float Progress() const;
};

}  // namespace Zorvan
