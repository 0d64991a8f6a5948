#include "city/relay/MasterDuties.h"

#include <algorithm>

#include "app/realtime/avatars/LiveCustomEvent.h"
#include "engine/realtime/protocol/Messages.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

// An honest app answers at once, and its line may be slow.
constexpr double SecondsToAnswer = 5;
// A master gives a singer who is gone half a minute to come back.
constexpr double SecondsToGoOn = 45;

}  // namespace

std::optional<ReplicatedObjectId> MasterDuties::AskerIn(const Messages::RemoteCall& call) {
  if (call.Object != 0) return std::nullopt;
  const auto asked = FromWire<InteractablePermissionRequestEventArgs>(call.Arguments);
  return asked ? std::optional(asked->NetworkId) : std::nullopt;
}

bool MasterDuties::IsQuestion(const Messages::RemoteCall& call) {
  static const std::uint32_t name = Crc32("RPC_InteractablePermissionRequestEvent");
  return call.NameHash == name;
}

void MasterDuties::Ask(const Messages::RemoteCall& question, double now) {
  _questions.try_emplace(question.Arguments, now);
}

void MasterDuties::Settle(const Messages::RemoteCall& answer) {
  _questions.erase(answer.Arguments);
}

void MasterDuties::AwaitSong(bool isAwaited, double now) {
  if (!isAwaited) {
    _songAwaitedSince.reset();
  } else if (!_songAwaitedSince) {
    _songAwaitedSince = now;
  }
}

void MasterDuties::Forget() {
  _questions.clear();
  _songAwaitedSince.reset();
}

bool MasterDuties::AreNeglected(double now) const {
  return std::ranges::any_of(_questions, [now](const auto& question) {
           return now - question.second > SecondsToAnswer;
         }) ||
         (_songAwaitedSince && now - *_songAwaitedSince > SecondsToGoOn);
}

}  // namespace Zorvan
