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
  static constexpr std::size_t MostBytes = Most * 2 * sizeof(std::int32_t);

  void Set(std::int32_t thing, std::int32_t state, const std::string& user);
  // What somebody has heard before a restart, up to the word with this number. False if it is no
  // news. What has been switched since stays.
  bool Remember(const States& states, std::uint32_t number, const std::string& user);
  States Get() const;
  // Of the latest word: all hear them in this order, so whoever knows a later one knows more.
  std::uint32_t Number() const { return _number; }

 private:
  struct Known {
    std::int32_t State;
    // Who has switched it first. Who switches the lamps of others must not take them along.
    std::string User;
    bool IsRemembered = false;
  };

  void Keep(std::int32_t thing, const Known& known);

  std::map<std::int32_t, Known> _known;
  std::uint32_t _number = 0;
  std::uint32_t _rememberedNumber = 0;
};

}  // namespace Zorvan
