#include "app/text/LocalizedTextList.h"

#include "app/core/util/StringExtensions.h"
#include "app/text/LocalizeUtil.h"

namespace Zorvan {

static std::string Resolve(const char* key, const char* defaultText,
                           std::initializer_list<TextValue> values) {
  std::string text = LocalizeUtil::GetTextByMasterData(key, defaultText);
  return values.size() == 0 ? text : StringExtensions::Format(text, values);
}

#define TEXT(member, key, japanese, english)                                     \
  std::string LocalizedTextList::member(std::initializer_list<TextValue> values) { \
    return Resolve(key, japanese, values);                                       \
  }
#include "app/text/TextList.inc"
#undef TEXT

}  // namespace Zorvan
