#pragma once

#include <utility>

#include "engine/record/String.h"

namespace Zorvan {

// A row's text in the user's language: the English column, unless the language is Japanese or the
// column is empty.
const String& Localized(const String& japanese, const String& english);
bool IsJapaneseChosen();

// What else differs between the languages, such as a place on the screen or the order of a date.
template <class T>
T Localized(T japanese, T english) {
  return IsJapaneseChosen() ? std::move(japanese) : std::move(english);
}

}  // namespace Zorvan
