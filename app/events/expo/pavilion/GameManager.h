#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "app/events/expo/pavilion/InteractableViewManager.h"
#include "app/events/expo/pavilion/KnowledgeView.h"
#include "app/events/expo/pavilion/MessageView.h"
#include "app/events/expo/pavilion/SaveDataManager.h"

namespace Zorvan {

// One of the pavilion's two games: a list of steps, of which each says when the next one begins.
// Both begin with a toolbox that a worker waits for, and both have a board with what is known.
class GameManager : public InteractableViewManager {
 public:
  using Execution = std::function<void()>;

  const std::shared_ptr<Zorvan::SaveDataManager>& SaveDataManager() const { return _saveData; }

 protected:
  virtual void Initialize() = 0;
  virtual const std::vector<Execution>& Executions() const = 0;

  void OnFirstFrame() override;

  void NextExecution();
  // From the first step.
  void ResetExecutions();

  void StartTimer();
  // Asked in every frame of play; shows what is left.
  bool IsGameFinished(float limitTime, bool forceFinish);

  // The guide says it, then the next step comes.
  Execution Message(std::string (*text)());
  void Say(const std::string& message);
  // The same game again afterwards.
  void SayFailed();
  void ToolboxInteract();
  void WorkerInteract();
  void PrepareKnowledgeBase();
  void FillKnowledgeView();

  ELEMENT(MessageView, _messageView);
  ELEMENT(KnowledgeView, _knowledgeView);
  ELEMENT(InteractableViewObject, _toolBox);
  ELEMENT(InteractableViewObject, _worker);
  ELEMENT(InteractableViewObject, _knowledgeBase);

 private:
  Task<> UpdateFlagsAsync();
  Task<> ExecuteSoonAsync();

  std::shared_ptr<Zorvan::SaveDataManager> _saveData;
  std::size_t _currentExecutionIndex = 0;
  bool _isStartTimer = false;
  double _startTime = 0;

  ELEMENT(SceneObject, _timerPanel);
  ELEMENT(Text, _timerView);
  TUNED(std::string, _startSe, "");
  TUNED(std::string, _stopSe, "");
};

}  // namespace Zorvan
