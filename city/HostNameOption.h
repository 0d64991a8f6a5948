#pragma once

#include <regex>
#include <string>

#include "engine/http/Url.h"

namespace Zorvan {

// The name alone, as browsers and apps send it, of what a host gave as "city.example:8080" or with
// "http://". None when they can't send it.
inline std::string HostNameIn(const std::string& given) {
  const bool isAddress = given.find("://") != given.npos;
  std::string name = Url::Parse(isAddress ? given : "http://" + given).Host();
  if (name.ends_with('.')) name.pop_back();
  static const std::regex form("[a-z0-9_]([a-z0-9_.-]*[a-z0-9_])?");
  return std::regex_match(name, form) ? name : "";
}

}  // namespace Zorvan
