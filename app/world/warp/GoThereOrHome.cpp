/*
 * Sends the player to a place and, should they cancel, to MyRoom instead, unless `stay` has been
 * canceled by then.
 */
#include "app/world/warp/GoThereOrHome.h"

#include "app/core/MainSystem.h"
#include "app/ui/global/SceneNames.h"

namespace Zorvan {

void GoThereOrHome(const WarpTarget& place, GoToOptions options, CancelToken stay) {
  // Replaces whatever OnCanceled the caller had set.
  options.OnCanceled = [stay](const std::string&, const SceneParamPtr&) {
    if (!stay.IsCanceled())
      MainSystem::Instance()->SceneTransition->GoTo(std::string(SceneNames::MyRoom));
  };
  place.Go(std::move(options));
}

}  // namespace Zorvan
