/*
 * Declares the first stage's game on top of GameManager, which reads its steps through
 * Executions(). The step list and the strength are the state that changes in play; the TUNED and
 * ELEMENT members describe the scene.
 */
#pragma once

#include "app/events/expo/pavilion/AnimatorParameterController.h"
#include "app/events/expo/pavilion/GameManager.h"
#include "app/events/expo/pavilion/KeyItem.h"
#include "engine/ui/ProgressFill.h"

namespace Zorvan {

// On the platform: the player shows a worker what along the line needs a look. What needs none
// costs strength.
class Stage1Manager : public GameManager {
 protected:
  void Initialize() override;
  const std::vector<Execution>& Executions() const override { return _executions; }

 private:
  // Both the price of a wrong tap and the mark that strength must exceed for targets to be
  // clickable.
  static constexpr float TapSpendAmount = 0.1f;
  static constexpr std::int32_t RewardItemId = 150111003;

  void Reset();
  void SwitchKnowledgeBase(bool isRegister);
  void SetTargetsClickable(bool isClickable);

  void Phase1Start();
  Task<> Phase1Async();
  void UpdateTapLimitBar();
  void SubtractTapLimit();
  int GetScore() const;
  Task<> ScoreAsync();
  Task<> GiveItemAsync(CancelToken token);
  void KnowledgeIntro1();
  void KnowledgeRegister();

  std::vector<Execution> _executions;
  // Strength from 0 to 1, where 1 is full.
  float _tapLimit = 1;
  // The state last applied to the targets, not the present one.
  bool _tappableState = false;

  TUNED(float, _limitTime, 150);
  TUNED(int, _clearScore, 5);
  ELEMENT(AnimatorBoolController, _workerAnimController);
  ELEMENT(InteractableViewObject, _knowledgeBaseRegister);
  ELEMENT_LIST(KeyItem, _keyElements, 7);
  ELEMENT_LIST(InteractableViewObject, _incorrectObjects, 6);
  ELEMENT(SceneObject, _tapLimitPanel);
  ELEMENT(ProgressFill, _tapLimitBar);
  // Matched to _keyElements by position.
  ELEMENT_LIST(Image, _scoreBoardIcons, 7);
};

}  // namespace Zorvan
