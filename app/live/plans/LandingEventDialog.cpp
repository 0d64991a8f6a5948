/*
 * Pages through announcements with two page items that trade places: on a turn the hidden one
 * becomes the current one, gets the new data and slides in while the other slides out. Arrows and
 * swipes both end in Turn, which ignores them during a slide, while the page reports Opening(),
 * and past either end.
 */
#include "app/live/plans/LandingEventDialog.h"

#include "app/live/plans/LandingEventDetailDialog.h"
#include "app/ui/sound/Se.h"
#include "engine/core/App.h"

namespace Zorvan {

namespace {

constexpr double ANIMATION_TIME = 0.1;
constexpr float TIPS_CREVICE = 2500;

}  // namespace

void LandingEventDialog::OnCreate() {
  for (Ref<LandingEventDialogItem>* page : {&_currentUI, &_otherUI}) {
    *page = Template::Instantiate<LandingEventDialogItem>(_pages);
    (*page)->OnClickBack.AddListener([this] { Close(); });
  }
  // Puts the current page at 0 and switches the other one off.
  Place(1, 1);
  _leftArrow->AddClickWithAnimation([this] { Turn(-1); });
  _rightArrow->AddClickWithAnimation([this] { Turn(1); });
}

void LandingEventDialog::Initialize(const Argument& argument) {
  _list = argument.List;
  _fromButton = argument.FromButton;
  UpdateUI();
}

void LandingEventDialog::UpdateUI() {
  // An empty list gives -1 here, so both arrows hide and the pager gets 0 pages.
  const int last = static_cast<int>(_list.size()) - 1;
  _pager->Set(_index, last + 1);
  _leftArrow->SetActive(_index > 0);
  _rightArrow->SetActive(_index < last);
  if (_list.empty()) return _currentUI->SetNoData();
  // Opened from the button, each page gets true; otherwise only the last one does.
  _currentUI->SetData(_list[_index], _fromButton || _index == last);
}

void LandingEventDialog::Turn(int step) {
  const int next = _index + step;
  if (Moving() || _currentUI->Opening() || next < 0 || next >= static_cast<int>(_list.size()))
    return;
  _index = next;
  // Swapped before UpdateUI, so that the new data goes to the incoming page and the outgoing one
  // keeps its content.
  std::swap(_currentUI, _otherUI);
  UpdateUI();
  PlaySe(Se::Popup);
  _slide = Animate(this, ANIMATION_TIME, [this, step](float way) { Place(way, step); },
                   {.Ease = Ease::Linear});
}

// The current page comes from the side to which the user goes, and the other one leaves.
void LandingEventDialog::Place(float way, int step) {
  // With step 1 and way 0.25 the current page is at 1875 and the other at -625, so they stay 2500
  // apart.
  const float side = TIPS_CREVICE * static_cast<float>(step);
  RectTransform::Of(_currentUI->Owner())->SetAnchoredPosition({side * (1 - way), 0});
  RectTransform::Of(_otherUI->Owner())->SetAnchoredPosition({-side * way, 0});
  _currentUI->SetActive(true);
  _otherUI->SetActive(way < 1);
  // Stamped only when a slide has arrived; a call made while the list is still empty leaves the
  // time alone.
  if (way == 1 && !_list.empty()) _lastMovedTime = App::Current().Time().GameTime();
}

void LandingEventDialog::OnEachFrame() {
  // While a child dialog is open, swipes don't turn the pages beneath it.
  const int pages = _isChildOpen ? 0 : _swipe.PagesToTurn();
  if (pages) Turn(pages);
}

void LandingEventDialog::OpenDetail(const SystemInformationDetail& detail) {
  LandingEventDetailDialog::Open({detail});
}

}  // namespace Zorvan
