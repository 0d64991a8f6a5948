/*
 * Declares the overlay of a running round. Callers push power, score, points and time through the
 * setters, and await the animations for the start and the end. Event points and damage go straight
 * to `_eventPanel`, the other calls are only declared here. The lifecycle hooks come from
 * SceneViewBase.
 */
#pragma once

#include <cstdint>

#include "app/events/halloween/game/ScoreManager.h"
#include "app/events/halloween/screens/Halloween2023EventButton1.h"
#include "app/events/halloween/screens/Halloween2023EventPanel.h"
#include "app/ui/pictures/PictureSource.h"
#include "app/ui/views/SceneViewBase.h"
#include "app/ui/views/ViewClass.h"
#include "engine/core/Task.h"

namespace Zorvan {

// What the player sees of a round: points, time, and the button for the cleaner.
class Halloween2023StageView : public SceneViewBase, public LandscapeSupportedView {
 public:
  void SetGaugeValue(std::int32_t power);
  void SetScoreValue(const ScoreManager::ScoreIncrease& increase);
  // Forwards without a check, so the panel must be bound before the first call.
  void UpdateEventPoint(std::int32_t point) { _eventPanel->SetEventPoint(point); }
  // In ticks of 100 ns.
  void SetDayText(std::int64_t ticks);
  // Takes no token, so a caller can't cancel it through an argument, as it can with EndViewAsync.
  Task<> GameStartAnimationAsync();
  Task<> GameEndAnimationAsync();
  void PlayDamageAnimation() { _eventPanel->DamageEffect(); }

  void BeginView() override;
  Task<> EndViewAsync(CancelToken token) override;

 protected:
  void OnCreate() override;
  Task<> InitAsync(CancelToken token);
  void OnEachFrame() override;

 private:
  void ShowTimeLeft();

  Task<> AskWhetherToLeaveAsync();
  void ChooseCleaner();

  // Gets the picture by value, so the coroutine has its own across every wait.
  Task<> ShowPointsAsync(PictureSource word, std::int32_t gained, CancelToken token);
  Task<> GetPointAnimationAsync(std::int32_t value, CancelToken token);

  CancelSource _points;

  ELEMENT(Halloween2023EventPanel, _eventPanel);
  ELEMENT(Halloween2023EventButton1, _cleanerButton);
  ELEMENT(Button, _helpButton);
  ELEMENT(Button, _exitButton);
  ELEMENT(Button, _itemSelectButton);
  ELEMENT(Button, _rankListButton);
  ELEMENT(Text, _helpText);
  ELEMENT(Text, _exitText);
  ELEMENT(Text, _itemSelectText);
  ELEMENT(Text, _rankListText);
  ELEMENT(Image, _getPointTextBGImage);
  ELEMENT(Image, _getPointTextImage);
  ELEMENT(Text, _getPointText);
};

}  // namespace Zorvan
