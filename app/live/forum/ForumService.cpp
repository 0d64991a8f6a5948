/*
 * Seats a user in a forum: it reads the list of rooms from the lobby, joins the main room, waits
 * for the user's own arrival, counts the seats, and falls back to a room beside it when none is
 * left. Two completion sources link these steps to the session's events, so Initialize must have
 * subscribed before the first join. The event, the kind of room and the reserved seats travel in
 * the session properties, from which the later checks read them back.
 */
#include "app/live/forum/ForumService.h"

#include <algorithm>

#include "app/realtime/session/LiveTaskExtensions.h"
#include "app/realtime/session/SessionPropExtension.h"
#include "app/user/SignedIn.h"
#include "app/world/areas/PublicAreaService.h"
#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

namespace {

using Status = TaskCompletionStatus;

constexpr double LobbySeconds = 60;
constexpr double ArrivalSeconds = 10;
// Newcomers who each look for the other's new room would go on for ever.
constexpr int MostMisses = 3;

bool IsAmong(const ForumService::UserIds& users, const std::string& userId) {
  return std::ranges::count(users, userId) > 0;
}

// The city vouches for everybody's marks from the moment they are in. Who bears another one beside
// this counts as a guest.
bool IsGameMaster(const Messages::Identity& who) {
  return static_cast<SystemAuthority>(who.Marks) == SystemAuthority::GM;
}

// Banned, or sent away a moment ago.
bool IsRefused(const SessionJoinResult& lobby) {
  return lobby.ShutdownReason == SessionShutdownReason::CustomAuthenticationFailed ||
         lobby.ShutdownReason == SessionShutdownReason::DisconnectedByPluginLogic;
}

}  // namespace

ForumService::ForumSessionProps::ForumSessionProps(const MasterArea& area, std::string event,
                                                   bool isMain)
    : SessionProperties(std::to_string(area.Id)),
      isMainRoom(isMain),
      moderatorLimit(area.ForumAreaModeratorLimit.value_or(0)),
      gmLimit(area.ForumAreaGMLimit.value_or(0)),
      eventId(std::move(event)) {}

std::vector<SessionProperties::Field> ForumService::ForumSessionProps::OwnFields() {
  return {{"isMainRoom", &isMainRoom},
          {"moderatorLimit", &moderatorLimit},
          {"gmLimit", &gmLimit},
          {"eventId", &eventId}};
}

std::string ForumService::GetAuthSessionName(std::int32_t areaId) {
  return PublicAreaService::GetMasterAreaAuthSessionName(std::to_string(areaId));
}

std::optional<SessionInfo> ForumService::FindMainSessionInfo(
    const MasterArea& area, const std::string& eventId, const std::vector<SessionInfo>& sessions) {
  // A room with other limits would be found, but nobody is ever led into it.
  const ForumSessionProps wanted(area, eventId, true);
  std::optional<SessionInfo> fullest;
  for (const SessionInfo& session : sessions) {
    const auto props = SessionPropExtension::FromDictionary<ForumSessionProps>(session.Properties);
    const bool isMain = session.IsOpen && props.isMainRoom && props.eventId == eventId &&
                        props.MasterId == wanted.MasterId &&
                        props.moderatorLimit == wanted.moderatorLimit &&
                        props.gmLimit == wanted.gmLimit;
    // Starting from 0 with a strict comparison passes over empty rooms and keeps the first of
    // equals: counts of 0, 12, 30 and 30 give the first room with 30.
    if (isMain && session.PlayerCount > (fullest ? fullest->PlayerCount : 0)) fullest = session;
  }
  return fullest;
}

// False without a runner, so a user who has no session counts as not being there. The answer comes
// from the joined room's own properties, not from what was asked for.
bool ForumService::IsInMainRoom() const {
  const SessionRunner* runner = _sessionManager->Runner();
  return runner && SessionPropExtension::FromDictionary<ForumSessionProps>(
                       runner->Session().Properties)
                       .isMainRoom;
}

