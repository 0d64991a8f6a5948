#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <tuple>

#include "city/relay/TemplateRules.h"
#include "engine/realtime/PlayerRef.h"

namespace Zorvan {

namespace Messages {
struct RemoteCall;
}

// What a session's members wait for from its master: whether they may have a seat, and in a song
// room the next song. A sign of life alone makes nobody a master, and a master's word counts only
// as an answer.
class MasterDuties {
 public:
  struct Word {
    SessionCallRules Rules;
    // Whose it is, or whom it answers.
    ReplicatedObjectId Body;
    std::int32_t Thing;
  };
  // What the relay knows of the seat itself. Somebody has it by a master's yes, before they use it.
  struct Seat {
    bool AskerHasIt = false, AskerUsesIt = false;
    bool AnotherHasIt = false, AnotherUsesIt = false;
  };

  // None for another call, and for one that apps don't hear.
  static std::optional<Word> WordIn(const Messages::RemoteCall& call);

  // A question, or its end.
  void Hear(const Word& word, double now);
  // False for one that nobody has asked for, and for what can't be true.
  bool HearAnswer(const Word& word, Seat seat, double now);
  // What only the master goes on with, such as the next song.
  void AwaitProgress(bool isAwaited, double now);
  // For somebody who has just become the master: what still matters is asked again.
  void Forget() { *this = {}; }
  // For one whom nobody can replace.
  void Excuse(double now);
  bool AreNeglected(double now) const;

 private:
  struct Question {
    // Each gets an answer, also when it comes too late.
    int Times = 0;
    double AskedAt = 0;
    bool IsAwaited = false;
  };

  static auto KeyOf(const Word& word) {
    return std::tuple(word.Rules.About, word.Body, word.Thing);
  }
  void HearNo(ReplicatedObjectId asker, double now);

  std::map<std::tuple<SessionCallRules::Topic, ReplicatedObjectId, std::int32_t>, Question>
      _questions;
  // Since when somebody has heard nothing but no.
  std::map<ReplicatedObjectId, double> _refused;
  bool _refusesAll = false;
  std::optional<double> _progressAwaitedSince;
};

}  // namespace Zorvan
