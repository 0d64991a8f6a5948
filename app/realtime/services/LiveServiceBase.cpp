/*
 * Joins and leaves a live session for a service, and builds the session's parameters from an area.
 * The name of the lobby and the service itself are filled in by EnterAsync, so SessionIn leaves
 * them out.
 */
#include "app/realtime/services/LiveServiceBase.h"

#include "app/realtime/members/MemberDataInjector.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"

namespace Zorvan {

SessionParam LiveServiceBase::SessionIn(const MasterArea& area, std::string sessionName,
                                        std::shared_ptr<SessionProperties> properties) {
  return {.MaxPlayer = area.ParticipaintLimit,
          .TextChatAllowed = area.TextChatAllowed,
          .AuthParam = {std::move(sessionName), "", 0},
          .Properties = std::move(properties),
          .MemberDataInjector = std::make_shared<AreaMemberDataInjector>(area),
          .GmAllowed = true};
}

Task<LiveServiceReply> LiveServiceBase::EnterAsync(SessionParam session, bool isHandleErrorAsync,
                                                   Handler handler, CancelToken token) {
  session.LobbyName = LobbyName();
  session.LiveService = this;
  // One manager serves the join, the shutdown handler and the reply, even if _sessionManager
  // changes during the wait.
  const Ref<ILiveSessionManager> manager = _sessionManager;
  const SessionJoinResult result =
      co_await manager->JoinSessionAsync(std::move(session), isHandleErrorAsync, token);
  if (result.IsSuccess() && handler) handler->HandleShutDown(manager->SessionEvent().Shutdown());
  co_return JoinResult{result, manager};
}

Task<> LiveServiceBase::LeaveAsync(CancelToken token) {
  // Without a manager or a joined session there is nothing to leave, and the call ends quietly.
  if (!_sessionManager || !_sessionManager->IsAlreadyJoinedSession()) co_return;
  co_await _sessionManager->DisconnectAsync(SessionShutdownReason::Ok, token);
}

}  // namespace Zorvan
