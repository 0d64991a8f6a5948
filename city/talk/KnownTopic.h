#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// A row of what an NPC knows: a question as people ask it, and the answer. Rows without an answer
// are other ways to ask the question above them. How both sound stands beside them in kana, with
// blanks to breathe; English needs it only for names. Answers without a question are what the NPC
// says when it doesn't know.
struct KnownTopic {
  RECORD(KnownTopic, (String, Question), (String, Spoken), (String, Answer), (String, Read));
};

}  // namespace Zorvan
