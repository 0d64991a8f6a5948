/*
 * Leads one round from the tips to the result screen. BeginAsync shows the tips, subscribes to
 * what can end the round or take the cleaner away, and then has StartGame open the round with the
 * city and set the timer and the level going. Time running out or the last piece of rubbish leads
 * to FinishGame, which sends the score, opens the result and leaves the session. CurrentState,
 * _isFinishing and _gameSessionId decide which of these steps may run, so their order matters.
 */
#include "app/events/halloween/game/RubbishGame.h"

#include "app/api/facade/NetworkClientExpo.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/facade/NetworkClientPresent.h"
#include "app/api/ops/halloween2023/Halloween2023Records.h"
#include "app/api/ops/present/PresentEvents.h"
#include "app/audio/SoundManager.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/core/Constants.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/events/halloween/player/HalloweenPlayer.h"
#include "app/events/halloween/screens/Halloween2023StageResultView.h"
#include "app/events/halloween/screens/Halloween2023StageView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterHalloween2023GameStartItemController.h"
#include "app/masterdata/tables/ItemTables.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/tips/TutorialTipsManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

class MyRoomScene;

namespace {

constexpr int RoundTips = static_cast<int>(Constants::TutorialType::Halloween2023Event);
constexpr const char* StartSound = "Halloween2023/Ingame/Sound/game_start.mp3";

}  // namespace

// --- The beginning.

void RubbishGame::OnFirstFrame() {
  BeginAsync().Forget();
}

Task<> RubbishGame::BeginAsync() {
  co_await ShowTipsAsync();
  // Subscribed before the round starts, so that no report is missed. What arrives before Play is
  // ignored by finishIf.
  WatchForTheEnd();
  NetworkClientPresent::Current().PresentSentObservable().Subscribe(
      this, [this](const PresentSentEventArgs& sent) { OnPresentSent(sent); });
  NetworkClientNpc::Current().ExchangeTradeObservable().Subscribe(
      this, [this] { ExchangeTradeAsync().Forget(); });
  co_await StartGame();
}

// A change of scene takes open tips away without a word.
Task<> RubbishGame::ShowTipsAsync() {
  // Tips that were already shown are skipped, and the round starts without waiting.
  if (TutorialTipsManager::Current().LoadTutorialTipsShowState(RoundTips)) co_return;
  const Ref<Dialoger> tips = MainSystem::Instance()->UIManager->Dialoger;
  co_await tips->TryCreateTutorialTipsAsync(RoundTips);
  co_await WaitUntil([tips] { return !tips->CheckNowOpenTips(); }, LifeToken());
}

Task<> RubbishGame::StartGame() {
  // If the request does not go through there is no session id, and the player is led out instead
  // of into a round that could not be scored.
  if (!co_await WithoutCancel(GameStartApiSendRequest()))
    co_return co_await LeaveClosedStreetAsync();
  co_await WaitForViewAsync();
  MainSystem::Instance()->Sound->PlaySe(StartSound);
  co_await OrNone(_halloween2023StageView->GameStartAnimationAsync(), LifeToken());
  // Somebody may have left meanwhile.
  co_await WaitUntil([this] { return !_isFinishing; }, LifeToken());
  // FinishGame can already run in Ready, once the session id is set. If that ending succeeded, the
  // round must not start any more; if it failed, the round begins after all.
  if (CurrentState.Value() == GameState::Finished) co_return;
  BindView();
  // Play comes before the timer and the level, because finishIf disregards whatever they report in
  // another state. The view is bound even earlier, so it gets the first remaining time.
  CurrentState.Set(GameState::Play);
  _timeManager->Initialize();
  _levelManager->Initialize();
}

Task<> RubbishGame::GameStartApiSendRequest() {
  const auto response =
      co_await NetworkClientExpo::Current().Halloween2023GameStartAsync(LifeToken());
  // Needed again to use an item and to end the round. While it is empty, FinishGame only leads
  // home.
  _gameSessionId = response.GameSessionId.Str();
}

// Where no round begins there is nothing to do. The notice that said so may lead there by itself.
Task<> RubbishGame::LeaveClosedStreetAsync() {
  const auto isBusy = [] {
    return dialogManager().IsOpenDialog() || sceneTransition().IsChangingScene();
  };
  // Looks again after a quiet second. If a dialog closes and a change of scene starts half a
  // second later, the loop goes on waiting instead of starting a second change.
  do {
    co_await WaitUntil([=] { return !isBusy(); }, LifeToken());
    co_await Delay(1, LifeToken());
  } while (isBusy());
  sceneTransition().GoTo<MyRoomScene>();
}

