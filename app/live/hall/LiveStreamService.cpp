/*
 * Builds the session name of a show from its id and enters a session under that name as a viewer.
 */
#include "app/live/hall/LiveStreamService.h"

#include "app/realtime/session/PlaceName.h"

namespace Zorvan {

std::string LiveStreamService::GetSessionName(std::int32_t liveId) {
  return PlaceName(PlaceKind::Show, liveId).ToString();
}

Task<LiveServiceReply> LiveStreamService::JoinAsViewerAsync(const MasterArea& area,
                                                            const MasterLive& live,
                                                            Handler shutdownHandler,
                                                            CancelToken token) {
  // All who come to one show ask alike: for id 7, each gives the same name and the property "7".
  SessionParam session =
      SessionIn(area, GetSessionName(live.Id),
                std::make_shared<LiveStreamSessionProps>(std::to_string(live.Id)));
  session.IsRandomJoin = true;
  return EnterAsync(std::move(session), false, std::move(shutdownHandler), token);
}

}  // namespace Zorvan
