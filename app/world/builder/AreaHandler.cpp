#include "app/world/builder/AreaHandler.h"

#include "app/world/builder/AreaObjectFactory.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

Task<> AreaHandler::BuildObjectsAsync(Factories factories, CancelToken token) {
  const AreaHandlerPtr self = shared_from_this();
  _building = CancelSource::Linked({token});
  try {
    std::vector<Task<>> builds;
    for (const auto& factory : factories)
      builds.push_back(factory->BuildAsync(self, _building.Token()));
    co_await WhenAll(std::move(builds));
  } catch (...) {
    // They would put their objects into the scene that comes next.
    _building.Cancel();
    throw;
  }
}

}  // namespace Zorvan
