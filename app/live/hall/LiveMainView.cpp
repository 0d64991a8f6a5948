#include "app/live/hall/LiveMainView.h"

#include "app/audio/SoundManager.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

namespace {

ObservableValue<float>& VoicesOfOthers() {
  return LiveSessionManager::Instance()->Voice().RemoteSpeakerVolume;
}

}  // namespace

void LiveMainView::OnCreate() {
  LocalizedText::Show(_voiceText, Texts::VoiceChatTitleText);
  LocalizedText::Show(_exitText, Texts::ExitText);
  _voiceToggle->SetMark(_voiceMark);
  _voiceToggle->AddClickSeEventForNonGroup(Se::Select);
  _voiceToggle->OnValueChanged.AddListener(OnVoiceToggleChanged);
  _exitButton->AddClickWithAnimation([this] { OnClickExit().Forget(); }, Se::Ok);
  // The show silences them when it begins.
  VoicesOfOthers().Subscribe(this, [this](float volume) { _voiceToggle->SetIsOn(volume > 0); });
  GlobalUIManager::Current().orientation.Subscribe(this, [this] { ButtonPosUpdate(); });
}

void LiveMainView::OnVoiceToggleChanged(bool isOn) {
  VoicesOfOthers().Set(isOn ? SoundManager::Current().VoiceSettings.Volume.Value() : 0);
}

Task<> LiveMainView::OnClickExit() {
  const OkCancelDialog::Result answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Message = Texts::ExitTheSpaceToMoveText(),
                                          .OKButtonText = Texts::ExitDoText(),
                                          .CancelButtonText = Texts::CancelText()},
                                         LifeToken());
  if (answer.SelectOK) _exitLive.Publish();
}

void LiveMainView::ButtonPosUpdate() {
  const bool isPortrait = GlobalUIManager::Current().IsPortrait();
  RectTransform::Of(_voiceToggle->Owner())
      ->SetAnchoredPosition(isPortrait ? Vector2{75, -700} : Vector2{75, -400});
  RectTransform::Of(_exitButton->Owner())
      ->SetAnchoredPosition(isPortrait ? Vector2{75, -850} : Vector2{210, -400});
}

void LiveMainView::ShowPlayerName(bool isShown) {
  if (!LiveSessionManager::Instance()->IsAlreadyJoinedSession()) return;
  for (const auto& member : LiveSessionManager::Instance()->MemberManager().AllMembers())
    member->ShowName.Set(isShown);
}

}  // namespace Zorvan
