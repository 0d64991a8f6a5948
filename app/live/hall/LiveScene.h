/*
 * Declares the scene that ties one show's schedule, its view and the shared session together. The
 * schedule exists from OnCreate on, while the show's record and the view arrive during
 * InitializeAsync. Other code reaches the view, the schedule and the realtime settings through the
 * accessors here.
 */
#pragma once

#include "app/emote/live/ILiveScene.h"
#include "app/live/LiveSceneParams.h"
#include "app/live/hall/LiveStreamService.h"
#include "app/realtime/session/ILiveServiceSubscriber.h"
#include "app/world/areas/IAreaMotionValidatorProvider.h"
#include "app/world/areas/MasterAreaControlSceneBase.h"

namespace Zorvan {

class LiveEventScheduleController;
class LiveMainView;

// A hall while its show is on. Visitors share a session; the show itself plays on each device.
class LiveScene : public MasterAreaControlSceneBase,
                  public ILiveServiceSubscriber<LiveStreamService>,
                  public IAreaMotionValidatorProvider,
                  public ILiveScene {
 public:
  using SceneParams = LiveSceneParams;

  Task<> InitializeAsync(SceneParamPtr param, CancelToken token) override;
  void OnInitialized() override;
  void OnFormatted() override;
  // A link opened during the show doesn't take the visitor out of the hall.
  DeeplinkNavigationAllowable RequestChangeSceneByDeeplink() override {
    return DeeplinkNavigationAllowable::Reject;
  }
  // Handed out to be changed: the call and response controller is given its emote setting by
  // reference.
  RealtimeParams& LiveRealtimeParams() override { return _realtimeParams; }

  // Empty until InitializeAsync has opened the view.
  LiveMainView* MainView() const { return _mainView; }
  LiveEventScheduleController& Schedule() const { return *_schedule; }

 protected:
  void OnCreate() override;
  void OnAppPaused(bool isPaused) override;
  Task<LiveServiceReply> JoinSessionAsync(CancelToken token) override;

 private:
  // Needs _params, so it must not be called before InitializeAsync has begun.
  const MasterLive& Live() const { return *_params->LiveRecord; }
  void StartLive();
  Task<> SilenceOthersAtStartAsync();
  Task<> WaitForEndAsync();
  Task<> LeadOutAsync();
  void Exit();
  Task<TaskCompletionStatus> ReconnectAsync(CancelToken token);
  Task<> SendConnectionsAsync();
  void LogOwnComments();

  std::shared_ptr<const SceneParams> _params;
  RealtimeParams _realtimeParams;
  Ref<LiveEventScheduleController> _schedule;
  Ref<LiveMainView> _mainView;
  // Belongs to the run of the schedule that StartLive began last.
  CancelSource _start;
  // Set from OnInitialized until OnFormatted takes it, empty otherwise.
  std::optional<DateTime> _enteredAt;
};

}  // namespace Zorvan
