#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// Something that people may say. The reading tells how it sounds where the text doesn't: Japanese
// in kana as spoken (は as わ), with blanks where one may pause. A name in an English sentence may
// be in kana too.
struct Sentence {
  RECORD(Sentence, (String, Text, Required), (String, Reading));
};

}  // namespace Zorvan
