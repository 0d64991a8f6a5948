/*
 * Turns a visit to a karaoke room into a session to join. The three public ways in differ only in
 * the Visit they fill: the rule for the session's name, and whether GmAllowed is set. They meet in
 * JoinAsync, which builds the session's parameters from the area and the visit and hands them to
 * EnterAsync.
 */
#include "app/karaoke/rooms/KaraokeService.h"

#include "app/realtime/session/PlaceName.h"
#include "app/world/areas/PublicAreaService.h"

namespace Zorvan {

// Depends on the area alone, so visitors who come to the same area by this rule ask for the same
// name.
std::string KaraokeService::GetPublicSessionName(int areaId) {
  return PublicAreaService::GetMasterAreaAuthSessionName(std::to_string(areaId));
}

std::string KaraokeService::GetPrivateSessionName(int roomId) {
  return PlaceName(PlaceKind::KaraokeRoom, roomId).ToString();
}

Task<LiveServiceReply> KaraokeService::JoinPublicRoomAsync(const MasterArea& area,
                                                           bool isHandleErrorAsync,
                                                           Handler shutdownHandler,
                                                           CancelToken token) {
  return JoinAsync({.SessionName = GetPublicSessionName(area.Id),
                    .Area = area,
                    .IsHandleErrorAsync = isHandleErrorAsync,
                    .ShutdownHandler = std::move(shutdownHandler)},
                   token);
}

// Uses the public naming rule as well; what sets it apart is GmAllowed, which is true by default
// and false here.
Task<LiveServiceReply> KaraokeService::JoinSingleRoomAsync(const MasterArea& area,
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

// The name comes from `roomId`, while the area still supplies the session's properties and decides
// on random joining. Two rooms with one area therefore have names of their own.
Task<LiveServiceReply> KaraokeService::JoinPrivateRoomAsync(const MasterArea& area, int roomId,
                                                            bool isHandleErrorAsync,
                                                            Handler shutdownHandler,
                                                            CancelToken token) {
  return JoinAsync({.SessionName = GetPrivateSessionName(roomId),
                    .Area = area,
                    .IsHandleErrorAsync = isHandleErrorAsync,
                    .ShutdownHandler = std::move(shutdownHandler)},
                   token);
}

Task<LiveServiceReply> KaraokeService::JoinAsync(Visit visit, CancelToken token) {
  SessionParam session =
      SessionIn(visit.Area, visit.SessionName,
                std::make_shared<KaraokeSessionProps>(std::to_string(visit.Area.Id)));
  // An area with a single instance is not joined at random; other areas are.
  session.IsRandomJoin = !visit.Area.IsSingleInstance;
  session.GmAllowed = visit.GmAllowed;
  // `session` is complete before it is moved, and must not be used after this call.
  return EnterAsync(std::move(session), visit.IsHandleErrorAsync, visit.ShutdownHandler, token);
}

}  // namespace Zorvan
