#pragma once

#include <string>

#include "tour/Visitor.h"

namespace Zorvan {

class City;

// The first start of an app, from its title to the own room.

void RegisterAsGuest(Visitor& visitor, const std::string& name);
// While the Expo is open its guided tour comes first.
void RegisterAtTheExpo(Visitor& visitor, const std::string& name);
// A new account of the ID service, which may also shop. Its avatar is made on the way.
void RegisterWithId(City& city, Visitor& visitor, const std::string& name);
// The same on a phone that is new to somebody who has an account.
void SignInWithId(City& city, Visitor& visitor, const std::string& name);
// Later, as the one who was here last.
void ComeBack(Visitor& visitor);

}  // namespace Zorvan
