/*
 * Replaces what a regular expression matches in UTF-8 text, using ICU: everything is converted to
 * its UTF-16 strings and the result back.
 */
#include <unicode/regex.h>

#include "app/core/util/StringExtensions.h"

namespace Zorvan {

// By characters, which the standard library's expressions can't do on UTF-8.
std::string StringExtensions::ReplaceRegex(std::string_view text, const std::string& pattern,
                                           const std::string& replacement, bool ignoresCase) {
  using icu::UnicodeString;
  UErrorCode status = U_ZERO_ERROR;
  // Needs a name of its own, as the matcher keeps a reference to its input and not a copy.
  const UnicodeString input = UnicodeString::fromUTF8(std::string(text));
  icu::RegexMatcher matcher(UnicodeString::fromUTF8(pattern), input,
                            ignoresCase ? UREGEX_CASE_INSENSITIVE : 0, status);
  std::string result;
  matcher.replaceAll(UnicodeString::fromUTF8(replacement), status).toUTF8String(result);
  // ICU functions do nothing once the status holds a failure, so one check after the last call is
  // enough.
  if (U_FAILURE(status)) throw std::invalid_argument("a faulty regular expression: " + pattern);
  return result;
}

}  // namespace Zorvan
