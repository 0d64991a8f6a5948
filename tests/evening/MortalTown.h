#pragma once

#include <functional>
#include <memory>
#include <optional>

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

  // The same object after each start.
  City& operator*() { return *_city; }
  City* operator->() { return &*_city; }
  PlatformOptions Address();

 private:
  class RelayAddress;

  const CityOptions _options;
  const std::shared_ptr<RelayAddress> _relay;
  const std::shared_ptr<MemoryHub> _hub;
  std::optional<City> _city;
};

}  // namespace Zorvan
