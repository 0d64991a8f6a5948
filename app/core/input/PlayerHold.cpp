#include "app/core/input/PlayerHold.h"

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {
// What all holds share; it ends with the last of them.
const AppStatic<std::weak_ptr<void>> Shared;
const AppStatic<Subject<Unit>> Taken;
}  // namespace

PlayerHold PlayerHold::Take() {
  PlayerHold hold = TakeForDialog();
  Taken->Publish();
  return hold;
}

Stream<Unit>& PlayerHold::OnTaken() {
  return *Taken;
}

PlayerHold PlayerHold::TakeForDialog() {
  PlayerHold hold;
  hold._hold = Shared->lock();
  if (!hold._hold) *Shared = hold._hold = std::make_shared<char>();
  return hold;
}

bool PlayerHold::IsAny() {
  return !Shared->expired();
}

}  // namespace Zorvan
