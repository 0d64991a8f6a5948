#pragma once

#include "app/masterdata/tables/AreaTables.h"
#include "app/realtime/session/LiveServiceReply.h"

namespace Zorvan {

class IServiceShutdownHandler;

// The sessions of the rooms of the Song House. A join that fails has shown its dialog.
class KaraokeService : public ILiveService {
 public:
  using JoinResult = LiveServiceReply;
  using Handler = std::shared_ptr<IServiceShutdownHandler>;

  struct KaraokeSessionProps : SessionProperties {
    using SessionProperties::SessionProperties;
  };
  struct Visit {
    std::string SessionName;
    MasterArea Area;
    // Waits for the dialog of a failure.
    bool IsHandleErrorAsync = true;
    bool GmAllowed = true;
    Handler ShutdownHandler;
  };

  static std::string GetPublicSessionName(int areaId);
  static std::string GetPrivateSessionName(int roomId);

  std::string LobbyName() const override { return "karaoke_lobby"; }
  void Initialize(ILiveSessionManager& manager) override { _sessionManager = &manager; }
  void Dispose() override { _sessionManager = nullptr; }

  Task<JoinResult> JoinPublicRoomAsync(const MasterArea& area, bool isHandleErrorAsync,
                                       Handler shutdownHandler, CancelToken token);
  Task<JoinResult> JoinSingleRoomAsync(const MasterArea& area, bool isHandleErrorAsync,
                                       Handler shutdownHandler, CancelToken token);
  Task<JoinResult> JoinPrivateRoomAsync(const MasterArea& area, int roomId, bool isHandleErrorAsync,
                                        Handler shutdownHandler, CancelToken token);
  Task<JoinResult> JoinAsync(Visit visit, CancelToken token);
  Task<> LeaveAsync(CancelToken token) override;

 private:
  Ref<ILiveSessionManager> _sessionManager;
};

}  // namespace Zorvan
