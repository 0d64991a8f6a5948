/*
 * Works out how a control looks from its own flag, the canvas groups above it and the event
 * system. UpdateLook compares the result of FindState with the stored state; a change goes to
 * OnStateChanged for the tint and, at the start or end of a press, to a scale tween. OnPointerDown
 * just selects, so the new look waits for the next UpdateLook.
 */
#include "engine/ui/Selectable.h"

#include "engine/core/SceneObject.h"
#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

const Color& StateColors::Of(SelectionState state) const {
  switch (state) {
    case SelectionState::Highlighted:
      return Highlighted;
    case SelectionState::Pressed:
      return Pressed;
    case SelectionState::Selected:
      return Selected;
    case SelectionState::Disabled:
      return Disabled;
    default:
      return Normal;
  }
}

bool Selectable::Reacts() const {
  if (!_interactable) return false;
  // Starts at the control's own object. A group that ignores its parents ends the walk, but its
  // own Interactable is checked first.
  for (const SceneObject* object = Owner(); object; object = object->Parent()) {
    const auto* rect = object->Get<RectTransform>();
    const CanvasGroup* group = rect ? rect->Parts().Group : nullptr;
    if (!group || !group->IsEnabled()) continue;
    if (!group->Interactable) return false;
    if (group->IgnoresParents) break;
  }
  return true;
}

Graphic* Selectable::TargetGraphic() const {
  return _target ? _target.Get() : RectTransform::Of(Owner())->Parts().Graphic;
}

void Selectable::Select() {
  EventSystem::Current().SetSelected(Owner());
}

void Selectable::OnPointerDown(PointerEvent& event) {
  if (Reacts()) Select();
}

SelectionState Selectable::FindState() const {
  const EventSystem& events = EventSystem::Current();
  const bool isUnderPointer = events.IsHovered(Owner());
  if (!Reacts()) return SelectionState::Disabled;
  // A press held while the pointer slides off falls through to Selected or Normal.
  if (isUnderPointer && events.IsPressed(Owner())) return SelectionState::Pressed;
  if (isUnderPointer && Input::Current().HasMouse()) return SelectionState::Highlighted;
  return events.Selected() == Owner() ? SelectionState::Selected : SelectionState::Normal;
}

void Selectable::UpdateLook() {
  const SelectionState state = FindState();
  // _hasLook lets the first call through even though _state already starts as Normal; otherwise
  // the first tint would never be set.
  if (state == _state && _hasLook) return;
  const bool atOnce = !std::exchange(_hasLook, true);
  const bool wasPressed = std::exchange(_state, state) == SelectionState::Pressed;
  OnStateChanged(state, atOnce);

  const bool isPressed = state == SelectionState::Pressed;
  if (!GivesWay || isPressed == wasPressed) return;
  const Theme& theme = Theme::Current();
  auto* rect = RectTransform::Of(Owner());
  _giving.Stop();
  // Starts from the scale shown now: let go at 0.98, it grows from 0.98 to 1 without a jump.
  _giving = Animate(this, rect->ShownScale, isPressed ? theme.PressScale : 1.f, theme.PressSeconds,
                    [rect](float scale) { rect->ShownScale = scale; },
                    {.Ease = Ease::OutQuad, .Clock = TimeKind::Unscaled});
}

void Selectable::OnStateChanged(SelectionState state, bool atOnce) {
  Graphic* target = TargetGraphic();
  if (!target) return;
  if (atOnce) {
    target->SetTint(Colors.Of(state));
  } else {
    target->FadeTint(Colors.Of(state), Colors.FadeSeconds);
  }
}

}  // namespace Zorvan
