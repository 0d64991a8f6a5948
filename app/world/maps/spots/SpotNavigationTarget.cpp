/*
 * Answers a navigation target's questions from one spot's master data, which is why its reloads
 * have nothing to do. Position and world are those of the spot itself, while the area is the one
 * its spawn point leads to.
 */
#include "app/world/maps/spots/SpotNavigationTarget.h"

#include "app/core/PlayerDataManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterMiniMapObjectController.h"
#include "app/masterdata/controllers/MasterWorldController.h"

namespace Zorvan {

Vector3 SpotNavigationTarget::worldPosition() const {
  return MasterMiniMapObjectExtensions::GetPosition(*_spot);
}

const MasterArea* SpotNavigationTarget::area() const {
  return master().TryGetAreaRecordBySpawnPointId(_spot->SpawnPointId.value_or(0));
}

const MasterWorld* SpotNavigationTarget::world() const {
  return master().World->GetRecordById(_spot->CityId);
}

bool SpotNavigationTarget::IsShowIcon(const MasterArea& mapArea, const MasterArea*) const {
  // Goes by the spot's own world: with CityId 1 it shows on maps of world 1, even if its gate
  // leads to world 2.
  return mapArea.WorldId.ToInt32() == _spot->CityId;
}

bool SpotNavigationTarget::isInChase() const {
  // Null when no area is found for the spawn point; such a spot is never in chase.
  const MasterArea* where = area();
  return where && where->Id == player().CurrentAreaId();
}

}  // namespace Zorvan
