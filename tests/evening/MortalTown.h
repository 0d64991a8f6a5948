#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "city/City.h"

namespace Zorvan {

struct PlatformOptions;

// A city whose process can be killed and started again on its database. Apps know it by an address
// that stays: requests are refused while it is down, and the relay falls silent without a word.
//   MortalTown town({.DatabasePath = path});
//   town.Kill();
//   town.Start();
class MortalTown {
 public:
  explicit MortalTown(CityOptions options);
  ~MortalTown();

  void Start();
  void Kill();
  bool IsUp() const { return _city.has_value(); }
  // Dies when it has carried out the next request to this path, before anybody hears of it.
  void DieAfter(std::string path) { _lastAct = std::move(path); }

  // Whoever leaves in this call says no goodbye, as an app that is killed: the relay learns of it by
  // their silence.
  void LoseTouch(const std::function<void()>& leave);

  // The same object after each start.
  City& operator*() { return *_city; }
  City* operator->() { return &*_city; }
  PlatformOptions Address();

 private:
  class RelayAddress;

  HttpResponse Answer(const HttpRequest& request);

  const CityOptions _options;
  const std::shared_ptr<RelayAddress> _relay;
  const std::shared_ptr<MemoryHub> _hub;
  std::optional<City> _city;
  std::string _lastAct;
};

}  // namespace Zorvan
