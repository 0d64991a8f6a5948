#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

namespace Zorvan {

// JSON of any shape, for formats that are no records of ours. Reading never fails: what is missing
// or of another kind reads as null, as empty or as the given default.
class JsonValue {
 public:
  using List = std::vector<JsonValue>;
  using Object = std::vector<std::pair<std::string, JsonValue>>;

  JsonValue() = default;
  JsonValue(bool flag) : _value(flag) {}
  template <class T>
  requires std::is_arithmetic_v<T> JsonValue(T number) : _value(static_cast<double>(number)) {}
  JsonValue(std::string text) : _value(std::move(text)) {}
  JsonValue(const char* text) : _value(std::string(text)) {}
  JsonValue(List items) : _value(std::move(items)) {}
  JsonValue(Object members);

  // Throws std::invalid_argument.
  static JsonValue Parse(std::string_view text);
  std::string Write() const;

  bool IsNull() const { return std::holds_alternative<std::monostate>(_value); }
  bool IsNumber() const { return std::holds_alternative<double>(_value); }
  bool IsText() const { return std::holds_alternative<std::string>(_value); }
  bool Flag() const;
  double Number(double otherwise = 0) const;
  const std::string& Text() const;
  const List& Items() const;
  const Object& Members() const;
  const JsonValue& operator[](std::string_view name) const;

  // These make an object or a list of whatever it was. Push tells the item's place.
  JsonValue& At(std::string_view name);
  int Push(JsonValue item);

 private:
  // The members in their order, and their places in the order of their names: whoever has written
  // them, many are found nearly as fast as few.
  struct Named {
    std::vector<std::uint32_t>::const_iterator PlaceOf(std::string_view name) const;
    const JsonValue* Find(std::string_view name) const;

    Object Members;
    std::vector<std::uint32_t> ByName;
  };

  void Write(std::string& json) const;

  std::variant<std::monostate, bool, double, std::string, List, Named> _value;
};

}  // namespace Zorvan
