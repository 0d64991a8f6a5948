#pragma once

#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/world/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

class PublicAreaService;

// An area that everybody may enter, and where they meet.
class PublicAreaSceneBase : public MasterAreaControlSceneBase, public ILiveServiceSubscriber<> {
 public:
  ILiveService* LiveService() const override;
  static PublicAreaService* GetLiveService();

 protected:
  Task<LiveServiceReply> JoinSessionAsync(CancelToken token) override;
  Task<LiveServiceReply> RejoinSessionAsync(CancelToken token) override;
};

}  // namespace Zorvan
