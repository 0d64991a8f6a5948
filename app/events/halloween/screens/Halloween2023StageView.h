#pragma once

#include "app/events/halloween/game/ScoreManager.h"
#include "app/ui/views/SceneViewBase.h"
#include "app/ui/views/ViewClass.h"
#include "engine/core/Task.h"

namespace Zorvan {

// What the player sees of a round: points, time, and the button for the cleaner.
class Halloween2023StageView : public SceneViewBase {
 public:
  void SetGaugeValue(std::int32_t power);
  void SetScoreValue(const ScoreManager::ScoreIncrease& increase);
  void UpdateEventPoint(std::int32_t point);
  // In ticks of 100 ns.
  void SetDayText(std::int64_t ticks);
  Task<> GameStartAnimationAsync();
  Task<> GameEndAnimationAsync();
  void PlayDamageAnimation();
};

class Halloween2023LandscapeStageView : public Halloween2023StageView {};

}  // namespace Zorvan
