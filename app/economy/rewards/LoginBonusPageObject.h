#pragma once

#include "app/economy/rewards/LoginBonusCalendar.h"
#include "app/ui/lists/PlainList.h"
#include "engine/ui/ProgressFill.h"

namespace Zorvan {

// A page of a login bonus: its banner, its days and how far one is.
class LoginBonusPageObject : public Component {
 public:
  void Show(const MasterLoginBonus& master, const LoginBonusCalendar& calendar);
  // All pages say the same, whichever is looked at.
  void SetTalk(const std::string& text, bool isReward);
  // The icon of today's reward, if there is one.
  LoginBonusItemIcon* IconOfToday() const;

 private:
  ELEMENT(Image, _bgImage);
  ELEMENT(Image, _bannerImage);
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _termDateText);
  ELEMENT(Text, _talkBalloonText);
  ELEMENT(Text, _nowLoggedInDaysText);
  ELEMENT(ProgressFill, _gauge);
  ELEMENT(PlainList<LoginBonusItemIcon>, _dayList);
  TUNED(Color, _talkBalloonColorNormal, Color::Rgb(0x8e42b9));
  TUNED(Color, _talkBalloonColorGet, Color::Rgb(0xf358db));
};

}  // namespace Zorvan
