#pragma once

#include <map>
#include <string>

namespace Zorvan {

// What a user shows to be let in. It goes to the city over HTTP and never to the relay.
struct AuthenticationValues {
  std::string UserId;
  std::map<std::string, std::string> PostData;
  std::map<std::string, std::string> QueryParameters;
};

}  // namespace Zorvan
