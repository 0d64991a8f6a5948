#include "tour/HalloweenSteps.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/events/halloween/level/HalloweenItem.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

namespace {

using GameState = RubbishGame::GameState;

bool IsPlaying(Visitor& visitor) {
  return RoundOf(visitor)->CurrentState.Value() == GameState::Play;
}

template <class T>
Ref<T> NearestOf(Visitor& visitor) {
  Ref<T> nearest;
  float distance = 1e9f;
  for (T* one : visitor.GetApp().Scenes().FindAll<T>()) {
    const float away = Vector3::Distance(one->Owner()->Position(), visitor.Position());
    if (away >= distance) continue;
    nearest = one;
    distance = away;
  }
  return nearest;
}

constexpr const char* CleanerButton = "cleanerButton/button";

}  // namespace

Ref<RubbishGame> RoundOf(Visitor& visitor) {
  return visitor.In([] { return RubbishGame::Instance(); });
}

void WaitForRound(Visitor& visitor, GameState state) {
  visitor.Until(
      [&] {
        const Ref<RubbishGame> round = RoundOf(visitor);
        return round && round->CurrentState.Value() == state;
      },
      "the round", 100);
}

bool CleanNextRubbish(Visitor& visitor) {
  while (IsPlaying(visitor)) {
    const Ref<HalloweenItem> rubbish = NearestOf<HalloweenItem>(visitor);
    if (!rubbish) {
      visitor.Step(0.1);
      continue;
    }
    visitor.AppDriver::WalkTo(visitor.Player()->Owner(), rubbish->Owner()->Position(), 0.9f,
                              [&] { return !rubbish || !IsPlaying(visitor); });
    for (double waited = 0; rubbish && waited < 4 && IsPlaying(visitor); waited += 0.1) {
      if (visitor.CanPress(CleanerButton)) visitor.Press(CleanerButton);
      visitor.Step(0.1);
    }
    if (!rubbish) return true;
  }
  return false;
}

bool PurifyNextZombie(Visitor& visitor) {
  while (IsPlaying(visitor)) {
    const Ref<ZombieController> zombie = NearestOf<ZombieController>(visitor);
    if (!zombie) {
      visitor.Step(0.1);
      continue;
    }
    const std::int32_t power = RoundOf(visitor)->ScoreManager()->CurrentPower.Value();
    visitor.AppDriver::WalkTo(visitor.Player()->Owner(), zombie->Owner()->Position(), 1.5f,
                              [&] { return !zombie || !IsPlaying(visitor); });
    for (double waited = 0; waited < 4 && IsPlaying(visitor); waited += 0.1) {
      if (visitor.CanPress(CleanerButton)) visitor.Press(CleanerButton);
      visitor.Step(0.1);
      if (RoundOf(visitor)->ScoreManager()->CurrentPower.Value() < power) return true;
    }
  }
  return false;
}

}  // namespace Zorvan
