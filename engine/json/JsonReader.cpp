/*
 * Fills a record from JSON, guided by its RecordInfo instead of code for each type. ReadJson
 * parses a copy of the text and starts a Reader, which goes down through Record, Fields, Element
 * and Value and comes back to them for nested records, lists and boxes. The parser moves forward
 * through the text, so values are read in the order in which they stand. The Reader carries the
 * text arena of the current record and one count of unfolded memory for the whole text.
 */
#include <simdjson.h>

#include <bitset>
#include <charconv>
#include <limits>

#include "engine/core/UnfoldedBytes.h"
#include "engine/json/Json.h"
#include "engine/json/TextArena.h"
#include "engine/text/Ascii.h"

namespace Zorvan {

namespace {

using simdjson::ondemand::json_type;
using SourceValue = simdjson::ondemand::value;
using SourceObject = simdjson::ondemand::object;

// A raw token reaches up to the next one and so may end in blanks. The cast keeps bytes from 0x80
// up from counting as negative and being cut off.
std::string_view Trimmed(std::string_view token) {
  while (!token.empty() && static_cast<unsigned char>(token.back()) <= ' ') token.remove_suffix(1);
  return token;
}

// What the system keeps for each piece of memory.
constexpr std::size_t PieceBytes = 32;

// Nothing but a record is larger than a piece.
std::size_t SizeOf(const FieldType& type) {
  // An upper estimate, not sizeof: a record whose last field is an Int32 at offset 40 counts as 40
  // + 32 = 72.
  if (type.Kind != FieldKind::Record) return PieceBytes;
  const std::vector<RecordInfo::Field>& fields = type.Record().Fields();
  // The recursion follows only records held by value, as a box or list counts as one piece.
  return fields.empty() ? 1 : fields.back().Info->Offset + SizeOf(*fields.back().Info->Type);
}

// Serves a single text. After an exception it is not used again, so _texts need not be restored
// then.
class Reader {
 public:
  explicit Reader(const std::shared_ptr<simdjson::padded_string>& source)
      : _source(source), _end(source->data() + source->size()) {}

  void Record(SourceObject object, const RecordInfo& info, void* record) {
    // A record without a place for texts leaves _texts alone, so its strings go where those of the
    // record around it go.
    std::shared_ptr<TextArena>* texts = info.TextsIn(record);
    if (!texts) return Fields(object, info, record);
    *texts = std::make_shared<TextArena>();
    (*texts)->Keep(_source);
    // The outer arena comes back afterwards, or the outer record's remaining strings would land in
    // the inner one's.
    TextArena* const outer = std::exchange(_texts, texts->get());
    Fields(object, info, record);
    _texts = outer;
  }

 private:
  void Fields(SourceObject object, const RecordInfo& info, void* record) {
    // Counted by position in Fields(), while Match searches in write order; the pointer difference
    // below leads from one to the other.
    std::bitset<RecordInfo::MaxFields> seen;
    std::size_t expected = 0;
    for (auto member : object) {
      const RecordInfo::Field* field = Match(info, member, expected);
      if (!field) continue;
      // Set before the value is read, so a required key sent with null is not missing.
      seen.set(field - info.Fields().data());
      try {
        Element(member.value(), *field->Info->Type, field->In(record));
      } catch (const JsonError& error) {
        // Each level puts its own name in front, which gives a path such as "City.Mayor:
        // Person.Age: not a number".
        throw JsonError(std::string(info.Name()) + "." + field->Info->Name + ": " + error.what());
      }
    }
    const auto missing = info.Required() & ~seen;
    if (missing.any()) {
      // _Find_first is an extension of libstdc++; it gives the lowest missing field, and only that
      // one is named.
      throw JsonError("required key \"" + info.Fields()[missing._Find_first()].Key +
                      "\" not found for " + info.Name());
    }
    // Unseen fields of other kinds, such as Float or Bool, keep what the record was built with.
    if (seen.count() < info.Fields().size()) ClearUnseen(info, seen, record);
  }

  // Some records are built with numbers that say nothing of what was sent.
  static void ClearUnseen(const RecordInfo& info, const std::bitset<RecordInfo::MaxFields>& seen,
                          void* record) {
    for (std::size_t i = 0; i < info.Fields().size(); ++i) {
      if (seen[i]) continue;
      const RecordInfo::Field& field = info.Fields()[i];
      const FieldType& type = *field.Info->Type;
      if (type.Kind == FieldKind::Int32) As<std::int32_t>(field.In(record)) = 0;
      if (type.Kind == FieldKind::Int64) As<std::int64_t>(field.In(record)) = 0;
      if (type.Kind == FieldKind::Optional) Clear(type, field.In(record));
    }
  }

