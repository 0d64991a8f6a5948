#pragma once

#include "app/npc/talk/ChatScrollItem.h"
#include "app/ui/lists/LoopList.h"

namespace Zorvan {

using AIChatScrollData = ChatScrollData<RivoziChatData>;
class AIChatScrollItem : public ChatScrollItem<RivoziChatData> {};

// The lines of a talk with somebody whom the city speaks for, the newest one last and in sight.
class ChatScroll : public LoopList<AIChatScrollItem> {
 public:
  // Of whoever answers.
  PictureSource Icon;

  void Add(AIChatScrollData row);
  // The question and what was said until its answer comes.
  void RemoveTemporaryChat();
  void HideLastTalkLabel();
  // What waits for the new line's size.
  void CancelScroll() { _scrollCts.Cancel(); }

 private:
  Task<> ScrollToEndAsync(CancelToken token);

  CancelSource _scrollCts;
};

}  // namespace Zorvan
