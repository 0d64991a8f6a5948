#pragma once

#include <memory>
#include <string>

#include "engine/math/Vector3.h"
#include "engine/record/Box.h"

namespace Zorvan {

class MasterDataManager;
class PlayerDataManager;
struct BuildingArea;
struct LiverListRow;
struct MasterArea;
struct MasterWorld;

// Something that the maps can guide the player to.
class NavigationTarget {
 public:
  virtual ~NavigationTarget() = default;

  static std::shared_ptr<NavigationTarget> FromLiverListResponseLivers(const LiverListRow& row);

  virtual std::string iconUrl() const = 0;
  virtual Vector3 worldPosition() const = 0;
  // It is in the one or the other.
  virtual const MasterArea* area() const = 0;
  virtual Box<BuildingArea> buildingArea() const = 0;
  virtual const MasterWorld* world() const;
  // On the map of one area, for a player in another or in none.
  virtual bool IsShowIcon(const MasterArea& mapArea, const MasterArea* playerArea) const = 0;
  // It is in the player's own session.
  virtual bool isInChase() const = 0;
  // What to say once nothing is left to be guided to; empty until then.
  virtual std::string GoneMessage() const { return {}; }
  virtual void ReloadFromCacheIfNeeded() = 0;
  virtual void ReloadFromCache() = 0;

 protected:
  static MasterDataManager& master();
  static PlayerDataManager& player();
};

}  // namespace Zorvan
