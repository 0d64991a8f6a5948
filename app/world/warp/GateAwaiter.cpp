/*
 * Lends out the gate that an area's kind owns, or null without one.
 */
#include "app/world/warp/GateAwaiter.h"

#include "app/world/areas/AreaKinds.h"

namespace Zorvan {

GateAwaiter* GateAwaiterFactory::TryGetAwaiter(EnumAreaType areaType) {
  const AreaKind* kind = AreaKinds::Find(areaType);
  return kind ? kind->Gate.get() : nullptr;
}

}  // namespace Zorvan
