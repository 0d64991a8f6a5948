/*
 * Parses a text into a field whose type is known only at run time. ReadFieldText picks the reader
 * by the type's kind and comes back to itself for what is inside optionals and lists. The pointer
 * is cast unchecked, so it has to lead to a live object of just that type. False means that the
 * text does not fit.
 */
#include "city/content/FieldText.h"

#include <charconv>

namespace Zorvan {

namespace {

// The number has to fill the whole text: "12a", " 12" and an empty text fail, as does one out of
// range, and the field then keeps its value.
template <class T>
bool ReadNumber(std::string_view text, void* field) {
  T value{};
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  if (error != std::errc() || end != text.data() + text.size()) return false;
  *static_cast<T*>(field) = value;
  return true;
}

template <class T>
bool Take(const std::optional<T>& value, void* field) {
  if (value) *static_cast<T*>(field) = *value;
  return value.has_value();
}

// Replaces what the list held. "1,2," gives 1 and 2, and an empty text an empty list. Blanks are
// not trimmed, and a failure leaves the elements read so far.
bool ReadList(const FieldType& type, std::string_view text, void* field) {
  type.Access->Reset(field);
  type.Access->Open(field, 0);
  while (!text.empty()) {
    const auto comma = std::min(text.find(','), text.size());
    if (!ReadFieldText(*type.Element, text.substr(0, comma), type.Access->Add(field))) return false;
    text.remove_prefix(std::min(comma + 1, text.size()));
  }
  return true;
}

}  // namespace

bool ReadFieldText(const FieldType& type, std::string_view text, void* field) {
  switch (type.Kind) {
    case FieldKind::Int32: return ReadNumber<std::int32_t>(text, field);
    case FieldKind::Int64: return ReadNumber<std::int64_t>(text, field);
    case FieldKind::Float: return ReadNumber<float>(text, field);
    case FieldKind::Double: return ReadNumber<double>(text, field);
    case FieldKind::Decimal: return Take(Decimal::Parse(text), field);
    case FieldKind::DateTime: return Take(DateTime::ParseIso(text), field);
    case FieldKind::Uuid: return Take(Uuid::Parse(text), field);
    case FieldKind::Bool:
      *static_cast<bool*>(field) = text == "true";
      return text == "true" || text == "false";
    case FieldKind::String: *static_cast<String*>(field) = text; return true;
    case FieldKind::Enum: return type.Enum().Read(text, *static_cast<std::int32_t*>(field));
    case FieldKind::Optional: return ReadFieldText(*type.Element, text, type.Access->Add(field));
    case FieldKind::List: return ReadList(type, text, field);
    case FieldKind::Record:
    case FieldKind::Box:
    case FieldKind::TextMap:
    case FieldKind::File: break;
  }
  return false;
}

}  // namespace Zorvan
