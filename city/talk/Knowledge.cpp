/*
 * Finds an answer in three steps: by the same question written plainly, by a full-text search over
 * pairs of letters, and at last by an honest word in the language of the question. The constructor
 * fills all the tables, which are only read afterwards; places in _answers tie them together. The
 * search merely proposes candidates, and the main words of the question decide whether one will
 * do.
 */
#include "city/talk/Knowledge.h"

#include <algorithm>
#include <cctype>

#include "city/talk/MainWords.h"
#include "city/talk/WaysToSay.h"

namespace Zorvan {

namespace {

// Any of the pairs; the more of them, and the rarer, the better.
std::string QueryFor(std::string_view question) {
  std::string query = CharacterPairs(question);
  if (query.empty()) return query;
  // "hill" becomes "hi" OR "il" OR "ll", each in quotes, so that FTS5 reads a pair as text and not
  // as syntax.
  std::string quoted = "\"";
  for (const char letter : query)
    quoted += letter == ' ' ? std::string("\" OR \"") : std::string(1, letter);
  return quoted + "\"";
}

// "Hi" is no hill. Longer English words may go on: "paint" is in "painted".
bool Mentions(std::string_view text, std::string_view word) {
  const auto isLetter = [&](std::size_t at) {
    return at < text.size() && std::isalnum(static_cast<unsigned char>(text[at]));
  };
  // Japanese has no blanks between words, so there any position will do. The word must not be
  // empty.
  const bool isEnglish = std::isalnum(static_cast<unsigned char>(word.front()));
  for (std::size_t at = text.find(word); at != text.npos; at = text.find(word, at + 1)) {
    const bool isWhole = word.size() > 3 || !isLetter(at + word.size());
    // At the start of the text, at - 1 wraps round to the largest number, which isLetter takes for
    // no letter.
    if (!isEnglish || (!isLetter(at - 1) && isWhole)) return true;
  }
  return false;
}

}  // namespace

Knowledge::Knowledge(const List<KnownTopic>& topics, SpeakerVoice voice) : Voice(std::move(voice)) {
  for (const KnownTopic& topic : topics) {
    if (!topic.Answer.IsEmpty()) {
      const Sentence answer{topic.Answer, topic.Read};
      _answers.push_back({answer, Plainly(topic.Answer.Str()), IsJapanese(topic.Answer.Str())});
      if (topic.Question.IsEmpty()) _honestWords.push_back(static_cast<int>(_answers.size()) - 1);
    }
    // Rows before the first answer have nothing to belong to and are dropped.
    if (topic.Question.IsEmpty() || _answers.empty()) continue;
    _questions.Add({topic.Question, topic.Spoken});
    // Where two rows ask the same, the first keeps the question.
    _places.try_emplace(Plainly(topic.Question.Str()), static_cast<int>(_answers.size()) - 1);
    _answers.back().Text += " " + Plainly(topic.Question.Str());
  }
  _questions = WithWaysToSay(std::move(_questions));
  // The marks of voiced letters matter, so the tokeniser must leave whatever is not ASCII alone.
  _index.Script("CREATE VIRTUAL TABLE known USING fts5(pairs, tokenize = 'ascii')");
  for (int i = 0; i < std::ssize(_answers); ++i) {
    // Else the search could offer an honest word as knowledge.
    if (std::ranges::find(_honestWords, i) != _honestWords.end()) continue;
    // Row numbers are places plus one; AnswerTo takes the one off again.
    _index.Run("INSERT INTO known (rowid, pairs) VALUES (?, ?)", i + 1,
               CharacterPairs(_answers[i].Text));
  }
}

int Knowledge::AnswerTo(std::string_view asked) const {
  const std::string_view question = BeginningOf(asked);
  // "What can I do here?" has no main word.
  const auto written = _places.find(Plainly(question));
  if (written != _places.end()) return written->second;
  const std::vector<std::string> words = MainWords(question);
  const std::string query = QueryFor(question);
  // A lone 駅 has a main word but no pair to search for.
  if (words.empty() || query.empty()) return HonestWordFor(question);
  const std::lock_guard lock(_mutex);
  for (const DatabaseRow& row :
       _index.All("SELECT rowid FROM known WHERE known MATCH ? ORDER BY rank LIMIT 8", query)) {
    const int place = row.Int("rowid") - 1;
    const std::string& known = _answers[place].Text;
    const bool hasAll = std::ranges::all_of(
        words, [&](const std::string& word) { return Mentions(known, word); });
    if (hasAll) return place;
  }
  return HonestWordFor(question);
}

int Knowledge::HonestWordFor(std::string_view question) const {
  std::vector<int> fitting;
  for (const int place : _honestWords) {
    if (_answers[place].IsJapanese == IsJapanese(question)) fitting.push_back(place);
  }
  // The length in bytes picks, so the same question gets the same word: 23 bytes with 4 fitting
  // give index 3. For -1, Answer returns null.
  return fitting.empty() ? -1 : fitting[question.size() % fitting.size()];
}

const Sentence* Knowledge::Answer(int place) const {
  return place >= 0 && place < std::ssize(_answers) ? &_answers[place].Answer : nullptr;
}

}  // namespace Zorvan
