/*
 * Watches an open room from the guest's side and takes the guest home when the visit ends. The
 * host's coming and going stops and starts a timed wait, and chat lines bring the host's commands;
 * a wait that runs out and a command that applies both end in GoHomeAsync, which does its work
 * once. The subscriptions last until the guest leaves or starts for home.
 */
#include "app/room/visit/UserRoomGuest.h"

#include "app/core/SceneTransitionManager.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/core/scene/Stay.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/room/RoomTexts.h"
#include "app/room/visit/UserRoomScene.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/user/SignedIn.h"
#include "engine/assets/ReadTuned.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr double HostWaitSeconds = 60;

using Member = LiveSessionMemberManager::Member;

}  // namespace

Task<> UserRoomGuest::InitializeAsync(CancelToken) {
  LiveSessionManager& session = *LiveSessionManager::Instance();
  LiveSessionMemberManager& members = session.MemberManager();
  // Subscribed before the host is looked up, so that a host who is not here yet is noticed on
  // joining.
  _activeComposite.Add(
      members.MemberJoinedObservable().Subscribe(this, [this](const Member& member) {
        if (IsHost(*member)) OnHostPresent(*member);
      }));
  _activeComposite.Add(members.MemberLeftObservable().Subscribe(this, [this](const Member& member) {
    if (IsHost(*member)) WaitForHostReconnectingAsync().Forget();
  }));
  _activeComposite.Add(session.Chat().OnChatUpdateStream().Subscribe(
      this, [this](const ChatSessionManager::Line& line) { OnChatUpdateStream(line); }));

  if (const NetworkAvatarModel* host = members.TryGetMember(_visit->CharacterID)) {
    OnHostPresent(*host);
  } else {
    WaitForHostReconnectingAsync().Forget();
  }
  AnalyticsEventSender::SendRoomVisitHistory(_visit->CharacterID);
  co_return;
}

Task<> UserRoomGuest::LeaveAsync() {
  StopWatching();
  co_return;
}

void UserRoomGuest::StopWatching() {
  _activeComposite.Clear();
  _hostWaitingCts.Cancel();
}

bool UserRoomGuest::IsHost(const NetworkAvatarModel& member) const {
  return member.characterIdValue() == _visit->CharacterID;
}

// Ends a running wait, then looks again at commands that came early. With "u7" in _dismissedBy
// nothing happens until a host with the user id "u7" is present; then the guest goes.
void UserRoomGuest::OnHostPresent(const NetworkAvatarModel& host) {
  _hostWaitingCts.Cancel();
  _hostUserId = host.userIdValue();
  ObeyHost();
}

Task<> UserRoomGuest::WaitForHostReconnectingAsync() {
  // The wait starts over each time the host leaves. A host who is back after 40 of the 60 seconds
  // cancels it, and GoHomeAsync is not reached.
  co_await Delay(HostWaitSeconds, Restart(_hostWaitingCts, {LifeToken()}));
  co_await GoHomeAsync(Texts::RoomAccessHasBeenStoppedBecauseTheRoomOwnerHasLeftTheRoomText());
}

void UserRoomGuest::OnChatUpdateStream(const ChatSessionManager::Line& line) {
  if (line.Payload.SenderId != _visit->CharacterID) return;
  const std::vector<std::string_view> fields = SplitTuned(line.Payload.Message, ':');
  if (fields.empty()) return;
  // A kick is the command, a colon and a character id, and counts only for this guest's own id. A
  // close needs no second field.
  const bool isKicked =
      fields[0] == CMD_KICK && fields.size() > 1 && fields[1] == SignedIn::Character().ID;
  if (fields[0] != CMD_ROOM_CLOSE && !isKicked) return;
  // The character id in the line is not enough: ObeyHost compares this user id with that of the
  // host's avatar.
  _dismissedBy.insert(line.UserId);
  ObeyHost();
}

void UserRoomGuest::ObeyHost() {
  if (_hostUserId.empty() || !_dismissedBy.contains(_hostUserId)) return;
  OnSentAway(SessionShutdownReason::GameClosed);
}

void UserRoomGuest::OnSentAway(SessionShutdownReason reason) {
  GoHomeAsync(reason == SessionShutdownReason::AlreadyRunning
                  ? Texts::SentAwayText()
                  : Texts::RoomPublicationHasBeenStoppedText())
      .Forget();
}

Task<> UserRoomGuest::GoHomeAsync(std::string reason) {
  // One reason is enough, however long the user takes to read it.
  if (std::exchange(_isGoingHome, true)) co_return;
  StopWatching();
  // The scene may be gone by the time the dialog closes, so what follows the wait reads these two
  // locals and no member.
  const Stay stay;
  const CancelToken sceneLife = LifeToken();
  co_await OkCancelDialog::OpenAsync({.Message = reason}, {.IsPriority = true}, stay.Token());
  if (!stay.IsOver() && !sceneLife.IsCanceled()) UserRoomScene::CloseScene();
}

}  // namespace Zorvan
