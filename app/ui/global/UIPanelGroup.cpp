/*
 * Keeps at most one of its panels open by following their shown and hidden streams, from which
 * alone _openingPanel is set and cleared; HideCurrent and HideAll only ask panels to hide.
 */
#include "app/ui/global/UIPanelGroup.h"

namespace Zorvan {

void UIPanelGroup::Add(UIPanel* panel) {
  _panels.emplace_back(panel);
  panel->ShownObservable().Subscribe(_subscriptions, [this](UIPanel* one) { OnPanelShown(one); });
  panel->HiddenObservable().Subscribe(_subscriptions, [this](UIPanel* one) { OnPanelHidden(one); });
}

void UIPanelGroup::OnPanelShown(UIPanel* panel) {
  if (_openingPanel == panel) return;
  // Set before the others hide: their reports then no longer match it, so a change from A to B
  // publishes no false in between.
  _openingPanel = panel;
  for (const Ref<UIPanel>& other : _panels) {
    if (other && other != panel) other->HideAsync().Forget();
  }
  _panelShowingSubject.Publish(true);
}

void UIPanelGroup::OnPanelHidden(UIPanel* panel) {
  if (_openingPanel != panel) return;
  _openingPanel = nullptr;
  _panelShowingSubject.Publish(false);
}

bool UIPanelGroup::HideCurrent() {
  if (!_openingPanel) return false;
  _openingPanel->HideAsync().Forget();
  return true;
}

void UIPanelGroup::HideAll() {
  if (!_openingPanel) return;
  for (const Ref<UIPanel>& panel : _panels) {
    if (panel) panel->HideAsync().Forget();
  }
}

}  // namespace Zorvan
