#pragma once

#include <memory>
#include <string>

#include "app/masterdata/tables/AreaTables.h"
#include "app/realtime/session/LiveServiceReply.h"

namespace Zorvan {

class IServiceShutdownHandler;

// What the live services of all features do alike: joining with a handler, and leaving.
class LiveServiceBase : public ILiveService {
 public:
  using JoinResult = LiveServiceReply;
  // Hears of what ends the session. May be none.
  using Handler = std::shared_ptr<IServiceShutdownHandler>;

  void Initialize(ILiveSessionManager& manager) override { _sessionManager = &manager; }
  void Dispose() override { _sessionManager = nullptr; }
  Task<> LeaveAsync(CancelToken token) override;

 protected:
  // A session that follows its area's row: who fits in, and whether they may write.
  static SessionParam SessionIn(const MasterArea& area, std::string sessionName,
                                std::shared_ptr<SessionProperties> properties);
  // Fills in the lobby and this service. A failure shows its dialog, and waits for it if told to.
  Task<JoinResult> EnterAsync(SessionParam session, bool isHandleErrorAsync, Handler handler,
                              CancelToken token);

  Ref<ILiveSessionManager> _sessionManager;
};

}  // namespace Zorvan
