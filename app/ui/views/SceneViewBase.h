#pragma once

#include "app/ui/views/ViewBase.h"

namespace Zorvan {

// Base of the scenes' main views. They stay for as long as their scene does, and hide while another
// screen has the focus.
class SceneViewBase : public ViewBase {
 public:
  bool IsCachedView() const override { return true; }
  bool CanCloseView() const override { return false; }
  Task<> OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering) override;
};

}  // namespace Zorvan
