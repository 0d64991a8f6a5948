/*
 * Switches the view's whole object on and off with its focus.
 */
#include "app/core/SceneViewBase.h"

namespace Zorvan {

Task<> SceneViewBase::OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering) {
  Owner()->SetActive(isFocus);
  co_return;
}

}  // namespace Zorvan
