/*
 * Once a frame, in the input phase, this turns touches, the mouse, the wheel and typing into calls
 * on the handlers of scene objects. Pointers whose finger is gone or whose target was lost are
 * cancelled first; then each touch runs through Press, Move and Release. A pointer remembers
 * between frames what took the press, what would take the click and what can be dragged. Handlers
 * may hide objects or change the selection while they run, so state is updated before they are
 * called and targets are held as Refs.
 */
#include "engine/ui/EventSystem.h"

#include <algorithm>

#include "engine/core/AppStatic.h"
#include "engine/input/Input.h"
#include "engine/render/WorldCanvas.h"
#include "engine/ui/CanvasList.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/IMouseDragHandler.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/Selectable.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

// Walks from the back, since the last item lies on top and hits are wanted topmost first. The clip
// is tested in the canvas's own coordinates, the area in the item's, and an item whose placement
// cannot be inverted is never hit.
void AddHits(const std::vector<CanvasItem>& items, Vector2 point, std::vector<SceneObject*>& hits) {
  for (auto item = items.rbegin(); item != items.rend(); ++item) {
    Vector2 local;
    if (!item->Clip.Contains(point) || !item->Place.Invert(point, local)) continue;
    if (item->Area.Contains(local) && item->Graphic->IsHit(local)) {
      hits.push_back(item->Graphic->Owner());
    }
  }
}

// A hit on a child counts too, as a label on a button, because the search for a click handler
// climbs from the topmost object. A nearer click handler in between takes the click instead.
bool TakesClickAt(Vector2 point, const SceneObject* pressed) {
  SceneObject* top = EventSystem::Current().ObjectAt(point, pressed);
  return EventSystem::FindHandler<IPointerClickHandler>(top) == pressed;
}

// What was pressed may move on under a finger that stays, as in a dialog that opens. Then it still
// takes the click, unless something has come to lie over it.
bool LiesOpen(const SceneObject* pressed) {
  // Without a rectangle there is no middle to test, so only the place of the release counts.
  const auto* rect = pressed->Get<RectTransform>();
  return rect && TakesClickAt(rect->ToScreen(rect->LocalRect().Center()), pressed);
}

// Neither the place where it was pressed nor its middle reaches it any more. The finger itself may
// have gone on over something else.
bool IsCovered(const SceneObject& pressed, Vector2 place) {
  // Looser than the test for a click: anything below the pressed object in the tree counts as
  // reaching it, even if it has a click handler of its own. Either the pressed place or the middle
  // is enough.
  const auto* rect = pressed.Get<RectTransform>();
  const auto reaches = [&](Vector2 point) {
    const SceneObject* top = EventSystem::Current().ObjectAt(point, &pressed);
    return top && (top == &pressed || top->IsBelow(&pressed));
  };
  return !reaches(place) && !(rect && reaches(rect->ToScreen(rect->LocalRect().Center())));
}

// An object without a Selectable has nothing that could switch it off, so it counts as reacting.
bool Reacts(const SceneObject& object) {
  const auto* control = object.Get<Selectable>();
  return !control || control->Reacts();
}

// For a finger, objects that only the mouse may drag are passed over and the search goes on from
// their parent. So a finger on such an object inside a list drags the list, while the mouse drags
// the object itself.
SceneObject* FindDragged(SceneObject* over, int finger) {
  SceneObject* object = EventSystem::FindHandler<IDragHandler>(over);
  while (object && finger != Input::MouseFinger && object->Get<IMouseDragHandler>()) {
    object = EventSystem::FindHandler<IDragHandler>(object->Parent());
  }
  return object;
}

// Compares what the refs point to now, so a null target matches a ref that is empty.
template <class T>
bool Contains(const std::vector<Ref<T>>& refs, const T* target) {
  return std::ranges::any_of(refs, [&](const Ref<T>& ref) { return ref.Get() == target; });
}

