/*
 * Enters the aquarium's component types in ComponentKinds, each under a text name. The manager,
 * the constructors and spawner, the kinds of fish, the movement fields and the labels are all
 * entered here, and the spawner also gets a description of its list of fish.
 */
#include "app/events/aquarium/AquariumFeature.h"

#include "app/events/aquarium/AquariumManager.h"
#include "app/events/aquarium/FishBlank.h"
#include "app/events/aquarium/FishDisplay.h"
#include "app/events/aquarium/FishHigh.h"
#include "app/events/aquarium/FishMiddle.h"
#include "app/events/aquarium/FishPreplacedConstructor.h"
#include "app/events/aquarium/FishSmall.h"
#include "app/events/aquarium/FishSpawner.h"
#include "app/events/aquarium/GodrayAnimation.h"
#include "app/events/aquarium/MovementFields.h"
#include "app/events/aquarium/TankArea.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

// The compiler doesn't check the names against the types, so renaming a class leaves its text as
// it was, and whatever uses the text still fits. FishBase and MovementFieldBase are absent because
// they are abstract: only their concrete kinds can be created.
void AddAquariumFeature() {
  ComponentKinds::Add<AquariumManager>("AquariumManager");
  ComponentKinds::Add<FishPreplacedConstructor>("FishPreplacedConstructor");
  ComponentKinds::Add<FishDisplayConstructor>("FishDisplayConstructor");
  // The spawner holds a list of structs, so each member needs a name here. One entry of the group
  // "fish" stands for one FishSpawnInfo. A member added to that struct needs its own Field line to
  // be known under this group.
  ComponentKinds::Add<FishSpawner>("FishSpawner")
      .Group("fish", &FishSpawner::SpawnInfoList,
             Fields<FishSpawnInfo>()
                 .Field("fishPref", &FishSpawnInfo::fishPref)
                 .Field("amount", &FishSpawnInfo::amount)
                 .Field("scaleBiasRange", &FishSpawnInfo::scaleBiasRange)
                 .Field("speedBiasRange", &FishSpawnInfo::speedBiasRange));
  ComponentKinds::Add<FishHigh>("FishHigh");
  ComponentKinds::Add<FishAnimationEventReceiver>("FishAnimationEventReceiver");
  ComponentKinds::Add<FishMiddle>("FishMiddle");
  ComponentKinds::Add<FishSmall>("FishSmall");
  ComponentKinds::Add<FishSchoolEffect>("FishSchoolEffect");
  ComponentKinds::Add<FishBlank>("FishBlank");
  ComponentKinds::Add<FishDisplay>("FishDisplay");
  ComponentKinds::Add<DisplayMovementField>("DisplayMovementField");
  ComponentKinds::Add<FollowMovementField>("FollowMovementField");
  ComponentKinds::Add<PathMovementField>("PathMovementField");
  ComponentKinds::Add<SelfNavigationField>("SelfNavigationField");
  ComponentKinds::Add<TankArea>("TankArea");
  ComponentKinds::Add<FishNamePresenter>("FishNamePresenter");
  ComponentKinds::Add<FishCaptionPresenter>("FishCaptionPresenter");
  ComponentKinds::Add<GodrayAnimation>("GodrayAnimation");
}

}  // namespace Zorvan