void ForumService::Initialize(ILiveSessionManager& manager) {
  LiveServiceBase::Initialize(manager);
  // The member is read when the event fires, so a list goes to the join that began last, even if
  // an earlier one still waits.
  manager.SessionEvent().SessionListUpdated().Subscribe(
      _subscriptions,
      [this](const std::vector<SessionInfo>& sessions) { _lobbyWait.TrySetResult(sessions); });
  manager.SessionEvent().PlayerJoined().Subscribe(
      _subscriptions, [this](const SessionEvent::Arrival& arrival) {
        if (arrival.Player == arrival.Runner->LocalPlayer()) _arrivalWait.TrySetResult();
      });
}

void ForumService::Dispose() {
  LiveServiceBase::Dispose();
  // The handlers hold this, so they must not outlive the service.
  _subscriptions.Clear();
}

// Each pass asks the lobby for the fullest main room, joins and checks the seat. Landing in
// another room than the listed one means leaving and asking again, up to three times, so at most
// four joins of a main room are made before the user stays, goes to a room beside it, or the join
// ends early.
Task<LiveServiceReply> ForumService::JoinAsync(MasterArea area, std::string eventId,
                                               UserIds moderatorUserIds, bool isHandleErrorAsync,
                                               Handler shutdownHandler, CancelToken token) {
  // For those who look after the event the city always finds a seat.
  const bool isGuest =
      !IsAmong(moderatorUserIds, SignedIn::User().ID()) && !SignedIn::Character().IsGM();
  std::string missedRoom;
  for (int misses = 0;; ++misses) {
    const MainRoom main = co_await IsMainSessionFullAsync(area, eventId, isHandleErrorAsync, token);
    // Only a refusal or a cancelled token ends the join here. After another lobby failure, or when
    // no list comes in time, main has no session and is not full, so a main room is still tried.
    if (IsRefused(main.Lobby) || token.IsCanceled()) {
      co_return LiveServiceReply{{Status::Cancelled}, _sessionManager};
    }
    // Say the list named room A and the join led to B. If the next list names A again, the user
    // goes to a room beside it, guest or not, instead of missing A once more.
    const bool isMissedAgain = main.Session && main.Session->Name == missedRoom;
    if ((main.IsFull && isGuest) || isMissedAgain) break;

    // Renewed before the join, as the arrival may be reported while the join still runs. The local
    // copy stays with this join when a later one replaces the member.
    const CompletionSource<> arrival = _arrivalWait = {};
    const JoinResult joined =
        co_await JoinMainRoomAsync(area, eventId, isHandleErrorAsync, shutdownHandler, token);
    if (!joined.Result.IsSuccess()) co_return joined;
    // Without the arrival within 10 seconds the reply goes back as it is, and no seats are
    // counted.
    if (co_await LiveTaskExtensions::SetCancellationTokenWithTimeout(arrival, ArrivalSeconds,
                                                                     token) != Status::Succeed) {
      co_return joined;
    }
    const bool isElsewhere = misses < MostMisses && main.Session &&
                             main.Session->Name != _sessionManager->SessionName();
    if (!isElsewhere && CheckSeatAvailable(area, moderatorUserIds)) co_return joined;
    co_await LeaveAsync(token);
    if (!isElsewhere) break;
    // The room where everybody was may have no seat any more, or have gone: only the lobby knows.
    missedRoom = main.Session->Name;
  }
  co_return co_await JoinSubRoomAsync(area, eventId, isHandleErrorAsync, shutdownHandler, token);
}

Task<ForumService::MainRoom> ForumService::IsMainSessionFullAsync(MasterArea area,
                                                                  std::string eventId,
                                                                  bool isHandleErrorAsync,
                                                                  CancelToken token) {
  // The list may come while the lobby is still being entered.
  const auto list = _lobbyWait = {};
  const SessionJoinResult lobby = co_await _sessionManager->EnterLobbyAsync(
      LobbyName(), {GetAuthSessionName(area.Id), "", 0}, isHandleErrorAsync, token);
  if (!lobby.IsSuccess()) co_return MainRoom{.Lobby = lobby};
  const auto [status, sessions] =
      co_await LiveTaskExtensions::SetCancellationTokenWithTimeout(list, LobbySeconds, token);
  if (status != Status::Succeed) co_return MainRoom{.Lobby = lobby};
  const auto session = FindMainSessionInfo(area, eventId, sessions);
  // No main room at all counts as not full, so the caller goes on to join as a main room. A room
  // with 50 of 50 is full.
  co_return MainRoom{session && session->PlayerCount >= session->MaxPlayers, session, lobby};
}

