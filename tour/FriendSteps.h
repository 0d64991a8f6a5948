#pragma once

#include <string>

#include "tour/Outing.h"

namespace Zorvan {

// What people do in the friend list, for the tour and for tests.

// From the side menu, which may be open already, until the list takes taps.
void OpenFriendList(Visitor& visitor);
// Back to the side menu.
void LeaveFriendList(Visitor& visitor);
// In the open search dialog, in place of what was typed before.
void SearchFor(Visitor& visitor, const std::string& name);

}  // namespace Zorvan
