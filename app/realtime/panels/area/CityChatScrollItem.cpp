/*
 * Fills one line of the area chat on the user's own side or the other, fits the balloon to its
 * text, and turns a long press into a mention. The press is timed frame by frame from
 * OnPointerDown, and letting go or a cancel ends it early.
 */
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

}  // namespace

void CityChatScrollItem::OnCreate() {
  // A short balloon leaves the line's middle empty, where the event system looks for it.
  Owner()->Add<Graphic>();
  _senderIconButton->OnClick.AddListener([this] {
    // The row is asked for at the click, as this view may show another one by then.
    if (Row()) Row()->OnClickUserIcon(Row()->SenderId);
  });
}

void CityChatScrollItem::OnUpdateItemData(const CityChatScrollData& data) {
  // A row of type None shows neither side.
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
  // With a greatest width of 560 the text has 520 to wrap in; at size 24 a height of 30 is below
  // 48, so it is one line.
  const bool isOneLine =
      text.PreferredHeight(_balloonMaxWidth - BalloonMargin) < 2 * text.Style().Size;
  auto* balloon = text.Owner()->Parent()->GetOrAdd<LayoutElement>();
  balloon->MinWidth = balloon->PreferredWidth =
      isOneLine ? std::ceil(text.PreferredWidth()) + BalloonMargin : *_balloonMaxWidth;
  return isOneLine;
}

void CityChatScrollItem::OnPointerDown(PointerEvent&) {
  _held = Row();
  _heldSince = App::Current().Time().UnscaledTime();
}

void CityChatScrollItem::OnEachFrame() {
  if (!_held || App::Current().Time().UnscaledTime() - _heldSince < LongPressSeconds) return;
  // Emptied before the call, so one hold mentions once and not again each frame.
  const CityChatScrollData line = *std::exchange(_held, {});
  line.OnMentionAutoInput(line);
}

}  // namespace Zorvan
