#pragma once

#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// The flap at the top of a roulette: each peg of the wheel that passes pushes it aside.
class RoulettePointer : public Component {
 protected:
  void OnLateFrame() override;

 private:
  float Push() const;

  ELEMENT(SceneObject, _wheel);
  // The first one is half a step from the top while the wheel is not turned.
  TUNED(int, _pegs, 8);
  float _degrees = 0;
};

}  // namespace Zorvan
