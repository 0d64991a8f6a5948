/*
 * Spells out the wire form of a type as a string, by recursion over its fields and elements. The
 * result depends on types alone, never on values, so two builds can compare theirs. A type that
 * contains itself, even through a vector, would recurse without end.
 */
#pragma once

#include <map>
#include <optional>
#include <string>
#include <tuple>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

// How a value travels, in words: "(text, whole, [real])". Two apps understand each other where
// these are alike.
template <class T>
struct WireType {
  static std::string Name() {
    if constexpr (std::is_enum_v<T>) {
      // Widths don't show: an enum over int32_t, an int32_t and an int64_t are all "whole".
      return WireType<std::underlying_type_t<T>>::Name();
    } else if constexpr (std::is_unsigned_v<T>) {
      return "count";
    } else if constexpr (std::is_integral_v<T>) {
      return "whole";
    } else {
      // Needs a default constructor. The temporary isn't const, so the tuple holds plain
      // references, and the field types without them match the specializations below. Subscribe
      // gives "(text, whole, count)", its History being signed and its After unsigned.
      return List(T().WireFields());
    }
  }

 private:
  template <class... TFields>
  static std::string List(const std::tuple<TFields...>&) {
    std::string list;
    ((list += (list.empty() ? "" : ", ") + WireType<std::remove_reference_t<TFields>>::Name()),
     ...);
    return "(" + list + ")";
  }
};

template <>
struct WireType<float> {
  static std::string Name() { return "real"; }
};
template <>
struct WireType<std::string> {
  static std::string Name() { return "text"; }
};
// A struct of three floats has the same bytes but the name "(real, real, real)", so the two don't
// count as alike.
template <>
struct WireType<Vector3> {
  static std::string Name() { return "place"; }
};
template <>
struct WireType<Quaternion> {
  static std::string Name() { return "turn"; }
};
template <class T>
struct WireType<std::vector<T>> {
  static std::string Name() { return "[" + WireType<T>::Name() + "]"; }
};
template <class TKey, class T>
struct WireType<std::map<TKey, T>> {
  static std::string Name() {
    return "{" + WireType<TKey>::Name() + ": " + WireType<T>::Name() + "}";
  }
};
template <class T>
struct WireType<std::optional<T>> {
  static std::string Name() { return WireType<T>::Name() + "?"; }
};
template <class... T>
struct WireType<std::variant<T...>> {
  // The order of the alternatives is part of the name, because their index is what travels.
  static std::string Name() {
    std::string list;
    ((list += (list.empty() ? "" : " | ") + WireType<T>::Name()), ...);
    return list;
  }
};

}  // namespace Zorvan
