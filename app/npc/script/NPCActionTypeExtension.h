/*
 * Tells which rows of a script wait for a tap, by one mask that is built at compile time.
 * NPCBrainContext drops Wait rows by it, so a new type that waits for a tap belongs in the mask.
 */
#pragma once

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

struct NPCActionTypeExtension {
  static constexpr std::int32_t InteractionMask = BitMask::GetMask(
      {NPCActionType::OpenShop, NPCActionType::InteractableItemDelivery,
       NPCActionType::VendingMachine, NPCActionType::KaraokeFront, NPCActionType::IdCampaign,
       NPCActionType::SocialShare, NPCActionType::RandomLottery,
       NPCActionType::InteractableSerifConversation, NPCActionType::AIConversation,
       NPCActionType::StampCollect, NPCActionType::VirtualCPS, NPCActionType::InteractableJudge});

  // Whether it waits for a tap.
  static constexpr bool IsInteractAction(NPCActionType type) {
    // The type's number is its place in the mask; numbers outside the 32 bits answer no.
    const auto number = static_cast<std::int32_t>(type);
    return number >= 0 && number < 32 && BitMask::Contain(InteractionMask, type);
  }
};

}  // namespace Zorvan
