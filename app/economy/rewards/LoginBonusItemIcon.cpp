/*
 * Draws one day of the calendar as a list row. OnUpdateItemData sets the resting look from the
 * day's state, AnimaRewardIconAsync turns the rays and drops the stamp, and SetBonusIconDoneState
 * leaves the look of a finished day.
 */
#include "app/economy/rewards/LoginBonusItemIcon.h"

#include "app/economy/rewards/SunRays.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedTextList.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr double SunSeconds = 0.5, FallSeconds = 0.15;
constexpr float HighStamp = 7;

}  // namespace

void LoginBonusItemIcon::OnUpdateItemData(const LoginBonusDay& day) {
  const bool isDone = day.State == LoginBonusType::Overdue;
  _rewardBG->SetColor(day.State == LoginBonusType::Now ? *_nowColor
                      : isDone                         ? *_doneColor
                                                       : *_normalColor);
  _acquiredIcon->SetActive(isDone);
  // A stamp cut off in its fall may have been left larger.
  _acquiredIcon->SetLocalScale(Vector3::One());
  _sunSubBgIcon->SetActive(false);
  _featuredReward->SetActive(day.IsFeatured);
  const MasterItem* item = MasterDataManager::Current().Item->GetRecord(day.ItemId);
  _itemFace->SetActive(item != nullptr);
  if (item) _itemFace->Show(*item);
  _dayText->SetText(Texts::DayText({day.Day}));
}

Task<> LoginBonusItemIcon::AnimaRewardIconAsync(CancelToken token) {
  _sunSubBgIcon->SetActive(true);
  TurnRays(_sunSubBgIcon);
  co_await Delay(SunSeconds, token);
  _acquiredIcon->SetActive(true);
  // The stamp shrinks from seven times its size to 1 and lands 0.65 seconds after the start.
  co_await Animate(this, HighStamp, 1.f, FallSeconds, [this](float scale) {
    _acquiredIcon->SetLocalScale({scale, scale, 1});
  }).Wait(token);
}

void LoginBonusItemIcon::SetBonusIconDoneState() {
  _sunSubBgIcon->SetActive(false);
  // Needed for an icon that is stamped without having played the animation, as after a rebuild of
  // the pages.
  _acquiredIcon->SetActive(true);
  _rewardBG->SetColor(*_doneColor);
}

}  // namespace Zorvan
