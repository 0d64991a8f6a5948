#pragma once

#include <bitset>
#include <cstddef>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/record/Field.h"

namespace Zorvan {

class TextArena;

// A record's fields, and the functions that all records share over them.
class RecordInfo {
 public:
  struct Field {
    const FieldInfo* Info;
    std::string Key;

    const void* In(const void* record) const {
      return static_cast<const std::byte*>(record) + Info->Offset;
    }
    void* In(void* record) const { return static_cast<std::byte*>(record) + Info->Offset; }
  };

  // A record that holds thousands of texts keeps their characters in one place: it has a member
  // std::shared_ptr<TextArena> behind its fields, and gives the member's offset here.
  RecordInfo(const char* name, std::span<const FieldInfo> fields, std::size_t textsOffset = 0);

  const char* Name() const { return _name; }
  const std::vector<Field>& Fields() const { return _fields; }
  // Enumerations are written first, the others behind them.
  const std::vector<const Field*>& WriteOrder() const { return _writeOrder; }
  // One bit a field, in their order.
  static constexpr std::size_t MaxFields = 256;
  const std::bitset<MaxFields>& Required() const { return _required; }
  const Field* Find(std::string_view name) const;
  // Where the record keeps the characters of its texts; null when each text has its own.
  std::shared_ptr<TextArena>* TextsIn(void* record) const;

  bool Equal(const void* a, const void* b) const;
  std::int32_t Hash(const void* record) const;
  std::string Dump(const void* record) const;
  // The message for the first required field that holds nothing; empty when all is there.
  std::string MissingField(const void* record) const;

 private:
  const char* _name;
  std::vector<Field> _fields;
  std::vector<const Field*> _writeOrder;
  std::bitset<MaxFields> _required;
  std::size_t _textsOffset;
};

template <class T>
concept IsRecord = requires { T::Info(); };

template <IsRecord T>
std::int32_t HashOf(const T& record) {
  return T::Info().Hash(&record);
}

// For people to read; it shows passwords and tokens, so it never goes into a log.
template <IsRecord T>
std::string Dump(const T& record) {
  return T::Info().Dump(&record);
}

}  // namespace Zorvan

#define ZORVAN_MEMBER_(type, name, ...) type name{};
#define ZORVAN_MEMBER(c, field) ZORVAN_MEMBER_ field
#define ZORVAN_FIELD_(type, name, ...) #name, &::Zorvan::FieldTypeOf<type>, offsetof(Self, name), {__VA_ARGS__}
#define ZORVAN_FIELD(c, field) {ZORVAN_FIELD_ field},

// Declares a record's fields, each as (type, Name, marks …), in schema order:
//   struct InformationListRequest {
//     RECORD(InformationListRequest, (int32_t, Limit, Required), (int32_t, Offset));
//   };
#define RECORD(name, ...)                                                                      \
  ZORVAN_EACH(ZORVAN_MEMBER, , __VA_ARGS__)                                                    \
  static const ::Zorvan::RecordInfo& Info() {                                                  \
    using Self = name;                                                                         \
    using namespace ::Zorvan;                                                                  \
    static constexpr FieldInfo fields[] = {ZORVAN_EACH(ZORVAN_FIELD, , __VA_ARGS__)};          \
    static const RecordInfo info(#name, fields);                                               \
    return info;                                                                               \
  }                                                                                            \
  friend bool operator==(const name& a, const name& b) { return Info().Equal(&a, &b); }        \
  static_assert(true)

#define EMPTY_RECORD(name)                                          \
  static const ::Zorvan::RecordInfo& Info() {                       \
    static const ::Zorvan::RecordInfo info(#name, {});              \
    return info;                                                    \
  }                                                                 \
  friend bool operator==(const name&, const name&) { return true; } \
  static_assert(true)
