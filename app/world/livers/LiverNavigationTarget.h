#pragma once

#include "app/api/ops/liver/LiverListRecords.h"
#include "app/world/areas/NavigationTarget.h"

namespace Zorvan {

// A streaming performer as the maps show her: at her avatar while the player shares her session,
// else at the middle of her street or at the way into her room.
class LiverNavigationTarget : public NavigationTarget {
 public:
  explicit LiverNavigationTarget(LiverListRow row) : data(std::move(row)) {}

  std::string iconUrl() const override { return data.IconPath.Str(); }
  Vector3 worldPosition() const override;
  const MasterArea* area() const override;
  Box<BuildingArea> buildingArea() const override { return data.BuildingArea; }
  bool IsShowIcon(const MasterArea& mapArea, const MasterArea* playerArea) const override;
  bool isInChase() const override;
  std::string GoneMessage() const override;
  void ReloadFromCacheIfNeeded() override;
  void ReloadFromCache() override;

  LiverListRow data;

 private:
  double lastReloadTargetCacheAt = 0;
  // The list may be older than her stream.
  bool _wasListed = false;
  bool _isListed = false;
};

}  // namespace Zorvan
