/*
 * Writes a record as JSON by walking its RecordInfo, with no code of its own for each record type.
 * Record goes through the fields, and Value picks the form by kind and calls itself for what lies
 * inside boxes, lists and records. They append to one string, while _first and _depth decide on
 * commas and line breaks. That works as long as a container calls Open, then Item before each
 * element, then Close.
 */
#include <cmath>

#include "engine/json/Json.h"
#include "engine/record/Number.h"

namespace Zorvan {

namespace {

class Writer {
 public:
  explicit Writer(JsonStyle style) : _indented(style == JsonStyle::Indented) {}

  std::string Take() { return std::move(_json); }

  void Record(const RecordInfo& info, const void* record) {
    Open('{');
    for (const RecordInfo::Field* field : info.WriteOrder()) {
      Item();
      Key(field->Key);
      // The mark belongs to the field and not to its type, so the choice falls here: Value sees
      // the type alone.
      if (field->Info->Marks.IsDateOnly) {
        Date(*field->Info->Type, field->In(record));
      } else {
        Value(*field->Info->Type, field->In(record));
      }
    }
    Close('}');
  }

 private:
  // Nothing checks the cast. The kind in the FieldType must match what really lies at the address.
  template <class T>
  static const T& As(const void* value) {
    return *static_cast<const T*>(value);
  }

  void Value(const FieldType& type, const void* value) {
    switch (type.Kind) {
      case FieldKind::Int32: _json += std::to_string(As<std::int32_t>(value)); break;
      case FieldKind::Int64: _json += std::to_string(As<std::int64_t>(value)); break;
      case FieldKind::Float: Number(As<float>(value)); break;
      case FieldKind::Double: Number(As<double>(value)); break;
      case FieldKind::Decimal: _json += As<Decimal>(value).ToString(); break;
      case FieldKind::Bool: _json += As<bool>(value) ? "true" : "false"; break;
      case FieldKind::String:
        // A string without a value is null, while an empty one is written as "".
        if (As<String>(value).HasValue()) {
          AppendJsonText(_json, As<String>(value));
        } else {
          _json += "null";
        }
        break;
      case FieldKind::DateTime: AppendJsonText(_json, As<DateTime>(value).Format("O")); break;
      case FieldKind::Uuid: AppendJsonText(_json, As<Uuid>(value).ToString()); break;
      case FieldKind::Enum: Enum(type.Enum(), As<std::int32_t>(value)); break;
      case FieldKind::Record: Record(type.Record(), value); break;
      case FieldKind::TextMap: Map(As<TextMap>(value)); break;
      case FieldKind::Box:
      case FieldKind::Optional:
        if (type.Access->HasValue(value)) {
          Value(*type.Element, type.Access->At(value, 0));
        } else {
          _json += "null";
        }
        break;
      case FieldKind::List: List(type, value); break;
      // The exception leaves WriteJson too, so the half-written text is dropped with its Writer.
      case FieldKind::File: throw JsonError("a file can't travel in JSON");
    }
  }

  template <class T>
  void Number(T value) {
    _json += std::isfinite(value) ? ShortestText(value) : "null";
  }

  // A text enumeration's value without a member still travels, as its bare number.
  void Enum(const EnumInfo& info, std::int32_t value) {
    if (info.Form == EnumForm::Number || !info.Find(value)) {
      _json += std::to_string(value);
    } else {
      AppendJsonText(_json, info.WireTextOf(value));
    }
  }

  // Takes a DateTime or an Optional of one; whatever is not Optional is read as a DateTime
  // unchecked.
  void Date(const FieldType& type, const void* value) {
    if (type.Kind == FieldKind::Optional) {
      if (!type.Access->HasValue(value)) {
        _json += "null";
        return;
      }
      value = type.Access->At(value, 0);
    }
    AppendJsonText(_json, As<DateTime>(value).Format("yyyy-MM-dd"));
  }

  // A list without a value is null, an empty one is [].
  void List(const FieldType& type, const void* value) {
    if (!type.Access->HasValue(value)) {
      _json += "null";
      return;
    }
    Open('[');
    for (std::size_t i = 0; i < type.Access->Count(value); ++i) {
      Item();
      Value(*type.Element, type.Access->At(value, i));
    }
    Close(']');
  }

  void Map(const TextMap& map) {
    if (!map.HasValue()) {
      _json += "null";
      return;
    }
    Open('{');
    for (const auto& [key, text] : map) {
      Item();
      Key(key);
      AppendJsonText(_json, text);
    }
    Close('}');
  }

  void Open(char mark) {
    _json += mark;
    ++_depth;
    _first = true;
  }
  void Close(char mark) {
    // The depth falls before the line break, so the closing mark lines up with the line that
    // opened it.
    --_depth;
    // With no Item since Open, _first is still true and the marks stay together, as in {}.
    if (!_first) Line();
    _json += mark;
    // The closed container was itself an element of the one around it. In [[],2] this is what puts
    // the comma before the 2.
    _first = false;
  }
  void Item() {
    if (!_first) _json += ',';
    _first = false;
    Line();
  }
  void Line() {
    if (!_indented) return;
    _json += '\n';
    _json.append(_depth * 2, ' ');
  }
  void Key(std::string_view key) {
    AppendJsonText(_json, key);
    _json += _indented ? ": " : ":";
  }

  std::string _json;
  bool _indented;
  bool _first = true;
  std::size_t _depth = 0;
};

}  // namespace

std::string WriteJson(const RecordInfo& info, const void* record, JsonStyle style) {
  Writer writer(style);
  writer.Record(info, record);
  return writer.Take();
}

void AppendJsonText(std::string& json, std::string_view text) {
  json += '"';
  for (const char c : text) {
    switch (c) {
      case '"': json += "\\\""; break;
      case '\\': json += "\\\\"; break;
      case '\n': json += "\\n"; break;
      case '\r': json += "\\r"; break;
      case '\t': json += "\\t"; break;
      default:
        if (static_cast<unsigned char>(c) < 0x20) {
          constexpr char digits[] = "0123456789abcdef";
          json += "\\u00";
          json += digits[c >> 4];
          json += digits[c & 15];
        } else {
          json += c;
        }
    }
  }
  json += '"';
}

}  // namespace Zorvan
