#pragma once

#include <string>

#include "engine/record/String.h"

namespace Zorvan {

struct Call;

// What the signed-in account reads; Japanese unless it has chosen English.
bool ReadsEnglish(Call& call);
// "ja" or "en" for whoever opens a page of the city's; empty when their browser does not say.
std::string BrowserLanguage(const Call& call);
// The text in that language, or the Japanese one where there is no other.
String InLanguage(bool isEnglish, const String& japanese, const String& english);

}  // namespace Zorvan
