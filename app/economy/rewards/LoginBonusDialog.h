#pragma once

#include "app/api/ops/loginbonus/LoginBonusRecords.h"
#include "app/core/input/PlayerHold.h"
#include "app/economy/rewards/LoginBonusGetItemDialog.h"
#include "app/economy/rewards/LoginBonusPageObject.h"
#include "app/ui/views/ViewBase.h"

namespace Zorvan {

// The calendar of a login bonus: today's reward is stamped and named, earlier pages can be looked
// at, and a tap goes on. The back key does nothing here.
//   co_await LoginBonusDialog::ShowAsync(bonus, token);
class LoginBonusDialog : public ViewBase, public EmptyTransitionView {
 public:
  struct Params {
    LoginBonus NowLoginBonus;
    // Ends when the view has closed, or could not open.
    CompletionSource<> Closed;
  };

  // Until the user goes on.
  static Task<> ShowAsync(LoginBonus bonus, CancelToken token = {});

  void BeginView() override { PresentAsync().Forget(); }
  Task<> EndViewAsync(CancelToken token) override;
  void Format() override { LetGo(); }

 protected:
  void OnCreate() override;
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  // Anew whenever the language or the way that the screen lies changes.
  void BuildPages(const MasterLoginBonus& master);
  Task<> PresentAsync();
  Task<> PlayBonusGetAnimationAsync(CancelToken token);
  void StampToday();
  Task<> FlashAsync(CancelToken token);
  void ShowTalk();
  Task<> MoveAsync(int pages);
  void UpdateSideArrowState();
  void LetGo();

  CompletionSource<> _closed;
  std::vector<LoginBonusCalendar> _calendars;
  std::vector<Ref<LoginBonusPageObject>> _pages;
  std::size_t _nowShowPage = 0;
  Tween _slide;
  bool _isStamped = false;
  // Today's reward has been shown.
  bool _isPresented = false;
  bool _stopsBackKey = false;
  PlayerHold _standing;

  ELEMENT(Button, _bgButton);
  ELEMENT(SceneObject, _pageRoot);
  ELEMENT(Button, _leftArrowButton);
  ELEMENT(Button, _rightArrowButton);
  ELEMENT(Button, _closeButton);
  ELEMENT(Image, _flashImage);
  ELEMENT(LoginBonusGetItemDialog, _getItemDialog);
};

}  // namespace Zorvan
