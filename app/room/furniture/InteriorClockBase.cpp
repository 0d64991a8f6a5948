#include "app/room/furniture/InteriorClockBase.h"

#include "app/masterdata/ServerDateTime.h"
#include "engine/core/Wait.h"

namespace Zorvan {

Task<> InteriorClockBase::TickAsync() {
  while (true) {
    Show(ServerDateTime::Now());
    co_await Delay(1, LifeToken());
  }
}

}  // namespace Zorvan
