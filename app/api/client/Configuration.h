#pragma once

#include <string>
#include <utility>
#include <vector>

namespace Zorvan {

// What all requests of the web API share.
struct Configuration {
  static constexpr const char* Version = "1.0.0";
  static constexpr const char* ISO8601_DATETIME_FORMAT = "o";

  // The URL before every operation's path.
  std::string BasePath;
  // Empty while nobody is signed in.
  std::string AccessToken;
  std::vector<std::pair<std::string, std::string>> DefaultHeaders;
  std::string UserAgent = std::string("Zorvan%2F") + Version;
  // Of dates in addresses and forms.
  std::string DateTimeFormat = ISO8601_DATETIME_FORMAT;
  // For servers that ask for them; the city goes by the token.
  std::string Username;
  std::string Password;
};

}  // namespace Zorvan
