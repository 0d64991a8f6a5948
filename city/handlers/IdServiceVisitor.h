#pragma once

#include <optional>
#include <string>

#include "engine/device/DeviceBrowser.h"

namespace Zorvan {

class City;

// Plays a user on the ID service's pages, where the in-app browser has no person behind it. Give it
// to DeviceBrowser::Visit.
class IdServiceVisitor {
 public:
  IdServiceVisitor(City& city, std::string name, std::string password)
      : _city(city), _name(std::move(name)), _password(std::move(password)) {}

  // Signs in, or creates the account when the service doesn't know it. Returns the deep link that
  // leads back to the app; none when the page has no form to fill in.
  std::optional<DeviceBrowser::Answer> operator()(const std::string& url) const;

 private:
  std::optional<DeviceBrowser::Answer> Submit(const std::string& url, const std::string& action) const;

  City& _city;
  std::string _name;
  std::string _password;
};

}  // namespace Zorvan
