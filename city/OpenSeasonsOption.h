#pragma once

#include "app/core/util/StringExtensions.h"
#include "engine/platform/CommandLine.h"

namespace Zorvan {

// "--open expo,halloween" for the programs that have a city.
inline const CommandLine::Option OpenSeasonsOption{
    "open", "SEASON", "opens it whatever today is: expo, or another term of the city's calendar"};

inline std::vector<std::string> SeasonsOf(const CommandLine& line) {
  return line.Has("open") ? StringExtensions::Split(line.Get("open"), ',')
                          : std::vector<std::string>();
}

}  // namespace Zorvan
