/*
 * Carries out the script rows that move, turn or hold an NPC. Rows that add places just store them
 * in the context, and a later random walk draws its start and its goals from there. Walks set the
 * animation and the pace first, then either give the NavMeshAgent a destination and watch the
 * remaining distance, or glide in a straight line, depending on UseAvoidance. A warp halts the
 * agent and SetPace releases it, so a walk has to call SetPace before it relies on the agent.
 */
#include "app/npc/script/NPCMoveActions.h"

#include <cmath>
#include <limits>

#include "app/npc/people/NPCController.h"
#include "app/npc/people/NPCHeadFukidashi.h"
#include "app/npc/script/NPCBrainContext.h"
#include "engine/animation/Animator.h"
#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"
#include "engine/core/Wait.h"
#include "engine/navigation/NavMeshAgent.h"

namespace Zorvan {

namespace {

constexpr double PathSeconds = 0.1;
constexpr float CloserByMetres = 0.05f;
// Who has not come closer for so long is stuck.
constexpr double SecondsOfPatience = 2;
// At this speed the walk's feet don't slide.
constexpr float MetresPerSecondOfWalk = 1.5f;

}  // namespace

Vector3 NPCWalkingAction::PlaceOf(const MasterNpcAi& row) {
  return {static_cast<float>(row.Param2.value_or(0)), static_cast<float>(row.Param3.value_or(0)),
          static_cast<float>(row.Param4.value_or(0))};
}

Ease NPCWalkingAction::GetEaseType(const MasterNpcAi& row) {
  // Param5 is checked against the range before the cast: 0, 1, a negative number or one beyond
  // InOutBounce gives Linear.
  const std::int32_t ease = Whole(row.Param5);
  const bool isCurve = ease > 1 && ease <= static_cast<std::int32_t>(Ease::InOutBounce);
  return isCurve ? static_cast<Ease>(ease) : Ease::Linear;
}

void NPCWalkingAction::SetPace(NPCBrainContext& context, const MasterNpcAi& row) {
  NPCController& npc = context.Npc();
  // Without Param1 an NPC with avoidance takes 1 second per unit, one without it 0. Speed is the
  // reciprocal: 0.5 seconds per unit gives speed 2, and Pace becomes 2 / 1.5, about 1.33. Zero or
  // less gives infinite speed, and then the animator keeps the Pace it had.
  const double secondsPerUnit = row.Param1.value_or(npc.UseAvoidance() ? 1 : 0);
  const float speed = secondsPerUnit > 0 ? static_cast<float>(1 / secondsPerUnit)
                                         : std::numeric_limits<float>::infinity();
  npc.NavMeshAgent->Speed = speed;
  // A warp stops it.
  npc.NavMeshAgent->IsStopped = false;
  if (npc.Animator && std::isfinite(speed)) {
    npc.Animator->SetFloat("Pace", speed / MetresPerSecondOfWalk);
  }
}

Task<> NPCWalkingAction::GlideAsync(NPCBrainContext& context, Vector3 localTarget,
                                    const MasterNpcAi& row, CancelToken token) {
  SceneObject* self = context.Npc().Owner();
  const Vector3 from = self->LocalPosition();
  // The time grows with the distance, so long and short ways have the same average speed: 4 units
  // at 0.5 take 2 seconds.
  const double seconds = Vector3::Distance(from, localTarget) * row.Param1.value_or(0);
  return Animate(self, from, localTarget, seconds,
                 [self](Vector3 position) { self->SetLocalPosition(position); },
                 {.Ease = GetEaseType(row)})
      .Wait(token);
}

Task<> NPCMoveAction::ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                                   CancelToken token) {
  context.SetAnimation(action.AnimationId);
  SetPace(context, action);
  const Vector3 target = PlaceOf(action);
  if (!context.Npc().UseAvoidance()) {
    co_return co_await GlideAsync(context, target, action, token);
  }
  const Ref<NavMeshAgent> agent = context.Npc().NavMeshAgent;
  agent->SetDestination(target);
  // Gives the agent a moment to find its path before the distance is first read; a reading of 0
  // before that would pass for an arrival.
  co_await Delay(PathSeconds, token);
  co_await WaitUntil([agent] { return !agent || agent->RemainingDistance() <= 0; }, token);
}

Task<> NPCRandomMoveAction::ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                                         CancelToken token) {
  context.SetAnimation(action.AnimationId);
  const double seconds = action.Param2.value_or(0);
  // Without a time in Param2 the stroll lasts until the token is cancelled, so the script stays on
  // this row.
  if (seconds <= 0) {
    co_return co_await RandomMoveAsync(context.shared_from_this(), action, token);
  }
  const CancelSource walk = CancelSource::Linked({token});
  // The stroll runs beside the timer and nobody awaits it. It gets a shared pointer so that the
  // context lives until it has cleaned up.
  RandomMoveAsync(context.shared_from_this(), action, walk.Token()).Forget();
  const Task<> wait = Delay(seconds, token);
  // A cancelled wait must not throw yet, as the stroll has to be told to stop first. Result then
  // passes the cancellation on to the caller.
  co_await WithoutCancel(wait);
  CancelSource(walk).Cancel();
  wait.Result();
}

