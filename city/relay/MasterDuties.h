#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <utility>

#include "engine/realtime/PlayerRef.h"

namespace Zorvan {

namespace Messages {
struct RemoteCall;
}

// What a session's members wait for from its master: whether they may have a seat, and in a song
// room the next song. A sign of life alone makes nobody a master.
class MasterDuties {
 public:
  // What is said of a seat. The last two are the master's.
  struct Word {
    enum class Kind { Question, NoLonger, Yes, No };

    Kind What;
    // An avatar.
    ReplicatedObjectId Asker;
    std::int32_t Seat;
  };

  // None for another call, and for one that apps don't hear.
  static std::optional<Word> WordIn(const Messages::RemoteCall& call);

  void Hear(const Word& word, double now);
  // What only the master goes on with, such as the next song.
  void AwaitProgress(bool isAwaited, double now);
  // For somebody who has just become the master: what still matters is asked again.
  void Forget() { *this = {}; }
  bool AreNeglected(double now) const;

 private:
  void HearNo(ReplicatedObjectId asker, double now);

  // By asker and seat.
  std::map<std::pair<ReplicatedObjectId, std::int32_t>, double> _questions;
  // Since when somebody has heard nothing but no.
  std::map<ReplicatedObjectId, double> _refused;
  bool _refusesAll = false;
  std::optional<double> _progressAwaitedSince;
};

}  // namespace Zorvan
