#include "app/events/halloween/game/MiniGameService.h"

#include "app/realtime/members/MemberDataInjector.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/realtime/services/PublicAreaService.h"

namespace Zorvan {

std::string MiniGameService::GetAuthSessionName(const MasterArea& area) {
  return PublicAreaService::GetMasterAreaAuthSessionName(std::to_string(area.Id));
}

Task<LiveServiceReply> MiniGameService::JoinAsync(
    MasterArea area, std::string miniGameType,
    std::shared_ptr<IServiceShutdownHandler> shutdownHandler, CancelToken token) {
  const Ref<ILiveSessionManager> manager = _sessionManager;
  const SessionJoinResult result = co_await JoinInternalAsync(area, miniGameType, token);
  if (result.IsSuccess() && shutdownHandler) {
    shutdownHandler->HandleShutDown(manager->SessionEvent().Shutdown());
  }
  co_return JoinResult{result, manager};
}

Task<LiveServiceReply> MiniGameService::RejoinAsync(MasterArea area, std::string miniGameType,
                                                    CancelToken token) {
  return JoinAsync(std::move(area), std::move(miniGameType), nullptr, token);
}

Task<SessionJoinResult> MiniGameService::JoinInternalAsync(MasterArea area,
                                                           std::string miniGameType,
                                                           CancelToken token) {
  return _sessionManager->JoinSessionAsync(
      {.IsRandomJoin = true,
       .LobbyName = LobbyName(),
       .MaxPlayer = area.ParticipaintLimit,
       .TextChatAllowed = area.TextChatAllowed,
       .AuthParam = {GetAuthSessionName(area), "", 0},
       .Properties =
           std::make_shared<MiniGameSessionProps>(std::to_string(area.Id), std::move(miniGameType)),
       .LiveService = this,
       .MemberDataInjector = std::make_shared<AreaMemberDataInjector>(area),
       .GmAllowed = true},
      false, token);
}

Task<> MiniGameService::LeaveAsync(CancelToken token) {
  if (!_sessionManager || !_sessionManager->IsAlreadyJoinedSession()) co_return;
  co_await _sessionManager->DisconnectAsync(SessionShutdownReason::Ok, token);
}

}  // namespace Zorvan
