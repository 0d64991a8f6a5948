#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

class PointerClickListener;
class StickMoveController;

// The sticks on the screen.
class OnScreenControls : public Component {
 public:
  // A tap on a stick's area is one on the world behind it.
  void Build(PointerClickListener* worldTaps);

  StickMoveController& MoveStick() const;
  void ResetToDefault();
  void SetEnable(bool isEnabled);

 private:
  Ref<StickMoveController> _moveStick;
};

}  // namespace Zorvan
