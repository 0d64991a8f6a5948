/*
 * Brings the user into the session of a public area, whether its row is a MasterArea or a
 * BuildingArea. The two Request::Of overloads read the rows into one common Request, and from
 * there on both kinds take the same path through EnterAsync and JoinInternalAsync to the session
 * manager. Joining passes a shutdown handler along, rejoining does not. The manager has to be set
 * before a join, whereas LeaveAsync copes without one.
 */
#include "app/realtime/services/PublicAreaService.h"

#include "app/masterdata/tables/StreamRoomTables.h"
#include "app/realtime/members/MemberDataInjector.h"
#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/world/building/BuildingAreaExtensions.h"

namespace Zorvan {

namespace {

using Request = PublicAreaService::SessionRequest;
using JoinResult = PublicAreaService::JoinResult;

// A setting replaces limit, text chat and random join together, never just one of them. If the row
// allows 20 and the setting 5, the limit is 5. The area id, the session name and the member data
// still come from the row.
Request Customized(Request request, PublicAreaService::Setting setting) {
  if (!setting) return request;
  request.ParticipantLimit = setting->ParticipaintLimit;
  request.TextChatAllowed = setting->TextChatAllowed;
  // The meaning is turned round: a place with a single instance must not be joined at random.
  request.IsJoinRandom = !setting->IsSingleInstance;
  return request;
}

}  // namespace

// The prefix keeps the two tables apart, whose ids may coincide: area 12 gives
// SESSION_PUBLIC_MASTER_AREA_12, building area 12 gives SESSION_PUBLIC_BUILDING_AREA_12.
std::string PublicAreaService::GetMasterAreaAuthSessionName(const std::string& masterAreaId) {
  return "SESSION_PUBLIC_MASTER_AREA_" + masterAreaId;
}

std::string PublicAreaService::GetBuildingAuthSessionName(const std::string& masterBuildingAreaId) {
  return "SESSION_PUBLIC_BUILDING_AREA_" + masterBuildingAreaId;
}

Request Request::Of(const MasterArea& area, Setting setting) {
  const std::string id = std::to_string(area.Id);
  return Customized({.AreaId = id,
                     .AuthSessionName = GetMasterAreaAuthSessionName(id),
                     .ParticipantLimit = area.ParticipaintLimit,
                     .TextChatAllowed = area.TextChatAllowed,
                     .IsJoinRandom = !area.IsSingleInstance,
                     .MemberDataInjector = std::make_shared<AreaMemberDataInjector>(area)},
                    setting);
}

// Limit, chat and random join go through BuildingAreaExtensions here, where the other overload
// reads them straight from the row.
Request Request::Of(const BuildingArea& area, Setting setting) {
  const std::string id = std::to_string(area.Id);
  return Customized({.AreaId = id,
                     .AuthSessionName = GetBuildingAuthSessionName(id),
                     .ParticipantLimit = BuildingAreaExtensions::GetParticipantLimit(area),
                     .TextChatAllowed = BuildingAreaExtensions::GetTextChatAllowed(area),
                     .IsJoinRandom = BuildingAreaExtensions::IsJoinSessionRandomly(area),
                     .MemberDataInjector = std::make_shared<BuildingMemberDataInjector>(area)},
                    setting);
}

Task<JoinResult> PublicAreaService::JoinAsync(const MasterArea& area, Handler handler,
                                              Setting setting, CancelToken token) {
  return EnterAsync(Request::Of(area, setting), true, std::move(handler), token);
}

Task<JoinResult> PublicAreaService::JoinAsync(const BuildingArea& area, Handler handler,
                                              Setting setting, CancelToken token) {
  // Passes false where the MasterArea overload passes true, so this join does not ask to wait for
  // the error dialog.
  return EnterAsync(Request::Of(area, setting), false, std::move(handler), token);
}

Task<JoinResult> PublicAreaService::RejoinAsync(const MasterArea& area, bool isHandleErrorAsync,
                                                Setting setting, CancelToken token) {
  // Without a handler nothing is subscribed on this way. A LiveServiceShutdownHandler would ignore
  // a second subscription in any case.
  return EnterAsync(Request::Of(area, setting), isHandleErrorAsync, nullptr, token);
}

Task<JoinResult> PublicAreaService::RejoinAsync(const BuildingArea& area, bool isHandleErrorAsync,
                                                Setting setting, CancelToken token) {
  return EnterAsync(Request::Of(area, setting), isHandleErrorAsync, nullptr, token);
}

// The request is taken by value because this coroutine still needs it after its caller has
// returned.
Task<JoinResult> PublicAreaService::EnterAsync(Request request, bool isHandleErrorAsync,
                                               Handler handler, CancelToken token) {
  const SessionJoinResult result = co_await JoinInternalAsync(request, isHandleErrorAsync, token);
  // Only a successful join hooks up the handler, so a failed one cannot set off a reconnect
  // through it. The result goes back to the caller either way.
  if (result.IsSuccess() && handler) {
    handler->HandleShutDown(_sessionManager->SessionEvent().Shutdown());
  }
  co_return JoinResult{result, _sessionManager};
}

Task<SessionJoinResult> PublicAreaService::JoinInternalAsync(Request request,
                                                             bool isHandleErrorAsync,
                                                             CancelToken token) {
  // The auth name is what the user asks to be let into, while the area id goes into the
  // properties. Handing over this service lets the error handler ask for its Kind when the session
  // is full.
  return _sessionManager->JoinSessionAsync(
      {.IsRandomJoin = request.IsJoinRandom,
       .LobbyName = LobbyName(),
       .MaxPlayer = request.ParticipantLimit,
       .TextChatAllowed = request.TextChatAllowed,
       .AuthParam = {request.AuthSessionName, "", 0},
       .Properties = std::make_shared<PublicAreaSessionProps>(request.AreaId),
       .LiveService = this,
       .MemberDataInjector = request.MemberDataInjector,
       .GmAllowed = true},
      isHandleErrorAsync, token);
}

Task<> PublicAreaService::LeaveAsync(CancelToken token) {
  // Makes the call harmless before a join, after an earlier leave, or without a manager.
  if (!_sessionManager || !_sessionManager->IsAlreadyJoinedSession()) co_return;
  // Ok marks a leave that was wanted: OnServiceShutdown in the shutdown handler returns on it
  // instead of reconnecting.
  co_await _sessionManager->DisconnectAsync(SessionShutdownReason::Ok, token);
}

}  // namespace Zorvan
