/*
 * Runs the sliding chat panel of a city: its layout, its opening and closing, and the lines that
 * come and go. Each incoming line with text goes to the body, and while the panel is closed it may
 * also raise the mention notice, the unread badge and a balloon over the speaker. Opening and
 * closing are paired: what OnClickOpenButton covers or registers, Close gives back. Whether the
 * footer accepts text depends on the chat connection and is decided in CheckCanChatAndUpdateUI.
 */
#include "app/realtime/panels/area/CityChatPanel.h"

#include "app/api/facade/NetworkClientCharacter.h"
#include "app/api/ops/character/CharacterProfileRecords.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/avatar/emote/PlaybackEmote.h"
#include "app/core/MainSystem.h"
#include "app/realtime/avatars/NetworkAvatarView.h"
#include "app/realtime/chat/ChatSessionManager.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/panels/ChatLines.h"
#include "app/realtime/panels/area/CityChatPanelControllers.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/gestures/WorldKey.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/panels/SlidePanel.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/sound/Se.h"
#include "app/user/SignedIn.h"
#include "engine/input/ScreenKeyboard.h"
#include "engine/text/Utf8.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

namespace {

ChatSessionManager& Chat() {
  return LiveSessionManager::Instance()->Chat();
}

// The channel knows users, profiles are asked for by character. Who is in stealth stays unseen.
std::vector<String> CharactersOnChannel() {
  std::vector<String> characterIds;
  for (const std::string& userId : Chat().GetChannelSubscribers(Chat().CurrentChannelName())) {
    const auto* member =
        LiveSessionManager::Instance()->MemberManager().TryGetMemberByUserId(userId);
    // Users without a registered member are left out. The player is listed even when in stealth,
    // as the first test passes before stealth is looked at.
    if (member && (member->HasStateAuthority() || !member->Get<NetworkAvatarView>()->IsStealth())) {
      characterIds.emplace_back(member->characterIdValue());
    }
  }
  return characterIds;
}

}  // namespace

CityChatPanel::CityChatPanel() = default;
CityChatPanel::~CityChatPanel() = default;

void CityChatPanel::OnCreate() {
  SetUpSheet();
  LocalizedText::Show(_openChatCaption, Texts::ChatText);
  _openChatButton->AddClickWithAnimation([this] { OnClickOpenButton(); }, Se::Popup);
  _closeChatButton->AddClickWithAnimation([this] { OnClickCloseButton(); }, Se::Close);
  _areaMemberButton->AddClickWithAnimation([this] { OnClickAreaMemberButton(); }, Se::Ok);
  _cityChatFooter->OnShut.AddListener([this](const std::string& text) {
    // The footer is set to match the connection before the line is sent, so it is ready for the
    // next one or disabled if the channel has gone.
    CheckCanChatAndUpdateUI();
    ChatLines::Send(text);
  });
  _cityChatFooter->OnEndTyping.AddListener([this](const std::string&, EndEditReason reason) {
    // Dismissing the keyboard closes the whole panel; other ways to end the typing leave it open.
    if (reason == EndEditReason::KeyboardCancel) Close();
  });
  _cityChatHeader->Initialized();
  _cityChatBody->Initialized();
  _cityChatFooter->Initialized();
  Chat().OnChatUpdateStream().Subscribe(this, [this](const ChatSessionManager::Line& line) {
    OnTextChatReceived(line.UserId, line.Payload);
  });
  Chat().OnLineRefused().Subscribe(this, [] { ChatLines::TellOfBannedWord(); });
  _unread.Begin(Chat(), *_noticeBadge);
  // A panel that stays open over a lost connection works again when the session is back.
  Chat().CurrentChannelNameObservable().Subscribe(this, [this](const std::string& channel) {
    if (!channel.empty() && IsOpen()) CheckCanChatAndUpdateUI();
  });
}

