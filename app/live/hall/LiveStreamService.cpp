#include "app/live/hall/LiveStreamService.h"

#include "app/core/Constants.h"
#include "app/core/util/StringExtensions.h"
#include "app/realtime/members/MemberDataInjector.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"

namespace Zorvan {

std::string LiveStreamService::GetSessionName(std::int32_t liveId) {
  return StringExtensions::Format(Constants::PRIVATE_SESSION_NAME_FORMAT, {"EVENTHALL", liveId});
}

Task<LiveStreamService::JoinResult> LiveStreamService::JoinAsViewerAsync(
    const MasterArea& area, const MasterLive& live,
    std::shared_ptr<IServiceShutdownHandler> shutdownHandler, CancelToken token) {
  const Ref<ILiveSessionManager> manager = _sessionManager;
  const SessionParam param{
      .IsRandomJoin = true,
      .LobbyName = LobbyName(),
      .MaxPlayer = area.ParticipaintLimit,
      .TextChatAllowed = area.TextChatAllowed,
      .AuthParam = {GetSessionName(live.Id), "", 0},
      .Properties = std::make_shared<LiveStreamSessionProps>(std::to_string(live.Id)),
      .LiveService = this,
      .MemberDataInjector = std::make_shared<AreaMemberDataInjector>(area),
      .GmAllowed = true};
  const SessionJoinResult result = co_await manager->JoinSessionAsync(param, false, token);
  if (result.IsSuccess() && shutdownHandler)
    shutdownHandler->HandleShutDown(manager->SessionEvent().Shutdown());
  co_return JoinResult{result, manager};
}

Task<> LiveStreamService::LeaveAsync(CancelToken token) {
  if (_sessionManager && _sessionManager->IsAlreadyJoinedSession())
    co_await _sessionManager->DisconnectAsync(SessionShutdownReason::Ok, token);
}

}  // namespace Zorvan
