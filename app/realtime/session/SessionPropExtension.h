#pragma once

#include <optional>

#include "app/realtime/session/SessionProperties.h"
#include "engine/realtime/SessionInfo.h"

namespace Zorvan {

namespace SessionPropExtension {

template <class T>
constexpr bool Support(const T&) {
  return std::is_same_v<T, std::string> || std::is_same_v<T, std::int32_t> ||
         std::is_same_v<T, bool>;
}

// A bool travels as 1 or 0.
template <class T>
SessionProperty ConvertToSessionProp(const T& value) {
  if constexpr (std::is_same_v<T, std::string>) {
    return value;
  } else {
    return std::int32_t{value};
  }
}

// None for a property of another kind: other people make sessions too.
template <class T>
std::optional<T> ConvertFromSessionProp(const SessionProperty& property) {
  if constexpr (std::is_same_v<T, bool>) {
    if (const auto* number = std::get_if<std::int32_t>(&property)) return *number == 1;
  } else if (const T* value = std::get_if<T>(&property)) {
    return *value;
  }
  return std::nullopt;
}

SessionPropertyMap ToDictionary(SessionProperties& properties);
// Fields that the map lacks stay as they are.
void Fill(SessionProperties& properties, const SessionPropertyMap& map);

template <class T>
T FromDictionary(const SessionPropertyMap& map) {
  T properties{std::string()};
  Fill(properties, map);
  return properties;
}

}  // namespace SessionPropExtension

}  // namespace Zorvan
