#pragma once

#include <optional>
#include <string>

#include "app/world/builder/AreaObjectController.h"
#include "app/world/warp/WarpParamsBuilder.h"

namespace Zorvan {

// A portal's place, and where it would lead right now.
class PortalObjectData : public IAreaObjectData {
 public:
  // Only this says whether the target may be used: an earlier one may still be there.
  bool CanBeginWarp = false;
  std::string TargetScene;
  SceneParamPtr TargetSceneParam;

 protected:
  // Without a target the way is shut.
  void SetTarget(const std::optional<WarpTarget>& target) {
    CanBeginWarp = target.has_value();
    if (!target) return;
    TargetScene = target->SceneName;
    TargetSceneParam = target->Param;
  }
};

}  // namespace Zorvan