void CityChatPanel::SetUpSheet() {
  auto* slide = RectTransform::Of(_slidePanel->Owner());
  // Anchored to the full height of the left edge. The zero in the size below adds nothing to that
  // height, while the width stays as laid out.
  slide->SetAnchors({0, 0}, {0, 1});
  slide->SetSizeDelta({slide->SizeDelta().X, 0});
  _slidePanel->Direction = SlidePanel::MoveDirection::Horizontal;
  _slidePanel->MarginOpen = 24;
  // Beyond a notch too.
  _slidePanel->MarginClose = -200;
  _slidePanel->Speed = 5;
  // Rotation and keyboard height both enter into the layout, so a change in either one fits the
  // sheet again.
  GlobalUIManager::Current().orientation.Subscribe(this, [this] { FitSheet(); });
  ScreenKeyboard::Current().Height().Subscribe(this, [this] { FitSheet(); });
}

// Upright it leaves the stick free; it always ends above the keyboard.
void CityChatPanel::FitSheet() {
  const bool isLandscape = GlobalUIManager::IsScreenLandscape();
  // The keyboard's height is divided by the canvas scale to get canvas units: 1200 at a scale of 2
  // becomes 600.
  const float keyboard =
      ScreenKeyboard::Current().Height().Value() / GetInParents<Canvas>()->ScaleFactor();
  // Upright, a keyboard of 600 units gives a lower margin of 616, while one of 300 gives 316 and
  // the minimum of 560 wins. In landscape the same 300 gives 316, as the minimum there is 24.
  RectTransform::Of(_sheet)->Stretch(0, isLandscape ? 24 : 230, 0,
                                     std::max(keyboard + 16, isLandscape ? 24.f : 560.f));
}

void CityChatPanel::OnEachFrame() {
  if (WorldKeyPresses(Key::Enter, *_openChatButton)) OpenByKey();
}

void CityChatPanel::OpenByKey() {
  PlaySe(Se::Popup);
  OnClickOpenButton();
}

bool CityChatPanel::IsOpen() const {
  return _slidePanel->IsOpen();
}

void CityChatPanel::OnClickOpenButton() {
  // The button and the key both lead here. A second opening would add another back key cover and
  // raise OnOpened again.
  if (IsOpen()) return;
  _mentionNotice->SetActive(false);
  _unread.Clear();
  _slidePanel->Open();
  _cityChatBody->ShowNewest();
  CoverLeftButtons(true);
  MainSystem::Instance()->AddBackKeyCover(this, &CityChatPanel::OnBackKey);
  OnOpened.Invoke();
  // Else the first letters would walk.
  _isTypingDue = true;
  // Comes after _isTypingDue is set, since it is this call that starts the typing if the chat is
  // ready.
  CheckCanChatAndUpdateUI();
}

IClosable::CloseResult CityChatPanel::Close() {
  // Skip tells the caller that there was nothing to close, and OnClosed is not raised for it.
  if (!IsOpen()) return CloseResult::Skip;
  _isTypingDue = false;
  _slidePanel->Close();
  CoverLeftButtons(false);
  // The panel can also be closed while the main system is already gone, through OnDisabled for
  // instance.
  if (const Ref<MainSystem> system = MainSystem::Instance()) system->RemoveBackKeyCover(this);
  OnClosed.Invoke();
  return CloseResult::Closed;
}

void CityChatPanel::OnBackKey() {
  PlaySe(Se::Cancel);
  Close();
}

// They would shine through the sheet.
void CityChatPanel::CoverLeftButtons(bool isCovered) {
  if (isCovered) {
    _covered =
        GlobalUIManager::Current().LeftShareButtonsGridLayout()->Owner()->GetOrAdd<CanvasGroup>();
    // The buttons are made transparent, not inactive, and the group is remembered so that the same
    // one is restored.
    _covered->Alpha = 0;
  } else if (const Ref<CanvasGroup> buttons = std::exchange(_covered, nullptr)) {
    buttons->Alpha = 1;
  }
}

void CityChatPanel::OnDisabled() {
  // On destruction the shared buttons still have to come back, as they belong to the global UI.
  // The rest of Close would work on the panel's own parts and raise OnClosed.
  if (IsDestroyed()) return CoverLeftButtons(false);
  Close();
}

