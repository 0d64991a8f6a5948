/*
 * Collects touch points together with their mirror images; OnFirstFrame has to set the centre
 * before any touch is mirrored.
 */
#include "app/core/unused/MultiTouchDebugger.h"

#include "engine/window/Screen.h"

namespace Zorvan {

void MultiTouchDebugger::OnFirstFrame() {
  const Vector2 screen(Screen::Current().Width(), Screen::Current().Height());
  _center = screen * Vector2{0.5f, 0.75f};
  if (!DebugCenterPoint) return;
  DebugCenterPoint->Rect()->SetAnchoredPosition({0, screen.Y * 0.25f});
  DebugCenterPoint->SetActive(false);
}

void MultiTouchDebugger::CalcDebugPinchInput(const Touch& touch) {
  _touches.push_back(touch.Position);
  // On a screen of 1000 by 2000 the centre is (500, 1500), so a touch at (400, 1400) is mirrored
  // to (600, 1600).
  _touches.push_back(touch.IsDown() ? _center * 2 - touch.Position : touch.Position);
}

}  // namespace Zorvan
