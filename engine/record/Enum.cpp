/*
 * Translates between the values of an enumeration, its member names and its wire texts by
 * searching the member table from the front, so the first of several matches wins.
 */
#include "engine/record/Enum.h"

#include <charconv>

namespace Zorvan {

const EnumMember* EnumInfo::Find(std::int32_t value) const {
  for (const EnumMember& member : Members) {
    if (member.Value == value) return &member;
  }
  return nullptr;
}

const EnumMember* EnumInfo::FindName(std::string_view name) const {
  for (const EnumMember& member : Members) {
    if (member.Name == name) return &member;
  }
  return nullptr;
}

std::string EnumInfo::NameOf(std::int32_t value) const {
  const EnumMember* member = Find(value);
  return member ? member->Name : std::to_string(value);
}

std::string EnumInfo::WireTextOf(std::int32_t value) const {
  const EnumMember* member = Find(value);
  // A wire text goes before everything else; a value without a member travels as its number.
  if (member && member->WireText) return member->WireText;
  return member && Form == EnumForm::Text ? member->Name : std::to_string(value);
}

bool EnumInfo::Read(std::string_view text, std::int32_t& value) const {
  // All wire texts are tried before any name, in case one member's wire text is another's name.
  for (const EnumMember& member : Members) {
    if (member.WireText && member.WireText == text) {
      value = member.Value;
      return true;
    }
  }
  if (const EnumMember* member = FindName(text)) {
    value = member->Value;
    return true;
  }
  // The number must fill the whole text. The value counts only if this returns true: "12x" fails
  // but leaves 12 there.
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
  return error == std::errc() && end == text.data() + text.size();
}

}  // namespace Zorvan
