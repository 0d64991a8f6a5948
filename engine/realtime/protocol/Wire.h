/*
 * Writes values as bytes and reads them back, led by their static types alone. Nothing in the
 * bytes says what they hold, so the reader must ask for the same type that was written. Put and
 * Get work down through structs and containers until they reach numbers and text. Reading takes
 * bytes off the front, and the first mismatch ends it with a WireError, which FromWire turns into
 * none.
 */
#pragma once

#include <cstdint>
#include <limits>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

// Bytes that are not what their reader expects.
class WireError : public std::runtime_error {
 public:
  WireError() : std::runtime_error("malformed realtime data") {}
};

// Appends values in the form in which they travel: whole numbers in as few bytes as they need,
// floats as thousandths with halves away from zero, structs by their WIRE_FIELDS.
class WireWriter {
 public:
  explicit WireWriter(std::string& bytes) : _bytes(bytes) {}

  void Put(float value);
  void Put(const std::string& text);
  void Put(const Vector3& value);
  void Put(const Quaternion& value);

  template <class T>
  void Put(const T& value) {
    // The order of the branches matters: an enum goes on as its underlying type, and bool counts
    // as unsigned, so it takes one byte.
    if constexpr (std::is_enum_v<T>) {
      Put(static_cast<std::underlying_type_t<T>>(value));
    } else if constexpr (std::is_unsigned_v<T>) {
      PutUnsigned(value);
    } else if constexpr (std::is_integral_v<T>) {
      PutSigned(value);
    } else {
      // Fields go out in the order of WIRE_FIELDS, without names or tags. Moving, adding or
      // removing one changes the format for both ends.
      std::apply([&](const auto&... fields) { (Put(fields), ...); }, value.WireFields());
    }
  }
  template <class T>
  void Put(const std::vector<T>& items) {
    PutUnsigned(items.size());
    for (const T& item : items) Put(item);
  }
  template <class TKey, class T>
  void Put(const std::map<TKey, T>& entries) {
    PutUnsigned(entries.size());
    for (const auto& [key, value] : entries) {
      Put(key);
      Put(value);
    }
  }
  template <class T>
  void Put(const std::optional<T>& value) {
    // One byte says whether a value follows: 1 and the value, or a lone 0.
    Put(value.has_value());
    if (value) Put(*value);
  }
  template <class... T>
  void Put(const std::variant<T...>& value) {
    // Only the position in the list of alternatives travels, so inserting or moving one renumbers
    // those behind it.
    PutUnsigned(value.index());
    std::visit([&](const auto& alternative) { Put(alternative); }, value);
  }

 private:
  void PutUnsigned(std::uint64_t value);
  void PutSigned(std::int64_t value);

  // Belongs to the caller and must outlive the writer. What it already holds stays in front.
  std::string& _bytes;
};

// Reads what a WireWriter wrote, and throws WireError for anything else.
class WireReader {
 public:
  explicit WireReader(std::string_view bytes) : _rest(bytes) {}

  void Get(float& value);
  void Get(std::string& text);
  void Get(Vector3& value);
  void Get(Quaternion& value);

  template <class T>
  void Get(T& value) {
    if constexpr (std::is_enum_v<T>) {
      // The number is checked against the range of the underlying type, not against the enum's
      // names.
      value = static_cast<T>(Read<std::underlying_type_t<T>>());
    } else if constexpr (std::is_unsigned_v<T>) {
      value = Narrow<T>(GetUnsigned());
    } else if constexpr (std::is_integral_v<T>) {
      value = Narrow<T>(GetSigned());
    } else {
      std::apply([&](auto&... fields) { (Get(fields), ...); }, value.WireFields());
    }
  }
  template <class T>
  void Get(std::vector<T>& items) {
    items.clear();
    for (std::size_t count = GetCount(); count > 0; --count) items.push_back(Read<T>());
  }
  template <class TKey, class T>
  void Get(std::map<TKey, T>& entries) {
    entries.clear();
    // The key is read before its value, as it was written. Should a key come twice, the later
    // value replaces the earlier.
    for (std::size_t count = GetCount(); count > 0; --count) Get(entries[Read<TKey>()]);
  }
  template <class T>
  void Get(std::optional<T>& value) {
    value.reset();
    if (Read<bool>()) Get(value.emplace());
  }
  template <class... T>
  void Get(std::variant<T...>& value) {
    // Counted down over the alternatives in order: 2 is compared as 2, 1 and 0, so the third one
    // is read. After that it wraps to the largest number and matches no more.
    std::uint64_t index = GetUnsigned();
    if (index >= sizeof...(T)) throw WireError();
    ((index-- == 0 ? Get(value.template emplace<T>()) : void()), ...);
  }

  template <class T>
  T Read() {
    T value{};
    Get(value);
    return value;
  }
  bool IsAtEnd() const { return _rest.empty(); }

 private:
  template <class T, class TWide>
  static T Narrow(TWide value) {
    // Compared in the wide type, before the cast could cut anything off: 256 for a uint8_t throws
    // instead of becoming 0, and so does 2 for a bool.
    if (value < TWide{std::numeric_limits<T>::min()} ||
        value > TWide{std::numeric_limits<T>::max()}) {
      throw WireError();
    }
    return static_cast<T>(value);
  }
  std::uint64_t GetUnsigned();
  std::int64_t GetSigned();
  std::size_t GetCount();

  // What is still unread. It only points into the caller's bytes, which must live as long as the
  // reader.
  std::string_view _rest;
};

template <class T>
std::string ToWire(const T& value) {
  std::string bytes;
  WireWriter(bytes).Put(value);
  return bytes;
}

// None unless the bytes are exactly one T.
template <class T>
std::optional<T> FromWire(std::string_view bytes) {
  // Only a WireError becomes none; other exceptions, such as std::bad_alloc, go on to the caller.
  try {
    WireReader reader(bytes);
    T value = reader.Read<T>();
    if (reader.IsAtEnd()) return value;
  } catch (const WireError&) {
  }
  return std::nullopt;
}

}  // namespace Zorvan

// Lets a struct travel: WIRE_FIELDS(Position, Rotation, Speed);
#define WIRE_FIELDS(...)          \
  auto WireFields() {             \
    return std::tie(__VA_ARGS__); \
  }                               \
  auto WireFields() const {       \
    return std::tie(__VA_ARGS__); \
  }                               \
  static_assert(true)
