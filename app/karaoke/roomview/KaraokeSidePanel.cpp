/*
 * Holds the views of one karaoke room in a sheet that slides in from the side. Showing switches
 * the wanted view on and then moves the sheet. Hiding runs the other way: the sheet leaves, the
 * listeners hear which view it was, and the views go off. BuildContents has to come first, because
 * a type without a view shows nothing.
 */
#include "app/karaoke/roomview/KaraokeSidePanel.h"

#include "app/core/MainSystem.h"
#include "app/realtime/panels/live/LiveChatPanelLayout.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void KaraokeSidePanel::OnCreate() {
  RectTransform& sheet = Sheet();
  _swipeController->TargetPanel = &sheet;
  // The place in the template is the shown one. A sheet 600 wide at X 0 waits hidden at X 680.
  _slideAnimation->Initialize(sheet.AnchoredPosition(),
                              sheet.AnchoredPosition() + Vector2{sheet.Width() + 80, 0});
  LiveChatPanelLayout::KeepClear(sheet);
}

void KaraokeSidePanel::BuildContents(KaraokeRoomKind kind) {
  KaraokeRoomContents::Build(kind, _contentRoot);
  for (KaraokeViewBase* view : _contentRoot->AllInChildren<KaraokeViewBase>(true)) {
    view->SetActive(false);
    _contentViews.insert_or_assign(view->ContentViewType(), view);
  }
}

Task<> KaraokeSidePanel::ShowWithViewTypeAsync(KaraokeContentViewType viewType, CancelToken token) {
  KaraokeViewBase* view = GetContentView(viewType);
  if (!view) co_return;
  view->SetActive(true);
  view->OnShow();
  // Known at once, so that a panel that is sent away while it still comes tells what it showed.
  _currentViewType = viewType;
  co_await ShowAsync(token);
}

void KaraokeSidePanel::OnEnabled() {
  MainSystem::Instance()->AddBackKeyCover(this, &KaraokeSidePanel::OnBackKey);
}

void KaraokeSidePanel::OnBackKey() {
  KaraokeViewBase* view = GetContentView(_currentViewType);
  // A panel that can't be swiped counts as locked: the view may still go back within itself, but
  // the panel stays.
  const bool isLocked = !_swipeController->IsEnabled();
  if ((view && view->GoBackWithin()) || isLocked) return;
  HideAsync(LifeToken()).Forget();
}

Task<> KaraokeSidePanel::ShowInternalAsync(CancelToken token) {
  PlaySe(Se::MenuOpen);
  return _slideAnimation->SlideInAsync(token);
}

Task<> KaraokeSidePanel::HideInternalAsync(CancelToken token) {
  PlaySe(Se::MenuClose);
  return SlideOutAsync(token);
}

Task<> KaraokeSidePanel::ButtonSelectHideInternalAsync(CancelToken token) {
  PlaySe(Se::Popup);
  return SlideOutAsync(token);
}

Task<> KaraokeSidePanel::SlideOutAsync(CancelToken token) {
  co_await _slideAnimation->SlideOutAsync(token);
  // Before DeactivateAllViews, which sets the type to None; after it the listeners would no longer
  // learn what was shown.
  OnKaraokePanelHidden.Invoke(_currentViewType);
  DeactivateAllViews();
}

void KaraokeSidePanel::DeactivateAllViews() {
  for (const auto& [type, view] : _contentViews) {
    if (!view) continue;
    // OnHide comes while the view is still active, and not for views that were off already.
    if (view->Owner()->IsActiveSelf()) view->OnHide();
    view->SetActive(false);
  }
  _currentViewType = KaraokeContentViewType::None;
}

}  // namespace Zorvan
