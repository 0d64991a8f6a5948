#pragma once

#include "app/events/expo/pavilion/AnimatorParameterController.h"

namespace Zorvan {

// Somebody who goes from stop to stop and back while their switch is on, and has a look at each.
// The body that walks is an NpcFigure below.
class RouteWalker : public Component {
 protected:
  void OnEachFrame() override;

 private:
  void Act(const char* habit);
  void GoTowards(Vector3 place);

  std::size_t _next = 0;
  float _rest = 0;
  std::string _habit;

  ELEMENT_LIST(SceneObject, _stops, 2);
  TUNED(float, _speed, 1.3f);
};

}  // namespace Zorvan
