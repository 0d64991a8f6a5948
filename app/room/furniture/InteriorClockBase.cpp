#include "app/room/furniture/InteriorClockBase.h"

#include "app/masterdata/ServerDateTime.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> InteriorClockBase::TickAsync() {
  // A second may end in the very frame in which the room goes.
  while (!IsDestroyed()) {
    Show(ServerDateTime::Now());
    co_await Delay(1, LifeToken());
  }
}

}  // namespace Zorvan
