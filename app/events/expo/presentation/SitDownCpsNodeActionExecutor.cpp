/*
 * Finds the player a seat, trying one after another. ExecuteAsync takes a candidate from
 * NearestSeat, lets WalkToAsync steer towards it, then checks the seat again and uses it; a seat
 * lost on the way leads to the next. The search ends when the player sits, when no seat is left in
 * range or after eight tries. Player, seat and agent can vanish during a wait, so they are checked
 * again afterwards.
 */
#include "app/events/expo/presentation/SitDownCpsNodeActionExecutor.h"

#include <algorithm>
#include <cmath>

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/DefaultAvatarController.h"
#include "app/avatar/motion/MotionController.h"
#include "app/core/PlayerDataManager.h"
#include "app/world/interactables/InteractableObjectManager.h"
#include "app/world/interactables/kinds/InteractableSeat.h"
#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/core/SceneManager.h"
#include "engine/core/Wait.h"
#include "engine/math/Math.h"
#include "engine/navigation/NavMeshAgent.h"

namespace Zorvan {

namespace {

constexpr float SeatWalkSpeed = 0.8f, SeatWalkSteps = 0.2f, NearSeat = 0.1f;
constexpr std::size_t MostSeats = 8;
constexpr double LongestSeatWalk = 12, SitSeconds = 1.5;
// Where those of the stage are taken, one watches on one's feet.
constexpr float FarthestSeat = 16;

bool IsTaken(const InteractableSeat& seat) {
  return seat.ReadyState.Value() == InteractableReadyState::RemoteInteracting;
}

}  // namespace

Task<> SitDownCpsNodeActionExecutor::ExecuteAsync(const CpsNodeAction&, CancelToken token) {
  const Ref<CharacterBase> player = PlayerDataManager::Current().PlayerCharacter;
  const Ref<InteractableObjectManager> things =
      App::Current().Scenes().FindFirst<InteractableObjectManager>();
  if (!things) co_return;
  // The range is measured from here on every try, so that retries can't lead the player farther
  // and farther off. A seat 20 away from the start stays out of range even when the player has
  // come within 10 of it.
  const Vector3 start = player ? player->Owner()->Position() : Vector3();
  // Of many who begin to watch together, each may find the next seats taken too.
  for (Seats tried; player && player->MotionController() && tried.size() < MostSeats;) {
    const Ref<InteractableSeat> seat = NearestSeat(player->Owner()->Position(), start, tried);
    if (!seat) co_return;
    // Noted before the walk, so that a seat that fails isn't picked again.
    tried.push_back(seat);
    if (!player->MotionController()->IsDefaultState()) player->MotionController()->TriggerLoopEnd();
    co_await WalkToAsync(player, seat, token);
    if (!seat || !player) co_return;
    // Someone else may have sat down during the walk.
    if (IsTaken(*seat)) continue;
    if (co_await things->UseAsync(seat, token)) co_return co_await Delay(SitSeconds, token);
  }
}

InteractableSeat* SitDownCpsNodeActionExecutor::NearestSeat(Vector3 place, Vector3 start,
                                                           const Seats& tried) {
  InteractableSeat* nearest = nullptr;
  // The first free seat in range is nearer than infinity and so is taken; at equal distance the
  // one found first stays.
  float least = INFINITY;
  for (InteractableSeat* seat : App::Current().Scenes().FindAll<InteractableSeat>()) {
    const float away = (seat->Owner()->Position() - place).Length();
    if (IsTaken(*seat) || away >= least ||
        Vector3::Distance(seat->Owner()->Position(), start) > FarthestSeat ||
        std::ranges::count(tried, seat, &Ref<InteractableSeat>::Get))
      continue;
    nearest = seat;
    least = away;
  }
  return nearest;
}

Task<> SitDownCpsNodeActionExecutor::WalkToAsync(Ref<CharacterBase> player,
                                                 Ref<InteractableSeat> seat, CancelToken token) {
  // One deadline for both waits below: if the agent needs 3 of the 12 to become active, 9 are left
  // for the walk.
  const double latest = App::Current().Time().GameTime() + LongestSeatWalk;
  const auto isLate = [latest] { return App::Current().Time().GameTime() > latest; };
  const Ref<NavMeshAgent> agent = player->AvatarController()->GetInChildren<NavMeshAgent>(true);
  if (!agent) co_return;
  co_await WaitUntil([=] { return !agent || agent->IsActiveAndEnabled() || isLate(); }, token);
  if (!agent || !agent->IsActiveAndEnabled()) co_return;

  const float usual = agent->Speed;
  // Set up before the speed is changed, so that however the walk ends, even by cancelling, the
  // path is dropped, the old speed returns and the avatar stops.
  const AtEnd stop([=] {
    if (!agent || !player || !player->AvatarController()) return;
    agent->ResetPath();
    agent->Speed = usual;
    player->AvatarController()->SetMagnitudeAndRot(0, player->Owner()->Rotation());
  });
  agent->Speed = SeatWalkSpeed;
  agent->SetDestination(seat->PlayerInteractStart()->Position());
  const auto hasArrived = [=] {
    // True only ends the walk; ExecuteAsync then finds out whether the seat can still be used.
    if (!agent || !seat || !player || IsTaken(*seat)) return true;
    // The way may lead round a corner.
    const Vector3 way = agent->Velocity().WithY(0);
    // Nearly at rest, the velocity gives no usable direction, so the last one is kept.
    if (way.Length() > 0.01f)
      player->AvatarController()->SetMagnitudeAndRot(SeatWalkSteps, Quaternion::LookRotation(way));
    // Being late counts as arriving, and the seat is then used from wherever the player stands.
    return agent->RemainingDistance() <= NearSeat || isLate();
  };
  co_await WaitUntil(hasArrived, token);
}

}  // namespace Zorvan
