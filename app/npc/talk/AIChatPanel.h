#pragma once

#include "app/api/client/RequestLevel.h"
#include "app/emote/widgets/SlidingPanel.h"
#include "app/npc/talk/AIChatPanelLayout.h"
#include "app/npc/talk/AIConversationController.h"
#include "app/npc/talk/ChatScroll.h"
#include "app/ui/tabs/TabToggle.h"

namespace Zorvan {

// A talk with an NPC: the user asks aloud and sees and hears the answer. It closes by itself when
// no questions are left for today.
class AIChatPanel : public SlidingPanel {
 public:
  // Before it is shown. Cancelled when the city can't tell how many questions are left.
  Task<> SetupAsync(MasterConversationNpc conversationNpc, CancelToken token);
  // The middle of what it leaves free, as shares of the screen from its upper left corner.
  Vector2 FreeSpot() const { return _layout->FreeSpot(); }
  bool CanPlay() const { return _conversationController->CanPlay(); }
  bool IsSpeaking() const { return _conversationController->IsSpeaking(); }

 protected:
  void OnCreate() override;
  Task<> ShowInternalAsync(CancelToken token) override;
  Task<> HideInternalAsync(CancelToken token) override;

 private:
  void OnReceivedQuestion(const std::string& question);
  void OnReceivedAnswer(const std::string& question, const NpcConversationAskResponse& response);
  void OnSendQuestError(const std::string& errorMessage, bool closePanel);

  // How many the player may still ask today; none without a limit.
  Task<std::optional<std::int32_t>> CountQuestionsAsync(RequestLevel level, CancelToken token);
  Task<> BeginNewDayAsync(CancelToken token);
  // Says one of the NPC's own lines and shows it.
  Task<> AddNpcSystemSerifAsync(EnumConversationNpcSystemSerifType serifType, bool isTemporary,
                                CancelToken token, double delay = 0);
  Task<> FinishConversationAsync(CancelToken token);

  MasterConversationNpc _conversationNpc;
  // Ends when it begins to close.
  CancelSource _panelOpenCts;
  Ref<AIChatPanelLayout> _layout;
  bool _isOpen = false;

  ELEMENT(ChatScroll, _chatScroll);
  ELEMENT(TabToggle, _sizeToggle);
  ELEMENT(SceneObject, _lineObj);
  ELEMENT(AIConversationController, _conversationController);
};

}  // namespace Zorvan
