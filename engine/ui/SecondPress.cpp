#include "engine/ui/SecondPress.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/TakesBack.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

namespace {

SceneObject* ClickedAt(SceneObject* over) {
  return EventSystem::FindHandler<IPointerClickHandler>(over);
}

SceneObject* TakerAt(SceneObject* over) {
  SceneObject* clicked = ClickedAt(over);
  return clicked ? clicked : EventSystem::FindHandler<IPointerDownHandler>(over);
}

// The dialog, screen or panel that it is on, or the place where it stands.
SceneObject* FormOf(SceneObject* object) {
  SceneObject* form = nullptr;
  for (; object && object->Parent(); object = object->Parent()) {
    if (object->Parent()->Get<Canvas>()) form = object;
  }
  return form ? form : object;
}

// As a picture does, or the ground of a dialog.
bool TakesNothing(SceneObject* over) {
  return over && !TakerAt(over) && !EventSystem::FindHandler<IDragHandler>(over);
}

// Also under something else.
bool LiesAt(Vector2 place, const SceneObject& object) {
  return std::ranges::any_of(EventSystem::Current().ObjectsAt(place), [&](const SceneObject* hit) {
    return hit == &object || hit->IsBelow(&object);
  });
}

}  // namespace

bool SecondPress::IsStray(const PointerEvent& press) {
  if (IsTakenBack(press)) {
    _time = press.PressTime;
    return true;
  }
  constexpr bool Meant = false, Stray = true;
  struct Case {
    bool (SecondPress::*Holds)(const PointerEvent&) const;
    bool Meaning;
  };
  // What has happened since the first press. The topmost that holds counts.
  static constexpr Case Cases[] = {
      // Nothing: this one comes later or elsewhere, or after a drag.
      {&SecondPress::IsApart, Meant},
      // What took the first has closed, and bares what lay behind it, or the world.
      {&SecondPress::HasClosed, Stray},
      // A small control was missed, and is pressed now.
      {&SecondPress::IsUnchanged, Meant},
      // Something else has come to its place: a list that opens over its own button, the row around
      // one that bounces, the next tab when the first has gone to the middle, or the ground when a
      // field has moved up from below the keyboard.
      {&SecondPress::IsReplaced, Stray},
      // A dialog has opened.
      {&SecondPress::HasOpened, Stray}};
  const auto* happened =
      std::ranges::find_if(Cases, [&](const Case& one) { return (this->*one.Holds)(press); });
  const bool isStray = happened != std::end(Cases) && happened->Meaning == Stray;
  // The button comes back when it has bounced, and from below a cover that takes nothing, as while
  // the city answers.
  const bool comesBack = !IsApart(press) && _taker && _taker->IsActive() &&
                         (TakesNothing(press.Over) || IsLetThrough(press));
  if (!comesBack) {
    Remember(press);
    _wasStray = isStray;
  }
  _time = press.PressTime;
  return isStray;
}

void SecondPress::Remember(const PointerEvent& press) {
  _place = press.Position;
  _taker = TakerAt(press.Over);
  _hadTaker = _taker != nullptr;
  _forms = {FormOf(press.Over)};
  if (!TakesNothing(press.Over)) return;
  for (SceneObject* behind : EventSystem::Current().ObjectsAt(_place)) {
    _forms.emplace_back(FormOf(behind));
  }
  _forms.emplace_back(nullptr);
}

bool SecondPress::IsApart(const PointerEvent& press) const {
  // A mouse stays where it is, a finger comes back somewhere beside.
  const float near = press.Finger == Input::MouseFinger ? 1 : 3;
  return !IsSoonAfter(_time) ||
         (press.Position - _place).Length() >= near * EventSystem::Current().DragWay();
}

bool SecondPress::IsSoonAfter(double time) {
  // A press is known by its frame, and may have come as long before as that took.
  const Clock& clock = App::Current().Time();
  return clock.UnscaledTime() - time - clock.UnscaledDelta() < EventSystem::DoubleClickSeconds;
}

bool SecondPress::WouldTakeBack(const SceneObject& taker) {
  return taker.Get<Toggle>() || taker.Get<TakesBack>();
}

bool SecondPress::IsTakenBack(const PointerEvent& press) const {
  const SceneObject* taker = TakerAt(press.Over);
  return taker && taker == _taker && !_wasStray && !IsApart(press) && WouldTakeBack(*taker);
}

bool SecondPress::HasClosed(const PointerEvent&) const {
  return _hadTaker && !(_taker && _taker->IsActive());
}

// Where the first went, it would go again.
bool SecondPress::IsUnchanged(const PointerEvent&) const {
  SceneObject* over = EventSystem::Current().ObjectAt(_place);
  return _taker == TakerAt(over) && _forms.front() == FormOf(over);
}

// The button takes nothing while it bounces, and the row around it may do so.
bool SecondPress::IsLetThrough(const PointerEvent& press) const {
  const SceneObject* clicked = ClickedAt(press.Over);
  if (!_taker || !press.Over) return false;
  return clicked ? _taker->IsBelow(clicked) : press.Over == _taker || press.Over->IsBelow(_taker);
}

bool SecondPress::IsReplaced(const PointerEvent& press) const {
  const SceneObject* taker = TakerAt(press.Over);
  return _taker && taker != _taker &&
         (taker == TakerAt(EventSystem::Current().ObjectAt(_place)) ||
          LiesAt(press.Position, *_taker));
}

bool SecondPress::HasOpened(const PointerEvent& press) const {
  const SceneObject* form = FormOf(press.Over);
  return std::ranges::none_of(_forms, [&](const auto& known) { return known.Get() == form; });
}

}  // namespace Zorvan
