#include "desktop/LocalCity.h"

#include <filesystem>

#include "desktop/CityAddress.h"

namespace Zorvan {

namespace {

CityOptions OptionsFor(const std::string& folder, std::vector<std::string> openSeasons) {
  CityOptions options{.OpenSeasons = std::move(openSeasons), .AssetBuilds = ZORVAN_BUNDLES};
  if (!folder.empty()) {
    std::filesystem::create_directories(folder);
    options.DatabasePath = folder + "/city.db";
  }
  return options;
}

}  // namespace

LocalCity::LocalCity(const std::string& folder, std::vector<std::string> openSeasons)
    : _city(OptionsFor(folder, std::move(openSeasons))), _server(_city) {}

ZorvanServiceSettings LocalCity::Settings() const {
  return CityAddress(_server.Url()).Settings();
}

}  // namespace Zorvan
