#include "app/karaoke/rooms/NetworkReconnectTimeSynchronizer.h"

#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

void NetworkReconnectTimeSynchronizer::Spawned() {
  LiveSessionMemberManager& members = LiveSessionManager::Instance()->MemberManager();
  members.MemberJoinedObservable().Subscribe(
      _members, [this](const Ref<NetworkAvatarModel>& member) {
        _onConnect.Publish(member->userIdValue());
      });
  members.MemberLeftObservable().Subscribe(_members, [this](const Ref<NetworkAvatarModel>& member) {
    _onDisconnect.Publish({member->userIdValue(), member->characterIdValue()});
  });
}

Task<> NetworkReconnectTimeSynchronizer::GetStateAuthorityAsync(CancelToken token) {
  if (!IsSpawned()) throw Canceled();
  if (HasStateAuthority()) co_return;
  _isWaitingStateAuthorityChanged = true;
  const AtEnd done([this] { _isWaitingStateAuthorityChanged = false; });
  co_await NetworkObject()->TakeStateAuthorityAsync(token);
}

Task<> NetworkReconnectTimeSynchronizer::StartReconnectTimerAsync(float reconnectTimeout,
                                                                  CancelToken token) {
  co_await GetStateAuthorityAsync(token);
  _reconnectTimeRemaining = reconnectTimeout;
  _isWaitingReconnect = true;
}

Task<> NetworkReconnectTimeSynchronizer::StopReconnectTimerAsync(CancelToken token) {
  co_await GetStateAuthorityAsync(token);
  _isWaitingReconnect = false;
}

void NetworkReconnectTimeSynchronizer::UpdateReconnectTimer(float deltaTime) {
  if (_isWaitingStateAuthorityChanged || !IsSpawned()) return;
  if (!HasStateAuthority()) {
    GetStateAuthorityAsync(LifeToken()).Forget();
    return;
  }
  // Also when it was up before: whoever said so may have gone before ending the song.
  _reconnectTimeRemaining = _reconnectTimeRemaining - deltaTime;
  if (_reconnectTimeRemaining <= 0) RPC_ReconnectTimeout();
}

void NetworkReconnectTimeSynchronizer::OnRPC_ReconnectTimeout(PlayerRef) {
  _onTimeout.Publish();
}

}  // namespace Zorvan
