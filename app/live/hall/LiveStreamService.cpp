#include "app/live/hall/LiveStreamService.h"

#include "app/core/Constants.h"
#include "app/core/util/StringExtensions.h"

namespace Zorvan {

std::string LiveStreamService::GetSessionName(std::int32_t liveId) {
  return StringExtensions::Format(Constants::PRIVATE_SESSION_NAME_FORMAT, {"EVENTHALL", liveId});
}

Task<LiveServiceReply> LiveStreamService::JoinAsViewerAsync(const MasterArea& area,
                                                            const MasterLive& live,
                                                            Handler shutdownHandler,
                                                            CancelToken token) {
  SessionParam session =
      SessionIn(area, GetSessionName(live.Id),
                std::make_shared<LiveStreamSessionProps>(std::to_string(live.Id)));
  session.IsRandomJoin = true;
  return EnterAsync(std::move(session), false, std::move(shutdownHandler), token);
}

}  // namespace Zorvan
