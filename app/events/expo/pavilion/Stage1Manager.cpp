/*
 * Runs the first stage as a list of steps in _executions, from the introduction through the search
 * to the reward and the knowledge board. Steps pass control on with NextExecution: at once, when a
 * loop ends, or from a listener when a view or board is done. During the search wrong taps lower
 * _tapLimit, while Phase1Async refills it frame by frame and watches for the end. ScoreAsync then
 * reports failure, or saves the finds, gives the reward and goes on.
 */
#include "app/events/expo/pavilion/Stage1Manager.h"

#include <algorithm>

#include "app/api/facade/NetworkClientExpo.h"
#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/ops/item/ItemRecords.h"
#include "app/core/input/PlayerHold.h"
#include "app/economy/itembox/GetItemView.h"
#include "app/events/expo/pavilion/TextTable.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/user/SignedIn.h"
#include "app/user/holdings/CharacterItemInventory.h"
#include "engine/core/App.h"
#include "engine/core/Living.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void Stage1Manager::Initialize() {
  const auto items = Living(_keyElements);
  const auto icons = Living(_scoreBoardIcons);
  // Items and icons are paired by position, and the shorter list sets the end.
  for (std::size_t i = 0; i < std::min(items.size(), icons.size()); ++i) {
    items[i]->SetScoreBoardIcon(icons[i]);
  }
  Reset();
  PrepareKnowledgeBase();
  for (InteractableViewObject* wrong : Living(_incorrectObjects)) {
    wrong->rewriteActions = false;
    wrong->OnBeginInteract.AddListener(
        this, [this](CharacterBase*, InteractableView*) { SubtractTapLimit(); });
  }
  for (InteractableViewObject* object :
       {&*_toolBox, &*_worker, &*_knowledgeBase, &*_knowledgeBaseRegister}) {
    _interactableObjects.Add(object);
  }
  for (KeyItem* item : Living(_keyElements)) _interactableObjects.Add(item);
  for (InteractableViewObject* wrong : Living(_incorrectObjects)) _interactableObjects.Add(wrong);

  // The order matters: strength is refilled and the timer started before Phase1Async begins to
  // watch them, and ScoreAsync judges what that loop leaves behind.
  _executions = {[this] {
                   Reset();
                   Say(TextTable::Stage1Introduction1());
                 },
                 Message(TextTable::Stage1Introduction2),
                 Message(TextTable::Stage1Introduction3),
                 Message(TextTable::Stage1ToToolbox),
                 [this] { ToolboxInteract(); },
                 [this] { WorkerInteract(); },
                 [this] {
                   _tapLimit = 1;
                   Say(TextTable::Stage1GameStart());
                 },
                 [this] { Phase1Start(); },
                 [this] { Phase1Async().Forget(); },
                 [this] { ScoreAsync().Forget(); },
                 [this] { Say(TextTable::Stage1GameCleared(GetScore())); },
                 [this] { KnowledgeIntro1(); },
                 Message(TextTable::KnowledgeIntroduction),
                 [this] { KnowledgeRegister(); },
                 [this] { _messageView->OpenView(TextTable::GameFinished()); }};
}

// Runs at setup and again as the first step, so a repeated game starts from the same room. It
// leaves _tapLimit alone; the step that announces the game refills it.
void Stage1Manager::Reset() {
  _workerAnimController->Reset();
  _messageView->CloseView();
  _knowledgeView->CloseView();
  _tapLimitPanel->SetActive(false);
  _toolBox->SetActive(false);
  _worker->SetClickable(false);
  SwitchKnowledgeBase(false);
  for (KeyItem* item : Living(_keyElements)) item->Reset();
  for (InteractableViewObject* wrong : Living(_incorrectObjects)) wrong->SetClickable(false);
}

// Keeps one of the two boards active and clickable and the other neither: true shows the
// registering board, false the ordinary one.
void Stage1Manager::SwitchKnowledgeBase(bool isRegister) {
  for (auto [board, isShown] :
       {std::pair{&*_knowledgeBase, !isRegister}, {&*_knowledgeBaseRegister, isRegister}}) {
    board->SetActive(isShown);
    board->SetClickable(isShown);
  }
}

void Stage1Manager::SetTargetsClickable(bool isClickable) {
  for (KeyItem* item : Living(_keyElements)) item->SetClickable(isClickable);
  for (InteractableViewObject* wrong : Living(_incorrectObjects)) wrong->SetClickable(isClickable);
}

void Stage1Manager::Phase1Start() {
  StartTimer();
  SetTargetsClickable(true);
  _tapLimitPanel->SetActive(true);
  _workerAnimController->SetBool(true);
  NextExecution();
}

