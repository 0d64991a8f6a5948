#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace Zorvan {

class NavigationTarget;

// What the full map is opened with.
struct FullMapViewParam {
  // The city around the player, or where somebody is, with the ways to get there.
  enum class Mode { FullMap, Navigation };

  Mode mode = Mode::FullMap;
  std::string headerTitle;
  // The map is that of this area's world.
  std::int32_t areaId = 0;
  std::shared_ptr<NavigationTarget> navigationTarget;
  bool IsOpenedBySidemenu = false;

  static FullMapViewParam OfCity(std::int32_t areaId);
  // The map of her area's world, or of the one that her building stands in.
  static FullMapViewParam OfTarget(std::shared_ptr<NavigationTarget> target);
};

}  // namespace Zorvan
