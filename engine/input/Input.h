#pragma once

#include <cstdint>
#include <deque>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Stream.h"
#include "engine/graphics/Vector2.h"
#include "engine/math/Quaternion.h"

namespace Zorvan {

enum class TouchPhase { None = 0, Began = 1, Moved = 2, Ended = 3, Canceled = 4, Stationary = 5 };

// A finger on the screen in one frame; positions are screen pixels from the lower left.
struct Touch {
  int Finger = 0;
  TouchPhase Phase = TouchPhase::None;
  Vector2 Position;
  Vector2 Delta;  // since the frame before
  Vector2 StartPosition;

  bool IsDown() const {
    return Phase == TouchPhase::Began || Phase == TouchPhase::Moved ||
           Phase == TouchPhase::Stationary;
  }
};

enum class Key : std::uint8_t {
  None,
  Escape,
  Enter,
  Tab,
  Space,
  Backspace,
  Delete,
  Left,
  Right,
  Up,
  Down,
  Home,
  End,
  PageUp,
  PageDown,
  Shift,
  Control,
  A,
  B,
  C,
  D,
  E,
  F,
  G,
  H,
  I,
  J,
  K,
  L,
  M,
  N,
  O,
  P,
  Q,
  R,
  S,
  T,
  U,
  V,
  W,
  X,
  Y,
  Z,
  Digit0,
  Digit1,
  Digit2,
  Digit3,
  Digit4,
  Digit5,
  Digit6,
  Digit7,
  Digit8,
  Digit9,
  MouseRight,
  MouseMiddle,
  Count
};

// One step of typing. Keys, finished text and text still being composed come in their order.
struct TypingEvent {
  enum class Kind { Key, Text, Composition };

  Kind What = Kind::Key;
  Zorvan::Key Key = Key::None;  // repeats while it is held
  bool Shift = false;
  bool Control = false;
  std::string Text;
};

// Each is at most 1 long; positive is up and right.
struct GamepadSticks {
  Vector2 Left, Right;
  // The cross of four keys.
  Vector2 Pad;
  // Of a plain joystick.
  Vector2 Joystick, Hat;
};

// A controller that is held in the room and knows where it is.
struct HandController {
  Vector2 Stick;
  bool IsTriggerPulled = false;
  Vector3 Position;
  Quaternion Rotation;
};

// What the user's hands do, constant within a frame. The window feeds it, and so do tests: what is
// fed counts from the next frame on. A tap fed at once still takes two frames, so that no phase is
// lost.
class Input {
 public:
  static constexpr int MouseFinger = 0;

  Input();
  static Input& Current();

  // Fingers on the screen, in the order in which they came, and those lifted in this frame.
  const std::vector<Touch>& Touches() const { return _touches; }
  int FingersDown() const;
  // Where the mouse or the last finger is.
  Vector2 PointerPosition() const { return _pointer; }
  Vector2 MousePosition() const { return _mousePosition; }
  Vector2 FingerPosition() const { return _fingerPosition; }
  // A mouse rests somewhere even when nothing is pressed.
  bool HasMouse() const { return _hasMouse; }
  // The wheel's turn in this frame, in notches; positive is up and right.
  Vector2 Scroll() const { return _scroll; }
  const GamepadSticks& Sticks() const { return _sticks; }
  const std::optional<HandController>& Hand() const { return _hand; }
  // The screen position of every finger that comes down.
  Stream<Vector2>& OnFingerDown() { return _onFingerDown; }

  // Escape is also the back key of the phone.
  bool WentDown(Key key) const { return _keys[Index(key)].WentDown; }
  bool WentUp(Key key) const { return _keys[Index(key)].WentUp; }
  bool IsDown(Key key) const { return _keys[Index(key)].IsDown; }
  // Who acts on a press can keep it from all who look at it later in the frame.
  void Take(Key key) { _keys[Index(key)].WentDown = false; }
  const std::vector<TypingEvent>& Typing() const { return _typing; }

  const std::string& Clipboard() const { return _clipboard; }
  void SetClipboard(std::string text) { _clipboard = std::move(text); }

  void FeedTouch(int finger, TouchPhase phase, Vector2 position);
  void FeedPointer(Vector2 position);
  void FeedScroll(Vector2 notches);
  // They stay as they are until they are fed again.
  void FeedSticks(const GamepadSticks& sticks) { _fedSticks = sticks; }
  void FeedHand(std::optional<HandController> hand) { _fedHand = hand; }
  void FeedKey(Key key, bool isDown, bool shift = false, bool control = false);
  void FeedText(std::string text);
  // Replaces the composed text; an empty one ends the composition.
  void FeedComposition(std::string text);
  // Cancels all fingers and lets go of all keys, as when the app loses the screen.
  void Reset();

 private:
  struct KeyState {
    bool IsDown = false;
    bool WentDown = false;
    bool WentUp = false;
  };
  static std::size_t Index(Key key) { return static_cast<std::size_t>(key); }
  void BeginFrame();
  void PointAt(int finger, Vector2 position);

  std::deque<Touch> _fedTouches;
  std::vector<TypingEvent> _fedTyping;
  std::vector<std::pair<Key, bool>> _fedKeys;
  Vector2 _fedScroll;
  GamepadSticks _fedSticks;
  std::optional<HandController> _fedHand;

  std::vector<Touch> _touches;
  std::vector<TypingEvent> _typing;
  KeyState _keys[static_cast<std::size_t>(Key::Count)];
  Vector2 _pointer, _mousePosition, _fingerPosition;
  Vector2 _scroll;
  GamepadSticks _sticks;
  std::optional<HandController> _hand;
  bool _hasMouse = false;
  std::string _clipboard;
  Subject<Vector2> _onFingerDown;
};

}  // namespace Zorvan
