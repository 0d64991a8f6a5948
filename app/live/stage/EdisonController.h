#pragma once

#include "engine/assets/Element.h"

namespace Zorvan {

// The look of a programme, as values that count for all materials.
class EdisonController : public Component {
 public:
  void UpdateGlobalProp();

 protected:
  void OnEachFrame() override { UpdateGlobalProp(); }

 private:
  TUNED(float, _mappingColorRatio, 0);
  TUNED(Color, _fresnelColor, Color::Black());
  TUNED(float, _fresnelRatio, 0);
  TUNED(bool, _useObjectPosX, true);
  TUNED(bool, _useObjectPosY, true);
};

}  // namespace Zorvan
