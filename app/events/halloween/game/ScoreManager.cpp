/*
 * Turns each piece of rubbish that is picked up into score and power, scaled by the current
 * cleaner, and tells the observers.
 */
#include "app/events/halloween/game/ScoreManager.h"

#include "app/events/halloween/game/IngameParameters.h"
#include "app/events/halloween/game/ScoreCalculator.h"
#include "app/masterdata/tables/HalloweenTables.h"

namespace Zorvan {

void ScoreManager::OnFirstFrame() {
  // Read once; a missing setting throws before anything is subscribed.
  const std::int32_t power = IngameParameters::Get("gauge_increase");
  _levelManager->PickUpRubbishAsObservable().Subscribe(
      this, [this, power](const RubbishItemData& rubbish) { AddScore(rubbish.Score, power); });
}

void ScoreManager::AddScore(std::int32_t score, std::int32_t powerIncrease) {
  const std::int32_t gained = ScoreCalculator::CalcIncrementScore(score, _scaleScore);
  CurrentScore.Set(CurrentScore.Value() + gained);
  CurrentPower.Set(CurrentPower.Value() + PowerCalculator::Calc(powerIncrease, _scalePower));
  // Published after CurrentScore is set, so the total already includes the gain.
  _scoreIncreaseSubject.Publish({score, gained, CurrentScore.Value()});
}

void ScoreManager::SetGadget(const MasterHalloween2023GameStartItem& item) {
  // The table holds thousandths: 1300 becomes 1.3, and a score of 10 then gains 13.
  _scaleScore = static_cast<float>(item.EventPointScale) / 1000;
  _scalePower = static_cast<float>(item.PowerChargeScale) / 1000;
}

void ScoreManager::ClearGadget() {
  _scaleScore = _scalePower = 1;
}

}  // namespace Zorvan
