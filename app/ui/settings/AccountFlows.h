#pragma once

#include "engine/core/Stream.h"
#include "engine/core/Task.h"

namespace Zorvan {

// The ways out of an account, and the way to link it. Each asks first, and changes nothing when the
// user declines or the server refuses.
namespace AccountFlows {

Task<> LogoutAsync(CancelToken token);
Task<> DeleteAccountAsync(CancelToken token);
Task<> ReturnToTitleAsync(CancelToken token);
Task<> LinkAccountAsync(CancelToken token);

// All that the device knows of the user; what was downloaded stays.
void DeleteLocalUserData();
// Meanwhile: for what a feature holds of the account.
Stream<Unit>& ForgottenObservable();

}  // namespace AccountFlows

}  // namespace Zorvan
