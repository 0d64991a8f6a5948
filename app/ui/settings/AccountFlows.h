#pragma once

#include "engine/core/Task.h"

namespace Zorvan {

// The ways out of an account, and the way to link it. Each asks first, and changes nothing when the
// user declines or the server refuses.
namespace AccountFlows {

Task<> LogoutAsync(CancelToken token);
Task<> DeleteAccountAsync(CancelToken token);
Task<> ReturnToTitleAsync(CancelToken token);
Task<> LinkAccountAsync(CancelToken token);

// From the question to the server until the way to the title.
bool IsDeletingAccount();

// All that the device knows of the user. What was downloaded stays, and so does the language.
void DeleteLocalUserData();

}  // namespace AccountFlows

}  // namespace Zorvan
