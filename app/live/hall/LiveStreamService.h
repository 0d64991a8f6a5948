#pragma once

#include "app/masterdata/tables/LiveTables.h"
#include "app/realtime/services/LiveServiceBase.h"

namespace Zorvan {

// The sessions of the shows. Each show has as many as its visitors need.
class LiveStreamService : public LiveServiceBase {
 public:
  struct LiveStreamSessionProps : SessionProperties {
    using SessionProperties::SessionProperties;
  };

  static std::string GetSessionName(std::int32_t liveId);

  std::string LobbyName() const override { return "event_hall_lobby"; }

  Task<JoinResult> JoinAsViewerAsync(const MasterArea& area, const MasterLive& live,
                                     Handler shutdownHandler, CancelToken token);
};

}  // namespace Zorvan
