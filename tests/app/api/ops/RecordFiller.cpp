/*
 * Writes a value into each field of a record through its type description, going down into nested
 * records and holders. Fill takes the fields in order, FillValue picks a value by kind, and
 * FillHolder puts one element into a box, optional or list. The shared _count makes the values
 * differ, and _open ends the recursion for types that hold themselves.
 */
#include "tests/app/api/ops/RecordFiller.h"

namespace Zorvan {

namespace {

template <class T>
T& As(void* value) {
  return *static_cast<T*>(value);
}

}  // namespace

void RecordFiller::Fill(const RecordInfo& info, void* record) {
  _open.insert(&info);
  for (const RecordInfo::Field& field : info.Fields()) Fill(field, record);
  // Only the records around the current one count as open. Without this, a second field of the
  // same type beside the first would stay empty.
  _open.erase(&info);
}

void RecordFiller::Fill(const RecordInfo::Field& field, void* record) {
  FillValue(*field.Info->Type, field.Info->Marks.IsDateOnly, field.In(record));
}

void RecordFiller::FillValue(const FieldType& type, bool isDateOnly, void* value) {
  const std::string number = std::to_string(++_count);
  switch (type.Kind) {
    case FieldKind::Int32: As<std::int32_t>(value) = _count; break;
    // No double holds it.
    case FieldKind::Int64: As<std::int64_t>(value) = 9007199254740993 + 2 * _count; break;
    case FieldKind::Float: As<float>(value) = static_cast<float>(_count) + 0.1F; break;
    case FieldKind::Double: As<double>(value) = _count + 0.1; break;
    case FieldKind::Decimal:
      // The 20 digits before the point are more than a double can keep.
      As<Decimal>(value) = Decimal::Parse("12345678901234567890." + number).value();
      break;
    // Depends on what stood there and not on the count, as there are only two values.
    case FieldKind::Bool: As<bool>(value) = !As<bool>(value); break;
    case FieldKind::String: As<String>(value) = "街 \"a\\b\"\n&=🏙 " + number; break;
    case FieldKind::DateTime: {
      const DateTime day = DateTime(2030, 1, 2).AddDays(_count);
      As<DateTime>(value) =
          isDateOnly ? day : DateTime(day.Ticks() + 1234567, DateTime::Kind::Local);
      break;
    }
    case FieldKind::Uuid: As<Uuid>(value).Bytes = {0xAB, static_cast<std::uint8_t>(_count)}; break;
    case FieldKind::Enum:
      As<std::int32_t>(value) = OtherMember(type.Enum(), As<std::int32_t>(value));
      break;
    case FieldKind::Record: Fill(type.Record(), value); break;
    case FieldKind::TextMap: As<TextMap>(value) = {{"b " + number, "1"}, {"a", number}}; break;
    case FieldKind::File:
      As<FileData>(value) = {"\x89PNG\r\n\x1A\n" + number, number + ".png", "image/png"};
      break;
    case FieldKind::Box:
    case FieldKind::Optional:
    case FieldKind::List: FillHolder(type, isDateOnly, value); break;
  }
}

void RecordFiller::FillHolder(const FieldType& type, bool isDateOnly, void* holder) {
  type.Access->Reset(holder);
  // A type A with a list of A gets an empty list here, since A is still open.
  if (type.Element->Kind == FieldKind::Record && _open.contains(&type.Element->Record())) return;
  FillValue(*type.Element, isDateOnly, type.Access->Add(holder));
}

// The next one, so that values go round. A code need not be one of the members.
std::int32_t RecordFiller::OtherMember(const EnumInfo& info, std::int32_t value) {
  const EnumMember* member = info.Find(value);
  // With the members 0, 1 and 2, the value 2 leads back to 0. An unknown value leads to the first
  // member. The enumeration must have at least one.
  const std::size_t next = member ? member - info.Members.data() + 1 : 0;
  const std::int32_t other = info.Members[next % info.Members.size()].Value;
  return other == value ? value + 1 : other;
}

}  // namespace Zorvan
