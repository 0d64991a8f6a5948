#pragma once

#include <memory>

#include "app/masterdata/tables/NpcTables.h"
#include "app/npc/people/INPCController.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/math/Bounds.h"

namespace Zorvan {

class Animator;
class CapsuleCollider;
class NPCBrainContext;
class NPCHeadFukidashi;
class NavMeshAgent;
class Outline;
class PlayerZone;
class Thing;

// At the root of everybody who lives in the city. It builds the body, lets the script begin, takes
// the taps of a player who is near, and hides or leaves when the master data says so.
class NPCController : public Component, public INPCController {
 public:
  // A new one, with its body still to come.
  static Ref<NPCController> Create(SceneObject* parent);

  Task<> InitAsync(const MasterNpc& masterNpc, std::shared_ptr<Thing> avatarPrefab,
                   CancelToken token);

  void TryBeginInteract() override;
  bool IsInReach() const override;
  // The flag, the stamp card and the questions left all write this; the last one wins.
  void SetHidden(bool isHidden) { _isHidden.Set(isHidden); }
  bool IsHidden() const { return _isHidden.Value(); }
  // Only while the player is near.
  void ShowHighLight(bool show);

  const MasterNpc& Master() const { return *_masterNpc; }
  std::int32_t MasterNpcId() const { return _masterNpc->Id; }
  const String& FlagName() const { return _masterNpc->FlagName; }
  bool UseAvoidance() const { return _masterNpc->UseAvoidance; }

  Ref<Zorvan::NavMeshAgent> NavMeshAgent;
  Ref<CapsuleCollider> Collider;
  Ref<Zorvan::Animator> Animator;
  // None without a label.
  Ref<NPCHeadFukidashi> HeadFukidashi;

 protected:
  void OnCreate() override;

 private:
  Task<> GenerateAvatarAsync(std::shared_ptr<Thing> avatarPrefab, CancelToken token);
  Bounds SizeBody();
  PlayerZone& InteractTrigger();
  void SetUpHighLightIfNeed();
  Task<> CreateHeadBubbleIfNeedAsync(float height, CancelToken token);
  void OnHiddenChanged(bool isHidden);
  Task<> ObjectLifeTimeAsync(CancelToken token);
  Task<> VisibleLifeTimeAsync(CancelToken token);
  Task<> WaitForStampCardAvailableAsync(std::int32_t masterStampCardId, CancelToken token);

  const MasterNpc* _masterNpc = nullptr;
  std::shared_ptr<NPCBrainContext> _brainContext;
  Ref<SceneObject> _avatarObject;
  Ref<PlayerZone> _trigger;
  Ref<Outline> _outline;
  ObservableValue<bool> _isHidden{false};
};

}  // namespace Zorvan
