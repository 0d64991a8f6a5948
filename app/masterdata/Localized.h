#pragma once

#include "engine/record/String.h"

namespace Zorvan {

// A row's text in the user's language: the English column, unless the language is Japanese or the
// column is empty.
const String& Localized(const String& japanese, const String& english);
bool IsJapaneseChosen();

}  // namespace Zorvan
