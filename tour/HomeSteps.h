#pragma once

#include "tour/Outing.h"

namespace Zorvan {

// What people do around their rooms, for the tour and for tests.

// Until the room takes taps.
void GoHome(Visitor& visitor);
// Until the door of the own room has noticed.
void WalkToTheDoor(Visitor& visitor);
// Beside the cat, with a view of it.
void StandAtTheWindow(Visitor& visitor);
void OpenTheWindow(Visitor& visitor);
void Befriend(Visitor& one, Visitor& other);
// Through the friend list, into the first room that is open to the guest.
void VisitAsFriend(Visitor& guest);
// Presents from the operator, each of them an NFT item.
void LeaveParcels(City& city, Visitor& receiver, int count);

}  // namespace Zorvan
