#include "city/relay/SongRoom.h"

#include "app/karaoke/rooms/KaraokeKeys.h"
#include "city/relay/RelaySession.h"

namespace Zorvan {

TemplateRules SongRoom::RulesOf(const std::shared_ptr<SongRoom>& room,
                                std::string_view templateKey) {
  using Slots = TemplateRules::Slots;
  TemplateRules rules{
      .Stays = TemplateRules::Stay::Always,
      .MayWrite =
          [=](const RelayMember& writer, const Slots& before, const Slots& after) {
            return room->Rules().MayWrite(room->AsSinger(writer), templateKey, before, after);
          },
      .MayCall =
          [=](const RelayMember& caller) {
            return room->Rules().MayCall(room->AsSinger(caller), templateKey);
          },
      .OnWritten = [=](const Slots& slots) { room->FollowTurn(templateKey, slots); }};
  if (templateKey == KaraokeKeys::Reservations)
    rules.AwaitsMaster = [=] { return room->Rules().NeedsMaster(); };
  return rules;
}

KaraokeRoomRules SongRoom::Rules() const {
  return KaraokeRoomRules(
      _session.SlotsOf(KaraokeKeys::Reservations),
      [this](std::string_view characterId) { return _session.HasBody(characterId); },
      _session.Now() - _turnHeardAt > KaraokeKeys::SilentTurnSeconds ||
          _session.Now() - _turnBeganAt > KaraokeKeys::LongestTurn);
}

KaraokeRoomRules::Member SongRoom::AsSinger(const RelayMember& member) const {
  const Messages::Identity& who = member.Admitted->Who;
  return {who.UserId, who.CharacterId, _session.IsMaster(member)};
}

void SongRoom::FollowTurn(std::string_view templateKey, const TemplateRules::Slots& written) {
  if (KaraokeRoomRules::IsPerformance(templateKey, written)) {
    _turnHeardAt = _session.Now();
  } else if (templateKey == KaraokeKeys::Reservations) {
    const std::int32_t turn = Rules().PlayingSong();
    if (std::exchange(_turn, turn) != turn) _turnBeganAt = _turnHeardAt = _session.Now();
  }
}

}  // namespace Zorvan
