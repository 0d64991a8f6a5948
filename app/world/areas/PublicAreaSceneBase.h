#pragma once

#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/world/areas/MasterAreaControlSceneBase.h"
#include "app/world/areas/PublicAreaService.h"

namespace Zorvan {

// An area that everybody may enter, and where they meet.
class PublicAreaSceneBase : public MasterAreaControlSceneBase,
                            public ILiveServiceSubscriber<PublicAreaService> {
 protected:
  Task<LiveServiceReply> JoinSessionAsync(CancelToken token) override;
  Task<LiveServiceReply> RejoinSessionAsync(CancelToken token) override;
};

}  // namespace Zorvan