// Those that must learn when a press or a drag ends without a release.
std::vector<Ref<Component>> HoldersOn(const std::vector<Ref<SceneObject>>& objects) {
  // Press and drag often fall on the same object, so duplicates are dropped and each component is
  // told once. Cancel relies on all of these being an IPointerCancelHandler.
  std::vector<Ref<Component>> holders;
  for (const Ref<SceneObject>& object : objects) {
    if (!object) continue;
    for (Component* component : object->Components()) {
      if (!component->IsActiveAndEnabled() || Contains(holders, component)) continue;
      if (dynamic_cast<IPointerCancelHandler*>(component)) holders.emplace_back(component);
    }
  }
  return holders;
}

}  // namespace

EventSystem& EventSystem::Current() {
  static AppStatic<EventSystem> events;
  return *events;
}

// Input is fetched first, only so that it exists before Process can run.
EventSystem::EventSystem() {
  Input::Current();
  App::Current().OnPhase(FramePhase::Input, [this] { Process(); });
  // What a finger did before the turn means something else after it.
  Screen::Current().OnChanged().Subscribe([wasWide = Screen::Current().IsLandscape()]() mutable {
    // Only a change between wide and tall resets the input; resizing within the same orientation
    // leaves running presses alone.
    const bool isWide = Screen::Current().IsLandscape();
    if (std::exchange(wasWide, isWide) != isWide) Input::Current().Reset();
  });
}

// Also hidden and disabled ones must learn that they are no longer selected.
void EventSystem::SetSelected(SceneObject* object) {
  // The new selection is stored before anyone is told, so a handler that asks already sees it and
  // may itself select something else. The component list is copied because a handler may change
  // it.
  if (_selected == object) return;
  const Ref<SceneObject> old = std::exchange(_selected, Ref<SceneObject>(object));
  if (old) {
    const std::vector<Component*> components = old->Components();
    for (Component* component : components) {
      if (auto* handler = dynamic_cast<IDeselectHandler*>(component)) handler->OnDeselect();
    }
  }
  // Who was deselected may have chosen another one.
  if (object && _selected == object) Send(object, &ISelectHandler::OnSelect);
}

// Canvases on the screen come before those in the world. A hit on a world canvas brings its own
// point, since the screen point means nothing in its plane.
std::vector<SceneObject*> EventSystem::ObjectsAt(Vector2 point, const SceneObject* pressed) const {
  std::vector<SceneObject*> objects;
  AddHits(CanvasList::Current().TouchedItems(pressed), point, objects);
  for (const WorldCanvas::Hit& hit : WorldCanvas::TouchedAt(point)) {
    AddHits(CanvasList::TouchedItemsOf(hit.Rect), hit.Point, objects);
  }
  return objects;
}

SceneObject* EventSystem::ObjectAt(Vector2 point, const SceneObject* pressed) const {
  const std::vector<SceneObject*> objects = ObjectsAt(point, pressed);
  return objects.empty() ? nullptr : objects.front();
}

// Measured by the shorter side, so turning the device changes nothing: with a threshold of 20, a
// screen of 720 by 1280 gives about 13.3 pixels.
float EventSystem::DragWay() const {
  const Screen& screen = Screen::Current();
  return DragThreshold * std::min(screen.Width(), screen.Height()) / 1080;
}

// True only while the finger is down. A stray press counts as well, so the world behind does not
// get it.
bool EventSystem::IsOverUi(int finger) const {
  return std::ranges::any_of(_pointers, [&](const auto& pointer) {
    return pointer->Event.Finger == finger && pointer->IsDown && pointer->IsOverUi;
  });
}

// The check for an empty Down keeps a null object from matching a pointer that pressed nothing.
bool EventSystem::IsPressed(const SceneObject* object) const {
  return std::ranges::any_of(_pointers, [&](const auto& pointer) {
    return pointer->IsDown && pointer->Down && pointer->Down.Get() == object;
  });
}

// Hovered holds the whole chain of parents, so a panel counts as hovered while the pointer is over
// its button.
bool EventSystem::IsHovered(const SceneObject* object) const {
  return std::ranges::any_of(_pointers, [&](const auto& pointer) {
    return std::ranges::any_of(pointer->Hovered,
                               [&](const auto& hovered) { return hovered.Get() == object; });
  });
}

// The chain begins with the innermost object, so the front is what lies directly under the mouse.
SceneObject* EventSystem::Hovered() const {
  for (const auto& pointer : _pointers) {
    if (pointer->Event.Finger != Input::MouseFinger || pointer->Hovered.empty()) continue;
    return pointer->Hovered.front().Get();
  }
  return nullptr;
}

