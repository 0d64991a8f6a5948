/*
 * Registers the zombie components with ComponentKinds, each under its own class name as a string.
 * Two of them also expose a field: the spawn point its id, and the controller its follow distance.
 */
#include "app/events/halloween/zombie/HalloweenZombieFeature.h"

#include "app/events/halloween/zombie/FxVanishController.h"
#include "app/events/halloween/zombie/Halloween2023ZombieTalkBalloon.h"
#include "app/events/halloween/zombie/TestHalloweenEffect.h"
#include "app/events/halloween/zombie/ZombieAnimationEventReceiver.h"
#include "app/events/halloween/zombie/ZombieController.h"
#include "app/events/halloween/zombie/ZombieFactory.h"
#include "app/events/halloween/zombie/ZombieSpawnPoint.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddHalloweenZombieFeature() {
  // The strings are separate from the class names, so renaming a class leaves its registered name
  // as it was.
  ComponentKinds::Add<ZombieFactory>("ZombieFactory");
  ComponentKinds::Add<ZombieSpawnPoint>("ZombieSpawnPoint").Field("id", &ZombieSpawnPoint::Id);
  // This type has no include of its own here and comes in through another header.
  ComponentKinds::Add<BehaviourTree>("BehaviourTree");
  ComponentKinds::Add<ZombieController>("ZombieController")
      .Field("maxFollowDistance", &ZombieController::MaxFollowDistance);
  ComponentKinds::Add<ZombieAnimationEventReceiver>("ZombieAnimationEventReceiver");
  ComponentKinds::Add<FxVanishController>("FxVanishController");
  ComponentKinds::Add<Halloween2023ZombieTalkBalloon>("Halloween2023ZombieTalkBalloon");
  ComponentKinds::Add<TestHalloweenEffect>("TestHalloweenEffect");
}

}  // namespace Zorvan
