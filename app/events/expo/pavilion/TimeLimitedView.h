#pragma once

#include <vector>

#include "app/events/expo/pavilion/InteractableView.h"

namespace Zorvan {

struct TimeLimitedViewSettings {
  Ref<InteractableView> View;
  float ViewLimitTime = 2;
};

// Shows its pages one after another, each for its own time, and closes by itself.
class TimeLimitedView : public InteractableView {
 public:
  std::vector<TimeLimitedViewSettings> ViewSettings;

  void OpenView() override;
  void CloseView() override;

 protected:
  void OnCreate() override { CloseView(); }
  void OnEachFrame() override;

 private:
  void ActivateView(const TimeLimitedViewSettings& page);
  void DeactivateViews();
  bool IsPageOver() const;

  double _openedTime = 0;
  int _currentViewIndex = 0;
  bool _opened = false;
};

}  // namespace Zorvan
