/*
 * Makes the NPC code known to the systems that use it. AddNpcFeature first adds the component
 * kinds and the script actions, then puts TalkKey beside MainSystem and gives the area builder its
 * NPC factory. Last it tells StreamItemFactory how to make an item of the NPC kind.
 */
#include "app/npc/NpcFeature.h"

#include "app/core/MainSystem.h"
#include "app/npc/actions/NPCRandomLotteryAction.h"
#include "app/npc/actions/NPCSimpleActions.h"
#include "app/npc/actions/NPCSocialShareAction.h"
#include "app/npc/actions/NPCStampGetAction.h"
#include "app/npc/people/NPCAvatarGenerator.h"
#include "app/npc/people/NPCFactory.h"
#include "app/npc/people/NPCHeadFukidashi.h"
#include "app/npc/people/NPCPosterController.h"
#include "app/npc/people/TalkKey.h"
#include "app/npc/script/NPCActionDict.h"
#include "app/npc/script/NPCMoveActions.h"
#include "app/npc/script/NPCScriptActions.h"
#include "app/room/items/StreamItemFactory.h"
#include "app/world/builder/AreaBuilder.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

namespace {

void AddThingsOfNpcs() {
  // The kind goes by the string, not by the C++ type, so renaming a class leaves its kind as it
  // was, and changing the string changes the kind.
  ComponentKinds::Add<NPCMasterAvatarGenerator>("NPCMasterAvatarGenerator");
  ComponentKinds::Add<NPCRandomAvatarGenerator>("NPCRandomAvatarGenerator");
  ComponentKinds::Add<NPCAvatarBounds>("NPCAvatarBounds");
  ComponentKinds::Add<NPCHeadFukidashi>("NPCHeadFukidashi");
  ComponentKinds::Add<NPCPosterController>("NPCPosterController");
}

void AddWhatScriptsDo() {
  NPCActionDict::Add<NPCMoveAction>();
  NPCActionDict::Add<NPCRandomMoveAction>();
  NPCActionDict::Add<NPCWarpAction>();
  NPCActionDict::Add<NPCAddMovePositionAction>();
  NPCActionDict::Add<NPCAddAppearancePositionAction>();
  NPCActionDict::Add<NPCRotateAction>();
  NPCActionDict::Add<NPCWaitAction>();
  NPCActionDict::Add<NPCRestartAction>();
  NPCActionDict::Add<NPCUpdateFlagAction>();
  NPCActionDict::Add<NPCJudgeAction>();
  NPCActionDict::Add<NPCSerifConversationAction>();
  NPCActionDict::Add<NPCItemDeliveryAction>();
}

// These derive from NPCInteractAction, so each waits for a tap, or follows a line of talk, before
// its BeginInteractAsync runs. Only the type is passed here; the row types it stands for are in
// its TargetMask.
void AddWhatTapsDo() {
  NPCActionDict::Add<NPCOpenShopAction>();
  NPCActionDict::Add<NPCInteractableItemDeliveryAction>();
  NPCActionDict::Add<NPCVendingMachineAction>();
  NPCActionDict::Add<NPCIdCampaignAction>();
  NPCActionDict::Add<NPCInteractableSerifConversationAction>();
  NPCActionDict::Add<NPCInteractableJudge>();
  NPCActionDict::Add<NPCRandomLotteryAction>();
  NPCActionDict::Add<NPCSocialShareAction>();
  NPCActionDict::Add<NPCStampGetAction>();
}

}  // namespace

void AddNpcFeature(MainSystem& mainSystem) {
  AddThingsOfNpcs();
  AddWhatScriptsDo();
  AddWhatTapsDo();
  mainSystem.Owner()->Add<TalkKey>();
  mainSystem.AreaBuilder->AddFactory<NPCFactory>();
  StreamItemFactory::AddKind(EnumStreamItemType::NPC,
                             [](const MasterStreamItem& item, CancelToken token) {
                               // The lambda captures nothing, so it can be kept after
                               // AddNpcFeature has returned.
                               return NPCFactory::GenerateFixtureAsync(item.Param1, token);
                             });
}

}  // namespace Zorvan
