#include "app/world/warp/GoThereOrHome.h"

#include "app/core/MainSystem.h"
#include "app/ui/global/SceneNames.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// The journey that was declined ends first.
Task<> GoHomeSoonAsync(CancelToken stay) {
  co_await NextFrame(stay);
  MainSystem::Instance()->SceneTransition->GoTo(std::string(SceneNames::MyRoom));
}

}  // namespace

void GoThereOrHome(const WarpTarget& place, GoToOptions options, CancelToken stay) {
  options.OnCanceled = [stay](const std::string&, const SceneParamPtr&) {
    GoHomeSoonAsync(stay).Forget();
  };
  place.Go(std::move(options));
}

}  // namespace Zorvan
