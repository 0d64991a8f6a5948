#pragma once

#include <functional>
#include <vector>

#include "app/core/input/PlayerHold.h"
#include "app/ui/ScreenSwipe.h"
#include "app/ui/tips/TipsPage.h"
#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

class TutorialTipsItem;
class TutorialTipsNowSelectItem;

// Tips over the screen, one page at a time. The last page has the button that closes them; the
// player's character stands still until then. Whoever makes it calls one of the three openers, each
// of which ends when the pages show. Tips that are not due close at once, without the close event.
class TutorialTips : public Component {
 public:
  using Action = std::function<void()>;

  // `isForced` shows them again, and leaves no trace.
  Task<> CreateAsync(int tutorialType, bool hasBackdrop = true, bool isForced = false,
                     Action onClosed = nullptr);
  Task<> CreateLocalTipsAsync(int tipsType, int areaId, bool hasBackdrop = true,
                              bool isForced = false, Action onClosed = nullptr);
  Task<> CreateRiddleGameAsync(int tipsGroupId, int areaId, bool isForced = false,
                               Action onClosed = nullptr);

  void CloseButtonEnter();
  // Ignored during a turn, behind an open page, and at the ends.
  void ButtonEnter(bool isRight);
  // To the next page; from the last one it closes them.
  void GoOn();
  // Unlike tips that are a part of a page.
  bool LieOverAll() const { return _backdrop->IsActive(); }

 protected:
  void OnCreate() override;
  void OnEachFrame() override;
  void OnDestroyed() override;

 private:
  using PageLoader = std::function<Task<std::vector<TipsPage>>()>;
  Task<> OpenAsync(bool isDue, PageLoader load, bool hasBackdrop);
  TutorialTipsItem* MakeItem();
  void Arrange();
  void MakeDots();
  void ShowPage();
  void ShowControls();
  void OpenSubPage();

  PlayerHold _standing;
  std::vector<TipsPage> _pages;
  int _nowShowTips = 0;
  // The tutorial to be marked as shown, or -1.
  int _tutorialType = -1;
  Action _onClosed;
  Ref<TutorialTipsItem> _item;
  Ref<TutorialTipsItem> _nextItem;
  std::vector<Ref<TutorialTipsNowSelectItem>> _dots;
  float _dotOffset = 0;
  bool _isKaraoke = false;
  Tween _turn;
  bool _isOpenDialogState = false;
  ScreenSwipe _swipe;

  ELEMENT(SceneObject, _backdrop);
  ELEMENT(RectTransform, _pageStrip);
  ELEMENT(Button, _leftButton);
  ELEMENT(Button, _rightButton);
  ELEMENT(RectTransform, _dotRow);
  ELEMENT(Button, _closeButton);
};

}  // namespace Zorvan
