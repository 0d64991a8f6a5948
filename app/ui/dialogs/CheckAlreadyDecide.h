#pragma once

#include <functional>

#include "engine/core/App.h"
#include "engine/core/Component.h"

namespace Zorvan {

// Guards a decision against a second press right after the first.
class CheckAlreadyDecide : public Component {
 public:
  bool IsAlreadyDecided() const { return _restSeconds > 0; }
  // Runs the action, unless another one ran within the last half second.
  void AlreadyDecideCheck(const std::function<void()>& action) {
    if (IsAlreadyDecided()) return;
    _restSeconds = STAY_COUNT;
    if (action) action();
  }

 protected:
  void OnEnabled() override { _restSeconds = 0; }
  void OnEachFrame() override { _restSeconds -= App::Current().Time().Delta(); }

 private:
  static constexpr float STAY_COUNT = 0.5f;

  float _restSeconds = 0;
};

}  // namespace Zorvan
