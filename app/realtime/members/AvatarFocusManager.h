/*
 * Groups subjects by the character they focus on. A FocusSession pairs one target with the ids of
 * its subjects and is finished once that list is empty, so several subjects can share an entry and
 * leave it one by one. RemoveSubject is given no target, so the entry has to be found through the
 * subject lists.
 */
#pragma once

#include <vector>

#include "app/realtime/session/SessionComponent.h"
#include "engine/core/Stream.h"
#include "engine/realtime/PlayerRef.h"

namespace Zorvan {

class LiveCharacter;
class LiveSessionMemberManager;
class NetworkAvatarModel;

// Outlines whom a performer is thanking, for as long as any of them does.
class AvatarFocusManager : public SessionComponent {
 public:
  void Initialize(LiveSessionManager& manager) override;
  Task<> StartSessionAsync(CancelToken token) override;
  void Shutdown() override;

 private:
  struct FocusSession {
    bool IsFinished() const { return Subjects.empty(); }
    void ShowOutline() const;

    ReplicatedObjectId TargetId;
    Ref<LiveCharacter> TargetCharacter;
    std::vector<ReplicatedObjectId> Subjects = {};
  };

  void Follow(NetworkAvatarModel& member);
  void AddSubject(ReplicatedObjectId subject, const std::string& targetCharacterId);
  void RemoveSubject(ReplicatedObjectId subject);
  void OnMemberLeft(ReplicatedObjectId member);

  std::vector<FocusSession> _focusSessions;
  SubscriptionBag _compositeDisposable;
  LiveSessionMemberManager* _memberManager = nullptr;
};

}  // namespace Zorvan
