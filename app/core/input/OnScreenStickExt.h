#pragma once

#include "engine/core/Component.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/PointerHandlers.h"

namespace Zorvan {

enum class StickUse { Move, Look };

// The handle of a stick on the screen; it follows the finger within its range and drives the input
// manager. Whenever it is shown it starts from rest, also when it was hidden in a finger's hand.
class OnScreenStickExt : public Component,
                         public IPointerDownHandler,
                         public IDragHandler,
                         public IPointerUpHandler,
                         public IPointerCancelHandler {
 public:
  explicit OnScreenStickExt(StickUse use = StickUse::Move) : _use(use) {}

  // In canvas units.
  float MovementRange = 50;
  // Back to rest, and out of the finger's hand.
  void Release();

  void OnPointerDown(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override { Release(); }
  void OnPointerCanceled(PointerEvent& event) override { Release(); }

 protected:
  void OnCreate() override;
  void OnEnabled() override { Release(); }
  void OnDisabled() override { Release(); }

 private:
  void Move(Vector2 offset);

  StickUse _use;
  bool _isHeld = false;
  Vector2 _restPosition;
  Vector2 _pressPosition;
};

}  // namespace Zorvan
