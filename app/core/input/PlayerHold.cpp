/*
 * Gives out holds from one shared counter and announces those that come from Take.
 */
#include "app/core/input/PlayerHold.h"

#include "engine/core/AppStatic.h"
#include "engine/core/Holds.h"

namespace Zorvan {

namespace {
const AppStatic<Holds> Standing;
const AppStatic<Subject<Unit>> Taken;
}  // namespace

PlayerHold PlayerHold::Take() {
  PlayerHold hold = TakeForDialog();
  // Published last, so the new hold is already standing while listeners run.
  Taken->Publish();
  return hold;
}

Stream<Unit>& PlayerHold::OnTaken() {
  return *Taken;
}

PlayerHold PlayerHold::TakeForDialog() {
  PlayerHold hold;
  hold._hold = Standing->Take();
  return hold;
}

bool PlayerHold::IsAny() {
  return Standing->IsAny();
}

}  // namespace Zorvan
