#pragma once

#include <cstdint>
#include <string>

#include "tour/Visitor.h"

namespace Zorvan {

// What people do with each other and for each other, by the screens' own controls.

// Each after it has come to rest.
void TapAll(Visitor& visitor, std::initializer_list<const char*> controls);
// The side menu.
void CloseMenu(Visitor& visitor);
// From the own room to the plaza.
void LeaveHome(Visitor& visitor);
void GoHomeByMenu(Visitor& visitor);
// Both are at home.
void BecomeFriends(Visitor& one, Visitor& other, const std::string& nameOfOther);
// From the own room.
void IntroduceOneself(Visitor& visitor, const std::string& text);
void SayInChat(Visitor& visitor, const std::string& text);
// Opens the own room, where the host is, to the only friend, who comes.
void HaveAsGuest(Visitor& host, Visitor& guest);
// To the only friend there is.
void GivePresent(Visitor& visitor, const char* tab, std::int32_t masterItemId);
void ReceivePresents(Visitor& visitor);
// In the own room; the thing is the one with this picture.
void PutInRoom(Visitor& visitor, const std::string& picture);

}  // namespace Zorvan