// Checks once per frame until time is up or the search is complete. The goal is the number of
// living key items, not a fixed seven. LifeToken ends the wait when the component goes.
Task<> Stage1Manager::Phase1Async() {
  const CancelToken token = LifeToken();
  while (true) {
    UpdateTapLimitBar();
    if (IsGameFinished(_limitTime, GetScore() == std::ssize(Living(_keyElements)))) break;
    co_await NextFrame(token);
  }
  NextExecution();
}

// Refills strength by 0.01 a second up to 1 and locks the targets when it no longer exceeds the
// price of a tap. From 0.25, two wrong taps leave 0.05; the targets lock and come back after about
// five seconds.
void Stage1Manager::UpdateTapLimitBar() {
  constexpr float RecoveryPerSecond = 0.01f;
  _tapLimit = std::min(_tapLimit + RecoveryPerSecond * App::Current().Time().Delta(), 1.f);
  _tapLimitBar->SetValue(_tapLimit);
  const bool isTappable = _tapLimit > TapSpendAmount;
  // Whoever reads about a thing can tap nothing else, and hears of their strength afterwards.
  if (isTappable == _tappableState || PlayerHold::IsAny()) return;
  // Acting on a change alone keeps the message from opening anew every frame. A change put off by
  // PlayerHold is not lost, because the old state stays and is compared again next frame.
  _tappableState = isTappable;
  SetTargetsClickable(isTappable);
  if (!isTappable) _messageView->OpenView(TextTable::Exhausted());
}

// Locks nothing itself; UpdateTapLimitBar notices the loss. The floor of 0 keeps the longest
// recovery at about ten seconds.
void Stage1Manager::SubtractTapLimit() {
  _tapLimit = std::max(_tapLimit - TapSpendAmount, 0.f);
}

int Stage1Manager::GetScore() const {
  return static_cast<int>(std::ranges::count_if(Living(_keyElements), &KeyItem::IsFonunded));
}

Task<> Stage1Manager::ScoreAsync() {
  // An answer that comes later would count for the next game.
  ClosePanels();
  SetTargetsClickable(false);
  _tapLimitPanel->SetActive(false);
  _workerAnimController->SetBool(false);
  // At the default of 5, four finds fail: nothing is saved or given, and this method does not go
  // on to the next step.
  if (GetScore() < _clearScore) co_return SayFailed();

  std::vector<bool> found;
  // The position here becomes the index in Stage1Knowledge, so reordering _keyElements would make
  // saved flags stand for other cards.
  for (const KeyItem* item : Living(_keyElements)) found.push_back(item->IsFonunded());
  // Not awaited, so a slow save does not hold up the reward.
  SaveDataManager()->SetStage1Knowledge(found).Forget();
  const CancelToken token = LifeToken();
  // Canceled can also mean that a request failed while the room is still there; then the game goes
  // on without the reward.
  try {
    co_await GiveItemAsync(token);
  } catch (const Canceled&) {
    // The player has read why there is no reward. The next visit asks for it again.
    if (token.IsCanceled()) throw;
  }
  NextExecution();
}

Task<> Stage1Manager::GiveItemAsync(CancelToken token) {
  // Who already has the reward gets neither a second one nor the view that presents it.
  if (SignedIn::Character().ItemInventory.HaveItem(RewardItemId)) co_return;
  co_await NetworkClientExpo::Current().RequestExpoItemAdd({RewardItemId});
  // What was given is told, also if the list of one's things does not come.
  co_await WithoutCancel(NetworkClientItem::Current().RequestItemInventory());
  co_await WithoutCancel(
      NetworkClientInventory::Current().RequestUpdateCharacterSpecialEventInventory(
          RequestLevel::Block));
  // The requests above do not take the token, so a visitor who left meanwhile is noticed here,
  // before a view opens.
  token.ThrowIfCanceled();
  co_await GetItemView::ShowAsync(
      {{.MasterItemData = MasterDataManager::Current().Item->GetRecordById(RewardItemId)}}, token);
}

void Stage1Manager::KnowledgeIntro1() {
  // Set before the view opens, so that its closing cannot be missed.
  _knowledgeView->OnCloseView.AddListener({this, &Stage1Manager::NextExecution});
  FillKnowledgeView();
  _knowledgeView->OpenView();
}

void Stage1Manager::KnowledgeRegister() {
  SwitchKnowledgeBase(true);
  // The ordinary board returns as soon as the interaction begins, but the next step waits for its
  // end.
  _knowledgeBaseRegister->OnBeginInteract.AddListener(
      this, [this](CharacterBase*, InteractableView*) { SwitchKnowledgeBase(false); });
  _knowledgeBaseRegister->OnEndInteract.AddListener(
      this, [this](CharacterBase*, InteractableView*, int) { NextExecution(); });
}

}  // namespace Zorvan
