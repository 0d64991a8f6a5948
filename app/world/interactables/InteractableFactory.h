#pragma once

#include "app/world/builder/AreaObjectFactory.h"

namespace Zorvan {

class InteractableWebviewDisplay;

// Places the displays that the master data gives an area.
class InteractableFactory : public AreaObjectFactory {
 public:
  Task<> BuildAsync(AreaHandlerPtr handler, CancelToken token) override;

  static Task<Ref<InteractableWebviewDisplay>> CreateWebViewDisplayObjectAsync(
      const MasterWebviewDisplay* display, CancelToken token);
  static Task<> CreateRecommendDisplayObjectAsync(std::int32_t masterBuildingId,
                                                  const MasterRecommendDisplay* display,
                                                  CancelToken token);
};

}  // namespace Zorvan
