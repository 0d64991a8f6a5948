/*
 * Runs a set of tips from loading to closing. An opener decides whether they are due and hands a
 * loader to OpenAsync, which makes the dots and two page items, arranges them and shows the
 * controls. The items trade roles at each turn: _item is the page coming in, _nextItem the one
 * going out. Arrows, swipes and GoOn turn pages through ButtonEnter. CloseButtonEnter reports a
 * tutorial as shown, destroys the tips and then runs the callback.
 */
#include "app/ui/tips/TutorialTips.h"

#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/animation/UiAnimation.h"
#include "app/ui/gestures/YesKey.h"
#include "app/ui/sound/Se.h"
#include "app/ui/tips/TutorialTipsItem.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "app/ui/tips/TutorialTipsNowSelectItem.h"
#include "app/ui/tips/TutorialTipsOpendialog.h"
#include "engine/assets/Template.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

struct TurnStyle {
  float Way;
  double Seconds;
};
// The turn is linear, so a page moves 2500 units a second in landscape and about 6667 upright.
TurnStyle TurnOfScreen() {
  return Screen::Current().IsLandscape() ? TurnStyle{2500, 1.0} : TurnStyle{2000, 0.3};
}

constexpr float DotSpacing = 46;
constexpr float DotHeight = -70;

}  // namespace

void TutorialTips::OnCreate() {
  _standing = PlayerHold::Take();
  if (MainSystem::Instance()) MainSystem::Instance()->AddBackKeyCover(this, &TutorialTips::GoOn);
  _leftButton->OnClick.AddListener([this] { ButtonEnter(false); });
  _rightButton->OnClick.AddListener([this] { ButtonEnter(true); });
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickWithAnimation([this] { CloseButtonEnter(); }, Se::Close);
  // Nothing can be pressed while the pages load; ShowControls brings back the buttons that fit the
  // page.
  for (Button* button : {_leftButton.Get(), _rightButton.Get(), _closeButton.Get()}) {
    button->SetActive(false);
  }
  Owner()->Add<YesKey>();
}

// However the tips go, also when their scene ends, the player moves again.
void TutorialTips::OnDestroyed() {
  _standing = {};
}

void TutorialTips::GoOn() {
  if (_isOpenDialogState) return GetInChildren<TutorialTipsOpendialog>()->Leave();
  // During a turn to the last page this button is still hidden. The call then falls through to
  // ButtonEnter, which ignores it until the turn is over.
  if (_closeButton->IsActiveAndEnabled()) return _closeButton->Click();
  ButtonEnter(true);
}

Task<> TutorialTips::CreateAsync(int tutorialType, bool hasBackdrop, bool isForced,
                                 Action onClosed) {
  const bool isShown = TutorialTipsManager::Current().LoadTutorialTipsShowState(tutorialType);
  // A type of -1 stands for no tutorial and is not due even when forced.
  const bool isDue = tutorialType != -1 && (isForced || !isShown);
  _isKaraoke = TutorialTipsManager::CheckIsKaraokeTutorial(tutorialType);
  _onClosed = std::move(onClosed);
  co_await OpenAsync(isDue, [=] { return TipsPage::OfTutorialAsync(tutorialType); }, hasBackdrop);
  // A forced run keeps -1, and CloseButtonEnter sends a flag only from 0 upwards.
  if (!isForced) _tutorialType = tutorialType;
}

Task<> TutorialTips::CreateLocalTipsAsync(int tipsType, int areaId, bool hasBackdrop, bool isForced,
                                          Action onClosed) {
  const bool isShown = TutorialTipsManager::Current().CheckLocalTipsLoadData(tipsType, areaId);
  _onClosed = std::move(onClosed);
  // The loader copies the type, since it may run after this method has returned its task.
  // _tutorialType stays -1, so closing sends no tutorial flag.
  return OpenAsync(
      tipsType != -1 && (isForced || !isShown), [=] { return TipsPage::OfAreaAsync(tipsType); },
      hasBackdrop);
}

Task<> TutorialTips::CreateRiddleGameAsync(int tipsGroupId, int areaId, bool isForced,
                                           Action onClosed) {
  // The shown state goes by this fixed type and the area, while the group picks the pages.
  constexpr auto type = static_cast<int>(Constants::TutorialType::RiddleGame);
  const bool isShown = TutorialTipsManager::Current().CheckLocalTipsLoadData(type, areaId);
  _onClosed = std::move(onClosed);
  return OpenAsync(
      isForced || !isShown, [=] { return TipsPage::OfRiddleGameAsync(tipsGroupId); }, true);
}

Task<> TutorialTips::OpenAsync(bool isDue, PageLoader load, bool hasBackdrop) {
  _backdrop->SetActive(hasBackdrop);
  // Those that are a part of a page leave the way back to it.
  if (!hasBackdrop && MainSystem::Instance()) MainSystem::Instance()->RemoveBackKeyCover(this);
  if (!isDue) {
    Destroy(Owner());
    co_return;
  }
  try {
    _pages = co_await load();
    // The tips may have been destroyed during the load, and then nothing below may touch them.
    if (IsDestroyed()) co_return;
    if (_pages.empty()) {
      // Takes the normal way out, so the callback still runs; without pages no flag is sent.
      CloseButtonEnter();
      co_return;
    }
    // Dots and both items must exist before Arrange, which ends by filling _item and placing the
    // row of dots.
    MakeDots();
    _item = MakeItem();
    _nextItem = MakeItem();
    _nextItem->SetActive(false);
    Arrange();
    ShowControls();
    // Comes last, so that turning the screen during the load cannot reach Arrange without pages or
    // items.
    Screen::Current().OnChanged().Subscribe(this, [this] { Arrange(); });
  } catch (...) {
    // Nobody could close what shows no pages.
    Destroy(Owner());
    throw;
  }
}

