#pragma once

#include "app/npc/actions/NPCInteractAction.h"

// Taps that lead straight to one screen or one answer.
namespace Zorvan {

class NPCOpenShopAction : public NPCInteractAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::OpenShop}); }
  // Whoever refuses, such as while the player sings, tells the user why.
  static void AddCheck(std::function<bool()> mayOpen);

 protected:
  Task<> BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                            CancelToken token) override;
};

class NPCInteractableItemDeliveryAction : public NPCInteractAction {
 public:
  std::int32_t TargetMask() const override {
    return MaskOf({NPCActionType::InteractableItemDelivery});
  }

 protected:
  Task<> BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                            CancelToken token) override;
};

class NPCVendingMachineAction : public NPCInteractAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::VendingMachine}); }

 protected:
  Task<> BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                            CancelToken token) override;
};

// The account is linked in the browser, and the campaign's reward claimed.
class NPCIdCampaignAction : public NPCInteractAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::IdCampaign}); }

 protected:
  Task<> BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                            CancelToken token) override;
};

// The line stays until the script starts over, so the next row follows without a tap.
class NPCInteractableSerifConversationAction : public NPCInteractAction {
 public:
  std::int32_t TargetMask() const override {
    return MaskOf({NPCActionType::InteractableSerifConversation});
  }

 protected:
  Task<> BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                            CancelToken token) override;
};

// Nobody else can be tapped until the script starts over.
class NPCInteractableJudge : public NPCInteractAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::InteractableJudge}); }

 protected:
  Task<> BeginInteractAsync(NPCBrainContext& context, const MasterNpcAi& row,
                            CancelToken token) override;
};

}  // namespace Zorvan
