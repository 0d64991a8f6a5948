/*
 * Holds the replicated countdown for an absent singer and passes on who joins or leaves the
 * session. Starting and stopping go through ChangeAsync, while each tick writes the slot directly
 * and therefore needs the state authority first. The timeout is sent to all clients as an RPC, and
 * each publishes it locally.
 */
#include "app/karaoke/rooms/NetworkReconnectTimeSynchronizer.h"

#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"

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

Task<> NetworkReconnectTimeSynchronizer::StartReconnectTimerAsync(float reconnectTimeout,
                                                                  CancelToken token) {
  co_await ChangeAsync(
      [&] {
        _wait.Remaining = reconnectTimeout;
        _wait.IsWaiting = true;
      },
      token);
}

Task<> NetworkReconnectTimeSynchronizer::StopReconnectTimerAsync(CancelToken token) {
  // Remaining is left alone, because WaitSingerReconnectionAsync reads it afterwards to tell a
  // return from a timeout.
  co_await ChangeAsync([this] { _wait.IsWaiting = false; }, token);
}

void NetworkReconnectTimeSynchronizer::UpdateReconnectTimer(float deltaTime) {
  if (_taking.IsPending() || !IsSpawned()) return;
  if (!HasStateAuthority()) {
    // This frame's time is not deducted; counting goes on once the authority is here.
    _taking = NetworkObject()->TakeStateAuthorityAsync(LifeToken());
    return;
  }
  // Also when it was up before: whoever said so may have gone before ending the song.
  _wait.Remaining = _wait.Remaining - deltaTime;
  // Repeats with each tick at or below 0 until the wait is stopped or the caller ceases to tick.
  if (_wait.Remaining <= 0) RPC_ReconnectTimeout();
}

void NetworkReconnectTimeSynchronizer::OnRPC_ReconnectTimeout(PlayerRef) {
  _onTimeout.Publish();
}

}  // namespace Zorvan
