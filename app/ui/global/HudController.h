#pragma once

#include "app/ui/global/GlobalControlBase.h"

namespace Zorvan {

// Holds what a scene shows over the world all the time; it goes as soon as the scene is left.
class HudController : public GlobalControlBase {
 protected:
  void OnCreate() override;
};

}  // namespace Zorvan
