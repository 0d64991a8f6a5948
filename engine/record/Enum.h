#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "engine/record/Macros.h"

namespace Zorvan {

struct EnumMember {
  const char* Name;
  std::int32_t Value;
  const char* WireText = nullptr;
};

enum class EnumForm : std::uint8_t { Number, Text, ResponseCode };

// What is known of an enumeration at run time. A value need not be one of the members.
struct EnumInfo {
  const char* Name;
  EnumForm Form;
  std::uint32_t Id;
  std::span<const EnumMember> Members;

  const EnumMember* Find(std::int32_t value) const;
  const EnumMember* FindName(std::string_view name) const;
  // Member name, or the number where no member has the value.
  std::string NameOf(std::int32_t value) const;
  // What travels in JSON and forms for a member of a text enumeration.
  std::string WireTextOf(std::int32_t value) const;
  // Reads a wire text, a member name or a number.
  bool Read(std::string_view text, std::int32_t& value) const;
};

template <class E>
std::string NameOf(E value) {
  return InfoOf(value).NameOf(static_cast<std::int32_t>(value));
}

}  // namespace Zorvan

#define ZORVAN_ENUM_VALUE_(name, value, ...) name = value,
#define ZORVAN_ENUM_VALUE(c, member) ZORVAN_ENUM_VALUE_ member
#define ZORVAN_ENUM_ROW_(name, ...) {#name, __VA_ARGS__},
#define ZORVAN_ENUM_ROW(c, member) ZORVAN_ENUM_ROW_ member
#define ZORVAN_ENUM(name, form, id, ...)                                                   \
  enum class name : std::int32_t { ZORVAN_EACH(ZORVAN_ENUM_VALUE, , __VA_ARGS__) };        \
  inline const ::Zorvan::EnumInfo& InfoOf(name) {                                          \
    static constexpr ::Zorvan::EnumMember members[] = {                                    \
        ZORVAN_EACH(ZORVAN_ENUM_ROW, , __VA_ARGS__)};                                      \
    static constexpr ::Zorvan::EnumInfo info{#name, ::Zorvan::EnumForm::form, id, members}; \
    return info;                                                                           \
  }

// Each member is (Name, value) or (Name, value, "wire text"); a text enumeration without wire texts
// travels by its member names, a response code by its number as text.
#define NUMBER_ENUM(name, ...) ZORVAN_ENUM(name, Number, 0, __VA_ARGS__)
#define TEXT_ENUM(name, ...) ZORVAN_ENUM(name, Text, 0, __VA_ARGS__)
#define RESPONSE_CODE(name, id, ...) ZORVAN_ENUM(name, ResponseCode, id, __VA_ARGS__)
