/*
 * Keeps the microphone button and the voice recorder in step. Clicks and recorder states both go
 * through Switch, which mutes or opens the recorder, redraws the button and informs the volume
 * setting. Beside this, the time between opening and muting is measured and reported as talk in
 * the area.
 */
#include "app/realtime/voice/LiveMicrophone.h"

#include "app/audio/settings/VolumeAdjustmentDialog.h"
#include "app/audio/settings/VolumeAdjustmentSetting.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/realtime/RealtimeTexts.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/chat/MaySpeakHere.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/realtime/voice/VoicePrefs.h"
#include "app/ui/RuntimePermissionUtil.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

IVoiceSessionManager& LiveMicrophone::Voice() {
  return LiveSessionManager::Instance()->Voice();
}

void LiveMicrophone::OnCreate() {
  RoundControl::OnCreate();
  Voice().OnRecorderStateChange().Subscribe(
      this, [this](RecorderState state) { OnRecorderState(state); });
  using Member = LiveSessionMemberManager::Member;
  LiveSessionMemberManager& members = LiveSessionManager::Instance()->MemberManager();
  members.MemberJoinedObservable().Subscribe(this, [this](const Member& member) {
    // Only one's own member counts. The recorder may already be open at the join, so its present
    // state starts the measurement.
    if (member->HasStateAuthority()) TrackAreaTalk(Voice().RecorderState());
  });
  members.MemberLeftObservable().Subscribe(this, [this](const Member& member) {
    // Leaving counts as muting, which closes a talk that is still running.
    if (member->HasStateAuthority()) TrackAreaTalk(RecorderState::Mute);
  });
}

void LiveMicrophone::Activate(SceneMainBase*) {
  // Comes first, because SetInteractable redraws only an active button.
  SetActive(true);
  SetInteractable(true);
}

void LiveMicrophone::SetInteractable(bool isInteractable) {
  _interactable = isInteractable;
  if (IsActiveAndEnabled()) Show();
}

bool LiveMicrophone::IsInteractable() const {
  return _interactable && Voice().RecorderState() != RecorderState::Unavailable;
}

Task<> LiveMicrophone::OnClickInternal() {
  if (!IsInteractable()) {
    _inactiveClicked.Publish();
  } else if (_isOn || MaySpeakHere()) {
    // Switching off needs no leave; MaySpeakHere is asked only before switching on.
    Switch(!_isOn);
  }
  co_return;
}

void LiveMicrophone::OnRecorderState(RecorderState state) {
  Switch(state == RecorderState::Unmute);
  // Switch returns early when on and off stay the same, yet a change between Mute and Unavailable
  // still alters the dimming.
  Show();
  if (AreaId > 0) TrackAreaTalk(state);
}

void LiveMicrophone::Switch(bool isOn) {
  // This also ends the echo: a recorder state that repeats what the button already shows goes no
  // further.
  if (std::exchange(_isOn, isOn) == isOn) return;
  PlaySe(Se::Ok);
  // One that is missing when it goes off, as after a song, is nobody's question.
  if (_isOn && !RuntimePermissionUtil::HasUserAuthorizedMicrophone()) {
    _isOn = false;
    RuntimePermissionUtil::OpenMicrophoneAdviceDialog();
  }
  // Runs after the permission check, so a recorder that opened without permission is muted again.
  Voice().SetMute(!_isOn);
  // A song that opens it is not interrupted.
  if (_isOn && IsInteractable() && Prefs::HasLiveMicBeenOpened.Get() != 1) {
    // Set before the dialog opens, so that later openings of the microphone skip it.
    Prefs::HasLiveMicBeenOpened.Set(1);
    VolumeAdjustmentDialog::Open({.IsMicMute = false});
  }
  Show();
  VolumeAdjustmentSetting::Current().FollowMicrophone(!_isOn);
}

void LiveMicrophone::Show() {
  _isOn ? SetLook("mic", Texts::MicOnCaptionText) : SetLook("mic-off", Texts::MicOffCaptionText);
  SetHighlighted(_isOn);
  Owner()->GetOrAdd<CanvasGroup>()->Alpha = IsInteractable() ? 1 : 0.5f;
}

void LiveMicrophone::TrackAreaTalk(RecorderState state) {
  const DateTime now = ServerDateTime::Now().ToUtc();
  if (state == RecorderState::Unmute) _unmuteInUtcTime = now;
  // Unavailable and Unauthorized leave the start time in place; only Mute closes the measurement.
  if (state != RecorderState::Mute) return;
  // Taking the start out means that a second Mute reports nothing.
  const std::optional<DateTime> since = std::exchange(_unmuteInUtcTime, std::nullopt);
  // A talk of 5 seconds is sent, one of exactly 3 is not.
  if (since && now - *since > TimeSpan::FromSeconds(3)) {
    AnalyticsEventSender::SendAreaVoiceChatUser(AreaId, *since, now);
  }
}

}  // namespace Zorvan
