/*
 * Sets an NPC up and decides when it is seen and when it can be tapped. InitAsync builds the
 * avatar, the script context, the colliders, the highlight and the head bubble in that order, then
 * starts the tasks for lifetime, visibility and script, which run on unattended. Taps and the talk
 * key end in TryBeginInteract, which passes them to the context. Hiding goes through _isHidden,
 * whose changes OnHiddenChanged turns into layers and colliders.
 */
#include "app/npc/people/NPCController.h"

#include "app/avatar/character/PlayerZone.h"
#include "app/core/authoring/LODUtility.h"
#include "app/core/util/Bounds.h"
#include "app/core/util/SceneObjectExtensions.h"
#include "app/core/util/ZorvanLayers.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterNpcController.h"
#include "app/masterdata/controllers/MasterStampCardController.h"
#include "app/npc/people/NPCAvatarGenerator.h"
#include "app/npc/people/NPCHeadFukidashi.h"
#include "app/npc/script/NPCBrain.h"
#include "app/npc/script/NPCBrainContext.h"
#include "app/user/NPCFlags.h"
#include "app/user/SignedIn.h"
#include "app/user/holdings/CharacterItemInventory.h"
#include "app/world/livers/LiverNavigationTarget.h"
#include "app/world/maps/NavigationManager.h"
#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Wait.h"
#include "engine/navigation/NavMeshAgent.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/render/Outline.h"
#include "engine/scene/Thing.h"

