/*
 * Lets users into open rooms: a room id and a password become session credentials, which serve
 * either for a check alone or for the join itself.
 */
#include "app/room/visit/UserRoomService.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/realtime/members/MemberDataInjector.h"
#include "app/realtime/session/PlaceName.h"

namespace Zorvan {

namespace {

// Shared by the check and the join, so that both ask about the same place in the same way.
AuthParam Credentials(const std::string& roomId, const std::string& password) {
  return {PlaceName(PlaceKind::UserRoom, roomId).ToString(), password, 0};
}

}  // namespace

int UserRoomService::GetFriendLimit() {
  return MasterDataManager::Current().Basic->GetValueInt("MY_ROOM_MAX_INVITE_FRIEND", 5);
}

Task<bool> UserRoomService::CheckPasswordAsync(std::string roomId, std::string password,
                                               CancelToken token) {
  return _sessionManager->CheckAdmissionAsync(Credentials(roomId, password), token);
}

Task<LiveServiceReply> UserRoomService::JoinAsync(std::string roomId, std::string password,
                                                  bool mayOpen, Handler shutdownHandler,
                                                  CancelToken token) {
  // The host takes a place too: a friend limit of 5 gives a MaxPlayer of 6.
  // DisableClientSessionCreation is the reverse of mayOpen, so a caller who passes false can only
  // enter a session that already exists.
  return EnterAsync({.MaxPlayer = GetFriendLimit() + 1,
                     .TextChatAllowed = true,
                     .AuthParam = Credentials(roomId, password),
                     .Properties = std::make_shared<SessionProperties>(roomId),
                     .MemberDataInjector = std::make_shared<DefaultMemberDataInjector>(),
                     .DisableClientSessionCreation = !mayOpen,
                     .GmAllowed = true},
                    false, std::move(shutdownHandler), token);
}

}  // namespace Zorvan
