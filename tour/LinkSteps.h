#pragma once

#include <string>

#include "tour/Visitor.h"

namespace Zorvan {

// What people do with links and notifications, for the tour and for tests.

// Both give the short link that is then on the clipboard, and close what they have opened.
std::string CopyInvitation(Visitor& visitor);
// From the own room, which is open afterwards.
std::string CopyRoomLink(Visitor& host);
// As a tap on it in another app: a short link or a deep link.
void OpenLink(City& city, AppDriver& app, const std::string& link);

// A fan whose notifications are on, in the city and on the device.
void WantToHearOf(City& city, Visitor& fan, const Visitor& performer);
// An item whose music ends after these days; the owner's app learns of it.
inline constexpr int DaysOfMusic = 30;
void GiveMusicBox(City& city, Visitor& owner);

}  // namespace Zorvan
