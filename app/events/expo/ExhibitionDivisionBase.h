#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// A part of an exhibition hall, which shows something only while the player is in it. The trigger
// on its object is its reach.
class ExhibitionDivisionBase : public Component {
 public:
  virtual void SetActive(bool isActive) = 0;
};

}  // namespace Zorvan
