#pragma once

#include <functional>
#include <string>
#include <vector>

#include "app/api/facade/ZorvanServiceSettings.h"
#include "city/City.h"
#include "city/server/CityServer.h"

namespace Zorvan {

// The city that the app brings along: open for as long as it lives, to the programs of its own user.
class LocalCity {
 public:
  // Without a folder nothing is kept, and without a clock of its own it has the real one.
  explicit LocalCity(const std::string& folder = {}, std::vector<std::string> openSeasons = {},
                     std::function<DateTime()> clock = nullptr);

  City& Servers() { return _city; }
  // What leads an app to this city.
  ZorvanServiceSettings Settings() const;

 private:
  City _city;
  CityServer _server;
};

}  // namespace Zorvan
