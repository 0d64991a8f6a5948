/*
 * Turns a count of login days into calendar pages, with each reward marked as past, today's or
 * still to come. PagesOf walks the pages in order and takes the days of each finished page off the
 * count; the other methods read a page that has been built.
 */
#include "app/economy/rewards/LoginBonusCalendar.h"

#include <algorithm>

#include "app/api/ops/loginbonus/LoginBonusRecords.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLoginBonusPageController.h"
#include "app/masterdata/controllers/MasterLoginBonusRewardController.h"

namespace Zorvan {

// With isOver the whole page is past, including its last day, which equals today and would
// otherwise be marked as Now.
static LoginBonusCalendar MakePage(const MasterLoginBonusPage& page, int today, bool isOver) {
  LoginBonusCalendar calendar{.Page = &page, .Today = today};
  const auto rewards = MasterDataManager::Current().LoginBonusReward->GetRecordsByGroupId(
      page.LoginBonusRewardGroupId);
  for (const MasterLoginBonusReward* reward : rewards) {
    calendar.Days.push_back(
        {.ItemId = reward->ItemId,
         .Day = reward->Count,
         .State = isOver || reward->Count < today ? LoginBonusType::Overdue
                  : reward->Count == today        ? LoginBonusType::Now
                                                  : LoginBonusType::Yet,
         .IsFeatured = reward->RewardType == EnumLoginBonusRewardType::FEATURED});
  }
  return calendar;
}

std::vector<LoginBonusCalendar> LoginBonusCalendar::PagesOf(const MasterLoginBonus& master,
                                                            const LoginBonus& bonus) {
  const auto pages = MasterDataManager::Current()
                         .LoginBonusPage->GetRecordsGroupId(master.LoginBonusPageGroupId)
                         .OrderBy(&MasterLoginBonusPage::PageCount)
                         .ToList();
  std::vector<LoginBonusCalendar> calendars;
  // With two pages of 10 days, a count of 13 gives the first page as over and day 3 on the second.
  // A count of 10 stays on the first page, and 25 is held at day 10 of the second.
  int day = bonus.Count;
  for (const MasterLoginBonusPage* page : pages) {
    // Whoever came more often than there are days stays on the last page.
    const bool isOver = day > page->TotalCount && page != pages.back();
    const int shown = isOver ? page->TotalCount : std::min(day, page->TotalCount);
    calendars.push_back(MakePage(*page, shown, isOver));
    if (!isOver) break;
    day -= page->TotalCount;
  }
  return calendars;
}

const LoginBonusDay* LoginBonusCalendar::TodaysReward() const {
  const auto today = std::ranges::find(Days, LoginBonusType::Now, &LoginBonusDay::State);
  return today == Days.end() ? nullptr : &*today;
}

// The rewards need not be in order, as the smallest day after Today is kept; 0 stands for none
// found yet. With Today 4 and rewards on days 7 and 5 the answer is 1.
int LoginBonusCalendar::DaysToNextReward() const {
  int next = 0;
  for (const LoginBonusDay& day : Days) {
    if (day.Day > Today && (!next || day.Day < next)) next = day.Day;
  }
  return next ? next - Today : 0;
}

// Day 3 of 10 gives 0.3; a page of 0 days gives 0 instead of a division by zero.
float LoginBonusCalendar::Progress() const {
  return Page->TotalCount > 0 ? static_cast<float>(Today) / Page->TotalCount : 0;
}

}  // namespace Zorvan