Task<> RubbishGame::WaitForViewAsync() {
  co_await WaitUntil([] { return !sceneTransition().LoadingWindowActive(); }, LifeToken());
  while (true) {
    // The view may have been handed over through SetViewData already; otherwise the main view is
    // asked for once a frame until it is there.
    if (!_halloween2023StageView) SetHalloweenView();
    if (_halloween2023StageView) co_return;
    co_await NextFrame(LifeToken());
  }
}

// --- The view.

void RubbishGame::SetViewData(Ref<Halloween2023StageView> view) {
  // Null does not clear a view that is already held. The main view is asked for only when there is
  // none.
  if (view) _halloween2023StageView = view;
  if (!_halloween2023StageView) SetHalloweenView();
  if (!_halloween2023StageView) return;
  // Brings the view up to the present values, as it may come after they have changed.
  _halloween2023StageView->UpdateEventPoint(_scoreManager->CurrentScore.Value());
  _halloween2023StageView->SetGaugeValue(_scoreManager->CurrentPower.Value());
}

void RubbishGame::SetHalloweenView() {
  _halloween2023StageView = viewManager().GetMainView<Halloween2023StageView>();
}

void RubbishGame::BindView() {
  // The subscribers read _halloween2023StageView anew on each call, so a view that is replaced
  // later gets the updates without being bound again.
  _scoreManager->ScoreIncreaseObservable().Subscribe(
      this, [this](const ScoreManager::ScoreIncrease& increase) {
        if (_halloween2023StageView) _halloween2023StageView->SetScoreValue(increase);
      });
  _scoreManager->CurrentPower.Subscribe(this, [this](std::int32_t power) {
    if (_halloween2023StageView) _halloween2023StageView->SetGaugeValue(power);
  });
  _timeManager->RemainingTime.Subscribe(this, [this](std::int64_t ticks) {
    if (_halloween2023StageView) _halloween2023StageView->SetDayText(ticks);
  });
}

void RubbishGame::PlayDamageAnimation() {
  if (_halloween2023StageView) _halloween2023StageView->PlayDamageAnimation();
}

// --- The end.

void RubbishGame::WatchForTheEnd() {
  const auto finishIf = [this](bool isOver) {
    if (isOver && CurrentState.Value() == GameState::Play) FinishGame();
  };
  // Exactly 0, the value before the timer starts, does not count as over; only a negative rest
  // does.
  _timeManager->RemainingTime.Subscribe(this,
                                        [finishIf](std::int64_t ticks) { finishIf(ticks < 0); });
  _levelManager->RubbishCountObservable().Subscribe(
      this, [finishIf](int count) { finishIf(count == 0); });
}

void RubbishGame::FinishGame() {
  if (_gameSessionId.empty()) return sceneTransition().GoTo<MyRoomScene>();
  // The timer runs on while the round is being ended and can report the end again. Such a second
  // call stops here.
  if (_isFinishing || CurrentState.Value() == GameState::Finished) return;
  FinishGameAsync().Forget();
}

// What fails has told the user; the round can then be ended anew.
Task<> RubbishGame::FinishGameAsync() {
  _isFinishing = true;
  // Runs on every way out, also when a request throws. Otherwise the flag would stay set, and
  // FinishGame would turn down each further try.
  const AtEnd ended([game = Ref(this)] {
    if (game) game->_isFinishing = false;
  });
  const Ref<Dialoger> screen = MainSystem::Instance()->UIManager->Dialoger;
  screen->ClearScreen();
  co_await NetworkClientExpo::Current().Halloween2023GetUserInfoAsync({SignedIn::User().ID()},
                                                                      LifeToken());
  if (_halloween2023StageView) {
    co_await OrNone(_halloween2023StageView->GameEndAnimationAsync(), LifeToken());
  }
  // A failure here skips the result, the change of state and the leaving, so the session and the
  // score stay available for another try.
  const Halloween2023GameEndResponse response = co_await GameEndApiSendRequest();
  screen->ClearScreen();
  OpenResultAsync(response).Forget();
  // Set only after the city has answered. From here on FinishGame and GameUseItemApiSendRequest do
  // nothing more.
  CurrentState.Set(GameState::Finished);
  // Last: a line that is just being mended ends with it, and asks whether the round is over.
  LeaveAsync().Forget();
}

