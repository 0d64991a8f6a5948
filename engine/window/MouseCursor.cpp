/*
 * Picks one of three system cursors from the object that the event system reports under the mouse.
 * Wanted walks up from that object to find a text field or something to press, and Follow hands
 * the result to SDL when it differs from the last one.
 */
#include "engine/window/MouseCursor.h"

#include <SDL_mouse.h>

#include <algorithm>
#include <utility>

#include "engine/core/SceneObject.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/IKeyboardStops.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

// What covers everything only waits for a click beside something.
bool FillsScreen(const SceneObject& object) {
  const Screen& screen = Screen::Current();
  const Rect area = object.Get<RectTransform>()->WorldRect();
  // Allows one pixel for rounding: on a screen 1080 wide, 1079 is enough.
  return area.Width >= screen.Width() - 1 && area.Height >= screen.Height() - 1;
}

bool CanPress(SceneObject* object, Vector2 place) {
  // The nearest object with stops or a control decides alone. Between the stops of a list the
  // answer is no, even if a parent could be pressed.
  for (; object; object = object->Parent()) {
    if (auto* stops = object->Get<IKeyboardStops>()) {
      return std::ranges::any_of(stops->KeyboardStops(),
                                 [&](const Rect& stop) { return stop.Contains(place); });
    }
    if (const auto* control = object->Get<Selectable>()) {
      return control->Reacts() && object->Get<IPointerClickHandler>() && !FillsScreen(*object);
    }
  }
  return false;
}

}  // namespace

// The order has to match Shape, whose value is the index into this array.
MouseCursor::MouseCursor()
    : _cursors{SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_ARROW),
               SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_HAND),
               SDL_CreateSystemCursor(SDL_SYSTEM_CURSOR_IBEAM)} {}

MouseCursor::~MouseCursor() {
  for (SDL_Cursor* cursor : _cursors) SDL_FreeCursor(cursor);
}

MouseCursor::Shape MouseCursor::Wanted() {
  SceneObject* over = EventSystem::Current().Hovered();
  if (!over) return Shape::Arrow;
  // Looks through the parents too, so the text inside a field counts as the field. One that does
  // not react gives the arrow, without a search for buttons.
  if (const auto* field = over->GetInParents<InputField>()) {
    return field->Reacts() ? Shape::Beam : Shape::Arrow;
  }
  return CanPress(over, Input::Current().MousePosition()) ? Shape::Hand : Shape::Arrow;
}

void MouseCursor::Follow() {
  // What was taken hold of keeps its shape until it is let go.
  if (!Input::Current().HasMouse() || Input::Current().FingersDown() > 0) return;
  const Shape wanted = Wanted();
  // Stores the new shape and compares the old one in one step.
  if (wanted == std::exchange(_shown, wanted)) return;
  SDL_SetCursor(_cursors[static_cast<std::size_t>(wanted)]);
}

}  // namespace Zorvan
