#include "app/realtime/services/MeetAndGreetService.h"

#include "app/core/Constants.h"
#include "app/core/util/StringExtensions.h"

namespace Zorvan {

namespace {

struct MeetAndGreetSessionProps : SessionProperties {
  MeetAndGreetSessionProps(std::int64_t sessionId, std::int32_t areaId)
      : SessionProperties(std::to_string(sessionId)), AreaId(std::to_string(areaId)) {}
  std::vector<Field> OwnFields() override { return {{"AreaId", &AreaId}}; }

  std::string AreaId;
};

std::string SessionNameOf(const char* phase, std::int64_t id) {
  return StringExtensions::Format(Constants::PRIVATE_SESSION_NAME_FORMAT, {phase, id});
}

}  // namespace

std::string MeetAndGreetService::GetWaitingSessionName(std::int32_t meegreeId) {
  return SessionNameOf("MEEGREE_WAITING", meegreeId);
}

std::string MeetAndGreetService::GetGreetingSessionName(std::int64_t meegreeSectionId) {
  return SessionNameOf("MEEGREE_GREETING", meegreeSectionId);
}

std::string MeetAndGreetService::GetGiftSessionName(std::int32_t meegreeId) {
  return SessionNameOf("MEEGREE_GIFTING", meegreeId);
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
  return JoinInternalAsync({area, GetGiftSessionName(meegreeId), meegreeSectionId}, handler, token);
}

Task<LiveServiceReply> MeetAndGreetService::JoinInternalAsync(JoinParam join, Handler handler,
                                                              CancelToken token) {
  const auto properties =
      std::make_shared<MeetAndGreetSessionProps>(join.SessionId, join.MasterArea.Id);
  return EnterAsync(SessionIn(join.MasterArea, join.SessionName, properties), false, handler,
                    token);
}

}  // namespace Zorvan
