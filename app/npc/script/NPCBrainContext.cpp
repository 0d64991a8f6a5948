/*
 * Holds the state of one NPC's run through its script and offers the steps that actions are made
 * of. NPCBrain reads the current row, runs its action and then calls Next, so Restart and Jump set
 * the index one before their target. A talk lives in _conversationItemSource: DisplaySerifAsync
 * opens the view for the first line and sets later ones on the source, and CloseConversationAsync
 * completes it, which makes the view close. LetGo gives back the lock and the talk, and may be
 * called repeatedly.
 */
#include "app/npc/script/NPCBrainContext.h"

#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/ops/item/ItemDetails.h"
#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/data/AvatarDataUtils.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterNpcAiController.h"
#include "app/masterdata/controllers/MasterNpcWordController.h"
#include "app/npc/people/NPCController.h"
#include "app/npc/people/NPCHeadFukidashi.h"
#include "app/npc/people/TurnToPlayer.h"
#include "app/npc/screens/NPCGetItemDialog.h"
#include "app/npc/screens/SerifConversationView.h"
#include "app/npc/script/NPCActionTypeExtension.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "engine/animation/Animator.h"
#include "engine/core/AppStatic.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/math/Random.h"
#include "engine/physics/CapsuleCollider.h"

namespace Zorvan {

namespace {

// One lock for all NPCs. As it is weak, it opens by itself when the context that holds it is gone.
const AppStatic<std::weak_ptr<const NPCBrainContext>> InteractionLockContext;

bool IsInteractRow(const MasterNpcAi* row) {
  return NPCActionTypeExtension::IsInteractAction(row->ActionId);
}

}  // namespace

NPCBrainContext::NPCBrainContext(Ref<NPCController> npc, const MasterNpc& masterNpc)
    : _npc(npc), _masterNpcId(masterNpc.Id), _npcAi(Script(masterNpc)) {}

// An NPC can vanish while its script runs. Its action then ends as cancelled instead of using a
// null reference.
NPCController& NPCBrainContext::Npc() const {
  if (!_npc) throw Canceled();
  return *_npc;
}

// Whoever waits for a tap can't stand idle meanwhile, and a script can't begin by starting over.
std::vector<const MasterNpcAi*> NPCBrainContext::Script(const MasterNpc& masterNpc) {
  auto rows =
      MasterDataManager::Current().NpcAi->GetRecordsByGroup(masterNpc.NpcAiGroupId).ToList();
  if (std::ranges::any_of(rows, IsInteractRow)) {
    std::erase_if(rows, [](const auto* row) { return row->ActionId == NPCActionType::Wait; });
  }
  // Must follow the removal of the waits. Wait, Restart, OpenShop first becomes Restart, OpenShop
  // and then OpenShop; the other way round, Restart would be left in front. A script of nothing
  // but Restart rows ends up empty.
  const auto first = std::ranges::find_if(
      rows, [](const auto* row) { return row->ActionId != NPCActionType::Restart; });
  rows.erase(rows.begin(), first);
  return rows;
}

bool NPCBrainContext::HasInteractAction() const {
  return std::ranges::any_of(_npcAi, IsInteractRow);
}

// The first row of that type, or null if the script has none.
const MasterNpcAi* NPCBrainContext::TryGetActionMasterData(NPCActionType type) const {
  const auto row = std::ranges::find(_npcAi, type, &MasterNpcAi::ActionId);
  return row == _npcAi.end() ? nullptr : *row;
}

void NPCBrainContext::Next() {
  // Stops at the place past the last row, so calling it again changes nothing.
  _currentActionIndex = std::min(_currentActionIndex + 1, std::ssize(_npcAi));
}

void NPCBrainContext::Restart() {
  LetGo();
  // The Next that follows makes it 0. Until then there is no current row to read.
  _currentActionIndex = -1;
}

void NPCBrainContext::Jump(std::int32_t npcAiId) {
  const auto row = std::ranges::find(_npcAi, npcAiId, &MasterNpcAi::Id);
  // To go to row 3 it sets 2, as Next follows. An unknown id leads past the end, which finishes
  // the script. Unlike Restart, it keeps the lock and the talk.
  _currentActionIndex = row == _npcAi.end() ? std::ssize(_npcAi) : row - _npcAi.begin() - 1;
}

void NPCBrainContext::Stop() {
  // Comes first, so the lock and the talk are given back even if Npc() throws because the NPC is
  // already gone.
  LetGo();
  Destroy(Npc().Owner());
}

void NPCBrainContext::LetGo() {
  TryUnlockInteraction();
  EndConversation();
}

void NPCBrainContext::EndConversation() {
  // Taken out before Complete, so a further call meanwhile finds no talk and returns.
  const auto lines = std::exchange(_conversationItemSource, nullptr);
  if (!lines) return;
  lines->Complete();
  if (_npc && _npc->HeadFukidashi) _npc->HeadFukidashi->Appear();
}

void NPCBrainContext::RaiseUserInteractEvent() {
  // Try, since a second tap may come when the first has already completed it.
  _tap.TrySetResult();
}

bool NPCBrainContext::IsInteractionLock() {
  return !InteractionLockContext->expired();
}

void NPCBrainContext::LockInteraction() {
  *InteractionLockContext = weak_from_this();
}

void NPCBrainContext::TryUnlockInteraction() {
  // Another NPC may have taken the lock since, and that one must stay. An expired lock yields
  // null, which is not this context either.
  if (InteractionLockContext->lock().get() == this) InteractionLockContext->reset();
}

void NPCBrainContext::StopInteraction() {
  Npc().Collider->SetEnabled(false);
}

void NPCBrainContext::ResumeInteraction() {
  // A hidden NPC stays out of reach. If the NPC is gone this does nothing, whereas StopInteraction
  // throws.
  if (_npc) _npc->Collider->SetEnabled(!_npc->IsHidden());
}

void NPCBrainContext::ShowHighLight(bool show) {
  if (_npc) _npc->ShowHighLight(show);
}

void NPCBrainContext::SetUserInputEnable(bool isEnable) {
  // The hold lasts as long as _hold keeps it; an empty one in its place gives the player back.
  _hold = isEnable ? PlayerHold() : PlayerHold::Take();
  // An app that closes ends its talks last.
  const Ref<MainSystem> system = MainSystem::IsInstance() ? MainSystem::Instance() : nullptr;
  if (system && system->GlobalUIManager) system->GlobalUIManager->SetUserInputEnable(isEnable);
}

void NPCBrainContext::SetAnimation(const std::string& animationName) {
  const Ref<Animator> animator = Npc().Animator;
  if (!animator) return;
  // The last flag goes off before the next goes on, so they do not overlap. An empty name just
  // ends the last one.
  if (!_currentAnimation.empty()) animator->SetBool(_currentAnimation, false);
  _currentAnimation = animationName;
  if (!_currentAnimation.empty()) animator->SetBool(_currentAnimation, true);
}

Vector3 NPCBrainContext::RandomAppearPosition() {
  if (!_appearPositions.empty()) {
    return _appearPositions[Random::Range(0, static_cast<int>(_appearPositions.size()))];
  }
  // Remembered, so that the first RandomMovePosition leads somewhere else. Some position must have
  // been set before, or there is nothing to pick.
  _lastRandom = Random::Range(0, static_cast<int>(_movePositions.size()));
  return _movePositions[_lastRandom];
}

Vector3 NPCBrainContext::RandomMovePosition() {
  // With 4 positions and the last at 2, adding 1 to 3 leads to 3, 0 or 1, but not back to 2. The
  // list must not be empty, as its size is the divisor.
  const int count = static_cast<int>(_movePositions.size());
  // One of the others, each as likely.
  _lastRandom =
      _lastRandom < 0 ? Random::Range(0, count) : (_lastRandom + Random::Range(1, count)) % count;
  return _movePositions[_lastRandom];
}

void NPCBrainContext::ClearRandomMoveState() {
  _appearPositions.clear();
  _movePositions.clear();
  // The old index would mean nothing in a new list.
  _lastRandom = -1;
}

Task<> NPCBrainContext::RotateToPlayerCharacterAsync(CancelToken token) {
  return TurnToPlayerAsync(Npc(), Npc().HeadFukidashi, token);
}

Task<> NPCBrainContext::DisplaySerifAsync(std::int32_t masterNpcWordId, CancelToken token) {
  const MasterNpcWord* word = MasterDataManager::Current().NpcWord->GetRecordById(masterNpcWordId);
  if (!word) {
    // The rest of the talk goes on.
    co_return App::Current().ReportFailure(std::make_exception_ptr(
        std::out_of_range("no line " + std::to_string(masterNpcWordId))));
  }
  const SerifItem line{.IconAssetId = word->AssetId,
                       .Name = Localized(word->NameJp, word->NameEn),
                       .Serif = Localized(word->SerifJp, word->SerifEn),
                       .Speaker = _npc->Owner()};
  if (_conversationItemSource) {
    // The open view hears of the change and shows the line. The line before has been completed and
    // this one is pending, so they differ even with the same words.
    _conversationItemSource->Set(line);
  } else {
    co_await OpenLineViewAsync(line, token);
  }
  // The view completes the line on the user's tap. If the view goes first it cancels the line, and
  // the action ends as cancelled.
  co_await line.CompletionSource.GetTask();
}

Task<> NPCBrainContext::OpenLineViewAsync(SerifItem line, CancelToken token) {
  ViewManager& views = *MainSystem::Instance()->ViewManager;
  // Somebody else is still talking.
  while (views.GetMainView<SerifConversationView>()) co_await NextFrame(token);
  // The view and this context share the source. From here on EndConversation has a talk to end,
  // even if the view does not open.
  _conversationItemSource = std::make_shared<ObservableValue<SerifItem>>(std::move(line));
  // What it says there invites to a talk.
  if (const auto balloon = Npc().HeadFukidashi) balloon->Disappear();
  // If the view is refused, NPCBrain sees a cancelled action and calls Restart, which drops the
  // source and brings the balloon back.
  if (!co_await views.ChangeViewAsync<SerifConversationView>({_conversationItemSource}, {}, token))
    throw Canceled();
}

Task<> NPCBrainContext::CloseConversationAsync(CancelToken token) {
  if (!IsOnConversation()) co_return;
  ViewManager& views = *MainSystem::Instance()->ViewManager;
  // Takes a Unit to serve as the filter below, too: another view going back does not count.
  const auto isGone = [&views](Unit) { return !views.GetMainView<SerifConversationView>(); };
  // It may have gone with a change of scene.
  if (isGone({})) co_return EndConversation();
  // Listens before the talk ends; a view that closed at once would otherwise be missed and the
  // wait would not end.
  const Task<Unit> closed = views.BackViewFinishedObservable().First(isGone, token);
  EndConversation();
  co_await closed;
}

Task<> NPCBrainContext::RequestNpcReceiveItem(std::int32_t groupId, std::int32_t count,
                                              CancelToken token) {
  const List<ItemDetails> items =
      co_await NetworkClientNpc::Current().RequestNpcReceiveItem(MasterNpcId(), groupId, count);
  // What was given is told, also if the list of one's things does not come.
  co_await OrNone(NetworkClientInventory::Current().RequestUpdateCharacterInventories(), {});
  // The step before lets a failure pass, so a cancellation is looked for here, before a dialog
  // opens.
  token.ThrowIfCanceled();
  // Whoever had it before gets no more.
  if (items.empty()) co_return;
  co_await NPCGetItemDialog::OpenAsync({items});
  // Waits until no dialog is open at all, so that what follows does not appear beneath one.
  co_await WaitUntil([] { return !MainSystem::Instance()->Dialog->HasOpenedDialog(); }, token);
  std::vector<std::int32_t> masterItemIds;
  for (const ItemDetails& item : items) masterItemIds.push_back(item.MasterItemId);
  co_await AvatarDataUtils::ShowGetAvatarPartWithSoundAsync(std::move(masterItemIds), token);
}

}  // namespace Zorvan