  // Keys mostly come in the order in which records are written, so the next one is tried first.
  template <class TMember>
  const RecordInfo::Field* Match(const RecordInfo& info, TMember& member, std::size_t& expected) {
    const auto& order = info.WriteOrder();
    if (expected < order.size()) {
      const std::string& next = order[expected]->Key;
      const char* raw = member.key().value().raw();
      // The length is tested first, so that neither read passes the end of the text. The quote
      // makes sure that the key ends here: "Id" must not match "IdCard". A key written with
      // escapes fails here and is found below.
      if (static_cast<std::size_t>(_end - raw) > next.size() && raw[next.size()] == '"' &&
          std::memcmp(raw, next.data(), next.size()) == 0) {
        return order[expected++];
      }
    }
    const std::string_view key = member.unescaped_key().value();
    for (std::size_t i = 0; i < order.size(); ++i) {
      if (order[i]->Key == key) {
        // Goes on behind the match, so that one left-out key costs one search: with Id, Name, Age
        // and no Name sent, Age is found at 2 and expected becomes 3.
        expected = i + 1;
        return order[i];
      }
    }
    // Case is ignored only when no key fits exactly, so two keys that differ in case alone stay
    // apart.
    for (const RecordInfo::Field* field : order) {
      if (Ascii::IsSame(field->Key, key)) return field;
    }
    return nullptr;
  }

  void Element(simdjson::simdjson_result<SourceValue>&& json, const FieldType& type, void* target) {
    // The error must be ruled out first, as value_unsafe doesn't check for it.
    if (json.error()) throw simdjson::simdjson_error(json.error());
    // By reference: a value that was just written is slow to copy.
    SourceValue&& value = std::move(json).value_unsafe();
    Value(value, type, target);
  }

  void Value(SourceValue& json, const FieldType& type, void* target) {
    const std::string_view token = json.raw_json_token();
    if (token.starts_with('n')) {
      // The first letter alone would let "nul" or "nothing" pass as null.
      if (Trimmed(token) != "null") throw JsonError("not a value");
      if (!type.CanBeAbsent()) throw JsonError("null for a value that can't be absent");
      Clear(type, target);
      return;
    }
    switch (type.Kind) {
      case FieldKind::Int32: As<std::int32_t>(target) = Integer<std::int32_t>(json); break;
      case FieldKind::Int64: As<std::int64_t>(target) = Integer<std::int64_t>(json); break;
      case FieldKind::Float: As<float>(target) = Number<float>(json); break;
      case FieldKind::Double: As<double>(target) = Number<double>(json); break;
      case FieldKind::Bool: As<bool>(target) = json.get_bool().value(); break;
      case FieldKind::String: As<String>(target) = Text(json); break;
      case FieldKind::Decimal: {
        // Parsed from the digits as written, without a detour through double, which can't hold 0.1
        // exactly.
        const auto value = Decimal::Parse(NumberToken(json));
        if (!value) throw JsonError("number out of range");
        As<Decimal>(target) = *value;
        break;
      }
      case FieldKind::DateTime: {
        const auto value = DateTime::ParseIso(json.get_string().value());
        if (!value) throw JsonError("not a date");
        As<DateTime>(target) = *value;
        break;
      }
      case FieldKind::Uuid: {
        const auto value = Uuid::Parse(json.get_string().value());
        if (!value) throw JsonError("not a UUID");
        As<Uuid>(target) = *value;
        break;
      }
      case FieldKind::Enum: As<std::int32_t>(target) = Enum(json, type.Enum()); break;
      case FieldKind::Record: Record(json.get_object().value(), type.Record(), target); break;
      case FieldKind::Box:
        // A box is a piece of memory of its own and is counted; an optional goes straight to its
        // element.
        _unfolded.Take(1, SizeOf(*type.Element) + PieceBytes);
        [[fallthrough]];
      case FieldKind::Optional: Value(json, *type.Element, type.Access->Add(target)); break;
      case FieldKind::List: List(json.get_array().value(), type, target); break;
      case FieldKind::File: throw JsonError("a file can't travel in JSON");
      case FieldKind::TextMap: {
        auto& map = As<TextMap>(target);
        map.Reset();
        map.Edit();
        for (auto member : json.get_object()) {
          // The key has to be taken before the value, as the parser doesn't go back.
          std::string key(member.unescaped_key().value());
          std::string text(member.value().get_string().value());
          // The list has grown by doubling.
          _unfolded.Take(1, 2 * sizeof(TextMap::value_type) + key.size() + text.size());
          map.Add({std::move(key), std::move(text)});
        }
        break;
      }
    }
  }

  void List(simdjson::ondemand::array array, const FieldType& type, void* target) {
    // Elements that the record was built with must not stay in front of those that were sent.
    type.Access->Reset(target);
    // Counting walks through the array once more, but lets the memory be counted before Open makes
    // room: 1000 integers count as 1000 times 32 bytes.
    const std::size_t count = array.count_elements().value();
    _unfolded.Take(count, SizeOf(*type.Element));
    type.Access->Open(target, count);
    for (auto element : array) {
      Element(std::move(element), *type.Element, type.Access->Add(target));
    }
  }

