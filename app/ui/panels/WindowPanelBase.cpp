/*
 * Runs a window's opening and closing. Open and Close raise the event before the motion, then
 * RunAsync awaits DoOpen or DoClose, which subclasses can replace, and raises the event after it.
 * _process holds the current run, so a new one ends the one before. The Immediately pair skips
 * both the motion and the actions.
 */
#include "app/ui/panels/WindowPanelBase.h"

#include "engine/core/Restart.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Wait.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

RectTransform* WindowPanelBase::Window() const {
  SceneObject* window = Owner()->FindChild("Window");
  if (!window) {
    window = CreateUi("Window", Owner());
    RectTransform::Of(window)->Stretch();
  }
  return RectTransform::Of(window);
}

CanvasGroup* WindowPanelBase::Group() const { return Owner()->GetOrAdd<CanvasGroup>(); }

void WindowPanelBase::Open(Action onPrepared, Action onCompleted) {
  // _isOpen turns false as soon as a close begins, so opening during a close goes through.
  if (_isOpen && Owner()->IsActiveSelf()) return;
  OnPreOpen.Invoke();
  Owner()->SetActive(true);
  RunAsync(true, std::move(onPrepared), std::move(onCompleted)).Forget();
}

void WindowPanelBase::Close(Action onPrepared, Action onCompleted) {
  if (!Owner()->IsActiveSelf()) return;
  OnPreClose.Invoke();
  Group()->Interactable = false;
  RunAsync(false, std::move(onPrepared), std::move(onCompleted)).Forget();
}

Task<> WindowPanelBase::RunAsync(bool opens, Action onPrepared, Action onCompleted) {
  _isOpen = opens;
  const CancelToken token = Restart(_process, {LifeToken()});
  if (onPrepared) onPrepared();
  co_await (opens ? DoOpen(token) : DoClose(token));
  if (onCompleted) onCompleted();
  if (opens) {
    Group()->Interactable = true;
    OnOpened.Invoke();
  } else {
    OnClosed.Invoke();
    // Comes last, since switching the owner off runs OnDisabled, which cancels _process.
    Owner()->SetActive(false);
  }
}

// Without an animation the end still comes a frame later, after Open has returned.
Task<> WindowPanelBase::DoOpen(CancelToken token) { co_await NextFrame(token); }

Task<> WindowPanelBase::DoClose(CancelToken token) { co_await NextFrame(token); }

void WindowPanelBase::OpenImmediately() {
  _isOpen = true;
  OnPreOpen.Invoke();
  Owner()->SetActive(true);
  Group()->Interactable = true;
  OnOpened.Invoke();
}

void WindowPanelBase::CloseImmediately() {
  _isOpen = false;
  OnPreClose.Invoke();
  Group()->Interactable = false;
  OnClosed.Invoke();
  Owner()->SetActive(false);
}

}  // namespace Zorvan
