/*
 * Goes through a record's fields in the order its info lists them and stops at the first that
 * holds a set date of unspecified kind. Its two functions call each other for nested records;
 * boxes, optionals and lists are opened on the way.
 */
#include "city/server/DateWithoutZone.h"

namespace Zorvan {

namespace {

bool IsWithoutZone(const FieldType& type, const void* value) {
  switch (type.Kind) {
    case FieldKind::DateTime: {
      const auto& date = *static_cast<const DateTime*>(value);
      return date.GetKind() == DateTime::Kind::Unspecified && date != DateTime();
    }
    // Only whether a name comes back counts here, so the result names the outer record's field,
    // not the nested one.
    case FieldKind::Record: return !DateWithoutZone(type.Record(), value).empty();
    case FieldKind::Box:
    case FieldKind::Optional:
      return type.Access->HasValue(value) &&
             IsWithoutZone(*type.Element, type.Access->At(value, 0));
    case FieldKind::List:
      for (std::size_t i = 0; i < type.Access->Count(value); ++i) {
        if (IsWithoutZone(*type.Element, type.Access->At(value, i))) return true;
      }
      return false;
    default: return false;
  }
}

}  // namespace

std::string DateWithoutZone(const RecordInfo& info, const void* record) {
  for (const RecordInfo::Field& field : info.Fields()) {
    if (!field.Info->Marks.IsDateOnly && IsWithoutZone(*field.Info->Type, field.In(record))) {
      return std::string(info.Name()) + "." + field.Info->Name;
    }
  }
  return {};
}

}  // namespace Zorvan
