/*
 * Adds the hall's voice toggle and exit button to the shared button row and moves the call button
 * when the screen turns. The toggle keeps no state of its own: its look is drawn from the volume
 * of the other speakers whenever that reports a change. A tap only swaps the silence this view
 * holds. The exit button asks first and then publishes to whoever listens, so leaving itself
 * happens elsewhere. Because both buttons hang outside the view, focus changes and teardown have
 * to reach them by hand.
 */
#include "app/live/hall/LiveMainView.h"

#include "app/live/LiveTexts.h"
#include "app/media/photos/CameraControl.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

// From the middle of the screen.
constexpr Vector2 PortraitCall{0, -190}, LandscapeCall{660, 40};

ObservableValue<float>& VoicesOfOthers() {
  return LiveSessionManager::Instance()->Voice().RemoteSpeakerVolume;
}

}  // namespace

void LiveMainView::OnCreate() {
  SceneObject* buttons = GlobalUIManager::Current().LeftShareButtonsGridLayout()->Owner();
  // What a tap asks for is worked out at the moment of the tap, from the current volume, so it is
  // right even after the show has silenced the others.
  _voiceToggle = CameraControl::Create("voiceToggle", "speaker", Texts::HallVoicesText, buttons,
                                       [this] { OnVoiceToggleChanged(!VoiceToggleOn()); });
  _exitButton = CameraControl::Create("exitButton", "logout", Texts::ExitText, buttons,
                                      [this] { OnClickExit().Forget(); });
  // The show silences them when it begins.
  VoicesOfOthers().Subscribe(this, [this] { ShowVoiceToggle(); });
  GlobalUIManager::Current().orientation.Subscribe(this, [this] { ButtonPosUpdate(); });
}

// It hides neither the performers nor the player.
void LiveMainView::ButtonPosUpdate() {
  RectTransform::Of(_callAndResponseController->Owner())
      ->SetAnchoredPosition(GlobalUIManager::Current().IsPortrait() ? PortraitCall : LandscapeCall);
}

// Any volume above zero counts as on: 0.2 is on, 0 is off, whoever has set it.
bool LiveMainView::VoiceToggleOn() {
  return VoicesOfOthers().Value() > 0;
}

void LiveMainView::ShowVoiceToggle() {
  const bool isOn = VoiceToggleOn();
  isOn ? _voiceToggle->SetLook("speaker", Texts::HallVoicesText)
       : _voiceToggle->SetLook("speaker-off", Texts::HallVoicesOffText);
  _voiceToggle->SetHighlighted(isOn);
}

// The assignment replaces the silence held so far, so repeated calls with the same value don't
// pile up. Turning the voices on leaves an empty one, which ends only this view's own.
void LiveMainView::OnVoiceToggleChanged(bool isOn) {
  _silenceOfOthers = isOn ? SoundSilence() : SoundSilence({SoundKind::Voices});
}

Task<> LiveMainView::OnClickExit() {
  const OkCancelDialog::Result answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Message = Texts::ExitTheSpaceToMoveText(),
                                          .OKButtonText = Texts::ExitDoText(),
                                          .CancelButtonText = Texts::CancelText()},
                                         LifeToken());
  // Any other answer leaves the visitor in the hall, and the button can be pressed again.
  if (answer.SelectOK) _exitLive.Publish();
}

void LiveMainView::ShowPlayerName(bool isShown) {
  // Before a session is joined the call does nothing, and the wish isn't kept for later.
  if (!LiveSessionManager::Instance()->IsAlreadyJoinedSession()) return;
  for (const auto& member : LiveSessionManager::Instance()->MemberManager().AllMembers())
    member->ShowName.Set(isShown);
}

Task<> LiveMainView::OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering) {
  for (CameraControl* button : {_voiceToggle.Get(), _exitButton.Get()}) {
    // Format may have destroyed them before the last change of focus comes.
    if (button) button->SetActive(isFocus);
  }
  return SceneViewBase::OnFocusChangedAsync(isFocus, token, covering);
}

void LiveMainView::Format() {
  for (CameraControl* button : {_voiceToggle.Get(), _exitButton.Get()}) {
    if (button) Destroy(button->Owner());
  }
}

// Format may have run already, which is why it tests each button before destroying it.
void LiveMainView::OnDestroyed() {
  Format();
  SceneViewBase::OnDestroyed();
}

}  // namespace Zorvan
