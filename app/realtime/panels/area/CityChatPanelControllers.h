#pragma once

#include "app/realtime/panels/area/CityChatScrollItem.h"
#include "app/ui/lists/LoopList.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

class NewestLine;

// The three bands of the area's chat panel.
class CityChatPanelElementControllerBase : public Component {
 public:
  virtual void Initialized() = 0;
};

// Where and when, and how many listen.
class CityChatPanelHeaderController : public CityChatPanelElementControllerBase {
 public:
  void Initialized() override;
  void SetArea(std::int32_t areaId);

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(Text, _dayText);
  ELEMENT(Text, _countText);
};

class CityChatPanelBodyController : public CityChatPanelElementControllerBase {
 public:
  void Initialized() override;
  void AddAreaChat(CityChatScrollData row);
  void ShowNewest();

 private:
  Ref<NewestLine> _newest;

  ELEMENT(LoopList<CityChatScrollItem>, _chatList);
  ELEMENT(Text, _emptyText);
};

class CityChatPanelFooterController : public CityChatPanelElementControllerBase {
 public:
  UiEvent<> OnBeginTyping;
  UiEvent<const std::string&, EndEditReason> OnEndTyping;
  // A line is to be sent; the field is empty again.
  UiEvent<const std::string&> OnShut;

  void Initialized() override;
  // Also for a moment after the keyboard has gone.
  bool IsTypingAreaChatYet() const { return _isTyping; }
  void OnMentionAutoInput(const CityChatScrollData& row);
  void EnableChat();
  void DisableChat();
  void BeginTyping();

 protected:
  void OnEachFrame() override;

 private:
  void Shut();
  Task<> StopTypingAsync();

  bool _isTyping = false;

  ELEMENT(InputField, _chatInput);
  ELEMENT(Button, _sendButton);
};

}  // namespace Zorvan