namespace Zorvan {

namespace {

constexpr float ReachMetres = 2;
// Of the screen's height, for somebody at least this tall.
constexpr float SmallestShare = 0.08f;
constexpr float SmallestMetres = 1.6f;
constexpr float DegreesPerSecond = 240;

// What is solid about a machine goes on stopping walkers and the camera.
void SetLayer(SceneObject& avatar, int layer) {
  for (SceneObject* part : avatar.Descendants(true)) {
    // These parts must keep their layer even while hidden, because SetSolid finds them by it.
    if (part->Layer != ZorvanLayers::BackGroundObject) part->Layer = layer;
  }
}

void SetSolid(SceneObject& avatar, bool isSolid) {
  for (Collider* collider : avatar.AllInChildren<Collider>(true)) {
    // Solid parts never move to the hidden layer, so an unseen machine would go on blocking the
    // way if its colliders stayed on.
    if (collider->Owner()->Layer == ZorvanLayers::BackGroundObject) collider->SetEnabled(isSolid);
  }
}

}  // namespace

Ref<NPCController> NPCController::Create(SceneObject* parent) {
  SceneObject* object = SceneObject::Create("NPC", parent);
  object->Layer = ZorvanLayers::NPC;
  return object->Add<NPCController>();
}

void NPCController::OnCreate() {
  NavMeshAgent = Owner()->Add<Zorvan::NavMeshAgent>();
  NavMeshAgent->AngularSpeed = DegreesPerSecond;
  // The agent and the capsule stay off until InitAsync has an avatar to size them by and knows
  // whether they are needed.
  NavMeshAgent->SetEnabled(false);
  Collider = Owner()->Add<CapsuleCollider>();
  Collider->IsTrigger = true;
  Collider->SetEnabled(false);
}

Task<> NPCController::InitAsync(const MasterNpc& masterNpc, std::shared_ptr<Thing> avatarPrefab,
                                CancelToken token) {
  // Only the address is kept, so the record has to outlive this controller.
  _masterNpc = &masterNpc;
  _isHidden.SubscribeChanges(this, [this](bool isHidden) { OnHiddenChanged(isHidden); });
  co_await GenerateAvatarAsync(avatarPrefab, token);
  _brainContext = std::make_shared<NPCBrainContext>(this, masterNpc);
  const Bounds body = SizeBody();
  Collider->SetEnabled(_brainContext->HasInteractAction());
  // Called for what it creates: without the trigger IsInReach is false and no tap would count.
  if (_brainContext->HasInteractAction()) InteractTrigger();

  co_await NextPhysicsStep(token);
  NavMeshAgent->SetEnabled(UseAvoidance());
  SetUpHighLightIfNeed();
  // Extents are half sizes: an extent of 0.9 makes the bubble's height 1.8.
  co_await CreateHeadBubbleIfNeedAsync(body.Extents.Y * 2, token);
  // Not before it is whole: its time may be over already.
  ObjectLifeTimeAsync(LifeToken()).Forget();
  // Runs under the NPC's own life token, as do its neighbours, because they go on long after the
  // caller's InitAsync is done.
  VisibleLifeTimeAsync(LifeToken()).Forget();
  NPCBrain::BeginAsync(_brainContext, LifeToken()).Forget();
}

Task<> NPCController::GenerateAvatarAsync(std::shared_ptr<Thing> avatarPrefab, CancelToken token) {
  _avatarObject = avatarPrefab->Instantiate(Owner());
  SceneObjectExtensions::Identify(*_avatarObject);
  if (auto* generator = _avatarObject->Get<NPCAvatarGenerator>()) {
    co_await generator->InitializeAsync(*_masterNpc, token);
  }
  // After the generator, so that the parts it has just made get the layer too and its Animator is
  // found below.
  SetLayer(*_avatarObject, ZorvanLayers::NPC);
  Animator = _avatarObject->GetInChildren<Zorvan::Animator>(true);
  LODUtility::AddSingleLODGroup(*Owner(), SmallestShare, SmallestMetres);
}

Bounds NPCController::SizeBody() {
  const auto* told = _avatarObject->Get<NPCAvatarBounds>();
  // Measures the model only if no NPCAvatarBounds states the size.
  const Bounds body = told ? told->GetBounds() : BoundsUtils::CalculateBounds(*_avatarObject);
  BoundsUtils::SetCapsuleSize(body, *Collider);
  return body;
}

// Creates the sensor on the first call and returns the same one later. An NPC that is highlighted
// but has nothing to tap gets it through SetUpHighLightIfNeed.
PlayerZone& NPCController::InteractTrigger() {
  if (_trigger) return *_trigger;
  SceneObject* object = SceneObject::Create("HighlightTrigger", &*_avatarObject);
  object->Layer = ZorvanLayers::Sensor;
  auto* reach = object->Add<SphereCollider>();
  reach->Radius = ReachMetres;
  reach->IsTrigger = true;
  _trigger = object->Add<PlayerZone>();
  return *_trigger;
}

void NPCController::SetUpHighLightIfNeed() {
  if (!_masterNpc->IsHighlight) return;
  _outline = _avatarObject->GetOrAdd<Outline>();
  _outline->Mode = OutlineMode::Visible;
  _outline->SetEnabled(false);
  InteractTrigger().OnArrived.Subscribe(this, [this] { ShowHighLight(true); });
  InteractTrigger().OnExited.Subscribe(this, [this] { ShowHighLight(false); });
}

void NPCController::ShowHighLight(bool show) {
  // An outline exists only where SetUpHighLightIfNeed also made the trigger, so the trigger needs
  // no check. Asking to show it does nothing once the player has walked off, as may happen during
  // a lottery.
  if (_outline) _outline->SetEnabled(show && _trigger->IsPlayerInside());
}

Task<> NPCController::CreateHeadBubbleIfNeedAsync(float height, CancelToken token) {
  if (!_masterNpc->IsLabel) co_return;
  std::optional<LiverListRow> performer;
  const auto target = NavigationManager::Current().navigationTarget;
  const auto* liver = dynamic_cast<const LiverNavigationTarget*>(target.get());
  // The bubble gets a performer only if the player is being led to a liver and this NPC has a
  // KaraokeFront row; otherwise it stays empty.
  if (liver && _brainContext->HasActionType(NPCActionType::KaraokeFront)) performer = liver->data;
  HeadFukidashi =
      co_await NPCHeadFukidashi::CreateAsync(Owner(), *_masterNpc, height, performer, token);
  if (_brainContext->HasInteractAction()) HeadFukidashi->TakeTaps();
}

bool NPCController::IsInReach() const {
  // The capsule is off while the NPC is hidden, so a player still standing inside the trigger
  // cannot reach it.
  return _trigger && _trigger->IsPlayerInside() && Collider->IsEnabled();
}

void NPCController::TryBeginInteract() {
  // The lock is asked of the class, not of this NPC's context, so one NPC can hold back all the
  // others.
  if (IsInReach() && !NPCBrainContext::IsInteractionLock()) _brainContext->RaiseUserInteractEvent();
}

void NPCController::OnHiddenChanged(bool isHidden) {
  // A change may come while the avatar is still loading, hence the check here and the one for the
  // bubble.
  if (_avatarObject) {
    SetLayer(*_avatarObject, isHidden ? ZorvanLayers::Hidden : ZorvanLayers::NPC);
    SetSolid(*_avatarObject, !isHidden);
  }
  if (HeadFukidashi) HeadFukidashi->SetActive(!isHidden);
  Collider->SetEnabled(!isHidden);
  // The trigger is a child of the avatar, so SetLayer has just moved it to the NPC layer; it has
  // to be put back to sense the player.
  if (_trigger && !isHidden) _trigger->Owner()->Layer = ZorvanLayers::Sensor;
}

Task<> NPCController::ObjectLifeTimeAsync(CancelToken token) {
  if (!_masterNpc->CloseAt) co_return;
  // Captures the record and not the controller, so the condition does not depend on this object.
  co_await WaitUntil([npc = _masterNpc] { return MasterNpcExtensions::IsClosed(*npc); }, token);
  Destroy(Owner());
}

Task<> NPCController::VisibleLifeTimeAsync(CancelToken token) {
  if (const auto* stamp = _brainContext->TryGetActionMasterData(NPCActionType::StampCollect)) {
    // Awaited before the flag is followed. Both set the same hidden state, and a flag of 1 would
    // otherwise show the NPC before the player has the card.
    co_await WaitForStampCardAvailableAsync(static_cast<std::int32_t>(stamp->Param1.value_or(0)),
                                            token);
  }
  if (FlagName().IsEmpty()) co_return;
  // Only 1 shows the NPC; 0, 2 and a flag never received all hide it.
  const auto follow = [this] { SetHidden(NPCFlags::GetFlagValue(FlagName().Str()) != 1); };
  NPCFlags::NPCFlagUpdatedObservable().Subscribe(this, [this, follow](const auto& change) {
    if (change.FlagName == FlagName().Str()) follow();
  });
  // The flag may have been set before the subscription, so its present value is applied once by
  // hand.
  follow();
}

// Without the card there is nowhere to put the stamp.
Task<> NPCController::WaitForStampCardAvailableAsync(std::int32_t masterStampCardId,
                                                     CancelToken token) {
  const auto* card = MasterDataManager::Current().StampCard->GetRecordById(masterStampCardId);
  CharacterItemInventory& items = SignedIn::Character().ItemInventory;
  // A card that the master data does not know hides nobody, since waiting for it would never end.
  if (!card || items.HaveItem(card->ItemId)) co_return;
  SetHidden(true);
  // An inventory update may be about some other item, so the card is looked for again after each
  // one.
  while (!items.HaveItem(card->ItemId)) {
    co_await items.InventoryUpdatedObservable().First(nullptr, token);
  }
  SetHidden(false);
}

}  // namespace Zorvan
