#pragma once

#include <memory>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/KeyboardFocus.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/SecondPress.h"

namespace Zorvan {

struct Touch;

// Turns fingers into pointer events, once a frame, and knows the app-wide selection.
class EventSystem {
 public:
  EventSystem();
  static EventSystem& Current();

  // How far a finger may slip, on a screen 1080 pixels wide, before it drags instead of clicking.
  float DragThreshold = 20;
  // The same in pixels of this screen.
  float DragWay() const;
  // Between the presses of a double click at most.
  static constexpr double DoubleClickSeconds = 0.4;
  // Off: all fingers together act as one pointer.
  bool IsMultiTouch = true;
  bool IsEnabled = true;

  SceneObject* Selected() const { return _selected; }
  void SetSelected(SceneObject* object);

  // The object of the topmost graphic there that takes touches, or none. Some groups still take
  // those of a finger that has pressed something in them before.
  SceneObject* ObjectAt(Vector2 screenPoint, const SceneObject* pressed = nullptr) const;
  // All of them, the topmost first.
  std::vector<SceneObject*> ObjectsAt(Vector2 screenPoint,
                                      const SceneObject* pressed = nullptr) const;
  // Whether the finger came down on a canvas; else its touch is meant for the world behind.
  bool IsOverUi(int finger) const;
  bool IsPressed(const SceneObject* object) const;
  bool IsHovered(const SceneObject* object) const;
  // What lies under the mouse, or none.
  SceneObject* Hovered() const;

  // Hands an event to all handlers of one object, for example to pass it on.
  template <class THandler, class... TArgs>
  static bool Send(SceneObject* object, void (THandler::*method)(TArgs...),
                   std::type_identity_t<TArgs>... args) {
    bool taken = false;
    if (!object || !object->IsActive()) return false;
    const std::vector<Component*> components = object->Components();
    for (Component* component : components) {
      auto* handler = dynamic_cast<THandler*>(component);
      if (!handler || !component->IsActiveAndEnabled()) continue;
      taken = true;
      RunGuarded([&] { (handler->*method)(args...); });
    }
    return taken;
  }
  // The object itself or the nearest above it that has such a handler.
  template <class THandler>
  static SceneObject* FindHandler(SceneObject* object) {
    for (; object; object = object->Parent()) {
      if (!object->IsActive()) continue;
      for (Component* component : object->Components()) {
        if (component->IsActiveAndEnabled() && dynamic_cast<THandler*>(component)) return object;
      }
    }
    return nullptr;
  }

 private:
  struct Pointer {
    PointerEvent Event;
    Ref<SceneObject> Down;   // took the press
    Ref<SceneObject> Click;  // would take the click
    Ref<SceneObject> Drag;
    // Those on these objects that must learn when it ends without a release.
    std::vector<Ref<Component>> Holders;
    std::vector<Ref<SceneObject>> Hovered;
    bool IsDown = false;
    bool HasReacted = false;  // the control that took the press
    bool IsOverUi = false;
    bool CanClick = false;
    SecondPress Second;
  };

  void Process();
  void Process(const Touch& touch);
  void Press(Pointer& pointer);
  void Move(Pointer& pointer);
  void Release(Pointer& pointer, bool isCanceled);
  static bool IsLost(const Pointer& pointer, const SceneObject& object);
  void CancelLost(Pointer& pointer);
  void Cancel(Pointer& pointer, const std::vector<Ref<SceneObject>>& lost);
  void Hover(Pointer& pointer, SceneObject* over);
  void Scroll();
  void Type();
  Pointer& PointerOf(int finger);
  void FollowMouse();

  std::vector<std::unique_ptr<Pointer>> _pointers;
  Ref<SceneObject> _selected;
  KeyboardFocus _keyboardFocus;
  double _mouseFollowedAt = 0;
};

}  // namespace Zorvan
