/*
 * Works out the least that a record must hold, once as JSON text and once in a record that already
 * exists. Both ways follow the RecordInfo and call themselves for nested records. A record type
 * must therefore not require itself through boxes or records, or the descent would not end; a list
 * may hold its own type, since it stays empty.
 */
#include "city/server/SmallestRecord.h"

#include "engine/json/Json.h"

namespace Zorvan {

namespace {

// `isDateOnly` comes from the field's marks, not from its type, so it is handed down through boxes
// and optionals.
std::string SmallestValueJson(const FieldType& type, bool isDateOnly) {
  switch (type.Kind) {
    case FieldKind::Int32:
    case FieldKind::Int64:
    case FieldKind::Float:
    case FieldKind::Double:
    case FieldKind::Decimal:
      return "0";
    case FieldKind::Bool:
      return "false";
    case FieldKind::DateTime:
      return isDateOnly ? "\"2000-01-01\"" : "\"2000-01-01T00:00:00Z\"";
    case FieldKind::Uuid:
      return "\"" + Uuid().ToString() + "\"";
    case FieldKind::String:
    case FieldKind::File:
      return "\"\"";
    case FieldKind::TextMap:
      return "{}";
    case FieldKind::List:
      return "[]";
    case FieldKind::Record:
      return SmallestRecordJson(type.Record());
    case FieldKind::Box:
    case FieldKind::Optional:
      // A wrapper shows as what it wraps, so a required box of a record gives that record's JSON
      // and not null.
      return SmallestValueJson(*type.Element, isDateOnly);
    case FieldKind::Enum:
      break;
  }
  // Response codes count 0 as success; the other enumerations need not have a member for it.
  const EnumInfo& info = type.Enum();
  // With members 1 and 2 and no 0 this gives 1; with a member 0, or with none at all, it gives 0.
  const std::int32_t value = info.Find(0) || info.Members.empty() ? 0 : info.Members[0].Value;
  if (info.Form == EnumForm::Number) return std::to_string(value);
  std::string json;
  AppendJsonText(json, info.WireTextOf(value));
  return json;
}

}  // namespace

std::string SmallestRecordJson(const RecordInfo& info) {
  std::string json = "{";
  for (const RecordInfo::Field* field : info.WriteOrder()) {
    const FieldMark& marks = field->Info->Marks;
    // An answer without its code counts as a failure even where the code may be absent.
    const bool isCode = field->Info->Name == std::string_view("ResponseCode");
    // Lists are written even when they aren't required.
    if (!marks.IsRequired && !isCode && field->Info->Type->Kind != FieldKind::List) continue;
    // Longer than the opening brace means that a field is already there.
    if (json.size() > 1) json += ',';
    AppendJsonText(json, field->Key);
    json += ':' + SmallestValueJson(*field->Info->Type, marks.IsDateOnly);
  }
  return json + "}";
}

// Only texts, lists, boxes and nested records are filled; numbers, dates and the like keep what
// they hold. Elements of a list that is already there are not visited.
void FillRequiredFields(const RecordInfo& info, void* record) {
  for (const RecordInfo::Field& field : info.Fields()) {
    const FieldType& type = *field.Info->Type;
    if (!field.Info->Marks.IsRequired) continue;
    void* value = field.In(record);
    if (type.Kind == FieldKind::String) {
      auto& text = *static_cast<String*>(value);
      if (text.IsAbsent()) text = "";
    } else if (type.Kind == FieldKind::List && !type.Access->HasValue(value)) {
      type.Access->Open(value, 0);
    } else if (type.Kind == FieldKind::Box && !type.Access->HasValue(value)) {
      // A box that was empty gets a new record, which lacks its own required fields until this
      // call fills them.
      FillRequiredFields(type.Element->Record(), type.Access->Add(value));
    } else if (type.Kind == FieldKind::Record) {
      FillRequiredFields(type.Record(), value);
    }
  }
}

}  // namespace Zorvan