// Touches are cleared when the system is off, which makes the loop below cancel every press still
// held. Only after that may it return, or a press would stay down until the system is switched on
// again.
void EventSystem::Process() {
  const Input& input = Input::Current();
  std::vector<Touch> touches = input.Touches();
  if (!IsEnabled) touches.clear();
  if (!IsMultiTouch && touches.size() > 1) touches.erase(touches.begin() + 1, touches.end());
  for (const auto& pointer : _pointers) {
    const bool isThere = std::ranges::any_of(
        touches, [&](const Touch& touch) { return touch.Finger == pointer->Event.Finger; });
    isThere ? CancelLost(*pointer) : Release(*pointer, true);
  }
  if (!IsEnabled) return;
  // Done before typing is handed out, so a hidden object does not stay selected.
  if (_selected && !_selected->IsActive()) SetSelected(nullptr);

  for (const Touch& touch : touches) Process(touch);
  if (input.HasMouse() && touches.empty()) FollowMouse();
  if (input.Scroll() != Vector2()) Scroll();
  if (!input.Typing().empty()) Type();
}

// Under a mouse that rests a list may scroll or a dialog open.
void EventSystem::FollowMouse() {
  constexpr double LookSeconds = 0.1;
  Pointer& mouse = PointerOf(Input::MouseFinger);
  const Vector2 place = Input::Current().PointerPosition();
  const double now = App::Current().Time().UnscaledTime();
  // A mouse that moved is followed at once; one that rests is looked at again only every 0.1
  // seconds, which saves a hit test in the frames between.
  if (mouse.Event.Position == place && now - _mouseFollowedAt < LookSeconds) return;
  _mouseFollowedAt = now;
  mouse.Event.Position = place;
  Hover(mouse, ObjectAt(place));
}

// The tab key within a row of events sends the rest of them elsewhere.
void EventSystem::Type() {
  // With "a", Tab, "b" in one frame, "a" goes to the old selection before the tab is handled, and
  // "b" to whatever is selected afterwards.
  std::vector<TypingEvent> typed;
  const auto send = [&] {
    if (typed.empty()) return;
    Send<ITypingHandler, const std::vector<TypingEvent>&>(_selected, &ITypingHandler::OnTyping,
                                                          std::exchange(typed, {}));
  };
  // A copy, so the loop does not depend on the input's own list while handlers run.
  const std::vector<TypingEvent> events = Input::Current().Typing();
  for (const TypingEvent& event : events) {
    if (event.What == TypingEvent::Kind::Key && event.Key == Key::Tab) send();
    if (!_keyboardFocus.Handle(event)) typed.push_back(event);
  }
  send();
}

// Pointers are kept after release and used again for the same finger number. Each is allocated on
// its own, so references to it stay valid when the vector grows.
EventSystem::Pointer& EventSystem::PointerOf(int finger) {
  const auto known = std::ranges::find_if(
      _pointers, [&](const auto& pointer) { return pointer->Event.Finger == finger; });
  if (known != _pointers.end()) return **known;
  _pointers.push_back(std::make_unique<Pointer>());
  _pointers.back()->Event.Finger = finger;
  return *_pointers.back();
}

void EventSystem::Process(const Touch& touch) {
  Pointer& pointer = PointerOf(touch.Finger);
  pointer.Event.Position = touch.Position;
  pointer.Event.Delta = touch.Delta;
  switch (touch.Phase) {
    case TouchPhase::Began:
      Press(pointer);
      break;
    case TouchPhase::Moved:
      Move(pointer);
      break;
    case TouchPhase::Ended:
      // The last movement still belongs to the drag.
      if (touch.Delta != Vector2()) Move(pointer);
      Release(pointer, false);
      break;
    case TouchPhase::Canceled:
      Release(pointer, true);
      break;
    default:
      break;
  }
}