Task<Halloween2023GameEndResponse> RubbishGame::GameEndApiSendRequest() {
  return NetworkClientExpo::Current().Halloween2023GameEndAsync(
      _gameSessionId, _scoreManager->CurrentScore.Value(), LifeToken());
}

// While another screen is just opening, none does.
Task<> RubbishGame::OpenResultAsync(Halloween2023GameEndResponse response) {
  // Gathered once before the loop, so each try opens the screen with the same score and response.
  const Halloween2023StageResultView::Params params{_gameSessionId, response,
                                                    _scoreManager->CurrentScore.Value()};
  const CancelToken token = LifeToken();
  while (!co_await viewManager().ChangeViewAsync<Halloween2023StageResultView>(params, {}, token))
    co_await NextFrame(token);
}

// Static because it needs nothing from the round. The stage scene calls it too, when a rejoin
// completes after the round has ended.
Task<> RubbishGame::LeaveAsync() {
  co_await LiveSessionManager::Instance()->DisconnectAsync(SessionShutdownReason::Ok, {});
}

// --- The cleaner.

// A choice that was still open as the round ended comes too late, and the city would send the player
// home for it.
Task<> RubbishGame::GameUseItemApiSendRequest(MasterItem masterItem, std::string userItemId) {
  if (_isFinishing || CurrentState.Value() == GameState::Finished) co_return;
  // The cleaner changes only after the city has accepted the item. If the request throws, the old
  // one stays in use.
  co_await NetworkClientExpo::Current().Halloween2023GameUseItemAsync(userItemId, LifeToken());
  SetGadget(masterItem.Id);
}

// Items without a row among the start items are ignored. Otherwise the player's equipment and the
// scales of the score change together; without a player, only the scales do.
void RubbishGame::SetGadget(std::int32_t itemId) {
  const auto* row =
      MasterDataManager::Current().Halloween2023GameStartItem->TryGetRecordByItemId(itemId);
  if (!row) return;
  if (HalloweenPlayer* player = Player()) player->SetEquipItem(itemId);
  _scoreManager->SetGadget(*row);
}

// The inventory still holds what is being given away.
void RubbishGame::OnPresentSent(const PresentSentEventArgs& sent) {
  const std::int32_t itemId = sent.ItemDetails.MasterItemId;
  const HalloweenPlayer* player = Player();
  if (!player || player->CurrentEquipItemId.Value() != itemId) return;
  if (!MasterDataManager::Current().Halloween2023GameStartItem->HasRecordByItemId(itemId)) return;
  // With a count of 1 the last one is just leaving, so the default takes over. With 2 one remains,
  // and the cleaner stays.
  if (MiniGamePlayerController::CheckEquipCount(itemId) <= 1) ResetGadget();
}

// The cleaner may have been a part of the price.
Task<> RubbishGame::ExchangeTradeAsync() {
  // Waits for the fresh inventory, because the count below has to reflect the trade.
  co_await NetworkClientItem::Current().RequestItemInventory(RequestLevel::Block, LifeToken());
  const HalloweenPlayer* player = Player();
  if (!player) co_return;
  const std::int32_t itemId = player->CurrentEquipItemId.Value();
  if (!MasterDataManager::Current().Halloween2023GameStartItem->HasRecordByItemId(itemId))
    co_return;
  // The price is already deducted here, unlike in OnPresentSent, so a count of 1 still means that
  // the player owns one.
  if (MiniGamePlayerController::CheckEquipCount(itemId) < 1) ResetGadget();
}

// Uses Player() unchecked, so callers must have made sure that there is one. Both present callers
// do.
void RubbishGame::ResetGadget() {
  Player()->SetEquipItem(DefaultGadget);
  _scoreManager->ClearGadget();
}

HalloweenPlayer* RubbishGame::Player() const {
  // Null while there is no player character, or when none of its parents carries a
  // HalloweenPlayer.
  const Ref<CharacterBase> character = PlayerDataManager::Current().PlayerCharacter;
  return character ? character->GetInParents<HalloweenPlayer>() : nullptr;
}

}  // namespace Zorvan
