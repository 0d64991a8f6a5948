#pragma once

#include "app/npc/script/NPCAction.h"
#include "engine/core/Ease.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

class NavMeshAgent;

// Actions that lead an NPC from place to place. With avoidance it walks over the ground around
// everybody else, without it goes in a straight line.
class NPCWalkingAction : public NPCAction {
 protected:
  // Param2 to Param4.
  static Vector3 PlaceOf(const MasterNpcAi& row);
  static Ease GetEaseType(const MasterNpcAi& row);
  // Param1 is the seconds for a unit of the way. The steps keep up with it.
  static void SetPace(NPCBrainContext& context, const MasterNpcAi& row);
  static Task<> GlideAsync(NPCBrainContext& context, Vector3 localTarget, const MasterNpcAi& row,
                           CancelToken token);
};

class NPCMoveAction : public NPCWalkingAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::Move}); }
  Task<> ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                      CancelToken token) override;
};

// Walks to and fro between the places of the rows before it.
class NPCRandomMoveAction : public NPCWalkingAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::RandomMove}); }
  Task<> ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                      CancelToken token) override;

 private:
  static Task<> RandomMoveAsync(std::shared_ptr<NPCBrainContext> context, const MasterNpcAi& row,
                                CancelToken token);
  static Task<> GoToAsync(NPCBrainContext& context, Vector3 place, const MasterNpcAi& row,
                          CancelToken token);
  // Also when it comes no nearer.
  static Task<> WaitForArrival(NavMeshAgent& agent, CancelToken token);
};

class NPCWarpAction : public NPCWalkingAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::Warp}); }
  Task<> ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                      CancelToken token) override;
};

class NPCAddMovePositionAction : public NPCWalkingAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::MovePosition}); }
  Task<> ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                      CancelToken token) override;
};

class NPCAddAppearancePositionAction : public NPCWalkingAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::AppearancePosition}); }
  Task<> ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                      CancelToken token) override;
};

class NPCRotateAction : public NPCWalkingAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::Rotate}); }
  Task<> ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                      CancelToken token) override;
};

// Sitting and standing differ from waiting in the motion alone.
class NPCWaitAction : public NPCAction {
 public:
  std::int32_t TargetMask() const override {
    return MaskOf({NPCActionType::Wait, NPCActionType::Sit, NPCActionType::Stand});
  }
  Task<> ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                      CancelToken token) override;
};

class NPCRestartAction : public NPCAction {
 public:
  std::int32_t TargetMask() const override { return MaskOf({NPCActionType::Restart}); }
  Task<> ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                      CancelToken token) override;
};

}  // namespace Zorvan
