#pragma once

#include "app/realtime/services/LiveServiceBase.h"

namespace Zorvan {

// The sessions of the rooms of the Song House. A join that fails has shown its dialog.
class KaraokeService : public LiveServiceBase {
 public:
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
  LiveServiceKind Kind() const override { return LiveServiceKind::Karaoke; }

  Task<JoinResult> JoinPublicRoomAsync(const MasterArea& area, bool isHandleErrorAsync,
                                       Handler shutdownHandler, CancelToken token);
  Task<JoinResult> JoinSingleRoomAsync(const MasterArea& area, bool isHandleErrorAsync,
                                       Handler shutdownHandler, CancelToken token);
  Task<JoinResult> JoinPrivateRoomAsync(const MasterArea& area, int roomId, bool isHandleErrorAsync,
                                        Handler shutdownHandler, CancelToken token);
  Task<JoinResult> JoinAsync(Visit visit, CancelToken token);
};

}  // namespace Zorvan
