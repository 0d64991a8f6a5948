#pragma once

#include <map>
#include <optional>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Task.h"

namespace Zorvan {

class NPCController;

// The NPCs of an area that answer questions: whoever has answered as many as the player may ask a
// day is away until midnight.
class NPCConversationGroup : public Component {
 public:
  void RegisterNPC(NPCController& npc);

 protected:
  void OnCreate() override;

 private:
  std::vector<std::int32_t> ConversationNpcsOfArea() const;
  Task<> FetchRemainAndUpdateNPCAsync();
  void ShowOrHide(std::int32_t conversationNpcId);

  std::int32_t _areaId = 0;
  // None until the first question to the city; then they stay the same.
  std::optional<std::vector<std::int32_t>> _areaConversationNpcIds;
  std::map<std::int32_t, Ref<NPCController>> _npcs;
  // Without a number the player may ask as much as they like.
  std::map<std::int32_t, std::optional<std::int32_t>> _remaining;
};

}  // namespace Zorvan
