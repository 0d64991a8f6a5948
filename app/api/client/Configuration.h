#pragma once

#include <string>
#include <utility>
#include <vector>

namespace Zorvan {

// What all requests of the web API share.
struct Configuration {
  // The URL before every operation's path.
  std::string BasePath;
  // Empty while nobody is signed in.
  std::string AccessToken;
  std::vector<std::pair<std::string, std::string>> DefaultHeaders;
  std::string UserAgent = "Zorvan%2F1.0.0";
};

}  // namespace Zorvan
