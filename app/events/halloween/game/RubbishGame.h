#pragma once

#include <cstdint>
#include <string>

#include "app/core/SingletonComponent.h"
#include "app/events/halloween/game/ScoreManager.h"
#include "app/events/halloween/game/TimeManager.h"
#include "app/events/halloween/level/LevelManager.h"
#include "app/ui/MainServices.h"

namespace Zorvan {

class Halloween2023StageView;
class HalloweenPlayer;
struct Halloween2023GameEndResponse;
struct MasterItem;
struct PresentSentEventArgs;

// One round of cleaning up the street, of this player alone. The city counts it.
class RubbishGame : public SingletonComponentCurrentSceneOnly<RubbishGame>, MainServices {
 public:
  enum class GameState : std::int32_t { Ready, Play, Finished };

  // The cleaner that everybody has.
  static constexpr std::int32_t DefaultGadget = 1;

  ObservableValue<GameState> CurrentState{GameState::Ready};

  Ref<Zorvan::TimeManager> TimeManager() const { return _timeManager.Get(); }
  Ref<Zorvan::ScoreManager> ScoreManager() const { return _scoreManager.Get(); }
  Ref<Zorvan::LevelManager> LevelManager() const { return _levelManager.Get(); }

  // Shows what it came to. Before the round has begun it leads home.
  void FinishGame();
  Task<> GameUseItemApiSendRequest(MasterItem masterItem, std::string userItemId);
  void SetGadget(std::int32_t itemId);
  // None: the current main view.
  void SetViewData(Ref<Halloween2023StageView> view);
  void PlayDamageAnimation();
  static Task<> LeaveAsync();

 protected:
  void OnFirstFrame() override;

 private:
  Task<> BeginAsync();
  Task<> ShowTipsAsync();
  Task<> StartGame();
  Task<> LeaveClosedStreetAsync();
  Task<> WaitForViewAsync();
  Task<> GameStartApiSendRequest();
  void BindView();
  void SetHalloweenView();
  void WatchForTheEnd();

  Task<> FinishGameAsync();
  Task<Halloween2023GameEndResponse> GameEndApiSendRequest();
  Task<> OpenResultAsync(Halloween2023GameEndResponse response);

  void OnPresentSent(const PresentSentEventArgs& sent);
  Task<> ExchangeTradeAsync();
  void ResetGadget();
  HalloweenPlayer* Player() const;

  ELEMENT(Zorvan::TimeManager, _timeManager);
  ELEMENT(Zorvan::ScoreManager, _scoreManager);
  ELEMENT(Zorvan::LevelManager, _levelManager);

  Ref<Halloween2023StageView> _halloween2023StageView;
  // Empty until the city has opened the round.
  std::string _gameSessionId;
  bool _isFinishing = false;
};

}  // namespace Zorvan
