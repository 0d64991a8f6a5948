/*
 * Keeps the running score and power of a round as observable values. AddScore raises both by the
 * scales of the current gadget, and UseEnergyGauge empties the power alone.
 */
#pragma once

#include <cstdint>

#include "app/events/halloween/level/LevelManager.h"
#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Stream.h"

namespace Zorvan {

struct MasterHalloween2023GameStartItem;

// The score of a round, and the power with which a zombie is purified.
class ScoreManager : public Component {
 public:
  // With a scale of 1.3, a piece worth 10 on top of 100 gives 10, 13 and 113.
  struct ScoreIncrease {
    std::int32_t BaseScore;
    std::int32_t Gained;
    std::int32_t Total;
  };

  ObservableValue<std::int32_t> CurrentScore{0};
  ObservableValue<std::int32_t> CurrentPower{0};
  Stream<ScoreIncrease>& ScoreIncreaseObservable() { return _scoreIncreaseSubject; }

  void AddScore(std::int32_t score, std::int32_t powerIncrease);
  void UseEnergyGauge() { CurrentPower.Set(0); }
  void SetGadget(const MasterHalloween2023GameStartItem& item);
  void ClearGadget();

 protected:
  void OnFirstFrame() override;

 private:
  ELEMENT(LevelManager, _levelManager);

  // At 1 the gains stay unscaled.
  float _scaleScore = 1;
  float _scalePower = 1;
  Subject<ScoreIncrease> _scoreIncreaseSubject;
};

}  // namespace Zorvan
