#pragma once

#include "app/ui/lists/PlainList.h"
#include "app/world/livers/BuildingFloorItemData.h"
#include "app/world/livers/FloorSessionItemController.h"

namespace Zorvan {

// A floor's row in the guide. It grows by a line for every five performers.
class BuildingFloorItemController : public ScrollItemBase<BuildingFloorItemData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const BuildingFloorItemData& data) override;

 private:
  ELEMENT(Text, _floorNoText);
  ELEMENT(SceneObject, _activeFrame);
  ELEMENT(SceneObject, _inactiveFrame);
  ELEMENT(Text, _noLiveLiverText);
  ELEMENT(SceneObject, _duringLiveObj);
  ELEMENT(Text, _currentlyLiveText);
  ELEMENT(PlainList<FloorSessionItemController>, _sessionsItems);
};

}  // namespace Zorvan
