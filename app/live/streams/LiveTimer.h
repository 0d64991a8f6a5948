#pragma once

#include <cstdint>

#include "app/core/SingletonComponent.h"
#include "engine/assets/Element.h"
#include "engine/core/Task.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// How long the performer has streamed today.
class LiveTimer : public SingletonComponent<LiveTimer> {
 public:
  static constexpr double DAY_SECONDS = 86400;

  void IsOn(bool isOn, std::int32_t todayStreamSeconds = 0);
  // Off and on again while it runs, as for the camera.
  void Display(bool isShown);

 protected:
  void OnCreate() override;

 private:
  Task<> RunAsync(double totalTime, CancelToken token);
  void ShowDialog();

  CancelSource _running;
  bool _isOnTimer = false;

  ELEMENT(SceneObject, _timerParent);
  ELEMENT(Text, _timerText);
};

}  // namespace Zorvan
