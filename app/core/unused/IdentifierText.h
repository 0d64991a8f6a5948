#pragma once

#include <string>
#include <string_view>

namespace Zorvan::StringExtensions {

// "MAX_VALUE" becomes "MaxValue". Only Latin letters of identifiers have a case here.
inline std::string ToTitleCase(std::string_view identifier) {
  const auto isLetter = [](char c) { return (c | 0x20) >= 'a' && (c | 0x20) <= 'z'; };
  std::string title;
  bool isInWord = false;
  for (const char c : identifier) {
    if (isLetter(c)) {
      title += static_cast<char>(isInWord ? c | 0x20 : c & ~0x20);
      isInWord = true;
      continue;
    }
    // Digits and apostrophes neither begin nor end a word; the bytes of other alphabets are letters.
    if (c & 0x80)
      isInWord = true;
    else if (c != '\'' && !(c >= '0' && c <= '9'))
      isInWord = false;
    if (c != '_') title += c;
  }
  return title;
}

inline std::string_view TrimSuffix(std::string_view text, std::string_view suffix) {
  if (text.ends_with(suffix)) text.remove_suffix(suffix.size());
  return text;
}

}  // namespace Zorvan::StringExtensions
