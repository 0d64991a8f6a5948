/*
 * Turns a master area or a building room into a session request and enters it through EnterAsync
 * of the base. Each public join or rejoin goes the same way: Of reads the record, Customized lays
 * the optional setting over it, and SessionOf makes the SessionParam. The overloads differ in the
 * kind of place, the handler and whether error handling is asked to be asynchronous.
 */
#include "app/world/areas/PublicAreaService.h"

#include "app/masterdata/tables/StreamRoomTables.h"
#include "app/realtime/members/MemberDataInjector.h"
#include "app/realtime/session/PlaceName.h"
#include "app/world/building/BuildingAreaExtensions.h"

namespace Zorvan {

namespace {

using Request = PublicAreaService::SessionRequest;
using JoinResult = PublicAreaService::JoinResult;

// Replaces three values and keeps the identity of the place. With an area limit of 30 and a
// setting of 10, ParticipantLimit becomes 10; a setting with IsSingleInstance true makes
// IsJoinRandom false, whatever the area said.
Request Customized(Request request, PublicAreaService::Setting setting) {
  if (!setting) return request;
  request.ParticipantLimit = setting->ParticipaintLimit;
  request.TextChatAllowed = setting->TextChatAllowed;
  request.IsJoinRandom = !setting->IsSingleInstance;
  return request;
}

// The area id goes into the session properties and the auth name into AuthParam, so both must come
// from the same record.
SessionParam SessionOf(const Request& request) {
  return {.IsRandomJoin = request.IsJoinRandom,
          .MaxPlayer = request.ParticipantLimit,
          .TextChatAllowed = request.TextChatAllowed,
          .AuthParam = {request.AuthSessionName, "", 0},
          .Properties = std::make_shared<PublicAreaService::PublicAreaSessionProps>(request.AreaId),
          .MemberDataInjector = request.MemberDataInjector,
          .GmAllowed = true};
}

}  // namespace

std::string PublicAreaService::GetMasterAreaAuthSessionName(const std::string& masterAreaId) {
  return PlaceName(PlaceKind::Area, masterAreaId).ToString();
}

// Building rooms have a PlaceKind of their own, since a room and a master area may carry the same
// number.
std::string PublicAreaService::GetBuildingAuthSessionName(const std::string& masterBuildingAreaId) {
  return PlaceName(PlaceKind::BuildingRoom, masterBuildingAreaId).ToString();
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

// IsJoinSessionRandomly already has the sense of IsJoinRandom, so it is taken as it is, unlike
// IsSingleInstance of a master area, which is negated.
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
  // The setting is read while the request is built, before EnterAsync is called, so the pointer
  // isn't needed afterwards.
  return EnterAsync(SessionOf(Request::Of(area, setting)), true, std::move(handler), token);
}

Task<JoinResult> PublicAreaService::JoinAsync(const BuildingArea& area, Handler handler,
                                              Setting setting, CancelToken token) {
  return EnterAsync(SessionOf(Request::Of(area, setting)), false, std::move(handler), token);
}

Task<JoinResult> PublicAreaService::RejoinAsync(const MasterArea& area, bool isHandleErrorAsync,
                                                Setting setting, CancelToken token) {
  // A rejoin passes no handler; the caller decides about the error handling.
  return EnterAsync(SessionOf(Request::Of(area, setting)), isHandleErrorAsync, nullptr, token);
}

Task<JoinResult> PublicAreaService::RejoinAsync(const BuildingArea& area, bool isHandleErrorAsync,
                                                Setting setting, CancelToken token) {
  return EnterAsync(SessionOf(Request::Of(area, setting)), isHandleErrorAsync, nullptr, token);
}

Task<SessionJoinResult> PublicAreaService::JoinInternalAsync(Request request,
                                                             bool isHandleErrorAsync,
                                                             CancelToken token) {
  // The request is used as given, without Customized, and only the Result of the reply is handed
  // on.
  co_return (co_await EnterAsync(SessionOf(request), isHandleErrorAsync, nullptr, token)).Result;
}

}  // namespace Zorvan
