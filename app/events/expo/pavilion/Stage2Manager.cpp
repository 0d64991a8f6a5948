/*
 * Runs the second stage as a list of steps around a lever that has to be tapped quickly. Taps
 * raise _clickProgress, GamePlayAsync lets it fall and shows it on lever, turnout and bar, and
 * IsFreed reads it to decide the outcome. GameFinished then reports failure or opens the thanks,
 * whose closing leads to GameClear.
 */
#include "app/events/expo/pavilion/Stage2Manager.h"

#include <algorithm>

#include "app/events/expo/pavilion/TextTable.h"
#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void Stage2Manager::Initialize() {
  Reset();
  PrepareKnowledgeBase();
  _pointSwitchCollider->rewriteActions = false;
  _pointSwitchCollider->TakesQuickTaps = true;
  _pointSwitchCollider->OnBeginInteract.AddListener(this,
                                                    [this](CharacterBase*, InteractableView*) {
                                                      _pointSwitchArrow->SetActive(false);
                                                      // The fall is 0.02 a second, so two taps a second
                                                      // just hold the level. Five a second gain 0.03 net
                                                      // and reach 0.99 in about 33 seconds.
                                                      _clickProgress += 0.01f;
                                                    });
  for (InteractableViewObject* object : {&*_toolBox, &*_worker, &*_pointSwitchCollider}) {
    _interactableObjects.Add(object);
  }
  _executions = {[this] {
                   Reset();
                   Say(TextTable::Stage2Introduction1());
                 },
                 Message(TextTable::Stage2ToToolbox),
                 [this] { ToolboxInteract(); },
                 [this] { WorkerInteract(); },
                 Message(TextTable::Stage2Introduction2),
                 Message(TextTable::Stage2Introduction3),
                 [this] { GameStart(); },
                 [this] { GamePlayAsync().Forget(); },
                 [this] { GameFinished(); },
                 [this] { GameClear(); }};
}

void Stage2Manager::Reset() {
  _turtle->Reset();
  _pointSwitch->Reset();
  _turnout->Reset();
  _pointSwitchArrow->SetActive(false);
  _messageView->CloseView();
  _workerGratitudeMessage->CloseView();
  _toolBox->SetActive(false);
  _worker->SetClickable(false);
  _pointSwitchCollider->SetClickable(false);
  _clickProgressPanel->SetActive(false);
  _clickProgress = 0;
}

void Stage2Manager::ShowProgress() {
  _pointSwitch->SetFloat(_clickProgress);
  _turnout->SetFloat(_clickProgress);
  _clickProgressBar->SetValue(_clickProgress);
}

void Stage2Manager::GameStart() {
  StartTimer();
  _pointSwitchCollider->SetClickable(true);
  _pointSwitchArrow->SetActive(true);
  // Set before the panel appears, so that it does not open with the last game's value.
  _clickProgressBar->SetValue(_clickProgress);
  _clickProgressPanel->SetActive(true);
  NextExecution();
}

Task<> Stage2Manager::GamePlayAsync() {
  constexpr float FallPerSecond = 0.02f;
  const CancelToken token = LifeToken();
  while (true) {
    // Scaled by the frame's time, so the fall does not depend on the frame rate; 0 is the floor.
    _clickProgress = std::max(_clickProgress - FallPerSecond * App::Current().Time().Delta(), 0.f);
    ShowProgress();
    if (IsGameFinished(_limitTime, IsFreed())) break;
    co_await NextFrame(token);
  }
  // With the loop over nothing lowers the progress, and locking the lever keeps further taps from
  // raising it, so GameFinished judges the same value.
  _pointSwitchCollider->SetClickable(false);
  NextExecution();
}

void Stage2Manager::GameFinished() {
  ClosePanels();
  _clickProgressPanel->SetActive(false);
  _pointSwitchArrow->SetActive(false);
  if (!IsFreed()) return SayFailed();
  // The listener must come first: a view without pages closes within OpenView itself.
  _workerGratitudeMessage->OnCloseView.AddListener({this, &Stage2Manager::NextExecution});
  _workerGratitudeMessage->OpenView();
}

void Stage2Manager::GameClear() {
  _clickProgressPanel->SetActive(false);
  _turtle->SetBool(true);
  _messageView->OpenView(TextTable::GameFinished());
  // The card is merged before this call returns, so it is already set when FillKnowledgeView runs,
  // though the save is still under way.
  SaveDataManager()->SetStage2Knowledge({true}).Forget();
  FillKnowledgeView();
}

}  // namespace Zorvan
