/*
 * Decides, from one snapshot of a karaoke room's queue, what a member may hold, write or call. The
 * questions about turns go back to Turn(), the song that plays or else the next one. A write to
 * the queue is compared with the snapshot song by song, one to a clock with the turn, and one that
 * begins a reconnect wait needs an abandoned turn. Nothing is changed here, so after an accepted
 * write a new object has to be built to judge by the new queue.
 */
#include "city/relay/KaraokeRoomRules.h"

#include <algorithm>
#include <set>

#include "app/karaoke/rooms/KaraokeKeys.h"
#include "app/karaoke/rooms/KaraokeSlots.h"
#include "app/karaoke/rooms/SongSettings.h"
#include "engine/realtime/KeptSlots.h"

namespace Zorvan {

namespace {

// A full queue has less. All guests need it, and each change of hands sends it again.
constexpr std::size_t MostBytes = 16 * 1024;

using QueueSlots = KaraokeQueueSlots<KeptSlots>;
using WaitSlots = ReconnectTimeSlots<KeptSlots>;
using ClockSlots = SongClockSlots<KeptSlots>;

// Counts the contents alone, so empty slots add nothing.
std::size_t SizeOf(const std::vector<std::string>& slots) {
  std::size_t bytes = 0;
  for (const std::string& slot : slots) bytes += slot.size();
  return bytes;
}

}  // namespace

// The key is tested first, so that the slots of another template are not read as a clock.
bool KaraokeRoomRules::IsPerformance(std::string_view templateKey, const Slots& slots) {
  const bool isClock =
      templateKey == KaraokeKeys::LyricTime || templateKey == KaraokeKeys::ArchiveTime;
  return isClock && ClockSlots{slots}.IsPlaying;
}

KaraokeRoomRules::KaraokeRoomRules(const Slots& queue,
                                   std::function<bool(std::string_view)> isHere, bool isSilent)
    : _queue(ReadQueue(queue)), _isHere(std::move(isHere)), _isSilent(isSilent) {}

// Places without a valid id are cut off at the end, but one between two songs stays. Ids 5, 0, 7,
// 0 become 5, 0, 7.
KaraokeRoomRules::Queue KaraokeRoomRules::ReadQueue(const Slots& slots) {
  // Most places have none, and the relay asks in every tick.
  if (slots.empty()) return {};
  const QueueSlots kept{slots};
  Queue queue;
  for (int i = 0; i < QueueSlots::Places; ++i) {
    queue.push_back({.Singer = kept.SingerIds[i],
                     .Reserver = kept.ReserverIds[i],
                     .Recording = kept.RecordingIds[i],
                     .Id = kept.Ids[i],
                     .SongId = kept.SongIds[i],
                     .Settings = kept.Settings[i]});
  }
  while (!queue.empty() && queue.back().Id <= 0) queue.pop_back();
  return queue;
}

bool KaraokeRoomRules::IsPlaying(const Song& song) {
  return SongSettings::Deserialize(song.Settings).PlayStatus == ReservationPlayStatus::Playing;
}

// The pointer goes into _queue, which is const, so it stays good as long as this object. A playing
// song is the turn even if its reserver has left; otherwise absent reservers are passed over. With
// A away, B here and neither playing, it is B's turn.
const KaraokeRoomRules::Song* KaraokeRoomRules::Turn() const {
  auto turn = std::ranges::find_if(_queue, IsPlaying);
  if (turn == _queue.end())
    turn = std::ranges::find_if(_queue, [this](const Song& song) { return _isHere(song.Reserver); });
  return turn == _queue.end() ? nullptr : &*turn;
}

bool KaraokeRoomRules::IsTurnOf(const Member& member) const {
  const Song* turn = Turn();
  return turn && turn->Reserver == member.CharacterId;
}

std::int32_t KaraokeRoomRules::PlayingSong() const {
  const Song* turn = Turn();
  return turn && IsPlaying(*turn) ? turn->Id : 0;
}

// Silence counts only against a song that plays. One that waits to begin is abandoned only when
// its reserver is away.
bool KaraokeRoomRules::IsAbandoned(const Song& song) const {
  return !_isHere(song.Reserver) || (_isSilent && IsPlaying(song));
}

bool KaraokeRoomRules::IsTurnAbandoned() const {
  const Song* turn = Turn();
  return turn && IsAbandoned(*turn);
}

// Turn() gives a waiting song only if its reserver is here, so the test for absence matters for
// one that plays.
bool KaraokeRoomRules::NeedsMaster() const {
  const Song* turn = Turn();
  return turn && (!IsPlaying(*turn) || !_isHere(turn->Reserver));
}

bool KaraokeRoomRules::IsTurnAwaited() const {
  const Song* turn = Turn();
  return turn && std::ranges::any_of(_queue, [&](const Song& song) {
    return song.Reserver != turn->Reserver && _isHere(song.Reserver);
  });
}

bool KaraokeRoomRules::MayHold(const Member& member, std::string_view templateKey,
                               const Slots& slots) const {
  if (templateKey == KaraokeKeys::Reservations) return true;
  if (templateKey == KaraokeKeys::ReconnectTime) return member.IsMaster;
  // A running clock may also be held by whoever may stop it, a standing one only by the member
  // whose turn it is.
  return IsTurnOf(member) || (ClockSlots{slots}.IsPlaying && MayStopClock(member));
}

bool KaraokeRoomRules::MayWrite(const Member& member, std::string_view templateKey,
                                const Slots& before, const Slots& after) const {
  if (SizeOf(after) > MostBytes) return false;
  if (templateKey == KaraokeKeys::Reservations) return MayChangeQueue(member, ReadQueue(after));
  if (templateKey == KaraokeKeys::ReconnectTime) {
    // Anybody may write a time that waits neither before nor after. To begin a wait takes the
    // master and an abandoned turn. To end one takes the master alone, as the turn may no longer
    // be abandoned by then.
    const bool isWaiting = WaitSlots{before}.IsWaiting;
    if (!isWaiting && !WaitSlots{after}.IsWaiting) return true;
    return member.IsMaster && (isWaiting || IsTurnAbandoned());
  }
  return MayRunClock(member, before, after);
}

// Songs leave at the head and come at the end.
bool KaraokeRoomRules::MayChangeQueue(const Member& member, const Queue& after) const {
  // The new front tells how many old songs have left. From 5, 6, 7 to 6, 7, 8, first is at 6 and
  // stay is 2: the member must be allowed to end 5, songs 6 and 7 must be the same, and 8 must be
  // one they may add. An empty queue, or a front with an unknown id, ends all the old songs.
  const auto first = after.empty() ? _queue.end()
                                   : std::ranges::find(_queue, after.front().Id, &Song::Id);
  const auto stay = static_cast<std::size_t>(_queue.end() - first);
  const bool mayEnd = std::all_of(_queue.begin(), first,
                                  [&](const Song& song) { return MayEnd(member, song); });
  // Fewer than stay means that a song was taken from the middle or the end, as in 5, 6, 7 to 5, 7.
  if (!mayEnd || after.size() < stay) return false;
  std::set<std::int32_t> ids;
  for (std::size_t i = 0; i < after.size(); ++i) {
    // Nobody could tell two of the same id apart.
    if (!ids.insert(after[i].Id).second) return false;
    // Only the front may begin, and only by the master. That includes a song just added when no
    // old one stays.
    const bool mayBegin = i == 0 && member.IsMaster;
    if (i < stay ? !IsSameSong(first[static_cast<std::ptrdiff_t>(i)], after[i], mayBegin)
                 : !MayAdd(member, after[i]) || (IsPlaying(after[i]) && !mayBegin))
      return false;
  }
  return true;
}

bool KaraokeRoomRules::IsSameSong(Song before, const Song& after, bool mayBegin) {
  // The allowed start is made on the copy, then all fields are compared. So a start that also
  // changes the singer is refused, and so is a step from Playing back to Prepare.
  SongSettings settings = SongSettings::Deserialize(before.Settings);
  if (mayBegin && settings.PlayStatus == ReservationPlayStatus::Prepare && IsPlaying(after)) {
    settings.PlayStatus = ReservationPlayStatus::Playing;
    before.Settings = settings.Serialize();
  }
  return before == after;
}

// Recordings are of anybody. One that comes as over would never begin, and stop the queue.
bool KaraokeRoomRules::MayAdd(const Member& member, const Song& song) const {
  const ReservationPlayStatus status = SongSettings::Deserialize(song.Settings).PlayStatus;
  // The test against End relies on the order of the enum. The id is looked up in the queue as it
  // was, so a song can't leave and come back in one write: 5, 6 to 6, 5 is refused.
  return song.Id > 0 && status < ReservationPlayStatus::End &&
         song.Reserver == member.CharacterId &&
         (song.Singer == member.CharacterId || !song.Recording.empty()) &&
         std::ranges::find(_queue, song.Id, &Song::Id) == _queue.end();
}

bool KaraokeRoomRules::MayEnd(const Member& member, const Song& song) const {
  return song.Reserver == member.CharacterId || (member.IsMaster && IsAbandoned(song));
}

bool KaraokeRoomRules::MayRunClock(const Member& member, const Slots& before,
                                   const Slots& after) const {
  const ClockSlots clock{after};
  if (!clock.IsPlaying) {
    // A right to stop is needed only if the clock ran before. Writing a standing clock over a
    // standing one is open to anybody.
    if (!NamesNothing(before, after)) return false;
    return !ClockSlots{before}.IsPlaying || MayStopClock(member);
  }
  // IsTurnOf has to come first, because it proves that Turn() is not null. The clock must name the
  // writer's own user and the song of the turn.
  return IsTurnOf(member) && clock.PerformerId.Value() == member.UserId &&
         clock.ReservationId == Turn()->Id;
}

bool KaraokeRoomRules::MayStopClock(const Member& member) const {
  // When no song plays, a clock left running belongs to nobody's performance, so anybody may stop
  // it.
  const bool isSongOver = std::ranges::none_of(_queue, IsPlaying);
  return isSongOver || IsTurnOf(member) || (member.IsMaster && IsTurnAbandoned());
}

bool KaraokeRoomRules::NamesNothing(const Slots& before, const Slots& after) {
  const ClockSlots clock{after};
  if (clock.PerformerId.Value() != ClockSlots::Nobody) return false;
  // Each kind of clock has slots of its own behind the common ones.
  for (std::size_t i = clock.Count(); i < after.size(); ++i) {
    // Slots left as they were pass whatever they hold. A changed or additional one must be empty
    // or all zero bytes.
    const bool isNew = i >= before.size() || before[i] != after[i];
    if (isNew && after[i].find_first_not_of('\0') != std::string::npos) return false;
  }
  return true;
}

bool KaraokeRoomRules::MayCall(const Member& member, std::string_view templateKey) const {
  if (templateKey == KaraokeKeys::Reservations) return member.IsMaster || IsTurnOf(member);
  if (templateKey == KaraokeKeys::ReconnectTime) return member.IsMaster && IsTurnAbandoned();
  return IsTurnOf(member);
}

}  // namespace Zorvan
