/*
 * Asks the current scene, outside of any journey, whether the user may leave.
 */
#include "app/core/scene/AsksWhenLeft.h"

#include "app/core/SceneMainBase.h"
#include "engine/core/App.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

Task<bool> AsksWhenLeft::AskAsync(CancelToken token) {
  // Null without a scene and also for one that does not ask; both mean yes.
  auto* scene = dynamic_cast<AsksWhenLeft*>(App::Current().Scenes().FindFirst<SceneMainBase>());
  co_return !scene || co_await scene->MayLeaveAsync(token);
}

}  // namespace Zorvan
