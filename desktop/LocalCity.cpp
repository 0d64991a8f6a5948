/*
 * Sets up a city and a server for it within the app's process, and gives the settings that lead an
 * app to that server.
 */
#include "desktop/LocalCity.h"

#include <filesystem>

#include "desktop/CityAddress.h"
#include "engine/platform/InProject.h"

namespace Zorvan {

namespace {

CityOptions OptionsFor(const std::string& folder, std::vector<std::string> openSeasons,
                       std::function<DateTime()> clock) {
  // The only one who lives here may come back after years.
  CityOptions options{.OpenSeasons = std::move(openSeasons),
                      .AssetBuilds = InBundles(),
                      .KeepsGuests = true,
                      .Clock = std::move(clock)};
  // With no folder, DatabasePath keeps its default.
  if (!folder.empty()) {
    std::filesystem::create_directories(folder);
    options.DatabasePath = folder + "/city.db";
  }
  return options;
}

}  // namespace

// _server refers to _city, so _city has to be declared first: it is then built before the server
// and destroyed after it.
LocalCity::LocalCity(const std::string& folder, std::vector<std::string> openSeasons,
                     std::function<DateTime()> clock)
    : _city(OptionsFor(folder, std::move(openSeasons), std::move(clock))),
      _server(_city, {.Http = {.IsOnlyForThisUser = true}}) {}

ZorvanServiceSettings LocalCity::Settings() const {
  return CityAddress(_server.Url()).Settings();
}

}  // namespace Zorvan
