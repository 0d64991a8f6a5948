/*
 * Judges who may hold, write and call the objects of a karaoke room, and keeps the clock of the
 * turn. The session asks through the callbacks that RulesOf builds, and each answer comes from
 * rules made afresh from the reservations as they stand. Accepted writes come back through
 * FollowTurn, which moves the times that later answers depend on.
 */
#include "city/relay/SongRoom.h"

#include "app/karaoke/rooms/KaraokeKeys.h"
#include "city/relay/RelaySession.h"

namespace Zorvan {

namespace {

// Each has all guests load the song, or read that it failed. An honest singer makes one of both,
// and begins again when the line was lost.
constexpr int MostCallsOfTurn = 4;

}  // namespace

TemplateRules SongRoom::RulesOf(const std::shared_ptr<SongRoom>& room,
                                std::string_view templateKey) {
  using Slots = TemplateRules::Slots;
  // The callbacks copy the shared pointer, so the room lives as long as they do. The key is copied
  // only as a view, so its text must outlive them.
  TemplateRules rules{
      .MayHave =
          [=](const RelayMember& member) {
            return room->Rules().MayHold(room->AsSinger(member), templateKey,
                                         room->_session.SlotsOf(templateKey));
          },
      .Stays = TemplateRules::Stay::Always,
      .MayWrite =
          [=](const RelayMember& writer, const Slots& before, const Slots& after) {
            return room->Rules().MayWrite(room->AsSinger(writer), templateKey, before, after);
          },
      .MayCall = [=](const RelayMember& caller) { return room->MayCall(caller, templateKey); },
      .OnWritten = [=](const Slots& slots) { room->FollowTurn(templateKey, slots); }};
  if (templateKey == KaraokeKeys::Reservations)
    rules.AwaitsMasterFrom = [=] { return room->AwaitsMasterFrom(); };
  return rules;
}

KaraokeRoomRules SongRoom::Rules() const {
  return KaraokeRoomRules(
      _session.SlotsOf(KaraokeKeys::Reservations),
      [this](std::string_view characterId) { return _session.HasBody(characterId); },
      _session.Now() > TurnEndsAt());
}

double SongRoom::TurnEndsAt() const {
  // Whichever limit comes first: singing pushes the silent one back, but never the longest turn.
  return std::min(_turnHeardAt + KaraokeKeys::SilentTurnSeconds,
                  _turnBeganAt + KaraokeKeys::LongestTurn);
}

double SongRoom::AwaitsMasterFrom() const {
  const KaraokeRoomRules rules = Rules();
  // Now if the master is needed already, the turn's end if a turn is awaited, otherwise never.
  if (rules.NeedsMaster()) return _session.Now();
  return rules.IsTurnAwaited() ? TurnEndsAt() : INFINITY;
}

KaraokeRoomRules::Member SongRoom::AsSinger(const RelayMember& member) const {
  const Messages::Identity& who = member.Admitted->Who;
  return {who.UserId, who.CharacterId, _session.IsMaster(member)};
}

bool SongRoom::MayCall(const RelayMember& caller, std::string_view templateKey) {
  if (!Rules().MayCall(AsSinger(caller), templateKey)) return false;
  const bool isOnClock =
      templateKey == KaraokeKeys::LyricTime || templateKey == KaraokeKeys::ArchiveTime;
  // Only calls on the two clocks count, and both share one count: the fourth of a turn passes, the
  // fifth does not.
  return !isOnClock || ++_calls <= MostCallsOfTurn;
}

void SongRoom::FollowTurn(std::string_view templateKey, const TemplateRules::Slots& written) {
  if (KaraokeRoomRules::IsPerformance(templateKey, written)) {
    _turnHeardAt = _session.Now();
  } else if (templateKey == KaraokeKeys::Reservations) {
    // Read from the session, not from the written slots, so the session must hold them by now.
    const std::int32_t turn = Rules().PlayingSong();
    // Another write during the same song ends here, so it neither prolongs the turn nor gives new
    // calls.
    if (std::exchange(_turn, turn) == turn) return;
    _turnBeganAt = _turnHeardAt = _session.Now();
    _calls = 0;
  }
}

}  // namespace Zorvan
