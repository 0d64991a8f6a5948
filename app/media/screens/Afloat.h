#pragma once

#include "engine/assets/Element.h"

namespace Zorvan {

// Lets its object rise and sink and turn, as a balloon on its string does.
class Afloat : public Component {
 protected:
  void OnFirstFrame() override;
  void OnEachFrame() override;

 private:
  Vector3 _place;

  TUNED(float, _height, 0.5f);
  TUNED(float, _seconds, 6);
  TUNED(float, _turnSeconds, 60);
};

}  // namespace Zorvan
