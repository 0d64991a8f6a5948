#include "app/karaoke/rooms/KaraokeService.h"

#include "app/realtime/members/MemberDataInjector.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"

namespace Zorvan {

std::string KaraokeService::GetPublicSessionName(int areaId) {
  return "SESSION_PUBLIC_MASTER_AREA_" + std::to_string(areaId);
}

std::string KaraokeService::GetPrivateSessionName(int roomId) {
  return "SESSION_PRIVATE_KARAOKE_ID" + std::to_string(roomId);
}

Task<KaraokeService::JoinResult> KaraokeService::JoinPublicRoomAsync(const MasterArea& area,
                                                                     bool isHandleErrorAsync,
                                                                     Handler shutdownHandler,
                                                                     CancelToken token) {
  return JoinAsync({.SessionName = GetPublicSessionName(area.Id),
                    .Area = area,
                    .IsHandleErrorAsync = isHandleErrorAsync,
                    .ShutdownHandler = std::move(shutdownHandler)},
                   token);
}

Task<KaraokeService::JoinResult> KaraokeService::JoinSingleRoomAsync(const MasterArea& area,
                                                                     bool isHandleErrorAsync,
                                                                     Handler shutdownHandler,
                                                                     CancelToken token) {
  return JoinAsync({.SessionName = GetPublicSessionName(area.Id),
                    .Area = area,
                    .IsHandleErrorAsync = isHandleErrorAsync,
                    .GmAllowed = false,
                    .ShutdownHandler = std::move(shutdownHandler)},
                   token);
}

Task<KaraokeService::JoinResult> KaraokeService::JoinPrivateRoomAsync(const MasterArea& area,
                                                                      int roomId,
                                                                      bool isHandleErrorAsync,
                                                                      Handler shutdownHandler,
                                                                      CancelToken token) {
  return JoinAsync({.SessionName = GetPrivateSessionName(roomId),
                    .Area = area,
                    .IsHandleErrorAsync = isHandleErrorAsync,
                    .ShutdownHandler = std::move(shutdownHandler)},
                   token);
}

Task<KaraokeService::JoinResult> KaraokeService::JoinAsync(Visit visit, CancelToken token) {
  const MasterArea& area = visit.Area;
  const SessionJoinResult result = co_await _sessionManager->JoinSessionAsync(
      {.IsRandomJoin = !area.IsSingleInstance,
       .LobbyName = LobbyName(),
       .MaxPlayer = area.ParticipaintLimit,
       .TextChatAllowed = area.TextChatAllowed,
       .AuthParam = {visit.SessionName, "", 0},
       .Properties = std::make_shared<KaraokeSessionProps>(std::to_string(area.Id)),
       .LiveService = this,
       .MemberDataInjector = std::make_shared<AreaMemberDataInjector>(area),
       .GmAllowed = visit.GmAllowed},
      visit.IsHandleErrorAsync, token);
  if (result.IsSuccess() && visit.ShutdownHandler)
    visit.ShutdownHandler->HandleShutDown(_sessionManager->SessionEvent().Shutdown());
  co_return JoinResult{result, _sessionManager};
}

Task<> KaraokeService::LeaveAsync(CancelToken token) {
  if (!_sessionManager || !_sessionManager->IsAlreadyJoinedSession()) co_return;
  co_await _sessionManager->DisconnectAsync(SessionShutdownReason::Ok, token);
}

}  // namespace Zorvan
