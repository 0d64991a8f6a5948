#pragma once

#include <initializer_list>
#include <string>

#include "app/core/util/TextValue.h"

namespace Zorvan {

// Every fixed text of the app, in the user's language. Each call looks it up again, so that it
// follows the master data and the language. Where a text has places for values, hand them over:
//   _titleText->SetText(Texts::CloseText());
//   _dayText->SetText(Texts::DayText({5}));
class LocalizedTextList {
 public:
#define TEXT(member, key, japanese, english) \
  static std::string member(std::initializer_list<TextValue> values = {});
#include "app/text/TextList.inc"
#undef TEXT
};

using Texts = LocalizedTextList;

}  // namespace Zorvan
