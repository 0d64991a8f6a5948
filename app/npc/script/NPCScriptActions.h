#pragma once

#include "app/npc/script/NPCAction.h"

namespace Zorvan {

// Remembers something about the player, under the row's FlagName.
class NPCUpdateFlagAction : public NPCAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::UpdateFlag}); }
  Task<> ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                      CancelToken token) override;
};

// Goes on at one of two rows. Without a row for "no" the next one follows.
class NPCJudgeAction : public NPCAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::Judge}); }
  Task<> ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                      CancelToken token) override;
};

class NPCSerifConversationAction : public NPCAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::SerifConversation}); }
  Task<> ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                      CancelToken token) override;
};

class NPCItemDeliveryAction : public NPCAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::ItemDelivery}); }
  Task<> ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                      CancelToken token) override;
};

}  // namespace Zorvan
