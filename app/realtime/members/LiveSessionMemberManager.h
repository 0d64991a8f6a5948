#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Stream.h"

namespace Zorvan {

class IMemberDataInjector;
class NetworkAvatarModel;
struct SessionParam;

// Who is in the session: LiveSessionManager::MemberManager(). A member counts from the moment its
// character is known and the server has been asked about it. Bots are no members.
class LiveSessionMemberManager {
 public:
  using Member = Ref<NetworkAvatarModel>;

  LiveSessionMemberManager();

  std::vector<Member> AllMembers() const;
  std::vector<Member> LocalMembers() const;
  std::vector<Member> RemoteMembers() const;
  bool Exists(const std::string& characterId) const { return TryGetMember(characterId) != nullptr; }
  // None for somebody who is not here.
  NetworkAvatarModel* TryGetMember(const std::string& characterId) const;
  NetworkAvatarModel* TryGetMemberByUserId(const std::string& userId) const;
  bool IsMemberExist(const std::string& userId) const {
    return TryGetMemberByUserId(userId) != nullptr;
  }

  Stream<Member>& MemberJoinedObservable() { return _joined; }
  // The model can still be read. It may never have been announced as joined.
  Stream<Member>& MemberLeftObservable() { return _left; }

  void DespawnLocalMembers();

  // For the session manager. A start without an injector ends as cancelled.
  Task<> StartSessionAsync(SessionParam sessionParam, CancelToken token);
  void ShutdownSession();
  void Dispose();

 private:
  Task<> CheckMutesAsync(CancelToken session);
  Task<> RegisterMemberAsync(Member model);
  void Unregister(const Member& model);

  std::map<std::string, Member> _members;
  Subject<Member> _joined;
  Subject<Member> _left;
  std::shared_ptr<IMemberDataInjector> _injector;
  CancelSource _session;
  // Somebody was muted or heard again, and the server is about to be asked.
  bool _isMuteCheckDue = false;
  double _nextMuteCheck = 0;
  SubscriptionBag _models;
};

}  // namespace Zorvan
