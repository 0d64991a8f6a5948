/*
 * Collects what the window feeds and turns it into the state of one frame. The touch, key, typing
 * and scroll feeds only queue; BeginFrame, run in the Input phase, moves the queues into the
 * members that the getters read. Touches that can't be shown yet go back into their queue.
 */
#include "engine/input/Input.h"

#include <algorithm>

#include "engine/core/AppStatic.h"

namespace Zorvan {

Input& Input::Current() {
  static AppStatic<Input> input;
  return *input;
}

Input::Input() {
  App::Current().OnPhase(FramePhase::Input, [this] { BeginFrame(); });
}

// Lifted fingers stay in the list for one frame, so its size would count too many.
int Input::FingersDown() const {
  return static_cast<int>(std::ranges::count_if(_touches, &Touch::IsDown));
}

void Input::FeedTouch(int finger, TouchPhase phase, Vector2 position) {
  _fedTouches.push_back({.Finger = finger, .Phase = phase, .Position = position});
}

void Input::FeedPointer(Vector2 position) {
  _hasMouse = true;
  PointAt(MouseFinger, position);
}

void Input::PointAt(int finger, Vector2 position) {
  _pointer = position;
  (finger == MouseFinger ? _mousePosition : _fingerPosition) = position;
}

void Input::FeedScroll(Vector2 notches) {
  _fedScroll += notches;
}

void Input::FeedKey(Key key, bool isDown, bool shift, bool control) {
  // A repeated press of a held key adds a typing event, but no second WentDown, as BeginFrame
  // compares with the state before.
  _fedKeys.emplace_back(key, isDown);
  if (isDown) {
    _fedTyping.push_back(
        {.What = TypingEvent::Kind::Key, .Key = key, .Shift = shift, .Control = control});
  }
}

void Input::FeedText(std::string text) {
  _fedTyping.push_back({.What = TypingEvent::Kind::Text, .Text = std::move(text)});
}

void Input::FeedComposition(std::string text) {
  _fedTyping.push_back({.What = TypingEvent::Kind::Composition, .Text = std::move(text)});
}

void Input::Reset() {
  _fedSticks = {};
  _fedHand.reset();
  // What has come since the last frame is let go too.
  std::vector<Touch> touches = _touches;
  // The loop needs this copy, since FeedTouch adds to _fedTouches. A finger found in both lists
  // may be canceled twice; BeginFrame drops the cancel that comes when the finger is gone.
  touches.insert(touches.end(), _fedTouches.begin(), _fedTouches.end());
  for (const Touch& touch : touches) {
    if (touch.IsDown()) FeedTouch(touch.Finger, TouchPhase::Canceled, touch.Position);
  }
  for (std::size_t key = 0; key < std::size(_keys); ++key) {
    _fedKeys.emplace_back(static_cast<Key>(key), false);
  }
}

void Input::BeginFrame() {
  std::erase_if(_touches, [](const Touch& touch) { return !touch.IsDown(); });
  for (Touch& touch : _touches) {
    touch.Phase = TouchPhase::Stationary;
    touch.Delta = {};
  }

  // A finger shows one change of phase a frame; what comes after it waits for the next.
  std::deque<Touch> later;
  for (const Touch& fed : std::exchange(_fedTouches, {})) {
    const auto isSame = [&](const Touch& touch) { return touch.Finger == fed.Finger; };
    // Once one event of a finger waits, its later ones must too, or they would overtake it. Began,
    // Moved and Ended fed at once take three frames.
    if (std::ranges::any_of(later, isSame)) {
      later.push_back(fed);
      continue;
    }
    const auto touch = std::ranges::find_if(_touches, isSame);
    if (touch == _touches.end()) {
      if (fed.Phase != TouchPhase::Began) continue;
      _touches.push_back(fed);
      _touches.back().StartPosition = fed.Position;
      PointAt(fed.Finger, fed.Position);
      continue;
    }
    // Only moves merge within a frame.
    if (touch->Phase != TouchPhase::Stationary &&
        !(touch->Phase == TouchPhase::Moved && fed.Phase == TouchPhase::Moved)) {
      later.push_back(fed);
      continue;
    }
    if (fed.Phase == TouchPhase::Began) continue;
    // Taken before Position changes, so merged moves add up: 10 to 13 to 18 gives 3 + 5 = 8.
    touch->Delta += fed.Position - touch->Position;
    touch->Position = fed.Position;
    touch->Phase = fed.Phase;
    PointAt(fed.Finger, fed.Position);
  }
  _fedTouches = std::move(later);

  for (KeyState& key : _keys) key.WentDown = key.WentUp = false;
  for (const auto& [key, isDown] : std::exchange(_fedKeys, {})) {
    KeyState& state = _keys[Index(key)];
    // A press and release fed together set both flags and leave IsDown false, so a quick tap isn't
    // lost.
    if (state.IsDown != isDown) (isDown ? state.WentDown : state.WentUp) = true;
    state.IsDown = isDown;
  }
  _typing = std::exchange(_fedTyping, {});
  _scroll = std::exchange(_fedScroll, {});
  _sticks = _fedSticks;
  _hand = _fedHand;

  // Published last, so that subscribers find the whole new frame in place, and from a copy, so
  // that they can't disturb the loop.
  const std::vector<Touch> touches = _touches;
  for (const Touch& touch : touches) {
    if (touch.Phase == TouchPhase::Began) _onFingerDown.Publish(touch.Position);
  }
}

}  // namespace Zorvan
