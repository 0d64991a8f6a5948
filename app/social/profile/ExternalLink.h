#pragma once

#include <string>

// Addresses that other users wrote. Any scheme but the web's could start a program or steer this
// app, so no other is followed.
namespace Zorvan::ExternalLink {

// In the user's browser. False, and nothing happens, for what is no web address.
bool Open(const std::string& url);

}  // namespace Zorvan::ExternalLink
