#pragma once

#include <memory>
#include <string>

#include "app/masterdata/tables/AreaTables.h"
#include "app/realtime/services/LiveServiceBase.h"

namespace Zorvan {

// The sessions in which people see each other play. Everybody plays a game of their own.
class MiniGameService : public LiveServiceBase {
 public:
  struct MiniGameSessionProps : SessionProperties {
    using SessionProperties::SessionProperties;
    MiniGameSessionProps(std::string masterId, std::string miniGameType)
        : SessionProperties(std::move(masterId)), MiniGameType(std::move(miniGameType)) {}
    std::vector<Field> OwnFields() override { return {{"MiniGameType", &MiniGameType}}; }

    std::string MiniGameType;
  };

  static std::string GetAuthSessionName(const MasterArea& area);

  std::string LobbyName() const override { return "mini_game_lobby"; }

  Task<JoinResult> JoinAsync(MasterArea area, std::string miniGameType, Handler shutdownHandler,
                             CancelToken token);
  // The handler of the first join goes on.
  Task<JoinResult> RejoinAsync(MasterArea area, std::string miniGameType, CancelToken token);
  Task<SessionJoinResult> JoinInternalAsync(MasterArea area, std::string miniGameType,
                                            CancelToken token);

 private:
  static SessionParam SessionOf(const MasterArea& area, std::string miniGameType);
};

}  // namespace Zorvan
