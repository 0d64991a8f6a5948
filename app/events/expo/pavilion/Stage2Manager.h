#pragma once

#include "app/events/expo/pavilion/AnimatorParameterController.h"
#include "app/events/expo/pavilion/GameManager.h"
#include "app/events/expo/pavilion/TimeLimitedView.h"
#include "engine/ui/ProgressFill.h"

namespace Zorvan {

// Beside the tracks: a turtle sits in the turnout, and comes free when the player works its lever
// faster than it falls back.
class Stage2Manager : public GameManager {
 protected:
  void Initialize() override;
  const std::vector<Execution>& Executions() const override { return _executions; }

 private:
  void Reset();
  void ShowProgress();
  void GameStart();
  Task<> GamePlayAsync();
  void GameFinished();
  void GameClear();
  bool IsFreed() const { return _clickProgress >= 0.99f; }

  std::vector<Execution> _executions;
  float _clickProgress = 0;

  TUNED(float, _limitTime, 150);
  ELEMENT(InteractableViewObject, _pointSwitchCollider);
  ELEMENT(AnimatorFloatController, _pointSwitch);
  ELEMENT(SceneObject, _pointSwitchArrow);
  ELEMENT(AnimatorFloatController, _turnout);
  ELEMENT(AnimatorBoolController, _turtle);
  ELEMENT(SceneObject, _clickProgressPanel);
  ELEMENT(ProgressFill, _clickProgressBar);
  ELEMENT(TimeLimitedView, _workerGratitudeMessage);
};

}  // namespace Zorvan
