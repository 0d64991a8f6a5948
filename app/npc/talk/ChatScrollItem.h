#pragma once

#include <algorithm>
#include <cmath>

#include "app/npc/NpcTexts.h"
#include "app/npc/talk/ChatTextAnimator.h"
#include "app/npc/talk/RivoziChatData.h"
#include "app/text/LocalizedText.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RawImage.h"

namespace Zorvan {

// A row of a chat with somebody who answers. TChat has the Role and the Message.
template <class TChat>
struct ChatScrollData {
  TChat Chat;
  // Goes when the question is answered, or can't be.
  bool IsTemporaryChat = false;
  bool IsLastTalk = false;
  bool IsPlayTextAnim = false;
  // Of whoever answers; the user's own rows have none.
  PictureSource Icon;

  bool operator==(const ChatScrollData&) const = default;
};

// Its view: a balloon as wide as its text, on the side of whoever spoke.
//   class AIChatScrollItem : public ChatScrollItem<RivoziChatData> {};
template <class TChat>
class ChatScrollItem : public ScrollItemBase<ChatScrollData<TChat>> {
 public:
  using Data = ChatScrollData<TChat>;

 protected:
  void OnCreate() override { LocalizedText::Show(_lastTalkLabel, Texts::TheLastConversation); }

  void OnUpdateItemData(const Data& data) override {
    const bool isOwn = data.Chat.Role == ChatRole::User;
    _lastTalkLabel->SetActive(data.IsLastTalk);
    _selfChatContents->SetActive(isOwn);
    _otherChatContents->SetActive(!isOwn);
    auto* animator = _otherMessageText->Owner()->template GetOrAdd<ChatTextAnimator>();
    animator->IsLoop = data.IsPlayTextAnim;
    animator->Stop();
    _otherMessageText->SetVisibleCharacters(TextStyle::All);
    if (isOwn) {
      const bool isOneLine = SetTextAndBalloonSize(*_selfMessageText, data.Chat.Message);
      _selfMessageText->SetAlignment(isOneLine ? HorizontalAlignment::Right
                                               : HorizontalAlignment::Left);
      return;
    }
    SetTextAndBalloonSize(*_otherMessageText, data.Chat.Message);
    PictureSlot::Show(_senderIcon, data.Icon);
    if (data.IsPlayTextAnim) animator->Play();
  }

 private:
  // True for a text of one line.
  bool SetTextAndBalloonSize(Text& text, const std::string& message) {
    text.SetPlainText(message);
    const float widest = _balloonMaxWidth - _balloonImageWidthMargin;
    const bool isOneLine = text.PreferredHeight(widest) < 2 * text.Style().Size;
    auto* balloon = text.Owner()->Parent()->template GetOrAdd<LayoutElement>();
    balloon->MinWidth = balloon->PreferredWidth =
        isOneLine ? std::ceil(text.PreferredWidth()) + _balloonImageWidthMargin : *_balloonMaxWidth;
    return isOneLine;
  }

  TUNED(float, _balloonMaxWidth, 640);
  TUNED(float, _balloonImageWidthMargin, 40);
  ELEMENT(Text, _lastTalkLabel);
  ELEMENT(SceneObject, _selfChatContents);
  ELEMENT(Text, _selfMessageText);
  ELEMENT(SceneObject, _otherChatContents);
  ELEMENT(RawImage, _senderIcon);
  ELEMENT(Text, _otherMessageText);
};

}  // namespace Zorvan
