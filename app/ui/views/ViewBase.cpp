/*
 * Gives views their empty default hooks and the ways to close themselves through the view manager.
 */
#include "app/ui/views/ViewBase.h"

#include "app/ui/views/ViewManager.h"

namespace Zorvan {

Task<> ViewBase::EndViewAsync(CancelToken token) { co_return; }

Task<> ViewBase::OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering) {
  co_return;
}

Task<> ViewBase::CloseViewAsync() {
  if (CanCloseView()) co_await viewManager().CloseAsync(*this);
}

Task<> ViewBase::CloseWhenFreeAsync() {
  co_await viewManager().WaitForChangeAsync(LifeToken());
  // CanCloseView is asked only after the wait, so the answer at that moment counts.
  co_await CloseViewAsync();
}

}  // namespace Zorvan
