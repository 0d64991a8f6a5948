#pragma once

#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <vector>

#include "city/speech/Sentence.h"
#include "city/speech/SpeakerVoice.h"
#include "city/talk/KnownTopic.h"
#include "engine/store/Database.h"

namespace Zorvan {

// All that somebody of the city can be asked. A question that is none of theirs is answered only if
// the answer has every main word of it: rather none than a wrong one.
class Knowledge {
 public:
  Knowledge(const List<KnownTopic>& topics, SpeakerVoice voice);

  const SpeakerVoice Voice;
  // What the city understands when it is said.
  const List<Sentence>& Questions() const { return _questions; }
  // The place of an answer in the language of the question: what is known of it, or an honest word.
  int AnswerTo(std::string_view question) const;
  // None for a place without an answer. The reading tells how it sounds.
  const Sentence* Answer(int place) const;

 private:
  struct Known {
    Sentence Answer;
    // All ways to ask for it, and the answer, plainly.
    std::string Text;
    bool IsJapanese = false;
  };

  int HonestWordFor(std::string_view question) const;

  List<Sentence> _questions;
  std::vector<Known> _answers;
  // By each question, written plainly.
  std::map<std::string, int, std::less<>> _places;
  std::vector<int> _honestWords;
  // Of one column; a row has the number of its answer.
  mutable Database _index{""};
  mutable std::mutex _mutex;
};

}  // namespace Zorvan
