/*
 * Joins and rejoins the session of the scene's master area through its PublicAreaService, without
 * a performer's settings. Only the first join hands over the ShutdownHandler.
 */
#include "app/world/areas/PublicAreaSceneBase.h"

#include "app/realtime/services/LiveServiceShutdownHandler.h"

namespace Zorvan {

Task<LiveServiceReply> PublicAreaSceneBase::JoinSessionAsync(CancelToken token) {
  co_return co_await GetLiveService()->JoinAsync(AreaRecord(), ShutdownHandler, nullptr, token);
}

Task<LiveServiceReply> PublicAreaSceneBase::RejoinSessionAsync(CancelToken token) {
  co_return co_await GetLiveService()->RejoinAsync(AreaRecord(), false, nullptr, token);
}

}  // namespace Zorvan
