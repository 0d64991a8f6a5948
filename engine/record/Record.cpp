/*
 * Compares, hashes, prints and checks records through their tables of fields. RecordInfo walks its
 * fields and passes the type and address of each to EqualValues, HashValue or DumpValue; these
 * switch on the kind, call themselves for the elements of holders and go back to RecordInfo for a
 * nested record. The void pointers carry no type, so the kind in the table must match the member
 * at that offset.
 */
#include "engine/record/Record.h"

#include <cmath>
#include <functional>

#include "engine/record/Number.h"

namespace Zorvan {

namespace {

// Changes only an ASCII capital: "Limit" gives "limit", while an empty text stays as it is.
std::string LowerFirst(std::string text) {
  if (!text.empty() && text[0] >= 'A' && text[0] <= 'Z') text[0] += 'a' - 'A';
  return text;
}

template <class T>
const T& As(const void* value) {
  return *static_cast<const T*>(value);
}

// NaN counts as equal to NaN here, so a record that holds one still equals its copy.
template <class T>
bool SameNumber(const void* a, const void* b) {
  return As<T>(a) == As<T>(b) || (std::isnan(As<T>(a)) && std::isnan(As<T>(b)));
}

bool EqualValues(const FieldType& type, const void* a, const void* b) {
  switch (type.Kind) {
    case FieldKind::Int32:
    case FieldKind::Enum: return As<std::int32_t>(a) == As<std::int32_t>(b);
    case FieldKind::Int64: return As<std::int64_t>(a) == As<std::int64_t>(b);
    case FieldKind::Float: return SameNumber<float>(a, b);
    case FieldKind::Double: return SameNumber<double>(a, b);
    case FieldKind::Decimal: return As<Decimal>(a) == As<Decimal>(b);
    case FieldKind::Bool: return As<bool>(a) == As<bool>(b);
    case FieldKind::String: return As<String>(a) == As<String>(b);
    case FieldKind::DateTime: return As<DateTime>(a) == As<DateTime>(b);
    case FieldKind::Uuid: return As<Uuid>(a) == As<Uuid>(b);
    case FieldKind::TextMap: return As<TextMap>(a) == As<TextMap>(b);
    case FieldKind::Record: return type.Record().Equal(a, b);
    case FieldKind::File: return As<FileData>(a) == As<FileData>(b);
    case FieldKind::Box:
    case FieldKind::Optional:
    case FieldKind::List: break;
  }
  const HolderAccess& access = *type.Access;
  const std::size_t count = access.Count(a);
  // Presence is compared apart from the count, as an absent and an empty list both have 0
  // elements. The counts must agree before the loop, which indexes b by the count of a.
  if (access.HasValue(a) != access.HasValue(b) || count != access.Count(b)) return false;
  for (std::size_t i = 0; i < count; ++i) {
    if (!EqualValues(*type.Element, access.At(a, i), access.At(b, i))) return false;
  }
  return true;
}

std::int32_t Narrow(std::uint64_t value) {
  return static_cast<std::int32_t>(static_cast<std::uint32_t>(value));
}

// std::hash promises equal results only within one run of the program, so these hashes must not be
// stored or sent.
std::int32_t HashText(std::string_view text) { return Narrow(std::hash<std::string_view>()(text)); }

// Equal numbers hash alike, so both zeros and all NaN do.
std::int32_t HashNumber(double value) {
  if (std::isnan(value)) return 1;
  return Narrow(std::hash<double>()(value == 0 ? 0 : value));
}

// Unsigned, so that overflow wraps. The order of values counts: from 41, folding 1 and then 2
// gives 142782, but 2 and then 1 gives 142840.
std::int32_t Fold(std::int32_t hash, std::int32_t value) {
  return Narrow(static_cast<std::uint32_t>(hash) * 59U + static_cast<std::uint32_t>(value));
}

std::int32_t HashValue(const FieldType& type, const void* value) {
  switch (type.Kind) {
    case FieldKind::Int32:
    case FieldKind::Enum: return As<std::int32_t>(value);
    case FieldKind::Int64: {
      const auto bits = static_cast<std::uint64_t>(As<std::int64_t>(value));
      // Mixes the upper half in before it is cut off: 1 << 32 hashes to 1 instead of 0.
      return Narrow(bits ^ bits >> 32);
    }
    case FieldKind::Float: return HashNumber(As<float>(value));
    case FieldKind::Double: return HashNumber(As<double>(value));
    case FieldKind::Decimal: return Narrow(As<Decimal>(value).Hash());
    case FieldKind::Bool: return As<bool>(value) ? 1 : 0;
    case FieldKind::String: return HashText(As<String>(value));
    case FieldKind::DateTime: return Narrow(std::hash<std::int64_t>()(As<DateTime>(value).Ticks()));
    case FieldKind::Uuid: return HashText(As<Uuid>(value).ToString());
    case FieldKind::Record: return type.Record().Hash(value);
    // Files that differ only in name or content type hash alike; equal files still have equal
    // hashes.
    case FieldKind::File: return HashText(As<FileData>(value).Data);
    case FieldKind::TextMap: {
      std::int32_t hash = 41;
      for (const auto& [key, text] : As<TextMap>(value)) {
        hash = Fold(Fold(hash, HashText(key)), HashText(text));
      }
      return hash;
    }
    case FieldKind::Box:
    // Reads the element without asking whether there is one, so presence must be checked before,
    // as RecordInfo::Hash does for its fields.
    case FieldKind::Optional: return HashValue(*type.Element, type.Access->At(value, 0));
    case FieldKind::List: break;
  }
  std::int32_t hash = 41;
  for (std::size_t i = 0; i < type.Access->Count(value); ++i) {
    hash = Fold(hash, HashValue(*type.Element, type.Access->At(value, i)));
  }
  return hash;
}

// String and TextMap know themselves whether they are absent. Of the other kinds only those with
// Access can be; a plain number without it is present even at 0.
bool IsPresent(const FieldType& type, const void* value) {
  if (type.Kind == FieldKind::String) return As<String>(value).HasValue();
  if (type.Kind == FieldKind::TextMap) return As<TextMap>(value).HasValue();
  return !type.Access || type.Access->HasValue(value);
}

// An absent value gives an empty text, so its line ends after the colon. Lists and maps show only
// what they hold, not their elements.
std::string DumpValue(const FieldType& type, const void* value) {
  if (!IsPresent(type, value)) return {};
  switch (type.Kind) {
    case FieldKind::Int32: return std::to_string(As<std::int32_t>(value));
    case FieldKind::Int64: return std::to_string(As<std::int64_t>(value));
    case FieldKind::Float: return ShortestText(As<float>(value));
    case FieldKind::Double: return ShortestText(As<double>(value));
    case FieldKind::Decimal: return As<Decimal>(value).ToString();
    case FieldKind::Bool: return As<bool>(value) ? "True" : "False";
    case FieldKind::String: return As<String>(value).Str();
    case FieldKind::DateTime: return As<DateTime>(value).Format("yyyy/MM/dd HH:mm:ss");
    case FieldKind::Uuid: return As<Uuid>(value).ToString();
    case FieldKind::Enum: return type.Enum().NameOf(As<std::int32_t>(value));
    case FieldKind::Record: return type.Record().Dump(value);
    case FieldKind::File: return As<FileData>(value).FileName;
    case FieldKind::Box:
    case FieldKind::Optional: return DumpValue(*type.Element, type.Access->At(value, 0));
    case FieldKind::List:
      return "List of " + (type.Element->Kind == FieldKind::Record
                               ? std::string(type.Element->Record().Name())
                               : std::string("values"));
    case FieldKind::TextMap: return "Map of texts";
  }
  return {};
}

}  // namespace

// Keeps pointers to the caller's FieldInfo array, which must outlive this object. _writeOrder
// points into _fields, so it is filled only when _fields is complete, and _fields must not grow
// afterwards.
RecordInfo::RecordInfo(const char* name, std::span<const FieldInfo> fields,
                       std::size_t textsOffset)
    : _name(name), _textsOffset(textsOffset) {
  _fields.reserve(fields.size());
  for (const FieldInfo& field : fields) {
    // The size before push_back is the index of this field, so the bit must be set first.
    _required[_fields.size()] = field.Marks.IsRequired;
    _fields.push_back({&field, field.Marks.Key ? field.Marks.Key : LowerFirst(field.Name)});
  }
  const auto isEnum = [](const Field& field) {
    const FieldType& type = *field.Info->Type;
    return type.Kind == FieldKind::Enum ||
           (type.Kind == FieldKind::Optional && type.Element->Kind == FieldKind::Enum);
  };
  // Two passes keep the schema order within each group: a text A, an enumeration B, a number C and
  // an enumeration D are written as B, D, A, C.
  for (const bool enums : {true, false}) {
    for (const Field& field : _fields) {
      if (isEnum(field) == enums) _writeOrder.push_back(&field);
    }
  }
}

// Looks for the member's exact name, not its Key: "Limit" is found where "limit" is not.
const RecordInfo::Field* RecordInfo::Find(std::string_view name) const {
  for (const Field& field : _fields) {
    if (field.Info->Name == name) return &field;
  }
  return nullptr;
}

std::shared_ptr<TextArena>* RecordInfo::TextsIn(void* record) const {
  // Offset 0 stands for no arena, so the arena member can't be the first in its record.
  if (!_textsOffset) return nullptr;
  return reinterpret_cast<std::shared_ptr<TextArena>*>(static_cast<std::byte*>(record) +
                                                       _textsOffset);
}

bool RecordInfo::Equal(const void* a, const void* b) const {
  for (const Field& field : _fields) {
    if (!EqualValues(*field.Info->Type, field.In(a), field.In(b))) return false;
  }
  return true;
}

// Absent fields are mostly left out, so the same text in one or another of two optional fields can
// give the same hash. Equal must decide.
std::int32_t RecordInfo::Hash(const void* record) const {
  std::int32_t hash = 41;
  for (const Field& field : _fields) {
    const FieldType& type = *field.Info->Type;
    const void* value = field.In(record);
    if (IsPresent(type, value)) {
      hash = Fold(hash, HashValue(type, value));
    } else if (type.Kind == FieldKind::Optional && type.Element->Kind == FieldKind::Enum) {
      // An absent optional enumeration hashes like one that holds 0.
      hash = Fold(hash, 0);
    }
  }
  return hash;
}

std::string RecordInfo::Dump(const void* record) const {
  std::string text = std::string("class ") + _name + " {\n";
  for (const Field& field : _fields) {
    text += std::string("  ") + field.Info->Name + ": " +
            DumpValue(*field.Info->Type, field.In(record)) + "\n";
  }
  return text + "}\n";
}

std::string RecordInfo::MissingField(const void* record) const {
  for (const Field& field : _fields) {
    const FieldType& type = *field.Info->Type;
    // An Optional is passed over even when it is marked as required.
    if (!field.Info->Marks.IsRequired || type.Kind == FieldKind::Optional) continue;
    if (!IsPresent(type, field.In(record))) {
      return LowerFirst(field.Info->Name) + " is a required property for " + _name +
             " and cannot be null";
    }
  }
  return {};
}

}  // namespace Zorvan
