#pragma once

#include <vector>

#include "app/ui/panels/UIPanel.h"

namespace Zorvan {

// Pop-up panels of which at most one is open.
class UIPanelGroup {
 public:
  void Add(UIPanel* panel);
  const std::vector<Ref<UIPanel>>& Panels() const { return _panels; }
  // Whether one of them is open.
  Stream<bool>& PanelShowingObservable() { return _panelShowingSubject; }

  // False when none was open.
  bool HideCurrent();
  void HideAll();

 private:
  void OnPanelShown(UIPanel* panel);
  void OnPanelHidden(UIPanel* panel);

  std::vector<Ref<UIPanel>> _panels;
  Ref<UIPanel> _openingPanel;
  Subject<bool> _panelShowingSubject;
  SubscriptionBag _subscriptions;
};

}  // namespace Zorvan
