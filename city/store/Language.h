#pragma once

#include "engine/record/String.h"

namespace Zorvan {

struct Call;

// What the signed-in account reads; Japanese unless it has chosen English.
bool ReadsEnglish(Call& call);
// The text in that language, or the Japanese one where there is no other.
String InLanguage(bool isEnglish, const String& japanese, const String& english);

}  // namespace Zorvan
