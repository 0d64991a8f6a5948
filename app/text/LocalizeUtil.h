#pragma once

#include <string>
#include <string_view>

namespace Zorvan {

namespace LocalizeUtil {

// The text of a key: from the basic texts, else from the string table, else the default. A row
// whose text is empty counts.
std::string GetTextByMasterData(std::string_view key, std::string_view defaultText);
// The column of the user's language; the Japanese one where the English one is missing or empty.
std::string GetLocalizeText(std::string_view japanese, std::string_view english);

}  // namespace LocalizeUtil

// A text that is named now and looked up whenever it is read.
struct LocalizeString {
  std::string Key;
  std::string DefaultValue;

  std::string Value() const { return LocalizeUtil::GetTextByMasterData(Key, DefaultValue); }
};

}  // namespace Zorvan
