#include "city/relay/MasterDuties.h"

#include <algorithm>

#include "app/karaoke/rooms/KaraokeKeys.h"
#include "engine/realtime/protocol/Messages.h"

namespace Zorvan {

namespace {

using Part = SessionCallRules::Part;
using Topic = SessionCallRules::Topic;

// An honest app answers at once, and its line may be slow.
constexpr double SecondsToAnswer = 5;
constexpr double SecondsToForgetQuestion = 60;
// Apps ask only for what looks free, so an honest no to that is rare, and the next question gets a
// yes.
constexpr double SecondsOfRefusals = 5;
constexpr double SecondsToForgetRefusal = 60;
// Since a song is due, or its singer gone or silent. An honest app has gone on by then.
constexpr double SecondsToGoOn = KaraokeKeys::LongestSilence + SecondsToAnswer;

}  // namespace

std::optional<MasterDuties::Word> MasterDuties::WordIn(const Messages::RemoteCall& call) {
  const SessionCallRules* rules = FindSessionCallRules(call.NameHash);
  if (!rules || call.Object != 0 || call.Target != RpcTarget::Others) return std::nullopt;
  try {
    WireReader arguments(call.Arguments);
    Word word{.Rules = *rules, .Body = arguments.Read<ReplicatedObjectId>(), .Thing = 0};
    if (rules->About != Topic::AllSwitches) arguments.Get(word.Thing);
    return word;
  } catch (const WireError&) {
    return std::nullopt;
  }
}

void MasterDuties::Hear(const Word& word, double now) {
  if (word.Rules.Is == Part::Withdrawal) {
    const auto question = _questions.find(KeyOf(word));
    if (question != _questions.end()) question->second.IsAwaited = false;
  } else if (word.Rules.Is == Part::Question) {
    std::erase_if(_questions, [now](const auto& old) {
      return now - old.second.AskedAt > SecondsToForgetQuestion;
    });
    Question& question = _questions[KeyOf(word)];
    ++question.Times;
    if (!std::exchange(question.IsAwaited, true)) question.AskedAt = now;
  }
}

bool MasterDuties::HearAnswer(const Word& word, Seat seat, double now) {
  const bool isNo = word.Rules.Is == Part::No;
  const bool isOthers = seat.AskerUsesIt ? seat.AnotherUsesIt : seat.AnotherHasIt;
  const bool isFalse =
      isNo ? seat.AskerHasIt && !isOthers : !seat.AskerHasIt && seat.AnotherUsesIt;
  const auto question = _questions.find(KeyOf(word));
  if (question == _questions.end() || isFalse) return false;
  question->second.AskedAt = now;
  if (--question->second.Times == 0) _questions.erase(question);
  if (!isNo) {
    _refused.erase(word.Body);
  } else if (!seat.AnotherHasIt) {
    HearNo(word.Body, now);
  }
  return true;
}

void MasterDuties::HearNo(ReplicatedObjectId asker, double now) {
  std::erase_if(_refused, [now](const auto& refusal) {
    return now - refusal.second > SecondsToForgetRefusal;
  });
  const double since = _refused.try_emplace(asker, now).first->second;
  _refusesAll |= now - since > SecondsOfRefusals;
}

void MasterDuties::AwaitProgress(bool isAwaited, double now) {
  if (!isAwaited) {
    _progressAwaitedSince.reset();
  } else if (!_progressAwaitedSince) {
    _progressAwaitedSince = now;
  }
}

void MasterDuties::Excuse(double now) {
  for (auto& [about, question] : _questions) question.AskedAt = now;
  _refused.clear();
  _refusesAll = false;
  _progressAwaitedSince.reset();
}

// A wheel that nobody has built yet can't be told of.
bool MasterDuties::AreNeglected(double now) const {
  const bool isSilent = std::ranges::any_of(_questions, [now](const auto& entry) {
    const Question& question = entry.second;
    return std::get<Topic>(entry.first) == Topic::Seat && question.IsAwaited &&
           now - question.AskedAt > SecondsToAnswer;
  });
  return isSilent || _refusesAll ||
         (_progressAwaitedSince && now - *_progressAwaitedSince > SecondsToGoOn);
}

}  // namespace Zorvan
