/*
 * Adds tap and long press to a toggle: pressing begins _press, the frames advance it, and a
 * release or a cancel ends it, the cancel without a tap.
 */
#include "app/avatar/editor/menus/UIToggle.h"

#include "engine/core/App.h"

namespace Zorvan {

namespace {
constexpr float LongPressIntervalSeconds = 1;
}

void UIToggle::BuildParts() {
  Owner()->GetOrAdd<Graphic>();
}

void UIToggle::FindLook() {
  if (SceneObject* ground = Owner()->FindDescendant("ground"))
    SetTargetGraphic(ground->Get<Graphic>());
  if (SceneObject* mark = Owner()->FindDescendant("mark")) SetMark(mark->Get<Graphic>());
}

void UIToggle::OnPointerDown(PointerEvent& event) {
  Toggle::OnPointerDown(event);
  _press.Begin();
}

void UIToggle::OnEachFrame() {
  if (_press.Advance(App::Current().Time().Delta(), LongPressIntervalSeconds) && OnLongTap) {
    OnLongTap();
  }
}

void UIToggle::OnPointerUp(PointerEvent& event) {
  // Asked before End, while the press is still open; a release during a drag is no tap.
  const bool isTap = _press.IsTap() && !event.IsDragging;
  _press.End();
  if (isTap && OnTap) OnTap();
}

}  // namespace Zorvan
