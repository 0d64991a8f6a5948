/*
 * Runs the host's side of an open room: sends the invitations, puts the shared state of the room's
 * objects into the session, and tells the server at intervals that the host is still there.
 * Commands to the guests go out as chat lines. Whether this phone still holds a room password
 * decides how leaving works: with one, the room is closed for guests and server; without one, only
 * the local publishing mark is cleared.
 */
#include "app/room/visit/UserRoomHost.h"

#include <algorithm>

#include "app/api/facade/NetworkClientMyroom.h"
#include "app/api/ops/myroom/MyroomVisitRecords.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/room/RoomTexts.h"
#include "app/room/visit/MyRoomPublicInviteUtility.h"
#include "app/room/visit/NetworkRoomModel.h"
#include "app/room/visit/UserRoomScene.h"
#include "app/room/visit/dialogs/MyRoomPublicInviteShareDialog.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/realtime/ReplicatedObject.h"

namespace Zorvan {

namespace {

constexpr double HOST_HEART_BEAT_INTERVAL = 60;

// Needed on the first join and again on each rejoin, as the object goes with the host's
// connection. The room must be built by then: NetworkRoomModel looks for the room's objects once,
// when it is spawned.
Task<> SpawnRoomStateAsync(CancelToken token) {
  co_await LiveSessionManager::Instance()->SpawnAsync(NetworkRoomModel::TemplateKey, token);
}

}  // namespace

Task<> UserRoomHost::InitializeAsync(CancelToken token) {
  // Listening begins before anything is awaited. Dropping the password makes LeaveAsync skip the
  // closing, so this phone does not close the room under the other one.
  LiveSessionManager::Instance()->SessionEvent().Shutdown().Subscribe(
      this, [](SessionShutdownReason reason) {
        // The account has opened the room anew from another phone, or is there by that one.
        if (reason == SessionShutdownReason::GameClosed ||
            reason == SessionShutdownReason::AlreadyRunning)
          MyRoomPublicInviteUtility::ResetRoomPassword();
      });
  if (_visit->InviteType == RoomInviteType::Share) {
    MyRoomPublicInviteShareDialog::Open();
  } else if (!_visit->InviteFriends.empty()) {
    InviteFriendsAsync().Forget();
  }
  co_await SpawnRoomStateAsync(token);
  // Linked to the component's life, so the beats stop when LeaveAsync cancels or when the
  // component goes, whichever comes first.
  _hostCts = CancelSource::Linked({LifeToken()});
  KeepOpenAsync(_hostCts.Token()).Forget();
}

// Not before: guests know the host's commands by the host's avatar.
void UserRoomHost::OnArrived() {
  if (_visit->InviteType != RoomInviteType::Friend) return;
  // With A and B in InviteFriends and A and C present, only C is sent out. Those who come later
  // are not looked at here, and an empty list sends out everyone present.
  for (const auto& member : LiveSessionManager::Instance()->MemberManager().RemoteMembers()) {
    const std::string id = member->characterIdValue();
    if (std::ranges::count(_visit->InviteFriends, id) == 0)
      Command(std::string(CMD_KICK) + ":" + id);
  }
}

Task<> UserRoomHost::RejoinAsync(CancelToken token) {
  return SpawnRoomStateAsync(token);
}

Task<> UserRoomHost::LeaveAsync() {
  _hostCts.Cancel();
  // Without a password the room is no longer this phone's to close.
  if (!MyRoomPublicInviteUtility::HasRoomPassword())
    co_return UserSettings::Current().IsMyRoomPublishing.Set(false);
  // Read before the reset, since GetRoomPassword makes a new password when there is none.
  const std::string password = MyRoomPublicInviteUtility::GetRoomPassword(false);
  MyRoomPublicInviteUtility::ResetRoomPassword();
  // The guests are told first, while the session is still there to carry the line; the server's
  // answer may take a while or fail.
  Command(std::string(CMD_ROOM_CLOSE));
  try {
    co_await NetworkClientMyroom::Current().RequestMyRoomPublicSetVisibility(
        _visit->RoomID, EnumMyroomVisibility::CLOSED, password, RequestLevel::Block, true);
  } catch (const Canceled&) {
    // The room stays marked as open, and is closed when the user is home. Or the account's other
    // phone has guests there.
  }
}

// Nothing is left here to wait for, so the reason is read at home.
void UserRoomHost::OnSentAway(SessionShutdownReason) {
  OkCancelDialog::Open({.Message = Texts::SentAwayText()},
                       {.DialogType = EDialogType::Question, .IsPriority = true});
  UserRoomScene::CloseScene();
}

Task<> UserRoomHost::InviteFriendsAsync() {
  const std::vector<String> guests(_visit->InviteFriends.begin(), _visit->InviteFriends.end());
  // The dialog below waits for this request, so a request that throws shows no success.
  co_await NetworkClientMyroom::Current().RequestMyRoomPublicInviteGuests(_visit->RoomID, guests,
                                                                          LifeToken());
  OkCancelDialog::Open({.Title = Texts::InvitationCompletedText(),
                        .Message = Texts::ISentAnInvitationToAFriendText(),
                        .OKButtonText = Texts::CloseText()});
}

Task<> UserRoomHost::KeepOpenAsync(CancelToken token) {
  while (true) {
    // The first beat comes 60 seconds after the start. The loop has no exit of its own and ends
    // when the token is cancelled.
    co_await Delay(HOST_HEART_BEAT_INTERVAL, token);
    // The server waits for several beats before it gives up.
    co_await OrNone(NetworkClientMyroom::Current().RequestMyRoomPublicHostHeartBeat(
                        _visit->RoomID, RequestLevel::Silent, true, token),
                    token);
  }
}

// SenderId has to be the host's character id, because UserRoomGuest drops lines whose SenderId is
// not the room owner's.
void UserRoomHost::Command(std::string message) const {
  const CharacterData& host = SignedIn::Character();
  LiveSessionManager::Instance()->Chat().Send({.Sender = host.Name.Value(),
                                               .SenderId = host.ID,
                                               .Message = std::move(message),
                                               .TimestampEpoch = ServerDateTime::Now().Ticks()},
                                              false);
}

}  // namespace Zorvan
