/*
 * Builds the NPCs of an area or a room, and single ones for elsewhere. BuildAsync picks the
 * records, refreshes the player's flags and items, sets the night flags, and then lets the NPCs
 * arrive side by side under one root. Both it and GenerateFixtureAsync rely on GenerateNPCAsync,
 * which loads the avatar, creates the controller, places it and runs its InitAsync before the
 * INPCComponent parts get their Init. A refresh that fails without cancellation ends the build
 * quietly.
 */
#include "app/npc/people/NPCFactory.h"

#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/ops/npc/NpcRecords.h"
#include "app/assets/RemoteAssetAutoRelease.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/util/DateTimeExtension.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterNpcController.h"
#include "app/npc/people/INPCComponent.h"
#include "app/npc/people/NPCController.h"
#include "app/npc/people/NPCConversationGroup.h"
#include "app/user/NPCFlags.h"
#include "app/world/building/BuildingRoomWithFloorData.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tasks.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

namespace {

// Those who come only at night come with the night's scenery, which is that of the phone's clock.
// What opens at night goes by the clocks of the city.
void TellTheHour() {
  // Both flags come from the same instant, read by two clocks. When it is night by the first and
  // day in the city, night is true and city_night is false.
  const DateTime now = ServerDateTime::Now();
  NPCFlags::Update(
      List<NpcFlag>{{"night", !DateTimeExtension::IsDayTime(now)},
                    {"city_night", !DateTimeExtension::IsDayTime(ServerDateTime::InCity(now))}});
}

// Who is there depends on both.
Task<bool> RefreshWhatThePlayerHasAsync(CancelToken token) {
  // Both requests are made before the first wait, and the second is waited for even if the first
  // gives false.
  const auto flags = NetworkClientNpc::Current().RequestNpcFlagList(0, 0, token);
  const auto items = NetworkClientItem::Current().RequestItemInventory(RequestLevel::Block, token);
  const bool hasItems = co_await WithoutCancel(items);
  const bool hasFlags = co_await WithoutCancel(StartTask([flags]() -> Task<> { co_await flags; }));
  co_return hasItems&& hasFlags;
}

}  // namespace

std::vector<const MasterNpc*> NPCFactory::NpcsOf(const AreaHandler& handler) {
  std::vector<const MasterNpc*> npcs;
  if (const auto* area = handler.DataAs<MasterArea>()) {
    npcs = MasterAreaExtensions::GetRandomSelected(*area).ToList();
  } else if (const auto* room = handler.DataAs<BuildingRoomWithFloorData>()) {
    npcs = room->GetNpcs();
  }
  // BuildAsync dereferences each entry, so none may be null. A handler with neither kind of data
  // gives an empty list.
  std::erase(npcs, nullptr);
  return npcs;
}

Task<> NPCFactory::BuildAsync(AreaHandlerPtr handler, CancelToken token) {
  token.ThrowIfCanceled();
  const Ref<SceneObject> root = SceneObject::Create("NpcRoot");
  const std::vector<const MasterNpc*> npcs = NpcsOf(*handler);
  if (!co_await RefreshWhatThePlayerHasAsync(token)) {
    token.ThrowIfCanceled();
    co_return;  // The user has been told; the area is there without them.
  }
  TellTheHour();
  std::vector<Task<>> arrivals;
  for (const MasterNpc* npc : npcs) {
    arrivals.push_back(OrNone(GenerateInAreaAsync(root, *npc, token), token));
  }
  co_await WhenAll(std::move(arrivals));
}

Task<> NPCFactory::GenerateInAreaAsync(Ref<SceneObject> root, const MasterNpc& npcRecord,
                                       CancelToken token) {
  const Ref<NPCController> npc = co_await GenerateNPCAsync(root, npcRecord, token);
  if (!MasterNpcExtensions::HasAIAction(npcRecord, NPCActionType::AIConversation)) co_return;
  // The group sits on the root and is made with the first such NPC; later ones join the same
  // group.
  root->GetOrAdd<NPCConversationGroup>()->RegisterNPC(*npc);
}

Task<Ref<NPCController>> NPCFactory::GenerateNPCAsync(Ref<SceneObject> parent,
                                                      const MasterNpc& npcRecord,
                                                      CancelToken token) {
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  // Taken before the wait, because a null parent afterwards can mean two things: none was asked
  // for, or it was destroyed while the avatar loaded. Only the second cancels.
  const bool hasParent = parent != nullptr;
  const std::string key = npcRecord.AssetId;
  const auto avatar = co_await assets.LoadAssetAsync<Thing>(key);
  if ((hasParent && !parent) || token.IsCanceled()) {
    // There is no NPC yet whose object could carry the release, so it is done here.
    assets.ReleaseAsset(key);
    throw Canceled();
  }
  if (!avatar) throw std::runtime_error(key + " is no NPC");
  const Ref<NPCController> npc = NPCController::Create(parent.Get());
  RemoteAssetAutoRelease::Create(assets, npc->Owner(), key);
  npc->Owner()->SetPositionAndRotation(MasterNpcExtensions::StartPosition(npcRecord),
                                       MasterNpcExtensions::StartRotation(npcRecord));
  // npc is tested before Destroy because its object may already have gone while InitAsync was
  // waiting.
  try {
    co_await npc->InitAsync(npcRecord, avatar, token);
  } catch (...) {
    // Half a person is none.
    if (npc) Destroy(npc->Owner());
    throw;
  }
  for (INPCComponent* part : npc->Owner()->AllInChildren<INPCComponent>()) part->Init(npcRecord);
  co_return npc;
}

Task<Ref<SceneObject>> NPCFactory::GenerateFixtureAsync(std::int32_t masterNpcId,
                                                        CancelToken token) {
  const MasterNpc* row = MasterDataManager::Current().Npc->GetRecordById(masterNpcId);
  if (!row) throw std::out_of_range("no NPC " + std::to_string(masterNpcId));
  // Without a parent, only the token can cancel after the avatar has loaded.
  const Ref<NPCController> npc = co_await GenerateNPCAsync(nullptr, *row, token);
  npc->Collider->IsTrigger = false;
  co_return npc->Owner();
}

}  // namespace Zorvan
