#pragma once

#include <optional>

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/core/Callback.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Button.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct CityChatScrollData {
  enum class ESenderType { Self = 0, Other = 1, None = 2 };

  std::int32_t Id = 0;
  // The character's id and name.
  std::string SenderId;
  std::string Sender;
  std::string Message;
  std::string IconPath;
  DateTime TimeStamp;
  ESenderType SenderType = ESenderType::None;
  Callback<void(const CityChatScrollData&)> OnMentionAutoInput;
  Callback<void(const std::string& characterId)> OnClickUserIcon;

  bool operator==(const CityChatScrollData&) const = default;
};

// A line in its balloon. Holding it mentions its sender.
class CityChatScrollItem : public ScrollItemBase<CityChatScrollData>,
                           public IPointerDownHandler,
                           public IPointerUpHandler,
                           public IPointerCancelHandler {
 public:
  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override { _held.reset(); }
  void OnPointerCanceled(PointerEvent& event) override { _held.reset(); }

 protected:
  void OnCreate() override;
  void OnEachFrame() override;
  void OnUpdateItemData(const CityChatScrollData& data) override;

 private:
  // True for a text of one line.
  bool SetTextAndBallonSize(Text& text, std::string message);

  // None when nothing is held, or has been for long enough. Under the finger the keyboard may go
  // down and others may write: then the line moves, and its view is filled anew.
  std::optional<CityChatScrollData> _held;
  double _heldSince = 0;

  TUNED(float, _balloonMaxWidth, 560);
  ELEMENT(SceneObject, _selfChatContents);
  ELEMENT(Text, _selfMessageText);
  ELEMENT(Text, _selfTimeText);
  ELEMENT(SceneObject, _otherChatContents);
  ELEMENT(Button, _senderIconButton);
  ELEMENT(RawImage, _senderIcon);
  ELEMENT(Text, _senderNameText);
  ELEMENT(Text, _otherMessageText);
  ELEMENT(Text, _otherTimeText);
};

}  // namespace Zorvan
