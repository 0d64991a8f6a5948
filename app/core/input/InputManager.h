#pragma once

#include "app/core/input/ZorvanInputAction.h"
#include "engine/core/Component.h"

namespace Zorvan {

// Hands on what the player does, for as long as it is enabled.
class InputManager : public Component {
 public:
  // Each component from -1 to 1, zero when the stick or the keys are let go.
  Stream<InputContext>& OnMoveInputObservable() { return _inputAction.Player.Move.OnChanged(); }
  // Turning the view: by a stick or by the mouse with its button held.
  Stream<InputContext>& OnLookInputObservable() { return _inputAction.Player.Look.OnChanged(); }
  // The screen position where a finger has stayed down.
  Stream<Vector2>& OnLongClickedObservable() { return _onLongClicked; }
  // Off: all fingers act as one pointer on the canvases.
  void SetEnableMultiTouch(bool enableMultiTouch);

  ZorvanInputAction& Actions() { return _inputAction; }

 protected:
  void OnCreate() override;
  void OnEachFrame() override { _inputAction.Update(); }
  void OnEnabled() override { _inputAction.Enable(); }
  void OnDisabled() override { _inputAction.Disable(); }

 private:
  ZorvanInputAction _inputAction;
  Subject<Vector2> _onLongClicked;
};

}  // namespace Zorvan
