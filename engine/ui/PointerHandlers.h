#pragma once

#include <vector>

#include "engine/graphics/Vector2.h"

namespace Zorvan {

class SceneObject;
struct TypingEvent;

// One finger's, or the mouse's, part in what happens; positions are screen pixels, y up.
struct PointerEvent {
  int Finger = 0;
  Vector2 Position;
  Vector2 PressPosition;
  Vector2 Delta;         // since the frame before
  Vector2 Scroll;        // notches of the wheel
  double PressTime = 0;  // unscaled
  bool IsDragging = false;
  SceneObject* Pressed = nullptr;  // the object whose handler took the press
  SceneObject* Over = nullptr;     // the topmost object under the pointer
};

// A component that wants pointer events derives from what it wants. An event goes to the topmost
// graphic under the pointer; its object's handlers take it, or else those of the next one above.
// Disabled components get none.
// On release the order is: up, click, end of drag.
struct IPointerDownHandler {
  virtual void OnPointerDown(PointerEvent& event) = 0;
};
struct IPointerUpHandler {
  virtual void OnPointerUp(PointerEvent& event) = 0;
};
struct IPointerClickHandler {
  virtual void OnPointerClick(PointerEvent& event) = 0;
};
// Sent to every object from the one under the pointer upwards.
struct IPointerEnterHandler {
  virtual void OnPointerEnter(PointerEvent& event) = 0;
};
struct IPointerExitHandler {
  virtual void OnPointerExit(PointerEvent& event) = 0;
};
// A drag belongs to the nearest object that takes OnDrag.
struct IBeginDragHandler {
  virtual void OnBeginDrag(PointerEvent& event) = 0;
};
struct IDragHandler {
  // A press that may become a drag.
  virtual void OnDragPossible(PointerEvent& event) {}
  virtual void OnDrag(PointerEvent& event) = 0;
};
struct IEndDragHandler {
  virtual void OnEndDrag(PointerEvent& event) = 0;
};
struct IScrollHandler {
  virtual void OnScroll(PointerEvent& event) = 0;
};
// The app-wide selection came to or left this object.
struct ISelectHandler {
  virtual void OnSelect() = 0;
};
struct IDeselectHandler {
  virtual void OnDeselect() = 0;
};
// What was typed in this frame, for the selected object.
struct ITypingHandler {
  virtual void OnTyping(const std::vector<TypingEvent>& typing) = 0;
};

}  // namespace Zorvan
