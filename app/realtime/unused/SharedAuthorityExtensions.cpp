/*
 * Gains both authorities over a replicated object by taking the state authority and then assigning
 * the input authority to its holder. The master client uses the same path to adopt an object
 * without a holder.
 */
#include "app/realtime/unused/SharedAuthorityExtensions.h"

#include "engine/core/Within.h"
#include "engine/realtime/SessionRunner.h"

namespace Zorvan {

namespace {

constexpr float ClaimSeconds = 8;

// Looks once per frame and tests the reference each time, because the object can go while this
// waits.
Task<bool> WaitForAsync(Ref<ReplicatedObject> object, bool (ReplicatedObject::*holds)() const,
                        double deadline, CancelToken token) {
  while (object && !(*object.*holds)() && App::Current().Time().GameTime() < deadline) {
    co_await NextFrame(token);
  }
  co_return object && (*object.*holds)();
}

}  // namespace

Task<bool> SharedAuthorityExtensions::RequestAllAuthorityAsync(Ref<ReplicatedObject> object,
                                                               float maxWaitTime,
                                                               CancelToken token) {
  // One deadline covers both steps: of 8 seconds, a first step of 5 leaves 3 for the second.
  const double deadline = App::Current().Time().GameTime() + maxWaitTime;
  try {
    co_await object->TakeStateAuthorityAsync(Within(maxWaitTime, token));
  } catch (const Canceled&) {
    // A cancel by the caller is thrown on; only the elapsed time becomes false.
    token.ThrowIfCanceled();
    co_return false;
  }
  object->AssignInputAuthority(object->StateAuthority());
  const bool hasInput =
      co_await WaitForAsync(object, &ReplicatedObject::HasInputAuthority, deadline, token);
  // The state authority is asked for again, as it may have been lost during the second wait.
  co_return hasInput && object->HasStateAuthority();
}

Task<> SharedAuthorityExtensions::EnsureAuthorityIsAttributedAsync(Ref<ReplicatedObject> object,
                                                                   CancelToken token) {
  const SessionRunner* runner = object->Runner();
  if (object->StateAuthority() != NoPlayer || !runner || !runner->IsMasterClient()) co_return;
  co_await RequestAllAuthorityAsync(object, ClaimSeconds, token);
}

}  // namespace Zorvan
