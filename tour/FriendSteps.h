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

// Somebody who has an account and is not about, so that no app runs for them; their character id.
std::string AddResident(City& city, const std::string& name);
void AddFriendRequest(City& city, const std::string& fromId, const std::string& toId);
void AddFriendship(City& city, const std::string& oneId, const std::string& otherId);

}  // namespace Zorvan
