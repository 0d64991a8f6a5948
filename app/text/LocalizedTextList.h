#pragma once

#include <initializer_list>
#include <string>

#include "app/core/util/TextValue.h"

// What a line of a list declares.
#define DECLARE_TEXT(member, key, japanese, english) \
  std::string member(std::initializer_list<TextValue> values = {});

// Every fixed text of the app, in the user's language. Each call looks it up again, so that it
// follows the master data and the language. Where a text has places for values, hand them over:
//   _titleText->SetText(Texts::CloseText());
//   _dayText->SetText(Texts::DayText({5}));
// Here are those that several features use; each feature declares its own in a header beside its
// list, such as app/karaoke/KaraokeTexts.h.
namespace Zorvan::LocalizedTextList {

#define TEXT DECLARE_TEXT
#include "app/text/CommonTexts.inc"
#undef TEXT

}  // namespace Zorvan::LocalizedTextList

namespace Zorvan {

namespace Texts = LocalizedTextList;

}  // namespace Zorvan
