#include "city/relay/MasterDuties.h"

#include <algorithm>

#include "app/karaoke/rooms/KaraokeKeys.h"
#include "app/realtime/avatars/LiveCustomEvent.h"
#include "engine/realtime/protocol/Messages.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

// An honest app answers at once, and its line may be slow.
constexpr double SecondsToAnswer = 5;
// Apps ask only for what looks free, so an honest no is rare, and the next question gets a yes.
constexpr double SecondsOfRefusals = 5;
constexpr double SecondsToForgetRefusal = 60;
// Since a song is due, or its singer gone or silent. An honest app has gone on by then.
constexpr double SecondsToGoOn = KaraokeKeys::LongestSilence + SecondsToAnswer;

}  // namespace

std::optional<MasterDuties::Word> MasterDuties::WordIn(const Messages::RemoteCall& call) {
  using enum Word::Kind;
  static const std::map<std::uint32_t, Word::Kind> kinds{
      {Crc32("RPC_InteractablePermissionRequestEvent"), Question},
      {Crc32("RPC_InteractablePermissionReturnEvent"), NoLonger},
      {Crc32("RPC_InteractablePermissionGrantEvent"), Yes},
      {Crc32("RPC_InteractablePermissionRejectEvent"), No}};
  const auto kind = kinds.find(call.NameHash);
  if (kind == kinds.end() || call.Object != 0 || call.Target != RpcTarget::Others)
    return std::nullopt;
  const auto said = FromWire<InteractablePermissionRequestEventArgs>(call.Arguments);
  if (!said) return std::nullopt;
  return Word{kind->second, said->NetworkId, said->InteractionId};
}

void MasterDuties::Hear(const Word& word, double now) {
  using enum Word::Kind;
  const std::pair question(word.Asker, word.Seat);
  if (word.What == Question) {
    _questions.try_emplace(question, now);
  } else if (_questions.erase(question) > 0) {
    if (word.What == Yes) _refused.erase(word.Asker);
    if (word.What == No) HearNo(word.Asker, now);
  }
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

bool MasterDuties::AreNeglected(double now) const {
  const bool isSilent = std::ranges::any_of(_questions, [now](const auto& question) {
    return now - question.second > SecondsToAnswer;
  });
  return isSilent || _refusesAll || (_progressAwaitedSince && now - *_progressAwaitedSince > SecondsToGoOn);
}

}  // namespace Zorvan
