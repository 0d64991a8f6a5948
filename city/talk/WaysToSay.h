#pragma once

#include "city/speech/Sentence.h"

namespace Zorvan {

// The sentences, and after them the same ones as people say them too: "カラオケはどこ" for
// "カラオケはどこですか", or "I want to sing" for "Where can I sing?". Each keeps its text.
List<Sentence> WithWaysToSay(List<Sentence> sentences);

}  // namespace Zorvan
