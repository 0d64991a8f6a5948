#pragma once

namespace Zorvan::RestrictedAccessHelper {

// Tells a guest that something needs an account, and offers the way to the title, where one is
// made. Returns at once.
void ShowGuestRestrictedDialog();

}  // namespace Zorvan::RestrictedAccessHelper
