#pragma once

#include <memory>
#include <string>

#include "app/masterdata/tables/AreaTables.h"
#include "app/realtime/session/LiveServiceReply.h"

namespace Zorvan {

class IServiceShutdownHandler;

// The sessions in which people see each other play. Everybody plays a game of their own.
class MiniGameService : public ILiveService {
 public:
  using JoinResult = LiveServiceReply;
  struct MiniGameSessionProps : SessionProperties {
    using SessionProperties::SessionProperties;
    MiniGameSessionProps(std::string masterId, std::string miniGameType)
        : SessionProperties(std::move(masterId)), MiniGameType(std::move(miniGameType)) {}
    std::vector<Field> OwnFields() override { return {{"MiniGameType", &MiniGameType}}; }

    std::string MiniGameType;
  };

  static std::string GetAuthSessionName(const MasterArea& area);

  std::string LobbyName() const override { return "mini_game_lobby"; }
  void Initialize(ILiveSessionManager& manager) override { _sessionManager = &manager; }
  void Dispose() override { _sessionManager = nullptr; }

  Task<JoinResult> JoinAsync(MasterArea area, std::string miniGameType,
                             std::shared_ptr<IServiceShutdownHandler> shutdownHandler,
                             CancelToken token);
  // The handler of the first join goes on.
  Task<JoinResult> RejoinAsync(MasterArea area, std::string miniGameType, CancelToken token);
  Task<SessionJoinResult> JoinInternalAsync(MasterArea area, std::string miniGameType,
                                            CancelToken token);
  Task<> LeaveAsync(CancelToken token) override;

 private:
  Ref<ILiveSessionManager> _sessionManager;
};

}  // namespace Zorvan
