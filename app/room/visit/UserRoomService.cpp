#include "app/room/visit/UserRoomService.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/realtime/members/MemberDataInjector.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/realtime/session/LiveSessionManager.h"

namespace Zorvan {

namespace {

AuthParam Credentials(const std::string& roomId, const std::string& password) {
  return {"SESSION_PRIVATE_MYROOM_ID" + roomId, password, 0};
}

}  // namespace

int UserRoomService::GetFriendLimit() {
  return MasterDataManager::Current().Basic->GetValueInt("MY_ROOM_MAX_INVITE_FRIEND", 5);
}

void UserRoomService::Initialize(ILiveSessionManager& manager) {
  _sessionManager = &manager;
}

Task<bool> UserRoomService::CheckPasswordAsync(std::string roomId, std::string password,
                                               CancelToken token) {
  return _sessionManager->CheckAdmissionAsync(Credentials(roomId, password), token);
}

auto UserRoomService::JoinAsync(std::string roomId, std::string password, bool mayOpen,
                                std::shared_ptr<IServiceShutdownHandler> shutdownHandler,
                                CancelToken token) -> Task<JoinResult> {
  const SessionJoinResult result = co_await _sessionManager->JoinSessionAsync(
      {.LobbyName = LobbyName(),
       .MaxPlayer = GetFriendLimit() + 1,
       .TextChatAllowed = true,
       .AuthParam = Credentials(roomId, password),
       .Properties = std::make_shared<SessionProperties>(roomId),
       .LiveService = this,
       .MemberDataInjector = std::make_shared<DefaultMemberDataInjector>(),
       .DisableClientSessionCreation = !mayOpen,
       .GmAllowed = true},
      false, token);
  if (result.IsSuccess() && shutdownHandler) {
    shutdownHandler->HandleShutDown(_sessionManager->SessionEvent().Shutdown());
  }
  co_return JoinResult{result, _sessionManager};
}

Task<> UserRoomService::LeaveAsync(CancelToken token) {
  if (!_sessionManager || !_sessionManager->IsAlreadyJoinedSession()) co_return;
  co_await _sessionManager->DisconnectAsync(SessionShutdownReason::Ok, token);
}

}  // namespace Zorvan
