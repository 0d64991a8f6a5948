#pragma once

#include "app/ui/views/ViewBase.h"

namespace Zorvan {

// The main screen of a scene. It goes only with the scene; while another screen covers it, it is
// hidden and stays as it is.
class SceneViewBase : public ViewBase {
 public:
  bool IsCachedView() const override { return true; }
  bool CanCloseView() const override { return false; }
  Task<> OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering) override;
};

}  // namespace Zorvan
