#pragma once

#include <string>

// Where the server reaches this device with push messages.
namespace Zorvan::PushEndpoint {

// Asks the push service; the answer may take a while.
void Fetch();
// Empty until the push service has answered.
const std::string& Token();

}  // namespace Zorvan::PushEndpoint
