#pragma once

#include "app/economy/itembox/ItemFace.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/core/Task.h"
#include "engine/ui/Text.h"

namespace Zorvan {

enum class LoginBonusType { None = 0, Overdue = 1, Now = 2, Yet = 3 };

struct LoginBonusDay {
  std::int32_t ItemId = 0;
  int Day = 0;
  LoginBonusType State = LoginBonusType::None;
  bool IsFeatured = false;
  bool operator==(const LoginBonusDay&) const = default;
};

// A day of a login bonus. Days that are over bear a stamp; today's falls when it is shown.
class LoginBonusItemIcon : public ScrollItemBase<LoginBonusDay> {
 public:
  Task<> AnimaRewardIconAsync(CancelToken token);
  void SetBonusIconDoneState();

 protected:
  void OnUpdateItemData(const LoginBonusDay& day) override;

 private:
  ELEMENT(Image, _rewardBG);
  ELEMENT(SceneObject, _sunSubBgIcon);
  ELEMENT(ItemFace, _itemFace);
  ELEMENT(SceneObject, _featuredReward);
  ELEMENT(Text, _dayText);
  ELEMENT(SceneObject, _acquiredIcon);
  TUNED(Color, _normalColor, Color::White());
  TUNED(Color, _nowColor, Color::Rgb(0xfff0b8));
  TUNED(Color, _doneColor, Color::Rgb(0xe9e4f6));
};

}  // namespace Zorvan
