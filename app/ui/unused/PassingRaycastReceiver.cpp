/*
 * Stops a group from blocking touches for 0.3 seconds, then lets it block again.
 */
#include "app/ui/unused/PassingRaycastReceiver.h"

#include "engine/core/Wait.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

Task<> PassingRaycastReceiver::LetThroughAsync() {
  // A local copy, so the same group is restored even if Group is set anew during the wait.
  const Ref<CanvasGroup> group = Group;
  group->BlocksTouches = false;
  co_await Delay(0.3);
  if (group) group->BlocksTouches = true;
}

}  // namespace Zorvan
