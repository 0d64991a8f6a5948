#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/realtime/PlayerRef.h"

namespace Zorvan {

namespace Messages {
struct RemoteCall;
}

// What a session's members wait for from its master: whether they may have a seat, and in a song
// room the next song. A sign of life alone makes nobody a master.
class MasterDuties {
 public:
  // The avatar of the member who asks, is answered, or wants it no longer; none for another call.
  static std::optional<ReplicatedObjectId> AskerIn(const Messages::RemoteCall& call);
  static bool IsQuestion(const Messages::RemoteCall& call);

  void Ask(const Messages::RemoteCall& question, double now);
  // All three repeat what was asked.
  void Settle(const Messages::RemoteCall& answer);
  void AwaitSong(bool isAwaited, double now);
  // For somebody who has just become the master: what still matters is asked again.
  void Forget();
  bool AreNeglected(double now) const;

 private:
  // By what was asked.
  std::map<std::string, double> _questions;
  std::optional<double> _songAwaitedSince;
};

}  // namespace Zorvan
