#pragma once

#include <string>

#include "app/core/util/TransformPoint.h"
#include "app/world/builder/AreaObjectFactory.h"

namespace Zorvan {

class InteractableWebviewDisplay;

// Places the displays that the master data gives an area.
class InteractableFactory : public AreaObjectFactory {
 public:
  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override;

  // The row decides the object's number among those of the scene.
  static Task<Ref<SceneObject>> PlaceAsync(std::string key, std::int32_t rowId,
                                           TransformPoint place, CancelToken token);
  static Task<Ref<InteractableWebviewDisplay>> CreateWebViewDisplayObjectAsync(
      const MasterWebviewDisplay* display, CancelToken token);
  static Task<> CreateRecommendDisplayObjectAsync(std::int32_t masterBuildingId,
                                                  const MasterRecommendDisplay* display,
                                                  CancelToken token);
};

}  // namespace Zorvan
