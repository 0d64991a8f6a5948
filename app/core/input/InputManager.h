#pragma once

#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

enum class InputPhase { Started, Performed, Canceled };

struct InputContext {
  InputPhase Phase;
  Vector2 Value;
};

// What the player wants to do, whatever it is done with: keys, mouse, fingers or the sticks on the
// screen. It runs for as long as it is enabled.
class InputManager : public Component {
 public:
  // Each component from -1 to 1; the phases tell when a movement begins, changes and ends.
  Stream<InputContext>& OnMoveInputObservable() { return _onMove; }
  // Turning the view: by a stick or by the mouse with its button held.
  Stream<InputContext>& OnLookInputObservable() { return _onLook; }
  // The screen position where a finger has stayed down.
  Stream<Vector2>& OnLongClickedObservable() { return _onLongClicked; }
  // Off: all fingers act as one pointer on the canvases.
  void SetEnableMultiTouch(bool enableMultiTouch);

  // The sticks on the screen report here, zero when they are let go.
  void SetMoveStick(Vector2 value) { _moveStick = value; }
  void SetLookStick(Vector2 value) { _lookStick = value; }

 protected:
  void OnEachFrame() override;
  void OnDisabled() override;

 private:
  void Tell(Subject<InputContext>& stream, Vector2& last, Vector2 value);
  void LookForLongClick();

  Subject<InputContext> _onMove;
  Subject<InputContext> _onLook;
  Subject<Vector2> _onLongClicked;
  Vector2 _moveStick;
  Vector2 _lookStick;
  Vector2 _lastMove;
  Vector2 _lastLook;
  float _holdTime = 0;
  bool _isHeld = false;
};

}  // namespace Zorvan
