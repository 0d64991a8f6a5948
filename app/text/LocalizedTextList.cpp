#include "app/text/LocalizedTextList.h"

#include "app/core/util/StringExtensions.h"
#include "app/masterdata/Localized.h"
#include "app/text/LocalizeUtil.h"

namespace Zorvan {

// The master data has the last word, and says nothing before it has come.
static std::string Resolve(const char* key, const char* japanese, const char* english,
                           std::initializer_list<TextValue> values) {
  const bool isEnglish = *english && !IsJapaneseChosen();
  std::string text = LocalizeUtil::GetTextByMasterData(key, isEnglish ? english : japanese);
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
