#pragma once

#include <cstddef>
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
  JsonValue(Object members) : _value(std::move(members)) {}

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
  void Write(std::string& json) const;

  std::variant<std::monostate, bool, double, std::string, List, Object> _value;
};

}  // namespace Zorvan
