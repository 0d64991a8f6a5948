#pragma once

#include "app/api/ops/forumevent/ForumEventRecords.h"
#include "app/live/forum/ForumService.h"
#include "app/masterdata/Term.h"
#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/world/areas/AreaArrivalParams.h"
#include "app/world/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

class ForumVideoController;
class NetworkAvatarModel;

// A forum, where events take place that game masters have planned: the film over the stage runs by
// the server's clock, and the stage belongs to the event's moderators from ten minutes before on.
class ForumScene : public MasterAreaControlSceneBase, public ILiveServiceSubscriber<ForumService> {
 public:
  struct SceneParams : AreaArrivalParams {
    using AreaArrivalParams::AreaArrivalParams;
  };

  // The event that takes place now or comes next; may be none.
  const Box<ForumEventDetail>& EventDetail() const { return _eventDetail; }

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  void OnInitialized() override;
  Task<> FormatAsync(CancelToken token) override;

 protected:
  GlobalUISetting CreateGlobalUISetting() override;
  Task<LiveServiceReply> JoinSessionAsync(CancelToken token) override;
  Task<LiveServiceReply> RejoinSessionAsync(CancelToken token) override;

 private:
  Task<> UpdateEventDetailAsync(CancelToken token);
  Task<> ReloadEventDetailAsync(CancelToken token);
  void SetUpEventLifeTime();
  Task<> EventLifeTimeAsync(Term openTerm, CancelToken token);
  Task<> EventLifeTimeWithAuthorityAsync(Term openTerm, DateTime assignTime, CancelToken token);
  Task<> ClaimPowerAsync(CancelToken token);
  Task<> JoinOwnEventAsync();
  void OnNewPower();
  static void TellOfMicrophones();
  void SendEventSession();

  void OnMemberJoined(NetworkAvatarModel& member);
  Task<> FollowMarksAsync(Ref<NetworkAvatarModel> self);
  void GiveBackPower();
  static void LimitWalk(NetworkAvatarModel& member);

  std::shared_ptr<const SceneParams> _sceneParams;
  Box<ForumEventDetail> _eventDetail;
  Ref<ForumVideoController> _video;
  CancelSource _eventLifeTime;
  bool _isReloading = false;
};

}  // namespace Zorvan
