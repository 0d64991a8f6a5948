#pragma once

#include <cstdint>
#include <string>

#include "app/core/SingletonComponent.h"
#include "engine/core/Stream.h"

namespace Zorvan {

class Halloween2023StageView;
class LevelManager;
class ScoreManager;
class TimeManager;

// One round of cleaning up the street, of this player alone.
class RubbishGame : public SingletonComponentCurrentSceneOnly<RubbishGame> {
 public:
  enum class GameState : std::int32_t { Ready, Play, Finished };

  ObservableValue<GameState> CurrentState{GameState::Ready};

  const Ref<Zorvan::TimeManager>& TimeManager() const { return _timeManager; }
  const Ref<Zorvan::ScoreManager>& ScoreManager() const { return _scoreManager; }
  const Ref<Zorvan::LevelManager>& LevelManager() const { return _levelManager; }

  void FinishGame();
  // None: the current main view.
  void SetViewData(Ref<Halloween2023StageView> view);
  void PlayDamageAnimation();

 private:
  Ref<Zorvan::TimeManager> _timeManager;
  Ref<Zorvan::ScoreManager> _scoreManager;
  Ref<Zorvan::LevelManager> _levelManager;
  Ref<Halloween2023StageView> _halloween2023StageView;
  std::string _gameSessionId;
};

}  // namespace Zorvan
