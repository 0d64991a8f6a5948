#pragma once

#include <string>
#include <vector>

#include "app/emote/widgets/SlidingPanel.h"
#include "app/events/riddle/host/AIFlashAnswerCollection.h"
#include "app/npc/talk/AIChatPanelLayout.h"
#include "app/npc/talk/ChatScroll.h"
#include "app/ui/tabs/TabToggle.h"

namespace Zorvan {

using AiHostChatData = RivoziChatData;
using AiHostChatScrollData = AIChatScrollData;
using AiHostChatScrollItem = AIChatScrollItem;
using RiddleRoomChatPanelLayout = AIChatPanelLayout;

// What was said between the player and the host of a riddle room.
class RiddleRoomChatPanel : public SlidingPanel {
 public:
  bool IsOpen() const { return _isOpen; }
  // Also while it still moves the other way.
  void SetOpen(bool isOpen);

  // Until the answer comes: the question and what the host says to it at once.
  void AddTemporaryChat(const std::string& question, const AIFlashAnswerData& randomAnswer);
  void AddOnlyAITemporaryChat(const std::string& message);
  void RemoveTemporaryChat() { _chatScroll->RemoveTemporaryChat(); }
  // The whole talk; the lines that are new are added.
  void UpdateChat(const std::vector<AiHostChatData>& receivedChatLogs);
  void HideLastTalkLabel() { _chatScroll->HideLastTalkLabel(); }

  bool FullSize() const { return _layout->IsFullScreen(); }
  void SetFullSize(bool isFull) { _layout->SetFullSize(isFull); }

 protected:
  void OnCreate() override;
  Task<> ShowInternalAsync(CancelToken token) override;
  Task<> HideInternalAsync(CancelToken token) override;

 private:
  Task<> FollowAsync();

  Ref<RiddleRoomChatPanelLayout> _layout;
  // Of the talk, those that have a row.
  std::size_t _shownLogs = 0;
  bool _isOpen = false;
  bool _isMoving = false;

  TUNED(std::string, _aiHostSprite, "");
  ELEMENT(ChatScroll, _chatScroll);
  ELEMENT(TabToggle, _chatToggle);
  ELEMENT(SceneObject, _lineObj);
  ELEMENT(Button, _touchArea);
  ELEMENT(SceneObject, _dragHandle);
};

}  // namespace Zorvan
