#pragma once

#include "engine/assets/Element.h"

namespace Zorvan {

// Marks where a laser stands and which way it points by default.
class LazerBasePoint : public Component {
 public:
  const Vector3& DefaultDirection() const { return _defaultDirection; }

 private:
  TUNED(Vector3, _defaultDirection, Vector3(0, 1, 0));
};

}  // namespace Zorvan