  static void Clear(const FieldType& type, void* target) {
    if (type.Kind == FieldKind::String) {
      As<String>(target) = nullptr;
    } else if (type.Kind == FieldKind::TextMap) {
      As<TextMap>(target).Reset();
    } else {
      // Only for types that have Access. Callers see to it by asking CanBeAbsent or by passing an
      // Optional.
      type.Access->Reset(target);
    }
  }

  static std::string_view NumberToken(SourceValue& json) {
    // Refuses numbers in quotes. The type follows from the first character, so the callers still
    // have to check the rest.
    if (json.type().value() != json_type::number) throw JsonError("not a number");
    return Trimmed(json.raw_json_token());
  }

  template <class T>
  static T Number(SourceValue& json) {
    const std::string_view token = NumberToken(json);
    T value{};
    const auto [end, error] = std::from_chars(token.data(), token.data() + token.size(), value);
    // The number must fill the whole token, so "1.5x" is refused.
    if (error == std::errc::invalid_argument || end != token.data() + token.size()) {
      throw JsonError("not a number");
    }
    return value;
  }

  // Most integers are a few digits, which need none of what numbers can be.
  template <class T>
  static bool ShortInteger(std::string_view token, T& value) {
    std::size_t i = 0;
    value = 0;
    // Nine digits are at most 999999999, which fits in 32 bits, so the sum can't overflow.
    for (; i < 9 && i < token.size() && token[i] >= '0' && token[i] <= '9'; ++i) {
      value = value * 10 + (token[i] - '0');
    }
    // Signs, fractions, leading zeros as in "07" and a tenth digit all give false and leave the
    // token to the full parser.
    return i > 0 && (i == token.size() || token[i] <= ' ') && (token[0] != '0' || i == 1);
  }

  // Whole numbers may be written with a fraction of zeros.
  template <class T>
  static T Integer(SourceValue& json) {
    const std::string_view token = json.raw_json_token();
    if (T small; ShortInteger(token, small)) return small;
    std::int64_t value;
    if (json.get_int64().get(value) != simdjson::SUCCESS) {
      const auto decimal = Decimal::Parse(NumberToken(json));
      // "3.0" survives the way to an integer and back, while "3.5" comes back as 3 and is refused.
      if (!decimal || Decimal(decimal->ToInt64()) != *decimal) throw JsonError("not an integer");
      value = decimal->ToInt64();
    }
    // Matters for Int32: 3000000000 fits the 64-bit value but not the target.
    if (value < std::numeric_limits<T>::min() || value > std::numeric_limits<T>::max()) {
      throw JsonError("integer out of range");
    }
    return static_cast<T>(value);
  }

  static std::int32_t Enum(SourceValue& json, const EnumInfo& info) {
    // A number is taken as it is, without a look at the names in info.
    if (json.type().value() == json_type::number) return Integer<std::int32_t>(json);
    std::int32_t value = 0;
    const std::string_view text = json.get_string().value();
    if (!info.Read(text, value)) {
      throw JsonError("\"" + std::string(text) + "\" is no " + info.Name);
    }
    return value;
  }

  // Where texts are kept together, one without escapes stays where it was received.
  String Text(SourceValue& json) {
    if (!_texts) {
      const std::string_view text = json.get_string().value();
      // Without an arena the string has its own copy, which counts as one more piece.
      _unfolded.Take(1, text.size() + PieceBytes);
      return String(text);
    }
    std::string_view token = Trimmed(json.raw_json_token());
    if (token.size() < 2 || token.front() != '"') throw JsonError("not a text");
    token = token.substr(1, token.size() - 2);
    // Borrowed text points into _source, which the arena was given to keep, so it must not outlive
    // that arena.
    if (token.find('\\') == token.npos) return String::Borrow(token);
    // Unescaped text lies in the parser's buffer, which ends with ReadJson, so it goes through the
    // arena first.
    return String::Borrow(_texts->Add(json.get_string().value()));
  }

  template <class T>
  static T& As(void* target) {
    // Nothing checks the cast: T has to be the type that the field's Kind stands for.
    return *static_cast<T*>(target);
  }

  std::shared_ptr<simdjson::padded_string> _source;
  const char* _end;
  // Null until a record with a place for texts is read.
  TextArena* _texts = nullptr;
  UnfoldedBytes _unfolded;
};

}  // namespace

void ReadJson(std::string_view json, const RecordInfo& info, void* record) {
  // A failure leaves the fields read so far in the record.
  try {
    // Its own length doesn't count: a large city's tables take 50 MB, and unfold to little more.
    const auto source = std::make_shared<simdjson::padded_string>(json);
    simdjson::ondemand::parser parser;
    simdjson::ondemand::document document = parser.iterate(*source);
    Reader(source).Record(document.get_object().value(), info, record);
    const char* rest;
    // Success means that something still follows the object, as in "{} x"; at the end of the text
    // this gives an error.
    if (document.current_location().get(rest) == simdjson::SUCCESS) {
      throw JsonError("text behind the end");
    }
  } catch (const simdjson::simdjson_error& error) {
    throw JsonError(error.what());
  } catch (const std::length_error& error) {
    throw JsonError(error.what());
  }
}

}  // namespace Zorvan
