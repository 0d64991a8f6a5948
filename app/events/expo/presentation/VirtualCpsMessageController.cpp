/*
 * Presents the lines of a talk in a window that opens with the first message and stays up between
 * messages until HideMessageAsync. DisplayMessageAsync fills in the speaker, opens the window if
 * needed, logs the line, lets SerifUtils say it and then may wait for a tap. The log and the
 * window's state are observable values, so other parts can follow them without being called from
 * here.
 */
#include "app/events/expo/presentation/VirtualCpsMessageController.h"

#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundManager.h"
#include "app/core/MainSystem.h"
#include "app/events/expo/presentation/CpsMotion.h"
#include "app/events/expo/presentation/MasterCps.h"
#include "app/npc/people/TalkKey.h"
#include "app/npc/screens/SerifUtils.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

namespace {

constexpr double MessageGoSeconds = 0.2;

}  // namespace

void VirtualCpsMessageController::OnCreate() {
  _iconGroupRoot->SetActive(false);
  _messageGroupRoot->SetActive(false);
  _nextButton->SetActive(false);
  Animate(this, 1.f, 0.5f, 1, [this](float alpha) { _arrowImage->SetAlpha(alpha); },
          {.Loops = -1, .BackAndForth = true});
}

void VirtualCpsMessageController::OnDestroyed() {
  // When the app shuts down, the main system may be gone first, so it is asked for only if it
  // exists.
  const Ref<MainSystem> system = MainSystem::IsInstance() ? MainSystem::Instance() : nullptr;
  if (system && system->Sound) system->Sound->StopVoice();
}

void VirtualCpsMessageController::OnEachFrame() {
  TalkKey::PressNext(*_nextButton);
}

Task<> VirtualCpsMessageController::InitializeAsync(const MasterCps& masterCps, CancelToken token) {
  for (const CpsNpc& npc : masterCps.Npcs) {
    // Only a picture that did load gets an automatic release, tied to this object; one that did
    // not is passed over and the rest still load.
    if (co_await OrNone(assets().LoadAssetAsync<Sprite>(npc.AvatarAssetId, token), token))
      RemoteAssetAutoRelease::Create(assets(), Owner(), npc.AvatarAssetId);
  }
}

Task<> VirtualCpsMessageController::DisplayMessageAsync(CpsMessage message, CancelToken token) {
  const std::string name = MasterCps::TextOf(message.AvatarKey);
  const std::string line = MasterCps::TextOf(message.MessageKey);
  const PictureSource picture = PictureSource::Asset(message.AvatarAssetPath);
  PictureSlot::Show(_avatarImage, picture);
  _avatarNameText->SetText(name);
  // Emptied first, so the previous line is not seen beside the new speaker while the window grows.
  _messageText->SetText("");
  _nextButton->SetActive(true);
  _nextButton->SetInteractable(true);
  if (!_isAppeared.Value()) co_await AppearAsync(token);
  SerifUtils::SetTextForSerif(*_messageText, line);
  // Logged before it is spoken, so a line that is canceled midway is in the log too.
  AddMessageLog(picture, name, line);

  co_await SerifUtils::SayAsync({message.VoiceKey, message.Speaker}, *_messageText, *_nextButton,
                                token);
  // Without WaitForInteract the message ends as soon as SayAsync does, and the caller's next step
  // follows without a tap.
  if (message.WaitForInteract) co_await _nextButton->WaitForClick(token);
  // Beside the visitor's answers it would be a button that does nothing.
  _nextButton->SetInteractable(false);
}

Task<> VirtualCpsMessageController::AppearAsync(CancelToken token) {
  _iconGroupRoot->SetLocalScale({});
  // Shrunk to nothing before it is activated, or it would stand there at full size while the icon
  // is still growing.
  _messageGroupRoot->SetLocalScale({});
  _messageGroupRoot->SetActive(true);
  PlaySe(Se::Popup);
  _isAppeared.Set(true);
  co_await CpsMotion::GrowAsync(_iconGroupRoot, token);
  co_await CpsMotion::GrowAsync(_messageGroupRoot, token);
}

// Safe to call with no window up: the button goes and the rest is skipped. Otherwise the groups
// leave in the reverse order of AppearAsync, and _isAppeared turns false before the motion, so
// observers hear of it at its start.
Task<> VirtualCpsMessageController::HideMessageAsync(CancelToken token) {
  _nextButton->SetActive(false);
  if (!_isAppeared.Value()) co_return;
  _messageText->SetText("");
  _isAppeared.Set(false);
  co_await CpsMotion::ScaleAsync(_messageGroupRoot, 1, 0, MessageGoSeconds, Ease::InBack, token);
  _messageGroupRoot->SetActive(false);
  co_await CpsMotion::ScaleAsync(_iconGroupRoot, 1, 0, MessageGoSeconds, Ease::InBack, token);
}

void VirtualCpsMessageController::AddMessageLog(PictureSource avatarSprite,
                                                const std::string& avatarName,
                                                const std::string& message) {
  // Works on a copy and sets it as a whole, so that subscribers are told of the change.
  std::vector<VirtualCpsMessageLog> logs = _messageLogs.Value();
  // Lines in a row under one name share an entry: speakers A, A, B, A give three entries with 2, 1
  // and 1 messages. A shared entry keeps the picture of its first line.
  if (logs.empty() || logs.back().AvatarName != avatarName)
    logs.push_back({std::move(avatarSprite), avatarName, {}});
  logs.back().Messages.push_back(message);
  _messageLogs.Set(std::move(logs));
}

}  // namespace Zorvan
