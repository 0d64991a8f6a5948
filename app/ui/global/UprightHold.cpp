#include "app/ui/global/UprightHold.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {
// What all holds share; it ends with the last of them.
const AppStatic<std::weak_ptr<void>> SharedUpright;
}  // namespace

UprightHold UprightHold::Take() {
  UprightHold hold;
  hold._hold = SharedUpright->lock();
  if (!hold._hold) *SharedUpright = hold._hold = std::make_shared<char>();
  return hold;
}

bool UprightHold::IsAny() {
  return !SharedUpright->expired();
}

}  // namespace Zorvan
