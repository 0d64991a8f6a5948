#pragma once

#include <string>

#include "app/api/facade/ZorvanServiceSettings.h"

namespace Zorvan {

// Where a city is, as a guest types it.
class CityAddress {
 public:
  // Throws std::invalid_argument when it is no address of HTTP or HTTPS.
  explicit CityAddress(const std::string& url);

  // What leads an app there.
  ZorvanServiceSettings Settings() const;
  // Another for each city, so that what the phone keeps for one never goes to another.
  std::string FolderIn(const std::string& phones) const;
  // The city also plays the service's own sites, with their terms and help; other addresses stay.
  std::string Redirect(const std::string& page) const;

 private:
  std::string _url;
  // As earlier versions knew it, which took each spelling for a city of its own.
  std::string _formerUrl;
};

}  // namespace Zorvan
