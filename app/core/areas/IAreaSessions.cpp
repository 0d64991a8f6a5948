/*
 * Builds the lobby and name that decide who shares a session, and holds the pointer to the
 * realtime service, which stays null until one is set.
 */
#include "app/core/areas/IAreaSessions.h"

#include "app/core/Constants.h"
#include "app/core/util/StringExtensions.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

AreaSession AreaSession::OfArea(std::int32_t areaId) {
  return {"public_area_lobby",
          StringExtensions::Format(Constants::PUBLIC_SESSION_NAME_FORMAT,
                             {Constants::PUBLIC_SESSION_TYPE_MASTER_AREA, areaId})};
}

// The phase goes into the format beside the id, since waiting rooms pass a meet-and-greet's id and
// booths a section's, and the two numbers may coincide.
AreaSession AreaSession::OfMeetAndGreet(const char* phase, std::int64_t id) {
  return {"meegree_lobby", StringExtensions::Format(Constants::PRIVATE_SESSION_NAME_FORMAT, {phase, id})};
}

IAreaSessions*& IAreaSessions::Current() {
  static const AppStatic<IAreaSessions*> sessions{[] { return nullptr; }};
  return *sessions;
}

}  // namespace Zorvan
