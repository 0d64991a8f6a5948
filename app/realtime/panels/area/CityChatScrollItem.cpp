#include "app/realtime/panels/area/CityChatScrollItem.h"

#include <cmath>

#include "app/realtime/panels/ChatLines.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/ui/LayoutElement.h"

namespace Zorvan {

namespace {

using Sender = CityChatScrollData::ESenderType;

constexpr const char* SelfMentionTag = "<color=white><b>{0}</b></color>";
constexpr const char* MentionTag = "<color=#67bec9><b>{0}</b></color>";
constexpr const char* MentionedTag = "<color=red><b>{0}</b></color>";
constexpr float BalloonMargin = 40;
constexpr double LongPressSeconds = 2;
// A row that has moved further is being scrolled, not held.
constexpr float RestingPixels = 16;

}  // namespace

void CityChatScrollItem::OnCreate() {
  _senderIconButton->OnClick.AddListener([this] {
    if (Row()) Row()->OnClickUserIcon(Row()->SenderId);
  });
}

void CityChatScrollItem::OnUpdateItemData(const CityChatScrollData& data) {
  _pressedSince.reset();
  _selfChatContents->SetActive(data.SenderType == Sender::Self);
  _otherChatContents->SetActive(data.SenderType == Sender::Other);
  const std::string time = data.TimeStamp.Format("HH:mm");
  if (data.SenderType == Sender::Self) {
    const bool isOneLine = SetTextAndBallonSize(
        *_selfMessageText, ChatLines::ReplaceTag(data.Message, SelfMentionTag, SelfMentionTag));
    _selfMessageText->SetAlignment(isOneLine ? HorizontalAlignment::Right
                                             : HorizontalAlignment::Left);
    _selfTimeText->SetText(time);
  } else if (data.SenderType == Sender::Other) {
    _senderNameText->SetPlainText(data.Sender);
    SetTextAndBallonSize(*_otherMessageText,
                         ChatLines::ReplaceTag(data.Message, MentionTag, MentionedTag));
    _otherTimeText->SetText(time);
    PictureSlot::Show(_senderIcon, PictureSource::Url(data.IconPath));
  }
}

bool CityChatScrollItem::SetTextAndBallonSize(Text& text, std::string message) {
  text.SetText(std::move(message));
  const bool isOneLine =
      text.PreferredHeight(_balloonMaxWidth - BalloonMargin) < 2 * text.Style().Size;
  auto* balloon = text.Owner()->Parent()->GetOrAdd<LayoutElement>();
  balloon->MinWidth = balloon->PreferredWidth =
      isOneLine ? std::ceil(text.PreferredWidth()) + BalloonMargin : *_balloonMaxWidth;
  return isOneLine;
}

void CityChatScrollItem::OnPointerDown(PointerEvent&) {
  _pressedSince = App::Current().Time().UnscaledTime();
  _pressedAt = Owner()->Position();
}

void CityChatScrollItem::OnEachFrame() {
  if (!_pressedSince) return;
  const bool isScrolled = Vector3::Distance(Owner()->Position(), _pressedAt) > RestingPixels;
  const bool isLong = App::Current().Time().UnscaledTime() - *_pressedSince >= LongPressSeconds;
  if (isScrolled || isLong) _pressedSince.reset();
  if (isLong && !isScrolled && Row()) Row()->OnMentionAutoInput(*Row());
}

}  // namespace Zorvan
