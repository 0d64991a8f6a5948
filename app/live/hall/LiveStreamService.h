#pragma once

#include "app/masterdata/tables/AreaTables.h"
#include "app/masterdata/tables/LiveTables.h"
#include "app/realtime/session/LiveServiceReply.h"

namespace Zorvan {

class IServiceShutdownHandler;

// The sessions of the shows. Each show has as many as its visitors need.
class LiveStreamService : public ILiveService {
 public:
  using JoinResult = LiveServiceReply;
  struct LiveStreamSessionProps : SessionProperties {
    using SessionProperties::SessionProperties;
  };

  static std::string GetSessionName(std::int32_t liveId);

  std::string LobbyName() const override { return "event_hall_lobby"; }
  void Initialize(ILiveSessionManager& manager) override { _sessionManager = &manager; }
  void Dispose() override { _sessionManager = nullptr; }

  // The handler may be none.
  Task<JoinResult> JoinAsViewerAsync(const MasterArea& area, const MasterLive& live,
                                     std::shared_ptr<IServiceShutdownHandler> shutdownHandler,
                                     CancelToken token);
  Task<> LeaveAsync(CancelToken token) override;

 private:
  Ref<ILiveSessionManager> _sessionManager;
};

}  // namespace Zorvan
