#pragma once

#include <string_view>

#include "engine/device/DeviceInfo.h"

namespace Zorvan {

struct KnownLanguage {
  SystemLanguage Code;
  std::string_view Locale;
  const char* Name;
};

// Those that the app speaks, in the order in which it offers them.
inline constexpr KnownLanguage Languages[] = {
    {SystemLanguage::Japanese, "ja", "日本語"},
    {SystemLanguage::English, "en", "English"},
};

// English stands in for all others.
constexpr const KnownLanguage& LanguageOf(SystemLanguage code) {
  for (const KnownLanguage& known : Languages) {
    if (known.Code == code) return known;
  }
  return LanguageOf(SystemLanguage::English);
}

}  // namespace Zorvan