TutorialTipsItem* TutorialTips::MakeItem() {
  auto* item = Template::Instantiate<TutorialTipsItem>(_pageStrip->Owner());
  item->OnOpenSubPage = [this] { OpenSubPage(); };
  return item;
}

// The screen can be turned under open tips.
void TutorialTips::Arrange() {
  const auto put = [](Component* part, Vector2 position) {
    RectTransform::Of(part->Owner())->SetAnchoredPosition(position);
  };
  const bool isSideways = Screen::Current().IsLandscape();
  const float arrow = isSideways ? 850 : 420;
  put(_leftButton, {-arrow, 0});
  put(_rightButton, {arrow, 0});
  put(_closeButton, !isSideways  ? Vector2{0, -780}
                    : _isKaraoke ? Vector2{0, -500}
                                 : Vector2{400, -334});
  if (_isKaraoke) put(this, {0, isSideways ? 50.f : 0.f});
  _dotOffset = !isSideways ? 0 : _isKaraoke ? 280 : 170;
  // Must follow the new _dotOffset, which goes into the height of the row of dots.
  ShowPage();
}

void TutorialTips::MakeDots() {
  for (std::size_t i = 0; i < _pages.size(); ++i) {
    _dots.push_back(Template::Instantiate<TutorialTipsNowSelectItem>(_dotRow->Owner()));
    RectTransform::Of(_dots.back()->Owner())->SetAnchoredPosition({DotSpacing * i, DotHeight});
  }
  _dotRow->SetActive(_pages.size() > 1);
}

void TutorialTips::ShowPage() {
  _item->SetTextData(_pages[_nowShowTips], _isKaraoke);
  // Dots start at the row's origin, so half the width centres them: three pages give dots at 0, 46
  // and 92 and a row at -46.
  const float width = DotSpacing * static_cast<float>(_pages.size() - 1);
  _dotRow->SetAnchoredPosition({-width / 2, _item->DotRowY() + _dotOffset});
}

void TutorialTips::ShowControls() {
  // Of three pages the first has only the right arrow, the second both, and the last the left
  // arrow and the close button. A single page has just the close button.
  const int last = static_cast<int>(_pages.size()) - 1;
  _leftButton->SetActive(_nowShowTips > 0);
  _rightButton->SetActive(_nowShowTips < last);
  _closeButton->SetActive(_nowShowTips == last);
  for (int i = 0; i <= last; ++i) _dots[i]->IsShowState(i == _nowShowTips);
}

void TutorialTips::ButtonEnter(bool isRight) {
  const int next = _nowShowTips + (isRight ? 1 : -1);
  if (_turn.IsRunning() || _isOpenDialogState) return;
  if (next < 0 || next >= static_cast<int>(_pages.size())) return;
  _nowShowTips = next;
  PlaySe(Se::Popup);
  // _item is now the hidden item and takes the new page, while _nextItem still shows the old one
  // and slides out.
  std::swap(_item, _nextItem);
  _item->SetActive(true);
  ShowPage();
  // The way back shows its end at once, the way on when it is there.
  if (!isRight) ShowControls();
  const TurnStyle style = TurnOfScreen();
  const float start = isRight ? style.Way : -style.Way;
  // To the right in landscape, x runs from 2500 to 0: the new page comes in from 2500 and the old
  // one leaves from 0 to -2500. To the left the signs are reversed. The start is captured, so
  // turning the screen midway keeps the distance.
  _turn = Animate(
      this, start, 0.f, style.Seconds,
      [this, start](float x) {
        RectTransform::Of(_item->Owner())->SetAnchoredPosition({x, 0});
        RectTransform::Of(_nextItem->Owner())->SetAnchoredPosition({x - start, 0});
        // Reaching 0 is the sign that the turn is over; only then is the old page hidden.
        if (x != 0) return;
        _nextItem->SetActive(false);
        ShowControls();
      },
      {.Ease = Ease::Linear});
}

void TutorialTips::OpenSubPage() {
  if (_turn.IsRunning() || _isOpenDialogState) return;
  auto* dialog = Template::Instantiate<TutorialTipsOpendialog>(Owner());
  _isOpenDialogState = true;
  // The page has a SubPage here, because the item shows its button only for pages with one. Until
  // the dialog calls back, the flag blocks turns and a second dialog.
  dialog->SetInit(*_pages[_nowShowTips].SubPage, [this] { _isOpenDialogState = false; });
  UiAnimation::SetActiveWithAnimation(dialog->Owner());
}

void TutorialTips::OnEachFrame() {
  if (_pages.empty()) return;
  // Only the sign counts, so a swipe turns one page however many it reports.
  if (const int pages = _swipe.PagesToTurn()) ButtonEnter(pages > 0);
}

void TutorialTips::CloseButtonEnter() {
  if (_tutorialType >= 0 && !_pages.empty()) {
    TutorialTipsManager::Current().SendTutorialFlag(_tutorialType);
  }
  // Taken out of the member first, because the callback runs after Destroy, which ends the
  // component that owns it.
  const Action onClosed = std::move(_onClosed);
  Destroy(Owner());
  if (onClosed) onClosed();
}

}  // namespace Zorvan
