#include "app/world/areas/PublicAreaSceneBase.h"

#include "app/realtime/services/LiveServiceShutdownHandler.h"
#include "app/realtime/services/PublicAreaService.h"

namespace Zorvan {

ILiveService* PublicAreaSceneBase::LiveService() const {
  return GetLiveService();
}

PublicAreaService* PublicAreaSceneBase::GetLiveService() {
  return LiveServices::Get<PublicAreaService>();
}

Task<LiveServiceReply> PublicAreaSceneBase::JoinSessionAsync(CancelToken token) {
  // The app may be closing.
  if (!GetLiveService()) throw Canceled();
  co_return co_await GetLiveService()->JoinAsync(AreaRecord(), ShutdownHandler, nullptr, token);
}

Task<LiveServiceReply> PublicAreaSceneBase::RejoinSessionAsync(CancelToken token) {
  co_return co_await GetLiveService()->RejoinAsync(AreaRecord(), false, nullptr, token);
}

}  // namespace Zorvan
