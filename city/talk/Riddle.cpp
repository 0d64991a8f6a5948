/*
 * Sorts a riddle's rows once, in the constructor, into facts, hints, praise and understood
 * questions, and then answers from them without changing anything. A question is tried as the
 * solution first, then as a fact, and gets a hint otherwise. Words are compared in the form that
 * Plainly gives, on both sides.
 */
#include "city/talk/Riddle.h"

#include <algorithm>
#include <cctype>

#include "city/talk/MainWords.h"
#include "city/talk/WaysToSay.h"

namespace Zorvan {

namespace {

int LanguageOf(std::string_view text) { return IsJapanese(text) ? 0 : 1; }

List<KnownTopic> FactsOf(const List<RiddleTopic>& topics) {
  List<KnownTopic> facts;
  for (const RiddleTopic& topic : topics) {
    if (topic.About != EnumRiddleTopic::FACT) continue;
    facts.Add({topic.Question, topic.Spoken, topic.Answer, topic.Read});
  }
  return facts;
}

// An English word counts only as a whole one.
bool HasWord(std::string_view text, std::string_view word) {
  // At the start of the text, at - 1 wraps round to the largest size_t, which fails the range
  // check and so counts as no letter.
  const auto isLetter = [&](std::size_t at) {
    return at < text.size() && std::isalnum(static_cast<unsigned char>(text[at]));
  };
  // "art" in "start art" is refused at 2, because of the t before it, and found at 6.
  for (std::size_t at = text.find(word); at != text.npos; at = text.find(word, at + 1)) {
    const bool isEnglish = std::isalnum(static_cast<unsigned char>(word.front()));
    if (!isEnglish || (!isLetter(at - 1) && !isLetter(at + word.size()))) return true;
  }
  return false;
}

bool HasAnyOf(std::string_view text, const std::vector<std::string>& words) {
  return std::ranges::any_of(words, [&](const auto& word) { return HasWord(text, word); });
}

}  // namespace

// Voice is declared before _facts, so it is built by the time _facts takes it.
Riddle::Riddle(const List<RiddleTopic>& topics, std::vector<std::vector<std::string>> solution,
               SpeakerVoice voice)
    : Voice(std::move(voice)), _solution(std::move(solution)), _facts(FactsOf(topics), Voice) {
  for (auto& words : _solution) {
    for (std::string& word : words) word = Plainly(word);
  }
  // Near the solution only what the file says is heard, or one would be taken for its half.
  List<Sentence> near;
  for (const RiddleTopic& topic : topics) {
    const std::string plain = Plainly(topic.Question.Str());
    const bool isNear = std::ranges::any_of(
        _solution, [&](const auto& words) { return HasAnyOf(plain, words); });
    if (!plain.empty()) (isNear ? near : _questions).Add({topic.Question, topic.Spoken});
    if (topic.About == EnumRiddleTopic::HINT) _callsForHelp.insert(plain);
    if (topic.Answer.IsEmpty() || topic.About == EnumRiddleTopic::FACT) continue;
    auto& lines = topic.About == EnumRiddleTopic::HINT ? _hints : _praise;
    lines[LanguageOf(topic.Answer.Str())].push_back({topic.Answer, topic.Read});
  }
  // Near questions join after this step, so they get no other ways of saying them.
  _questions = WithWaysToSay(std::move(_questions));
  for (const Sentence& question : near) _questions.Add(question);
}

bool Riddle::IsSolution(std::string_view question) const {
  const std::string plain = Plainly(question);
  // Each group needs one of its words in the question. Without groups all_of would be true, and
  // anything would solve the riddle.
  return !_solution.empty() && std::ranges::all_of(_solution, [&](const auto& words) {
    return HasAnyOf(plain, words);
  });
}

Riddle::Reply Riddle::Answer(std::string_view asked, float used) const {
  const std::string_view question = BeginningOf(asked);
  const int language = LanguageOf(question);
  if (IsSolution(question)) return {_praise[language].at(0), true};
  const Sentence* fact = _facts.Answer(_facts.AnswerTo(question));
  if (fact && !_callsForHelp.contains(Plainly(question))) return {*fact};
  const std::vector<Sentence>& hints = _hints[language];
  // With 4 hints, 0.5 gives index 2; 1 gives 4, which is cut to the last, 3. A language without
  // hints makes at() throw.
  const auto warmth = static_cast<std::size_t>(std::clamp(used, 0.f, 1.f) * hints.size());
  return {hints.at(std::min(warmth, hints.size() - 1))};
}

}  // namespace Zorvan
