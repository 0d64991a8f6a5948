/*
 * Turns the screen on a tap and shows the orientation that the next tap leads to. What callers ask
 * of SetInteractable is kept in _isWanted, so it takes effect again once landscape is no longer
 * forced.
 */
#include "app/ui/global/ScreenRotateButton.h"

#include "app/ui/UiTexts.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ScreenRotateButton::OnCreate() {
  RoundControl::OnCreate();
  GlobalUIManager::Current().orientation.Subscribe(this, [this] { UpdateIcon(); });
}

void ScreenRotateButton::SetInteractable(bool isInteractable) {
  _isWanted = isInteractable;
  Follow();
}

void ScreenRotateButton::Follow() {
  const bool canTurn = _isWanted && !GlobalUIManager::IsLandscapeForced();
  // Follow runs each frame, so the look is touched only on a change.
  if (canTurn != IsInteractable()) RoundControl::SetInteractable(canTurn);
}

Task<> ScreenRotateButton::OnClickInternal() {
  // During a turn a tap gives no sound, no second turn and no OnClicked.
  if (GlobalUIManager::Current().IsScreenRotating()) co_return;
  PlaySe(Se::Ok);
  co_await GlobalUIManager::Current().ScreenRotate();
  OnClicked.Invoke();
}

void ScreenRotateButton::UpdateIcon() {
  if (GlobalUIManager::IsScreenLandscape()) {
    SetLook("to-portrait", Texts::ToPortraitText);
  } else {
    SetLook("to-landscape", Texts::ToLandscapeText);
  }
}

}  // namespace Zorvan
