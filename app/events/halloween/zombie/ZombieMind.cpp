/*
 * Builds one selector over four branches in falling priority. The first three end in ZombieWait,
 * which clears the shared target; WalkAround is the fallback and keeps running.
 */
#include "app/events/halloween/zombie/ZombieMind.h"

#include "app/events/halloween/zombie/ZombieController.h"
#include "app/events/halloween/zombie/ZombieTasks.h"

namespace Zorvan {

void BuildZombieMind(ZombieController& zombie, BehaviourTree& tree) {
  BehaviourSelector& mind = tree.Build();

  // It strikes where somebody stood when it raised its arms, even if they have stepped aside.
  auto& strike = mind.Add<BehaviourSequence>();
  strike.Add<WithinAttackDistance>(zombie);
  // PrepareAttack fails if the target has left the range by the end of the wind-up. StopChasing
  // then succeeds, so the strike goes on either way.
  auto& windUp = strike.Add<BehaviourSelector>();
  windUp.Add<PrepareAttack>(zombie);
  windUp.Add<StopChasing>(zombie);
  strike.Add<AttackPlayer>(zombie);
  strike.Add<ZombieWait>(zombie);

  auto& giveUp = mind.Add<BehaviourSequence>();
  giveUp.Add<OutOfZombieSight>(zombie);
  giveUp.Add<StopChasing>(zombie);
  giveUp.Add<ZombieWait>(zombie);

  auto& chase = mind.Add<BehaviourSequence>();
  chase.Add<WithinZombieSight>(zombie);
  chase.Add<ChasePlayer>(zombie);
  chase.Add<ZombieWait>(zombie);

  mind.Add<WalkAround>(zombie);
}

}  // namespace Zorvan