// The event is filled and all targets are chosen before the press is sent. A stray press takes
// neither press nor click and leaves the selection alone, but it can still start a drag.
void EventSystem::Press(Pointer& pointer) {
  PointerEvent& event = pointer.Event;
  SceneObject* over = ObjectAt(event.Position);
  event.PressPosition = event.Position;
  event.PressTime = App::Current().Time().UnscaledTime();
  event.IsDragging = false;
  event.Over = over;
  const bool isStray = pointer.Second.IsStray(event);
  pointer.IsDown = true;
  pointer.IsOverUi = over || isStray;
  pointer.CanClick = true;
  Hover(pointer, over);

  _keyboardFocus.End();
  // Pressing anything else takes the selection away.
  if (!isStray && _selected && (!over || (over != _selected && !over->IsBelow(_selected)))) {
    SetSelected(nullptr);
  }
  pointer.Drag = FindDragged(over, event.Finger);
  pointer.Click = isStray ? nullptr : FindHandler<IPointerClickHandler>(over);
  pointer.Down = isStray ? nullptr : FindHandler<IPointerDownHandler>(over);
  // An object that only handles clicks still counts as pressed, so IsPressed and the check for
  // lost targets cover it.
  if (!pointer.Down) pointer.Down = pointer.Click;
  event.Pressed = pointer.Down;
  // Remembered so that only a control that stops reacting during the press loses it, not one that
  // did not react to begin with.
  pointer.HasReacted = pointer.Down && Reacts(*pointer.Down);
  // Gathered before the handlers run: a component that gets disabled by the press itself must
  // still learn of the cancel.
  pointer.Holders = HoldersOn({pointer.Down, pointer.Drag});
  Send(pointer.Down, &IPointerDownHandler::OnPointerDown, event);
  Send(pointer.Drag, &IDragHandler::OnDragPossible, event);
}

// Hovering follows every movement, but drag events wait until the finger has gone DragWay from
// where it came down. From then on each movement is sent, even if the finger returns.
void EventSystem::Move(Pointer& pointer) {
  PointerEvent& event = pointer.Event;
  if (!pointer.IsDown) return;
  SceneObject* over = ObjectAt(event.Position, pointer.Down);
  event.Over = over;
  Hover(pointer, over);

  if (!event.IsDragging) {
    if ((event.Position - event.PressPosition).Length() < DragWay()) return;
    // A finger that has moved so far does not tap, whether or not there is anything to drag.
    pointer.CanClick = false;
    pointer.Second.Forget();
    if (!pointer.Drag) return;
    event.IsDragging = true;
    // The finger turned out to drag something else than what it had pressed.
    if (pointer.Down != pointer.Drag) {
      // Down and the holders are changed before the call, so what was pressed gets its release
      // here and no cancel later.
      const Ref<SceneObject> pressed = std::exchange(pointer.Down, nullptr);
      pointer.Holders = HoldersOn({pointer.Drag});
      Send(pressed, &IPointerUpHandler::OnPointerUp, event);
    }
    Send(pointer.Drag, &IBeginDragHandler::OnBeginDrag, event);
  }
  Send(pointer.Drag, &IDragHandler::OnDrag, event);
}

// Everything is decided and the pointer emptied before handlers run, so they already find it
// released. Since a drag clears CanClick, a release brings either a click or the end of a drag,
// never both.
void EventSystem::Release(Pointer& pointer, bool isCanceled) {
  PointerEvent& event = pointer.Event;
  if (!pointer.IsDown) return;
  event.Over = ObjectAt(event.Position);
  // The targets are passed as copies, because Cancel empties the pointer's own. After that nothing
  // is left to get a release, a click or the end of a drag.
  if (isCanceled) Cancel(pointer, {pointer.Down, pointer.Click, pointer.Drag});
  const bool clicks = pointer.CanClick && pointer.Click &&
                      (TakesClickAt(event.Position, pointer.Click) || LiesOpen(pointer.Click));
  const Ref<SceneObject> click = clicks ? pointer.Click : nullptr;
  const Ref<SceneObject> drag = std::exchange(pointer.Drag, nullptr);
  const Ref<SceneObject> pressed = std::exchange(pointer.Down, nullptr);
  pointer.Holders.clear();
  pointer.IsDown = false;

  Send(pressed, &IPointerUpHandler::OnPointerUp, event);
  Send(click, &IPointerClickHandler::OnPointerClick, event);
  // IsDragging stays true until OnEndDrag has run, so the handler can still read it from the
  // event.
  if (event.IsDragging) {
    Send(drag, &IEndDragHandler::OnEndDrag, event);
  }
  event.IsDragging = false;
  event.Pressed = nullptr;
  // A lifted finger is nowhere and leaves all it hovered; the mouse stays where it is.
  const bool staysThere = event.Finger == Input::MouseFinger && Input::Current().HasMouse();
  if (!staysThere) Hover(pointer, nullptr);
}

