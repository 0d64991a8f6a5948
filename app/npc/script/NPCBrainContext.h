#pragma once

#include <memory>
#include <string>
#include <vector>

#include "app/core/input/PlayerHold.h"
#include "app/masterdata/tables/NpcTables.h"
#include "app/npc/screens/SerifItem.h"
#include "engine/core/Stream.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class NPCController;

// One NPC's script, how far it has come, and what its actions ask of the NPC.
class NPCBrainContext : public std::enable_shared_from_this<NPCBrainContext> {
 public:
  NPCBrainContext(Ref<NPCController> npc, const MasterNpc& masterNpc);

  // Cancelled once the NPC is gone.
  NPCController& Npc() const;
  std::int32_t MasterNpcId() const { return _masterNpcId; }

  // --- The script. The loop goes to the next row after each action, so these lead to the row
  // before.
  bool HasInteractAction() const;
  bool HasActionType(NPCActionType type) const { return TryGetActionMasterData(type) != nullptr; }
  const MasterNpcAi* TryGetActionMasterData(NPCActionType type) const;
  bool IsFinished() const { return _currentActionIndex >= std::ssize(_npcAi); }
  const MasterNpcAi& CurrentActionData() const { return *_npcAi[_currentActionIndex]; }
  void Next();
  void Restart();
  // A row that the script does not have ends it.
  void Jump(std::int32_t npcAiId);
  // Takes the NPC out of the world.
  void Stop();
  // Others may be tapped again, and an open line view closes.
  void LetGo();

  // --- The user's tap.
  void SetUserInteractCompletionSource(CompletionSource<> source) { _tap = std::move(source); }
  void RaiseUserInteractEvent();
  // While one NPC has the lock, all of them ignore taps.
  static bool IsInteractionLock();
  void LockInteraction();
  void TryUnlockInteraction();
  // From now on nobody can tap this NPC, until it goes on.
  void StopInteraction();
  void ResumeInteraction();
  void ShowHighLight(bool show);
  // Without it the player stands still, whether by stick or by keys.
  void SetUserInputEnable(bool isEnable);

  // --- How it moves. Only one of the animator's switches is on at a time; an empty name is none.
  void SetAnimation(const std::string& animationName);
  void AddAppearPosition(Vector3 position) { _appearPositions.push_back(position); }
  void AddMovePosition(Vector3 position) { _movePositions.push_back(position); }
  bool CanStroll() const { return _movePositions.size() > 1; }
  Vector3 RandomAppearPosition();
  // Never the same place twice in a row. Wants at least two.
  Vector3 RandomMovePosition();
  void ClearRandomMoveState();
  Task<> RotateToPlayerCharacterAsync(CancelToken token);

  // --- What it says and gives.
  bool IsOnConversation() const { return _conversationItemSource != nullptr; }
  // Ends when the user has gone on.
  Task<> DisplaySerifAsync(std::int32_t masterNpcWordId, CancelToken token);
  // Before another screen opens in the place of the line view.
  Task<> CloseConversationAsync(CancelToken token);
  Task<> RequestNpcReceiveItem(std::int32_t groupId, std::int32_t count, CancelToken token);

 private:
  static std::vector<const MasterNpcAi*> Script(const MasterNpc& masterNpc);
  Task<> OpenLineViewAsync(SerifItem line, CancelToken token);
  void EndConversation();

  Ref<NPCController> _npc;
  std::int32_t _masterNpcId;
  std::vector<const MasterNpcAi*> _npcAi;
  std::ptrdiff_t _currentActionIndex = 0;
  CompletionSource<> _tap;
  PlayerHold _hold;
  std::vector<Vector3> _appearPositions;
  std::vector<Vector3> _movePositions;
  int _lastRandom = -1;
  std::string _currentAnimation;
  // What the open line view shows; closing it closes the view.
  std::shared_ptr<ObservableValue<SerifItem>> _conversationItemSource;
};

}  // namespace Zorvan
