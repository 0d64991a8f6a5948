#include "app/text/LocalizedTextList.h"

#include "app/core/util/StringExtensions.h"
#include "app/text/LocalizeUtil.h"

namespace Zorvan {

// The master data has the last word, and says nothing before it has come.
static std::string Resolve(const char* key, const char* japanese, const char* english,
                           std::initializer_list<TextValue> values) {
  std::string text =
      LocalizeUtil::GetTextByMasterData(key, LocalizeUtil::GetLocalizeText(japanese, english));
  return values.size() == 0 ? text : StringExtensions::Format(text, values);
}

namespace LocalizedTextList {

#define TEXT(member, key, japanese, english)                    \
  std::string member(std::initializer_list<TextValue> values) { \
    return Resolve(key, japanese, english, values);             \
  }
#include "app/text/TextList.inc"
#undef TEXT

}  // namespace LocalizedTextList

}  // namespace Zorvan