// A drag goes on under what covers it, as it does beyond the edges of its object.
bool EventSystem::IsLost(const Pointer& pointer, const SceneObject& object) {
  if (!object.IsActive()) return true;
  if (pointer.Down == &object && pointer.HasReacted && !Reacts(object)) return true;
  // Tested where the press began, not where the finger is now, so slipping off a button does not
  // lose it.
  return !pointer.Event.IsDragging && IsCovered(object, pointer.Event.PressPosition);
}

void EventSystem::CancelLost(Pointer& pointer) {
  if (!pointer.IsDown) return;
  std::vector<Ref<SceneObject>> lost;
  for (const Ref<SceneObject>& object : {pointer.Down, pointer.Click, pointer.Drag}) {
    if (object && !Contains(lost, object.Get()) && IsLost(pointer, *object)) lost.push_back(object);
  }
  // A disabled component makes its whole object count as lost, even if the object itself is still
  // active.
  for (const Ref<Component>& holder : pointer.Holders) {
    if (holder && !holder->IsActiveAndEnabled()) lost.emplace_back(holder->Owner());
  }
  if (!lost.empty()) Cancel(pointer, lost);
}

// Hidden and disabled components learn it too.
void EventSystem::Cancel(Pointer& pointer, const std::vector<Ref<SceneObject>>& lost) {
  // Only lost targets are dropped. If a pressed button in a list is hidden, the list can still be
  // dragged by the same finger.
  for (Ref<SceneObject>* object : {&pointer.Down, &pointer.Click, &pointer.Drag}) {
    if (Contains(lost, object->Get())) *object = nullptr;
  }
  // The list is taken out first and those not concerned are put back, so no holder is told twice.
  for (const Ref<Component>& holder : std::exchange(pointer.Holders, {})) {
    if (!holder) continue;
    if (!Contains(lost, holder->Owner())) {
      pointer.Holders.push_back(holder);
      continue;
    }
    auto* handler = dynamic_cast<IPointerCancelHandler*>(holder.Get());
    // Called directly, because Send passes over whatever is hidden or disabled.
    RunGuarded([&] { handler->OnPointerCanceled(pointer.Event); });
  }
}

// Compares the old and new chains of parents. Moving from one button to its neighbour in a panel
// sends an exit to the first and an enter to the second, while the panel hears nothing. Objects
// hidden meanwhile get no exit, since Send skips them.
void EventSystem::Hover(Pointer& pointer, SceneObject* over) {
  std::vector<Ref<SceneObject>> now;
  for (SceneObject* object = over; object; object = object->Parent()) now.emplace_back(object);
  const std::vector<Ref<SceneObject>> before = std::exchange(pointer.Hovered, now);
  for (const Ref<SceneObject>& object : before) {
    if (std::ranges::find(now, object) != now.end()) continue;
    Send(object, &IPointerExitHandler::OnPointerExit, pointer.Event);
  }
  for (const Ref<SceneObject>& object : now) {
    if (std::ranges::find(before, object) != before.end()) continue;
    Send(object, &IPointerEnterHandler::OnPointerEnter, pointer.Event);
  }
}

// Uses an event of its own, so scrolling during a press does not disturb the pointer's state. The
// nearest handler at or above the hit object gets it.
void EventSystem::Scroll() {
  const Input& input = Input::Current();
  PointerEvent event;
  event.Position = input.PointerPosition();
  event.Scroll = input.Scroll();
  event.Over = ObjectAt(event.Position);
  Send(FindHandler<IScrollHandler>(event.Over), &IScrollHandler::OnScroll, event);
}

}  // namespace Zorvan
