/*
 * Hands out holds from one app-wide Holds, the same that IsAny asks; copies of a hold share its
 * pointer.
 */
#include "app/ui/global/UprightHold.h"

#include "engine/core/AppStatic.h"
#include "engine/core/Holds.h"

namespace Zorvan {

namespace {
const AppStatic<Holds> Upright;
}  // namespace

UprightHold UprightHold::Take() {
  UprightHold hold;
  hold._hold = Upright->Take();
  return hold;
}

bool UprightHold::IsAny() {
  return Upright->IsAny();
}

}  // namespace Zorvan