Task<LiveServiceReply> ForumService::JoinMainRoomAsync(MasterArea area, std::string eventId,
                                                       bool isHandleErrorAsync,
                                                       Handler shutdownHandler, CancelToken token) {
  const auto props = std::make_shared<ForumSessionProps>(area, std::move(eventId), true);
  return JoinInternalAsync(std::move(area), props, isHandleErrorAsync, shutdownHandler, token);
}

Task<LiveServiceReply> ForumService::JoinSubRoomAsync(MasterArea area, std::string eventId,
                                                      bool isHandleErrorAsync,
                                                      Handler shutdownHandler, CancelToken token) {
  const auto props = std::make_shared<ForumSessionProps>(area, std::move(eventId), false);
  return JoinInternalAsync(std::move(area), props, isHandleErrorAsync, shutdownHandler, token);
}

Task<LiveServiceReply> ForumService::JoinInternalAsync(MasterArea area,
                                                       std::shared_ptr<ForumSessionProps> props,
                                                       bool isHandleErrorAsync,
                                                       Handler shutdownHandler, CancelToken token) {
  // The name depends on the area's id alone, so the main room, the rooms beside it and the entry
  // to the lobby share it.
  SessionParam session = SessionIn(area, GetAuthSessionName(area.Id), std::move(props));
  session.IsRandomJoin = !area.IsSingleInstance;
  session.TextChatShared = true;
  return EnterAsync(std::move(session), isHandleErrorAsync, std::move(shutdownHandler), token);
}

// Moderators are not held to a limit here; a GM is measured only against other GMs, a guest
// against what the reserved seats leave. Without a runner there is nothing to count and the seat
// is granted.
bool ForumService::CheckSeatAvailable(const MasterArea& area, const UserIds& moderators) const {
  if (IsAmong(moderators, SignedIn::User().ID())) return true;
  if (SignedIn::Character().IsGM()) {
    return CheckGmSeatsAvailable(area.ForumAreaGMLimit.value_or(0));
  }
  const SessionRunner* runner = _sessionManager->Runner();
  return !runner || CheckNormalSeatsAvailable(*runner, moderators);
}

bool ForumService::CheckGmSeatsAvailable(std::int32_t gmLimit) const {
  const SessionRunner* runner = _sessionManager->Runner();
  if (!runner) return true;
  const auto masters = std::ranges::count_if(runner->ActivePlayers(), [&](PlayerRef player) {
    return player != runner->LocalPlayer() && IsGameMaster(runner->IdentityOf(player));
  });
  // The user is not in this count, hence the strict comparison: with a limit of 2, one other
  // master leaves a seat and two do not.
  return masters < gmLimit;
}

// The limits are those with which the room was opened.
bool ForumService::CheckNormalSeatsAvailable(const SessionRunner& runner,
                                             const UserIds& moderators) const {
  const SessionInfo& session = runner.Session();
  const auto props = SessionPropExtension::FromDictionary<ForumSessionProps>(session.Properties);
  const auto guests = std::ranges::count_if(runner.ActivePlayers(), [&](PlayerRef player) {
    const Messages::Identity who = runner.IdentityOf(player);
    return !IsAmong(moderators, who.UserId) && !IsGameMaster(who);
  });
  // Here the newcomer is counted too, hence <=. With 50 places, of which 3 and 2 are reserved, 45
  // guests fit; a 46th makes 51 and finds no seat. Reserved seats count as taken even while they
  // are empty.
  return guests + props.moderatorLimit + props.gmLimit <= session.MaxPlayers;
}

}  // namespace Zorvan
