/*
 * Asks for a reload of the performers every 25 seconds from an object made when the area is built,
 * until that object's life ends.
 */
#include "app/live/streams/LiveMarks.h"

#include "app/world/livers/LiverSessionManager.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> LiveMarks::ReloadAsync() {
  const CancelToken token = LifeToken();
  while (true) {
    // The wait comes first, so nothing is reloaded on creation.
    co_await Delay(ReloadSeconds, token, TimeKind::Real);
    co_await WithoutCancel(LiverSessionManager::Current().ReloadLiversIfNeeded(token));
  }
}

Task<> LiveMarksFactory::BuildAsync(AreaHandlerPtr handler, CancelToken token) {
  token.ThrowIfCanceled();
  SceneObject::Create("LiveMarks")->Add<LiveMarks>();
  co_return;
}

}  // namespace Zorvan
