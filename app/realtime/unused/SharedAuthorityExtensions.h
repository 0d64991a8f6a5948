#pragma once

#include "engine/realtime/ReplicatedObject.h"

namespace Zorvan {

namespace SharedAuthorityExtensions {

// State authority, then input authority, both within the one time. False too when the object goes.
Task<bool> RequestAllAuthorityAsync(Ref<ReplicatedObject> object, float maxWaitTime,
                                    CancelToken token);
// An object that nobody holds is claimed by the player with the smallest id, and by nobody else.
Task<> EnsureAuthorityIsAttributedAsync(Ref<ReplicatedObject> object, CancelToken token);

}  // namespace SharedAuthorityExtensions

}  // namespace Zorvan
