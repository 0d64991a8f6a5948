/*
 * Turns JSON text into a tree of JsonValue and back, and answers lookups in that tree. Parse has
 * simdjson read the text, then ValueOf copies the result into values that own their strings and
 * lists. An object keeps its members in the order they came, beside an index sorted by name. The
 * constructor builds that index and At extends it, and Find relies on both staying in step.
 */
#include "engine/json/JsonValue.h"

#include <simdjson.h>

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdio>
#include <numeric>
#include <stdexcept>

#include "engine/core/UnfoldedBytes.h"

namespace Zorvan {

namespace {

// Nesting deeper than this is a parse error, which also bounds how deep ValueOf calls itself.
constexpr std::size_t MostDepth = 64;

// Numbers of each kind become a double, so a whole number beyond 2^53 may be rounded:
// 9007199254740993 reads as 9007199254740992.
JsonValue ValueOf(simdjson::dom::element element, UnfoldedBytes& unfolded) {
  if (element.is_bool()) return bool(element);
  if (element.is_number()) return double(element);
  if (element.is_string()) return std::string(std::string_view(element));
  if (element.is_array()) {
    JsonValue::List items;
    const std::size_t count = simdjson::dom::array(element).size();
    // Counted before the reserve, so that if Take throws, the memory has not been asked for yet.
    unfolded.Take(count, sizeof(JsonValue));
    items.reserve(count);
    for (const auto item : simdjson::dom::array(element)) items.push_back(ValueOf(item, unfolded));
    return items;
  }
  if (!element.is_object()) return {};
  JsonValue::Object members;
  const std::size_t count = simdjson::dom::object(element).size();
  unfolded.Take(count, sizeof(JsonValue::Object::value_type));
  members.reserve(count);
  for (const auto [name, value] : simdjson::dom::object(element)) {
    members.emplace_back(name, ValueOf(value, unfolded));
  }
  // The conversion to JsonValue runs the Object constructor, which builds the index by name.
  return members;
}

void WriteText(const std::string& text, std::string& json) {
  json += '"';
  for (const char c : text) {
    if (static_cast<unsigned char>(c) < 0x20 || c == '"' || c == '\\') {
      char escaped[8];
      std::snprintf(escaped, sizeof escaped, "\\u%04x", c);
      json += escaped;
    } else {
      json += c;
    }
  }
  json += '"';
}

void WriteNumber(double number, std::string& json) {
  char digits[32];
  // Readers that want a whole number do not take "1e+05" for one.
  const bool isWhole = std::abs(number) < 1e15 && number == std::floor(number);
  // NaN and infinity fail the comparison with 1e15, so they never reach the cast, and what does
  // reach it fits a long long.
  const auto written = isWhole ? std::to_chars(digits, digits + 32, static_cast<long long>(number))
                               : std::to_chars(digits, digits + 32, number);
  // JSON has no word for infinity or NaN.
  json += std::isfinite(number) ? std::string_view(digits, written.ptr) : "null";
}

template <class T, class TVariant>
const T& OrEmpty(const TVariant& value) {
  static const T empty;
  const T* held = std::get_if<T>(&value);
  return held ? *held : empty;
}

}  // namespace

// ByName holds places in Members, sorted by the names there. Members b, a, b give 1, 0, 2, and a
// search for b then meets place 0 first.
JsonValue::JsonValue(Object members) {
  Named& named = _value.emplace<Named>(std::move(members));
  named.ByName.resize(named.Members.size());
  std::iota(named.ByName.begin(), named.ByName.end(), 0);
  // Of those with the same name, the first one counts.
  std::ranges::stable_sort(named.ByName, {}, [&named](std::uint32_t place) -> std::string_view {
    return named.Members[place].first;
  });
}

std::vector<std::uint32_t>::const_iterator JsonValue::Named::PlaceOf(std::string_view name) const {
  return std::ranges::lower_bound(ByName, name, {}, [this](std::uint32_t place) -> std::string_view {
    return Members[place].first;
  });
}

// The search stops at the first name that is not smaller, so the name must still be compared:
// looking for b among a and c lands on c.
const JsonValue* JsonValue::Named::Find(std::string_view name) const {
  const auto place = PlaceOf(name);
  return place != ByName.end() && Members[*place].first == name ? &Members[*place].second : nullptr;
}

JsonValue JsonValue::Parse(std::string_view text) try {
  // A copy, and the parser's notes.
  constexpr std::size_t bytesOfCharacter = 14;
  UnfoldedBytes unfolded;
  unfolded.Take(text.size(), bytesOfCharacter);
  simdjson::dom::parser parser;
  simdjson::dom::element root;
  const simdjson::padded_string padded(text);
  // Allocating first sets the depth limit, since parse would otherwise allocate with the library's
  // own.
  auto error = parser.allocate(text.size(), MostDepth);
  if (!error) error = parser.parse(padded).get(root);
  if (error) throw std::invalid_argument(simdjson::error_message(error));
  return ValueOf(root, unfolded);
} catch (const std::length_error& error) {
  throw std::invalid_argument(error.what());
}

std::string JsonValue::Write() const {
  std::string json;
  Write(json);
  return json;
}

void JsonValue::Write(std::string& json) const {
  if (IsNull()) {
    json += "null";
  } else if (IsNumber()) {
    WriteNumber(Number(), json);
  } else if (IsText()) {
    WriteText(Text(), json);
  } else if (std::holds_alternative<bool>(_value)) {
    json += Flag() ? "true" : "false";
  } else if (std::holds_alternative<List>(_value)) {
    json += '[';
    for (const JsonValue& item : Items()) {
      if (&item != &Items().front()) json += ',';
      item.Write(json);
    }
    json += ']';
  } else {
    json += '{';
    for (const auto& member : Members()) {
      if (&member != &Members().front()) json += ',';
      WriteText(member.first, json);
      // The colon is appended before the call, as its result is the argument.
      member.second.Write(json += ':');
    }
    json += '}';
  }
}

bool JsonValue::Flag() const {
  return std::holds_alternative<bool>(_value) && std::get<bool>(_value);
}
double JsonValue::Number(double otherwise) const {
  return IsNumber() ? std::get<double>(_value) : otherwise;
}
const std::string& JsonValue::Text() const {
  return OrEmpty<std::string>(_value);
}
const JsonValue::List& JsonValue::Items() const {
  return OrEmpty<List>(_value);
}
const JsonValue::Object& JsonValue::Members() const {
  return OrEmpty<Named>(_value).Members;
}

const JsonValue& JsonValue::operator[](std::string_view name) const {
  static const JsonValue null;
  const JsonValue* member = OrEmpty<Named>(_value).Find(name);
  return member ? *member : null;
}

// A value of another kind loses its content here. The reference holds until another member is
// added, which may move the members.
JsonValue& JsonValue::At(std::string_view name) {
  if (!std::holds_alternative<Named>(_value)) _value = Named();
  auto& [members, byName] = std::get<Named>(_value);
  if (const JsonValue* member = std::get<Named>(_value).Find(name))
    return const_cast<JsonValue&>(*member);
  // The index comes first, while the size is still the new member's place. With b and a the index
  // is 1, 0, and adding ab makes it 1, 2, 0.
  byName.insert(std::get<Named>(_value).PlaceOf(name), static_cast<std::uint32_t>(members.size()));
  return members.emplace_back(name, JsonValue()).second;
}

int JsonValue::Push(JsonValue item) {
  if (!std::holds_alternative<List>(_value)) _value = List();
  List& items = std::get<List>(_value);
  items.push_back(std::move(item));
  return static_cast<int>(items.size()) - 1;
}

}  // namespace Zorvan
