#pragma once

// The name of an animator's state or parameter, kept as its hash. Any text turns into one.
//
//   static constexpr AnimatorName Speed = "Speed";
//   animator->SetFloat(Speed, 1);
//   if (animator->CurrentState(0).Name == "Read") …

#include <cstdint>
#include <string>
#include <string_view>

namespace Zorvan {

class AnimatorName {
 public:
  constexpr AnimatorName() = default;
  constexpr AnimatorName(std::string_view text) : _hash(2166136261u) {
    for (const char c : text) _hash = (_hash ^ static_cast<unsigned char>(c)) * 16777619u;
  }
  constexpr AnimatorName(const char* text) : AnimatorName(std::string_view(text)) {}
  AnimatorName(const std::string& text) : AnimatorName(std::string_view(text)) {}

  friend constexpr bool operator==(const AnimatorName& a, const AnimatorName& b) {
    return a._hash == b._hash;
  }

 private:
  std::uint32_t _hash = 0;
};

}  // namespace Zorvan
