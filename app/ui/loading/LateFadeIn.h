#pragma once

#include "engine/core/Component.h"
#include "engine/core/Tween.h"

namespace Zorvan {

// Keeps its object unseen for a moment each time that it is switched on, so that a short wait
// causes no flicker. The object takes touches from the start.
class LateFadeIn : public Component {
 protected:
  void OnCreate() override;
  void OnEnabled() override;
  void OnDisabled() override { _fade.Stop(); }

 private:
  float _fullAlpha = 1;
  Tween _fade;
};

}  // namespace Zorvan
