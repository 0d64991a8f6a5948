#pragma once

#include "engine/assets/Element.h"
#include "engine/ui/Image.h"

namespace Zorvan {

// Rings that spread from a marker once a second, one after the other.
class MapNavigationTargetSightEffect : public Component {
 protected:
  void OnEachFrame() override;

 private:
  ELEMENT_LIST(Image, _ringImages, 2);
  double _lastAnimationAt = 0;
};

}  // namespace Zorvan
