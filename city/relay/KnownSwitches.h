#pragma once

#include <cstddef>
#include <cstdint>
#include <map>
#include <string>

namespace Zorvan {

// How the things of a place stand that its members have switched. Who comes later is told, for
// their app has built all anew. The relay can't tell a lamp from one that somebody makes up: when
// all is full, whoever has brought most of them loses one, and brings no more.
class KnownSwitches {
 public:
  using States = std::map<std::int32_t, std::int32_t>;
  // More than a room has.
  static constexpr std::size_t Most = 256;

  void Set(std::int32_t thing, std::int32_t state, const std::string& user);
  bool IsEmpty() const { return _known.empty(); }
  States Get() const;

 private:
  struct Known {
    std::int32_t State;
    // Who has switched it first. Who switches the lamps of others must not take them along.
    std::string User;
  };

  std::map<std::int32_t, Known> _known;
};

}  // namespace Zorvan
