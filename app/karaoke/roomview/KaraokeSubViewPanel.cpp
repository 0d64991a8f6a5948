/*
 * Shows one page at a time and remembers the way to it as a stack of page types, with the
 * parameter each was last given. A change runs under a flag and a shield, so a second one is
 * refused until the first ends. The stack grows after a change has succeeded, while going back
 * shortens it before the change begins. Reset clears both stack and parameters and starts over.
 */
#include "app/karaoke/roomview/KaraokeSubViewPanel.h"

#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void KaraokeSubViewPanel::Init() {
  for (KaraokeSubViewBase* page : _contentRoot->AllInChildren<KaraokeSubViewBase>(true)) {
    page->SetActive(false);
    page->SubViewPanel = this;
    _contentViews.insert_or_assign(page->ContentViewType(), page);
    // Kept beside the map, where a second page of the same type replaces the first; this way both
    // can be switched off.
    _pages.push_back(page);
  }
  _shield->SetActive(false);
}

Task<> KaraokeSubViewPanel::Reset(KaraokeContentSubViewType viewType, Param viewParam) {
  // Switching the pages off also ends a running change that waits for its page to become active.
  // It is done again below, since that change may have left a page on.
  co_await DeactivateAllViewAsync(true);
  const CancelToken token = LifeToken();
  // A change that still runs would refuse the first page, and leaves its own.
  co_await WaitUntil([this] { return !_isChangingView; }, token);
  _viewStack.clear();
  _contentViewParams.clear();
  co_await DeactivateAllViewAsync(true);
  co_await ShowViewTypeAsync(viewType, std::move(viewParam), token);
}

Task<> KaraokeSubViewPanel::ShowViewTypeAsync(KaraokeContentSubViewType viewType, Param viewParam,
                                              CancelToken token) {
  if (!co_await ChangeViewTypeAsync(viewType, viewParam, token)) co_return;
  _currentViewType = viewType;
  // Showing the same page twice in a row adds no second step, so one step back is enough to leave
  // it.
  if (_viewStack.empty() || _viewStack.back() != viewType) _viewStack.push_back(viewType);
  if (viewParam) _contentViewParams[viewType] = std::move(viewParam);
}

Task<bool> KaraokeSubViewPanel::ChangeViewTypeAsync(KaraokeContentSubViewType viewType,
                                                    Param viewParam, CancelToken) {
  if (_isChangingView) co_return false;
  _isChangingView = true;
  _shield->SetActive(true);
  // Also when a page can't get what it shows: the user must be able to leave it.
  const AtEnd changed([panel = Ref<KaraokeSubViewPanel>(this)] {
    if (!panel) return;
    panel->_canvasGroup->Alpha = 1;
    panel->_shield->SetActive(false);
    panel->_isChangingView = false;
  });
  if (!_viewStack.empty()) co_await DeactivateAllViewAsync(false);
  KaraokeSubViewBase* page = GetContentView(viewType);
  if (!page) co_return false;

  // Invisible until OnShowAsync has filled the page, so that it isn't seen half done.
  _canvasGroup->Alpha = 0;
  page->SetActive(true);
  // The panel may have closed meanwhile: the page waits for it, unless that begins anew.
  co_await WaitUntil(
      [page] { return page->IsActiveAndEnabled() || !page->Owner()->IsActiveSelf(); }, LifeToken());
  // The page was switched off during the wait, as Reset does; the change counts as failed and
  // leaves no trace in the stack.
  if (!page->IsActiveAndEnabled()) co_return false;
  try {
    co_await page->OnShowAsync(std::move(viewParam));
  } catch (const Canceled&) {
    // The server's refusal has been shown; the page stands there without its list.
    LifeToken().ThrowIfCanceled();
  }
  _canvasGroup->Alpha = 1;
  co_await page->OnShowAnimationAsync();
  co_return true;
}

Task<> KaraokeSubViewPanel::BackViewTypeAsync(CancelToken token) {
  if (_viewStack.size() < 2 || _isChangingView) co_return;
  // After TryDeleteCurrentViewHistory the shown page is no longer on top, and popping would skip
  // one. With A, B, C and C deleted, B is on top and is where this leads; without the deletion C
  // is popped first.
  if (_viewStack.back() == _currentViewType) _viewStack.pop_back();
  _contentViewParams.erase(_currentViewType);
  _currentViewType = _viewStack.back();
  const auto param = _contentViewParams.find(_currentViewType);
  co_await ChangeViewTypeAsync(_currentViewType,
                               param == _contentViewParams.end() ? nullptr : param->second, token);
}

bool KaraokeSubViewPanel::TryDeleteCurrentViewHistory() {
  if (_viewStack.empty() || _viewStack.back() != _currentViewType) return false;
  _viewStack.pop_back();
  _contentViewParams.erase(_currentViewType);
  return true;
}

Task<> KaraokeSubViewPanel::DeactivateAllViewAsync(bool immediate) {
  for (const Ref<KaraokeSubViewBase>& page : _pages) {
    if (!immediate && page->Owner()->IsActiveSelf()) co_await page->OnHideAnimationAsync();
    page->SetActive(false);
  }
}

bool KaraokeSubViewPanel::GoBackWithin() {
  KaraokeSubViewBase* page = GetContentView(_currentViewType);
  if (page && page->GoBackWithin()) return true;
  // While a change runs the key counts as used, so that it doesn't close what lies around the
  // pages.
  if (_viewStack.size() < 2) return _isChangingView;
  BackViewTypeAsync(LifeToken()).Forget();
  return true;
}

}  // namespace Zorvan
