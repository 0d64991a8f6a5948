/*
 * Makes talks with NPCs available by adding the chat panel to the global UI and the conversation
 * action to the action dictionary.
 */
#include "app/npc/talk/TalkFeature.h"

#include "app/core/MainSystem.h"
#include "app/npc/script/NPCActionDict.h"
#include "app/npc/talk/AIChatPanel.h"
#include "app/npc/talk/NPCConversationAction.h"
#include "app/ui/global/GlobalUIManager.h"

namespace Zorvan {

void AddTalkFeature(MainSystem& mainSystem) {
  mainSystem.GlobalUIManager->AddPanel<AIChatPanel>();
  NPCActionDict::Add<NPCConversationAction>();
}

}  // namespace Zorvan
