#pragma once

#include "engine/core/App.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// Turns its object for as long as it shows.
class Spinner : public Component {
 protected:
  void OnEachFrame() override {
    _degrees -= App::Current().Time().UnscaledDelta() * DegreesPerSecond;
    Owner()->SetLocalRotation(Quaternion::FromEuler({0, 0, _degrees}));
  }

 private:
  static constexpr float DegreesPerSecond = 270;
  float _degrees = 0;
};

}  // namespace Zorvan
