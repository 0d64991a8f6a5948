#pragma once

#include <optional>
#include <string>

#include "app/core/SceneTransitionManager.h"
#include "app/core/util/TransformPoint.h"

namespace Zorvan {

enum class EnumAreaType : std::int32_t;

// The scene of a destination, and what it is entered with.
struct WarpTarget {
  std::string SceneName;
  SceneParamPtr Param;

  void Go(GoToOptions options = {}) const;
};

// Whether the player may enter an area now, and how. None is no error: the caller says what the
// user is told. That the area itself is open is for the caller to ask.
//   if (const auto warp = WarpParamsBuilder::TryBuildWarpParam(spawnPointId)) warp->Go();
class WarpParamsBuilder {
 public:
  // Somewhere within the spawn point's range.
  static std::optional<WarpTarget> TryBuildWarpParam(std::int32_t spawnPointId,
                                                     const std::string& sessionName = {});
  static std::optional<WarpTarget> TryBuildWarpParam(std::int32_t areaId, TransformPoint spawnPoint,
                                                     const std::string& sessionName = {});
  static std::optional<WarpTarget> TryBuildWarpParam(const MasterArea& masterArea,
                                                     TransformPoint spawnPoint,
                                                     const std::string& sessionName = {});
};

}  // namespace Zorvan
