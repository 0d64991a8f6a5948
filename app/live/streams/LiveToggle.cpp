/*
 * Keeps a switch, a stored streaming flag, a heartbeat and a timer in step with the server. A
 * change of the switch starts a loop that sends start or end requests until switch and flag agree.
 * When the flag turns false, whoever set it, the subscription made in OnCreate stops heartbeat and
 * timer and puts the switch off.
 */
#include "app/live/streams/LiveToggle.h"

#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/liver/LiverStreamRecords.h"
#include "app/ui/animation/UiAnimation.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

const Color LIVE_ON_TOGGLE_COLOR = Color::Rgb(0xe0284f);
const Color LIVE_OFF_TOGGLE_COLOR = Color::Rgb(0x1b1747, 0.71f);

StoredValue<bool>& State() { return UserSettings::Current().IsLiveStreamingState; }

}  // namespace

void LiveToggle::OnCreate() {
  _liveHeartBeat = Owner()->GetOrAdd<LiveHeartBeat>();
  _toggle->AddClickSeEventForNonGroup(Se::Ok);
  _toggle->OnValueChanged.AddListener({this, &LiveToggle::ToggleAction});
  _liveHeartBeat->ForceEndAction.AddListener([] { State().Set(false); });
  // A login or a logout ends it as well.
  State().Subscribe(this, [this](bool isLive) {
    // Nothing to do for true: GoLiveAsync has started heartbeat and timer before it sets the flag.
    if (isLive) return;
    _liveHeartBeat->StopListenHeartBeat();
    _liveTimer->IsOn(false);
    _toggle->SetIsOnWithoutNotify(false);
    SetToggleColor(false);
  });
}

void LiveToggle::Activate(SceneMainBase* sceneBase) {
  SetActive(SignedIn::Character().IsLiver());
  _toggle->SetIsOn(State().Value());
}

void LiveToggle::Deactivate() {
  SetActive(false);
  _toggle->SetIsOn(false);
}

void LiveToggle::ToggleAction(bool isLive) {
  UiAnimation::ClickAnimationAsync(_toggle->Owner()).Forget();
  SetToggleColor(isLive);
  // A flip during a request starts no second loop, since the running one reads the switch again
  // after its await.
  if (!_isAsking) FollowToggleAsync().Forget();
}

void LiveToggle::SetToggleColor(bool isLive) {
  _ground->SetColor(isLive ? LIVE_ON_TOGGLE_COLOR : LIVE_OFF_TOGGLE_COLOR);
}

Task<> LiveToggle::FollowToggleAsync() {
  _isAsking = true;
  const AtEnd asked([this] { _isAsking = false; });
  // Switched on and then off while the start request runs, the flag becomes true and the switch is
  // false, so the next round ends the stream.
  while (_toggle->IsOn() != State().Value()) {
    try {
      co_await (_toggle->IsOn() ? GoLiveAsync() : EndAsync());
    } catch (...) {
      OnRefused();
      throw;
    }
  }
}

Task<> LiveToggle::GoLiveAsync() {
  const auto started = co_await NetworkClientLiver::Current().RequestLiveStreamStartAsync();
  _liveHeartBeat->StartListenHeartBeat(true);
  _liveTimer->IsOn(true, started.TodayStreamSeconds);
  State().Set(true);
}

Task<> LiveToggle::EndAsync() {
  // Who ends it herself needs no telling.
  _liveHeartBeat->StopListenHeartBeat();
  co_await NetworkClientLiver::Current().RequestLiveStreamEndAsync();
  State().Set(false);
}

// The user has been told why. The switch shows how things are; out of sight nobody could end the
// stream any more, so it ends for lack of signs.
void LiveToggle::OnRefused() {
  if (!Owner()->IsActiveSelf()) State().Set(false);
  // EndAsync stops the heartbeat before it asks, so a refused end has to start it again.
  if (State().Value()) _liveHeartBeat->StartListenHeartBeat(false);
  _toggle->SetIsOnWithoutNotify(State().Value());
  SetToggleColor(State().Value());
}

void LiveToggle::OnAppPaused(bool paused) {
  if (paused) return _liveHeartBeat->Pause();
  if (_toggle->IsOn()) RestartLiveHeartBeat().Forget();
}

Task<> LiveToggle::RestartLiveHeartBeat() {
  co_await Delay(3, LifeToken());
  // The switch may have gone off during the wait.
  if (_toggle->IsOn()) _liveHeartBeat->RestartListenHeartBeat();
}

}  // namespace Zorvan
