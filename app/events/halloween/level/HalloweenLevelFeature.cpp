/*
 * Registers this level's component types under text names, all in one call to
 * AddHalloweenLevelFeature.
 */
#include "app/events/halloween/level/HalloweenLevelFeature.h"

#include "app/events/halloween/level/EventLocalGenerate.h"
#include "app/events/halloween/level/FxVaccumController.h"
#include "app/events/halloween/level/HalloweenGadget.h"
#include "app/events/halloween/level/HalloweenItem.h"
#include "app/events/halloween/level/HalloweenItemFactory.h"
#include "app/events/halloween/level/ItemSpawnPoint.h"
#include "app/events/halloween/level/LevelManager.h"
#include "app/events/halloween/level/ObjectSoundPlayer.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void AddHalloweenLevelFeature() {
  // The name is a string of its own, so renaming a class does not change the name it is registered
  // under.
  ComponentKinds::Add<EventLocalGenerate>("EventLocalGenerate");
  ComponentKinds::Add<FxVaccumController>("FxVaccumController");
  ComponentKinds::Add<HalloweenGadget>("HalloweenGadget");
  ComponentKinds::Add<HalloweenItem>("HalloweenItem");
  ComponentKinds::Add<HalloweenItemFactory>("HalloweenItemFactory");
  // Also binds the field "id" to ItemSpawnPoint::Id, which is 0 unless something sets it.
  ComponentKinds::Add<ItemSpawnPoint>("ItemSpawnPoint").Field("id", &ItemSpawnPoint::Id);
  ComponentKinds::Add<LevelManager>("LevelManager");
  ComponentKinds::Add<ObjectSoundPlayer>("ObjectSoundPlayer");
}

}  // namespace Zorvan
