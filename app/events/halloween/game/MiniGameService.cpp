/*
 * Builds the session parameters of a mini game area and enters a session with them. RejoinAsync
 * and JoinInternalAsync both go through JoinAsync, so the name, the properties and the random join
 * are the same on each path.
 */
#include "app/events/halloween/game/MiniGameService.h"

#include "app/world/areas/PublicAreaService.h"

namespace Zorvan {

// Depends on the area's id alone. The type of mini game travels in the session properties instead.
std::string MiniGameService::GetAuthSessionName(const MasterArea& area) {
  return PublicAreaService::GetMasterAreaAuthSessionName(std::to_string(area.Id));
}

SessionParam MiniGameService::SessionOf(const MasterArea& area, std::string miniGameType) {
  SessionParam session = SessionIn(
      area, GetAuthSessionName(area),
      std::make_shared<MiniGameSessionProps>(std::to_string(area.Id), std::move(miniGameType)));
  session.IsRandomJoin = true;
  return session;
}

Task<LiveServiceReply> MiniGameService::JoinAsync(MasterArea area, std::string miniGameType,
                                                  Handler shutdownHandler, CancelToken token) {
  return EnterAsync(SessionOf(area, std::move(miniGameType)), false, std::move(shutdownHandler),
                    token);
}

Task<LiveServiceReply> MiniGameService::RejoinAsync(MasterArea area, std::string miniGameType,
                                                    CancelToken token) {
  // Null because no new shutdown handler is supplied on a rejoin.
  return JoinAsync(std::move(area), std::move(miniGameType), nullptr, token);
}

Task<SessionJoinResult> MiniGameService::JoinInternalAsync(MasterArea area,
                                                           std::string miniGameType,
                                                           CancelToken token) {
  // Reduces the whole reply to its result for callers that need no more.
  co_return (co_await JoinAsync(std::move(area), std::move(miniGameType), nullptr, token)).Result;
}

}  // namespace Zorvan
