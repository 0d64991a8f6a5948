/*
 * Plays a round the way a player does: walks to the nearest target, works the cleaner until the
 * game shows an effect, and looks for another target if none came. Rubbish and zombies share this
 * path and differ in how near one must stand and in what counts as done. The search and the
 * pressing both give up when the round leaves Play, which callers see as false or a zero vector.
 */
#include "tour/HalloweenSteps.h"

#include <algorithm>
#include <vector>

#include "app/avatar/character/CharacterBase.h"
#include "app/core/Constants.h"
#include "app/events/halloween/level/HalloweenItem.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "engine/core/SceneManager.h"
#include "engine/drive/KeyboardHand.h"
#include "engine/input/Input.h"

namespace Zorvan {

namespace {

using GameState = RubbishGame::GameState;

bool IsPlaying(Visitor& visitor) {
  return RoundOf(visitor)->CurrentState.Value() == GameState::Play;
}

constexpr const char* CleanerButton = "cleanerButton/button";

// The nearest of them, once the visitor stands at it. None when the round has ended.
template <class T>
Ref<T> GoToNearest(Visitor& visitor, float within) {
  // These pointers are only compared, never followed, so it does no harm if one of the objects is
  // gone by now.
  std::vector<const T*> outOfReach;
  while (IsPlaying(visitor)) {
    Ref<T> nearest;
    float distance = 1e9f;
    for (T* one : visitor.GetApp().Scenes().FindAll<T>()) {
      const float away = Vector3::Distance(one->Owner()->Position(), visitor.Position());
      if (away >= distance || std::ranges::count(outOfReach, one) > 0) continue;
      nearest = one;
      distance = away;
    }
    // Nothing is there or nothing could be reached. Both can change, so all get another chance
    // after a short wait.
    if (!nearest) {
      outOfReach.clear();
      visitor.Step(0.1);
      continue;
    }
    // Kept apart from the Ref, which turns null if the object disappears during the walk.
    const T* goal = nearest.Get();
    try {
      visitor.AppDriver::WalkTo(visitor.Player()->Owner(), nearest->Owner()->Position(), within,
                                [&] { return !nearest || !IsPlaying(visitor); });
      // Somebody else may have taken the target on the way; then the search starts again.
      if (nearest && IsPlaying(visitor)) return nearest;
    } catch (const DriveError&) {
      outOfReach.push_back(goal);
    }
  }
  return nullptr;
}

// By the tab key one would come to the button when the sleeper has walked on.
void PressCleaner(Visitor& visitor) {
  if (!KeyboardHand::IsUsed()) return visitor.Press(CleanerButton);
  // One frame for each half, so that the app sees the key go down and come up.
  for (const bool isDown : {true, false}) {
    visitor.In([isDown] { Input::Current().FeedKey(Key::E, isDown); });
    visitor.Frames(1);
  }
}

// Whatever the button does now, until it has worked.
template <class F>
bool PressUntil(Visitor& visitor, F isDone) {
  // About forty tries in four seconds. The effect is looked for after each step, so one that comes
  // in the round's last moment still counts.
  for (double waited = 0; waited < 4 && IsPlaying(visitor); waited += 0.1) {
    if (visitor.CanPress(CleanerButton)) PressCleaner(visitor);
    visitor.Step(0.1);
    if (isDone()) return true;
  }
  return false;
}

}  // namespace

void ForgetTipsOfTheRound(Visitor& visitor) {
  constexpr int bit = static_cast<int>(Constants::TutorialType::Halloween2023Event);
  // Sets all flags but the one of this event. For a bit of 3 the value would be 0x7FFFFFF7.
  visitor.Await(
      [] { return TutorialTipsManager::Current().SetTutorialFlag(INT32_MAX & ~(1 << bit)); });
}

Ref<RubbishGame> RoundOf(Visitor& visitor) {
  return visitor.In([] { return RubbishGame::Instance(); });
}

void WaitForRound(Visitor& visitor, GameState state) {
  visitor.Until(
      [&] {
        const Ref<RubbishGame> round = RoundOf(visitor);
        // There is no round yet while its scene loads, hence the test for null first.
        return round && round->CurrentState.Value() == state;
      },
      "the round", 100);
}

bool CleanNextRubbish(Visitor& visitor) {
  while (const Ref<HalloweenItem> rubbish = GoToNearest<HalloweenItem>(visitor, 0.9f)) {
    if (PressUntil(visitor, [&] { return !rubbish; })) return true;
  }
  return false;
}

Vector3 PurifyNextZombie(Visitor& visitor) {
  const Ref<ScoreManager> score = RoundOf(visitor)->ScoreManager();
  // Read before any press, since a drop below this value is the sign that the cleaner has worked
  // on a zombie.
  const std::int32_t power = score->CurrentPower.Value();
  while (const Ref<ZombieController> zombie = GoToNearest<ZombieController>(visitor, 1.5f)) {
    const bool isAwake = PressUntil(visitor, [&] { return score->CurrentPower.Value() < power; });
    // The zombie may be gone by the time the power has dropped, and then it has no position to
    // tell.
    if (isAwake && zombie) return zombie->Owner()->Position();
  }
  return {};
}

}  // namespace Zorvan
