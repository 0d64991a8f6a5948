/*
 * Outlines the characters that performers focus on. Each member's focus id is followed from the
 * start of the session or from the moment they join, and a change first takes the member out of
 * the old focus session and then adds them to the new target's. A focus session belongs to one
 * target and lists the members who focus on it. Initialize must come before StartSessionAsync,
 * which uses the member manager.
 */
#include "app/realtime/members/AvatarFocusManager.h"

#include <algorithm>

#include "app/avatar/character/LiveCharacter.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "engine/render/Outline.h"

namespace Zorvan {

void AvatarFocusManager::FocusSession::ShowOutline() const {
  const Ref<Outline> outline = TargetCharacter ? TargetCharacter->Outline() : nullptr;
  if (outline) outline->SetEnabled(!IsFinished());
}

void AvatarFocusManager::Initialize(LiveSessionManager& manager) {
  _memberManager = &manager.MemberManager();
}

Task<> AvatarFocusManager::StartSessionAsync(CancelToken) {
  using Member = LiveSessionMemberManager::Member;
  // Subscriptions of an earlier start go first, or a join would be handled twice.
  _compositeDisposable.Clear();
  for (const Member& member : _memberManager->AllMembers()) Follow(*member);
  _memberManager->MemberJoinedObservable().Subscribe(
      _compositeDisposable, [this](const Member& member) { Follow(*member); });
  _memberManager->MemberLeftObservable().Subscribe(
      _compositeDisposable, [this](const Member& member) { OnMemberLeft(member->Id()); });
  co_return;
}

void AvatarFocusManager::Shutdown() {
  _focusSessions.clear();
  _compositeDisposable.Clear();
}

void AvatarFocusManager::Follow(NetworkAvatarModel& member) {
  member.focusCharacterIdObservable().Subscribe(
      &member, [this, &member, subject = member.Id()](const std::string& target) {
        // Done for each change, so a member is a subject of one target at most. An empty target or
        // a member who isn't a performer ends up with none.
        RemoveSubject(subject);
        if (!target.empty() && member.IsPerformer()) AddSubject(subject, target);
      });
}

void AvatarFocusManager::AddSubject(ReplicatedObjectId subject,
                                    const std::string& targetCharacterId) {
  const NetworkAvatarModel* target = _memberManager->TryGetMember(targetCharacterId);
  if (!target) return;
  // Two performers with the same target share one session: subjects 1 and 2 give {1, 2}, not two
  // entries.
  auto session = std::ranges::find(_focusSessions, target->Id(), &FocusSession::TargetId);
  if (session == _focusSessions.end()) {
    session = _focusSessions.insert(session, {target->Id(), target->Character()});
  }
  session->Subjects.push_back(subject);
  session->ShowOutline();
}

void AvatarFocusManager::RemoveSubject(ReplicatedObjectId subject) {
  for (FocusSession& session : _focusSessions) {
    const auto found = std::ranges::find(session.Subjects, subject);
    if (found != session.Subjects.end()) session.Subjects.erase(found);
    // The outline is updated before the finished sessions are erased; afterwards nothing here
    // would be left to switch it off.
    session.ShowOutline();
  }
  std::erase_if(_focusSessions, [](const FocusSession& session) { return session.IsFinished(); });
}

// Whoever leaves may be both: as a subject they are taken from their target's session, and as a
// target their own session is dropped, whoever still focuses on them.
void AvatarFocusManager::OnMemberLeft(ReplicatedObjectId member) {
  RemoveSubject(member);
  std::erase_if(_focusSessions,
                [member](const FocusSession& session) { return session.TargetId == member; });
}

}  // namespace Zorvan
