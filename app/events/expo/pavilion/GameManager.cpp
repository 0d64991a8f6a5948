/*
 * Runs a game as a list of steps, one of them current. A step shows a message or makes something
 * clickable, and the end of that calls NextExecution, which starts the following step one frame
 * later. A failure message leads back to the first step instead. Beside the steps runs a countdown
 * on unscaled time, which the game has to poll through IsGameFinished.
 */
#include "app/events/expo/pavilion/GameManager.h"

#include <algorithm>

#include "app/events/expo/pavilion/TextTable.h"
#include "app/ui/sound/Se.h"
#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void GameManager::OnFirstFrame() {
  InteractableViewManager::OnFirstFrame();
  _timerPanel->SetActive(false);
  _saveData = std::make_shared<Zorvan::SaveDataManager>();
  Initialize();
  // Needs _saveData from above. Nobody waits for the loading, so the first step may run before it
  // is done.
  UpdateFlagsAsync().Forget();
  _currentExecutionIndex = 0;
  // The list must hold at least one step.
  Executions().front()();
}

Task<> GameManager::UpdateFlagsAsync() {
  return _saveData->LoadAsync(LifeToken());
}

void GameManager::NextExecution() {
  // With three steps the indexes are 0 to 2; the call that makes it 3 runs nothing, and the game
  // rests.
  if (++_currentExecutionIndex < Executions().size()) ExecuteSoonAsync().Forget();
}

void GameManager::ResetExecutions() {
  _currentExecutionIndex = 0;
  ExecuteSoonAsync().Forget();
}

// By then the view that has just closed is ready to open again.
Task<> GameManager::ExecuteSoonAsync() {
  co_await NextFrame(LifeToken());
  Executions()[_currentExecutionIndex]();
}

void GameManager::StartTimer() {
  _startTime = App::Current().Time().UnscaledTime();
  _timerPanel->SetActive(true);
  _isStartTimer = true;
  if (!_startSe->empty()) PlaySe(_startSe);
}

bool GameManager::IsGameFinished(float limitTime, bool forceFinish) {
  if (!_isStartTimer) return false;
  const auto elapsed = static_cast<float>(App::Current().Time().UnscaledTime() - _startTime);
  if (elapsed <= limitTime && !forceFinish) {
    // With a limit of 30 and 12.5 seconds gone it shows 17.5.
    _timerView->SetText(TextTable::TimerText(std::max(limitTime - elapsed, 0.f)));
    return false;
  }
  // Lowered here, so the end is reported once for each StartTimer.
  _isStartTimer = false;
  _timerPanel->SetActive(false);
  if (!_stopSe->empty()) PlaySe(_stopSe);
  return true;
}

GameManager::Execution GameManager::Message(std::string (*text)()) {
  // The text is fetched when the step runs, not when the list is made.
  return [this, text] { Say(text()); };
}

void GameManager::Say(const std::string& message) {
  _messageView->OnCloseView.AddListener({this, &GameManager::NextExecution});
  _messageView->OpenView(message);
}

void GameManager::SayFailed() {
  _messageView->OnCloseView.AddListener({this, &GameManager::ResetExecutions});
  _messageView->OpenView(TextTable::GameFailed());
}

void GameManager::ToolboxInteract() {
  _toolBox->SetActive(true);
  _toolBox->SetClickable(true);
  _toolBox->OnBeginInteract.AddListener(
      this, [this](CharacterBase*, InteractableView*) { _toolBox->SetActive(false); });
  _toolBox->OnEndInteract.AddListener(
      this, [this](CharacterBase*, InteractableView*, int) { NextExecution(); });
}

void GameManager::WorkerInteract() {
  _worker->SetClickable(true);
  _worker->OnBeginInteract.AddListener(
      this, [this](CharacterBase*, InteractableView*) { _worker->SetClickable(false); });
  _worker->OnEndInteract.AddListener(
      this, [this](CharacterBase*, InteractableView*, int) { NextExecution(); });
}

void GameManager::PrepareKnowledgeBase() {
  _knowledgeBase->rewriteActions = false;
  _knowledgeBase->OnBeginInteract.AddListener(this, [this](CharacterBase*, InteractableView*) {
    // Filled at each opening, so that the view shows what is saved by then.
    FillKnowledgeView();
    _knowledgeView->OpenView();
  });
  _knowledgeBase->SetActive(true);
}

void GameManager::FillKnowledgeView() {
  _knowledgeView->SetStage1SaveData(_saveData->Stage1Knowledge);
  _knowledgeView->SetStage2SaveData(_saveData->Stage2Knowledge);
}

}  // namespace Zorvan
