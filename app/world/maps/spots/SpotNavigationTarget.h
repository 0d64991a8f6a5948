#pragma once

#include "app/world/areas/NavigationTarget.h"

namespace Zorvan {

struct MasterMiniMapObject;

// A spot of the maps. It leads to the area of its spawn point, which may be in another world.
class SpotNavigationTarget : public NavigationTarget {
 public:
  explicit SpotNavigationTarget(const MasterMiniMapObject* spot) : _spot(spot) {}

  std::string iconUrl() const override { return {}; }
  Vector3 worldPosition() const override;
  const MasterArea* area() const override;
  Box<BuildingArea> buildingArea() const override { return nullptr; }
  const MasterWorld* world() const override;
  bool IsShowIcon(const MasterArea& mapArea, const MasterArea* playerArea) const override;
  bool isInChase() const override;
  void ReloadFromCacheIfNeeded() override {}
  void ReloadFromCache() override {}

 private:
  const MasterMiniMapObject* _spot;
};

}  // namespace Zorvan
