#pragma once

#include <vector>

#include "engine/assets/Element.h"
#include "engine/core/Component.h"

namespace Zorvan {

// Switches its object off unless the server's clock is in one of the hours. Areas know only day and
// night; this lays dusk over both. Like them it is decided on arrival.
class ShownAtHours : public Component {
  void OnCreate() override;

  TUNED(std::vector<int>, _hours, {});
};

}  // namespace Zorvan
