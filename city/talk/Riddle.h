#pragma once

#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "city/talk/Knowledge.h"

namespace Zorvan {

TEXT_ENUM(EnumRiddleTopic, (FACT, 0), (HINT, 1), (SOLUTION, 2));

// A row of what the host of a riddle knows, as a KnownTopic has it. Hints need no question, and stand
// in the order in which they get warmer.
struct RiddleTopic {
  RECORD(RiddleTopic, (String, Question), (String, Spoken), (String, Answer), (String, Read),
         (EnumRiddleTopic, About));
};

// Words one of which must be in a solution, with the others of the riddle; and the host's voice.
struct RiddleWords {
  RECORD(RiddleWords, (int32_t, Id, Required), (List<String>, Words, Required),
         (String, Voice, Required), (int32_t, Speaker));
};

// A riddle that is solved by asking.
class Riddle {
 public:
  Riddle(const List<RiddleTopic>& topics, std::vector<std::vector<std::string>> solution,
         SpeakerVoice voice);

  const SpeakerVoice Voice;
  // What the city understands when it is said.
  const List<Sentence>& Questions() const { return _questions; }

  struct Reply {
    Sentence Says;
    bool IsSolved = false;
  };
  // In the language of the question. Whoever asks for something that the host doesn't know gets a
  // hint, by how much of the day's questions is used up, from 0 to 1.
  Reply Answer(std::string_view question, float used) const;

 private:
  bool IsSolution(std::string_view question) const;

  List<Sentence> _questions;
  std::vector<std::vector<std::string>> _solution;
  Knowledge _facts;
  // The questions that want a hint, written plainly.
  std::set<std::string> _callsForHelp;
  // In Japanese, then in English.
  std::vector<Sentence> _hints[2], _praise[2];
};

}  // namespace Zorvan
