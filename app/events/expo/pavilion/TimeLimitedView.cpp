/*
 * Steps through a list of pages, one open at a time, and closes itself after the last. OpenView
 * starts at page 0, OnEachFrame moves on when IsPageOver says so, and CloseView ends it from
 * either side.
 */
#include "app/events/expo/pavilion/TimeLimitedView.h"

#include "app/events/expo/pavilion/PanelView.h"
#include "engine/core/App.h"

namespace Zorvan {

void TimeLimitedView::OpenView() {
  _currentViewIndex = 0;
  _opened = true;
  InteractableView::OpenView();
  // Whoever waits for its end goes on.
  ViewSettings.empty() ? CloseView() : ActivateView(ViewSettings[0]);
}

void TimeLimitedView::ActivateView(const TimeLimitedViewSettings& page) {
  DeactivateViews();
  if (page.View) page.View->OpenView();
  // Unscaled time, so slowing or pausing the game does not stretch a page.
  _openedTime = App::Current().Time().UnscaledTime();
}

void TimeLimitedView::DeactivateViews() {
  for (const TimeLimitedViewSettings& page : ViewSettings) {
    if (page.View) page.View->CloseView();
  }
}

// Somebody who has read it may close a page before its time.
bool TimeLimitedView::IsPageOver() const {
  const TimeLimitedViewSettings& page = ViewSettings[_currentViewIndex];
  const auto* panel = dynamic_cast<const PanelView*>(page.View.Get());
  return App::Current().Time().UnscaledTime() > _openedTime + page.ViewLimitTime ||
         (panel && !panel->IsOpen());
}

void TimeLimitedView::OnEachFrame() {
  // _opened also guards the index in IsPageOver: with an empty list OpenView has already closed
  // again.
  if (!_opened || !IsPageOver()) return;
  if (_currentViewIndex + 1 == std::ssize(ViewSettings)) return CloseView();
  ActivateView(ViewSettings[++_currentViewIndex]);
}

void TimeLimitedView::CloseView() {
  _opened = false;
  DeactivateViews();
  InteractableView::CloseView();
}

}  // namespace Zorvan