Task<> NPCRandomMoveAction::RandomMoveAsync(std::shared_ptr<NPCBrainContext> context,
                                            const MasterNpcAi& row, CancelToken token) {
  // Between fewer than two places there is no way to go.
  if (context->CanStroll()) {
    NPCController& npc = context->Npc();
    npc.Owner()->SetLocalPosition(context->RandomAppearPosition());
    SetPace(*context, row);
    // Param3 is the time for a full turn: 2 gives an angular speed of 180, none gives 360.
    npc.NavMeshAgent->AngularSpeed = static_cast<float>(360 / row.Param3.value_or(1));
    while (!token.IsCanceled()) {
      // Cancellation is swallowed here and noticed by the loop's condition, so that
      // ClearRandomMoveState is still reached. A walk that gave up as stuck also ends here, and
      // the next place is drawn.
      co_await WithoutCancel(GoToAsync(*context, context->RandomMovePosition(), row, token));
    }
  } else {
    // This condition is never met, so the row lasts until it is cancelled, just as a real stroll
    // would.
    co_await WithoutCancel(WaitUntil([] { return false; }, token));
  }
  context->ClearRandomMoveState();
}

Task<> NPCRandomMoveAction::GoToAsync(NPCBrainContext& context, Vector3 place,
                                      const MasterNpcAi& row, CancelToken token) {
  // Places may lie on each other: even then the frame goes on.
  co_await NextFrame(token);
  if (!context.Npc().UseAvoidance()) co_return co_await GlideAsync(context, place, row, token);
  const Ref<NavMeshAgent> agent = context.Npc().NavMeshAgent;
  agent->SetDestination(place);
  co_await Delay(PathSeconds, token);
  co_await WaitForArrival(*agent, token);
}

Task<> NPCRandomMoveAction::WaitForArrival(NavMeshAgent& agent, CancelToken token) {
  const Ref<NavMeshAgent> walker = &agent;
  const Clock& clock = App::Current().Time();
  float last = agent.RemainingDistance();
  double closerAt = clock.GameTime();
  while (walker && walker->HasPath() && walker->RemainingDistance() > 0) {
    const float left = walker->RemainingDistance();
    // The old distance stays until the change adds up to 0.05, so slow progress counts too: from
    // 3.00, a reading of 2.97 changes nothing, but 2.94 restarts the two seconds. A way that grows
    // longer, as on a detour, restarts them as well.
    if (std::abs(left - last) >= CloserByMetres) {
      last = left;
      closerAt = clock.GameTime();
    }
    if (clock.GameTime() - closerAt >= SecondsOfPatience) co_return;
    co_await NextFrame(token);
  }
}

Task<> NPCWarpAction::ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                                   CancelToken) {
  NPCController& npc = context.Npc();
  // An agent still under way would go on walking from the new place.
  if (npc.UseAvoidance()) npc.NavMeshAgent->IsStopped = true;
  npc.Owner()->SetPosition(PlaceOf(action));
  co_return;
}

Task<> NPCAddMovePositionAction::ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                                              CancelToken) {
  context.AddMovePosition(PlaceOf(action));
  co_return;
}

Task<> NPCAddAppearancePositionAction::ExecuteAsync(NPCBrainContext& context,
                                                    const MasterNpcAi& action, CancelToken) {
  context.AddAppearPosition(PlaceOf(action));
  co_return;
}

Task<> NPCRotateAction::ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                                     CancelToken token) {
  context.SetAnimation(action.AnimationId);
  const Ref<NPCController> npc = &context.Npc();
  const auto turn = [npc](Vector3 degrees) {
    npc->Owner()->SetLocalEulerAngles(degrees);
    // The bubble is set right at every step of the turn, or it would swing round with the body.
    if (npc->HeadFukidashi) npc->HeadFukidashi->ResetBillboardRotation();
  };
  // All the way as it is written, also more than once around.
  co_await Animate(&*npc, npc->Owner()->LocalEulerAngles(), PlaceOf(action),
                   action.Param1.value_or(0), turn, {.Ease = GetEaseType(action)})
      .Wait(token);
}

Task<> NPCWaitAction::ExecuteAsync(NPCBrainContext& context, const MasterNpcAi& action,
                                   CancelToken token) {
  context.SetAnimation(action.AnimationId);
  return Delay(action.Param1.value_or(0), token);
}

Task<> NPCRestartAction::ExecuteAsync(NPCBrainContext& context, const MasterNpcAi&, CancelToken) {
  context.Restart();
  co_return;
}

}  // namespace Zorvan
