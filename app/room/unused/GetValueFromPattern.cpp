/*
 * Searches a text with an ICU regular expression and returns the first group as UTF-8, or nothing
 * without a match or a group.
 */
#include "app/room/unused/GetValueFromPattern.h"

#include <unicode/regex.h>

#include <stdexcept>

namespace Zorvan {

std::optional<std::string> MyRoomPublicInviteUtility::GetValueFromPattern(
    const std::string& input, const std::string& pattern) {
  using icu::UnicodeString;
  UErrorCode status = U_ZERO_ERROR;
  // The matcher refers to this text without copying it, so the text must outlive it.
  const UnicodeString text = UnicodeString::fromUTF8(input);
  icu::RegexMatcher matcher(UnicodeString::fromUTF8(pattern), text, 0, status);
  std::optional<std::string> value;
  if (matcher.find(status) && matcher.groupCount() > 0)
    matcher.group(1, status).toUTF8String(value.emplace());
  if (U_FAILURE(status)) throw std::invalid_argument("a faulty regular expression: " + pattern);
  return value;
}

}  // namespace Zorvan
