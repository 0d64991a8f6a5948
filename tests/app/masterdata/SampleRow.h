#pragma once

#include <string>

#include "engine/record/Record.h"

namespace Zorvan {

// The JSON of a value as a master table may hold it: Japanese names, asset keys, dates.
inline std::string SampleValue(const FieldInfo& field, int id) {
  const std::string_view name = field.Name;
  const FieldType* type = field.Type->Kind == FieldKind::Optional ? field.Type->Element : field.Type;
  const std::string number = std::to_string(id);
  switch (type->Kind) {
    case FieldKind::Bool: return id % 3 ? "true" : "false";
    case FieldKind::Float:
    case FieldKind::Double: return std::to_string(id % 90) + ".25";
    case FieldKind::Enum: return type->Enum().Form == EnumForm::Number ? "1" : "\"PRERECORD_LOOP\"";
    case FieldKind::DateTime:
      return id % 2 ? "\"2023-04-01T01:00:00.000Z\"" : "\"2027-12-31T14:59:59.000Z\"";
    case FieldKind::String: break;
    default: return name == "Id" ? number : std::to_string(id * 37 % 100'000);
  }
  if (name.ends_with("En")) return "\"Paper lantern of the old town\"";
  if (name.find("Asset") != name.npos || name.find("Address") != name.npos) {
    return "\"Interior/Lantern/lantern_" + number + ".prefab\"";
  }
  return "\"下町の提灯 その" + number + "\"";
}

// A row with every column, in the order in which a server writes them.
template <class TValue>
std::string SampleRow(const RecordInfo& info, TValue valueOf) {
  std::string json = "{";
  for (const RecordInfo::Field* field : info.WriteOrder()) {
    if (json.size() > 1) json += ',';
    json += '"' + field->Key + "\":" + valueOf(*field);
  }
  return json + "}";
}

}  // namespace Zorvan
