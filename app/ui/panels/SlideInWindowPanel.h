#pragma once

#include "app/ui/panels/WindowPanelBase.h"
#include "engine/math/Curve.h"

namespace Zorvan {

// The window comes in from one side and leaves to another.
class SlideInWindowPanel : public WindowPanelBase {
 public:
  enum class OuterPointType { Up, Down, Left, Right };

  OuterPointType EntryPoint = OuterPointType::Right;
  OuterPointType ExitPoint = OuterPointType::Right;
  double Duration = 0.25;
  Curve EasingCurve = Curve::EaseInOut(0, 0, 1, 1);

 protected:
  Task<> DoOpen(CancelToken token) override;
  Task<> DoClose(CancelToken token) override;

 private:
  Task<> SlideAsync(OuterPointType side, bool comesIn, CancelToken token);
};

}  // namespace Zorvan
