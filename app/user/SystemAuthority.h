#pragma once

#include <cstdint>

namespace Zorvan {

// What a character may do beyond others: a set of bits.
enum class SystemAuthority : std::int32_t {
  Default = 0,
  Official = 1,
  Liver = 2,
  GM = 4,
  AreaModerator = 8,
  AreaManager = GM | AreaModerator
};

constexpr SystemAuthority operator|(SystemAuthority a, SystemAuthority b) {
  return static_cast<SystemAuthority>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}
constexpr SystemAuthority operator&(SystemAuthority a, SystemAuthority b) {
  return static_cast<SystemAuthority>(static_cast<std::int32_t>(a) & static_cast<std::int32_t>(b));
}

namespace SystemAuthorityExtensions {

constexpr SystemAuthority Add(SystemAuthority self, SystemAuthority other) {
  return self | other;
}
constexpr SystemAuthority Remove(SystemAuthority self, SystemAuthority other) {
  return self & static_cast<SystemAuthority>(~static_cast<std::int32_t>(other));
}
// All of the other's bits.
constexpr bool Contains(SystemAuthority self, SystemAuthority other) {
  return (self & other) == other;
}
// One of them at least.
constexpr bool Intersect(SystemAuthority self, SystemAuthority other) {
  return (self & other) != SystemAuthority::Default;
}

}  // namespace SystemAuthorityExtensions

}  // namespace Zorvan