bool CityChatPanel::IsCloseBlocked() const {
  return _cityChatFooter->IsTypingAreaChatYet();
}

bool CityChatPanel::CheckCanChatAndUpdateUI() {
  const bool canChat = Chat().Connected() && !Chat().CurrentChannelName().empty();
  canChat ? _cityChatFooter->EnableChat() : _cityChatFooter->DisableChat();
  // The flag is not touched while the chat is unavailable. Opened during a lost connection, the
  // panel therefore begins typing when the channel's name arrives, and does so once per opening.
  if (canChat && std::exchange(_isTypingDue, false)) _cityChatFooter->BeginTyping();
  return canChat;
}

void CityChatPanel::OnTextChatReceived(const std::string& senderUserId,
                                       const ChatPayload& payload) {
  if (payload.Message.empty()) return;
  using Sender = CityChatScrollData::ESenderType;
  // The time was written by the sender's device, so it is clamped to what DateTime can hold: a
  // negative value becomes 0. Whether a line is one's own is decided by the channel's user id, not
  // by the sender id in the payload.
  _cityChatBody->AddAreaChat(
      {.SenderId = payload.SenderId,
       .Sender = payload.Sender,
       .Message = payload.Message,
       .IconPath = payload.IconPath,
       .TimeStamp = DateTime(
           std::clamp<std::int64_t>(payload.TimestampEpoch, 0, DateTime::MaxValue().Ticks())),
       .SenderType = senderUserId == SignedIn::User().ID() ? Sender::Self : Sender::Other,
       .OnMentionAutoInput =
           [this](const CityChatScrollData& row) { _cityChatFooter->OnMentionAutoInput(row); },
       .OnClickUserIcon = [this](const std::string& id) { ShowProfileAsync(id).Forget(); }});
  if (IsOpen()) return;
  // Independent of the unread count, so a mention among the lines that follow a channel's opening
  // raises the notice even though the badge skips it.
  if (ChatLines::IsMentionForMe(payload.Message)) _mentionNotice->SetActive(true);
  // A line that is not counted, being the player's own or from the first moments of the channel,
  // gets no balloon either.
  if (_unread.Add(senderUserId)) SayAloud(senderUserId, payload.Message);
}

void CityChatPanel::SayAloud(const std::string& senderUserId, const std::string& line) {
  const auto* member =
      LiveSessionManager::Instance()->MemberManager().TryGetMemberByUserId(senderUserId);
  // Who is not seen must not be found by a balloon.
  const bool isSeen = member && !member->IsMute() && !member->Get<NetworkAvatarView>()->IsStealth();
  // A member may be registered before its character or emote controller exists, so both are
  // checked before the balloon is shown.
  const Ref<CharacterBase> speaker = isSeen ? member->Character() : nullptr;
  if (speaker && speaker->EmoteController()) {
    speaker->EmoteController()->ShowChatLineAsync(line).Forget();
  }
}

// The id is taken by value because the callback that passes it returns while this still waits.
Task<> CityChatPanel::ShowProfileAsync(std::string characterId) {
  co_await SharedScreen<UserProfileParam>::OpenAsync(
      {.CharacterId = characterId, .UseLiveStatus = true});
  // The panel may have been destroyed during the wait, and Close would then work on parts that are
  // gone.
  if (!IsDestroyed()) Close();
}

Task<> CityChatPanel::ShowMembersAsync() {
  const auto profiles = co_await NetworkClientCharacter::Current().RequestCharacterGetProfile(
      CharactersOnChannel(), RequestLevel::Block, LifeToken());
  // The answer is copied into a list of its own, which can be sorted and then handed to the
  // screen.
  std::vector<CharacterGetProfileList> rows{profiles.begin(), profiles.end()};
  // In a full place one looks for somebody.
  std::ranges::sort(rows, {}, [](const CharacterGetProfileList& row) {
    return Utf8::Fold(row.CharacterPublicProfile->CharacterName);
  });
  co_await SharedScreen<UserListParam>::OpenAsync({std::move(rows)});
}

}  // namespace Zorvan
