/*
 * Fills one calendar page from the master record and its calendar, and finds the icon of today
 * among the rows it has set. Show has to come before IconOfToday, which searches the list's rows
 * and not the calendar.
 */
#include "app/economy/rewards/LoginBonusPageObject.h"

#include "app/masterdata/Localized.h"
#include "app/masterdata/tables/RewardTables.h"
#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

namespace {

constexpr std::size_t MostDays = 16;
constexpr const char* BackgroundSuffix = "_background";

}  // namespace

void LoginBonusPageObject::Show(const MasterLoginBonus& master,
                                const LoginBonusCalendar& calendar) {
  // Page must not be null here.
  const MasterLoginBonusPage& page = *calendar.Page;
  PictureSlot::Show(_bannerImage,
                    PictureSource::Asset(Localized(page.AssetId, page.AssetIdEn).Str()));
  PictureSlot::Show(_bgImage,
                    page.BackgroundAssetId.empty()
                        ? PictureSource()
                        : PictureSource::Asset(page.BackgroundAssetId.Str() + BackgroundSuffix));
  _titleText->SetText(Localized(master.Name, master.NameEn));
  _termDateText->SetActive(master.Type == EnumLoginBonusType::LIMITED_TIME);
  _termDateText->SetText(DateTimeExtensions::ToLocalizedFullDateTime(master.OpenAt.ToLocal()) +
                         " ~ " +
                         DateTimeExtensions::ToLocalizedFullDateTime(master.CloseAt.ToLocal()));
  _nowLoggedInDaysText->SetText(Texts::DayText({calendar.Today}));
  _gauge->SetValue(calendar.Progress());
  std::vector<LoginBonusDay> days = calendar.Days;
  // Only shortens: without the check, resize would add six blank days to a calendar of ten. Of 20
  // days the first 16 stay.
  if (days.size() > MostDays) days.resize(MostDays);
  _dayList->SetRows(std::move(days));
}

void LoginBonusPageObject::SetTalk(const std::string& text, bool isReward) {
  _talkBalloonText->SetText(text);
  _talkBalloonText->SetColor(isReward ? *_talkBalloonColorGet : *_talkBalloonColorNormal);
}

LoginBonusItemIcon* LoginBonusPageObject::IconOfToday() const {
  const auto& days = _dayList->Rows();
  const auto today = std::ranges::find(days, LoginBonusType::Now, &LoginBonusDay::State);
  // Row and icon share an index, so today in the third row gives ItemOf(2). Without a row in the
  // Now state, or with it cut off by MostDays, the dialog gets nullptr and skips the animation.
  return today == days.end() ? nullptr : _dayList->ItemOf(static_cast<int>(today - days.begin()));
}

}  // namespace Zorvan
