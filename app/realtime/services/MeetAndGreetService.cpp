/*
 * Joins the user to one of three kinds of session, which differ in how the name is built and which
 * id goes into the properties. The public joins pack both into a JoinParam, and JoinInternalAsync
 * turns that into a SessionParam for EnterAsync of the base class. Limits and rights come from the
 * area's row through SessionIn.
 */
#include "app/realtime/services/MeetAndGreetService.h"

#include "app/realtime/session/PlaceName.h"

namespace Zorvan {

namespace {

// The session id goes to the base class, and the area id travels as a field of its own. Both are
// turned into text here.
struct MeetAndGreetSessionProps : SessionProperties {
  MeetAndGreetSessionProps(std::int64_t sessionId, std::int32_t areaId)
      : SessionProperties(std::to_string(sessionId)), AreaId(std::to_string(areaId)) {}
  // The field points into this object, so it holds only as long as the properties live.
  std::vector<Field> OwnFields() override { return {{"AreaId", &AreaId}}; }

  std::string AreaId;
};

}  // namespace

std::string MeetAndGreetService::GetWaitingSessionName(std::int32_t meegreeId) {
  return PlaceName(PlaceKind::MeegreeWaiting, meegreeId).ToString();
}

std::string MeetAndGreetService::GetGreetingSessionName(std::int64_t meegreeSectionId) {
  return PlaceName(PlaceKind::MeegreeGreeting, meegreeSectionId).ToString();
}

std::string MeetAndGreetService::GetGiftSessionName(std::int32_t meegreeId) {
  return PlaceName(PlaceKind::MeegreeGifting, meegreeId).ToString();
}

Task<LiveServiceReply> MeetAndGreetService::JoinWaitingAsync(const MasterArea& area,
                                                             std::int32_t meegreeId,
                                                             Handler handler, CancelToken token) {
  return JoinInternalAsync({area, GetWaitingSessionName(meegreeId), meegreeId}, handler, token);
}

Task<LiveServiceReply> MeetAndGreetService::JoinGreetingAsync(const MasterArea& area,
                                                              std::int64_t meegreeSectionId,
                                                              Handler handler, CancelToken token) {
  return JoinInternalAsync({area, GetGreetingSessionName(meegreeSectionId), meegreeSectionId},
                           handler, token);
}

Task<LiveServiceReply> MeetAndGreetService::JoinGiftingAsync(const MasterArea& area,
                                                             std::int32_t meegreeId,
                                                             std::int64_t meegreeSectionId,
                                                             Handler handler, CancelToken token) {
  // The name comes from the meet-and-greet, the id from the section. With meegreeId 7, sections 71
  // and 72 get the same session name but carry 71 and 72 as their ids.
  return JoinInternalAsync({area, GetGiftSessionName(meegreeId), meegreeSectionId}, handler, token);
}

Task<LiveServiceReply> MeetAndGreetService::JoinInternalAsync(JoinParam join, Handler handler,
                                                              CancelToken token) {
  // Shared ownership lets the properties outlive this call, which returns its task without waiting
  // for it.
  const auto properties =
      std::make_shared<MeetAndGreetSessionProps>(join.SessionId, join.MasterArea.Id);
  // The false means that a failed join shows its dialog without waiting for it to be closed.
  return EnterAsync(SessionIn(join.MasterArea, join.SessionName, properties), false, handler,
                    token);
}

}  // namespace Zorvan
