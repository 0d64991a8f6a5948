/*
 * Keeps the room's song queue in parallel replicated arrays, and beside them a local list of
 * ReservationInfo that is rebuilt from the arrays. Edits run inside ChangeQueueAsync, which
 * refreshes the list, applies the edit and then checks whether a new turn has begun. Edits by
 * others arrive through the Settings array, the only one that is watched, so adding and removing
 * both write it last. Lookups by id use the list, and their indexes are good only until the next
 * rebuild.
 */
#include "app/karaoke/rooms/NetworkKaraokeReservationSynchronizer.h"

#include <algorithm>

#include "app/karaoke/rooms/ReservedSongs.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/session/NetworkArrayExtensions.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

void NetworkKaraokeReservationSynchronizer::OnCreate() {
  // The listener rebuilds from all six arrays, so the other five must already hold their new
  // values when Settings changes.
  _queue.Settings.Changes().Subscribe(this, [this] {
    UpdateReservationSetting();
    _onUpdated.Publish(_reservationInfos);
    PublishTurn();
  });
}

void NetworkKaraokeReservationSynchronizer::Spawned() {
  UpdateReservationSetting();
  // Whoever joins in the middle of a song would otherwise get it announced as a new turn at the
  // next change.
  if (const auto playing = GetPlayingReservationInfo()) _lastTurn = playing->Id;
}

int NetworkKaraokeReservationSynchronizer::Count() const {
  if (!IsSpawned()) return 0;
  // Searches from the back for the last place in use. With the ids 5, 7, 0, 0 the search stops at
  // 7, and the distance to the end of the reversed range is 2.
  const auto& ids = _queue.Ids.Items();
  const auto last = std::ranges::find_if(ids.rbegin(), ids.rend(), [](int id) { return id > 0; });
  return static_cast<int>(ids.rend() - last);
}

std::int32_t NetworkKaraokeReservationSynchronizer::PlayingId() const {
  const auto playing =
      std::ranges::find_if(_reservationInfos, [](const auto& info) { return IsPlaying(info); });
  return playing == _reservationInfos.end() ? 0 : playing->Id;
}

int NetworkKaraokeReservationSynchronizer::IndexOf(std::int32_t id) const {
  const auto found = std::ranges::find(_reservationInfos, id, &ReservationInfo::Id);
  return found == _reservationInfos.end() ? -1
                                          : static_cast<int>(found - _reservationInfos.begin());
}

std::optional<ReservationInfo> NetworkKaraokeReservationSynchronizer::Find(std::int32_t id) const {
  const int index = IndexOf(id);
  return index < 0 ? std::nullopt : std::optional(_reservationInfos[index]);
}

Task<bool> NetworkKaraokeReservationSynchronizer::ChangeQueueAsync(std::function<void()> change) {
  // Runs when the coroutine ends, also after a refusal or an exception. PublishTurn stays silent
  // while a change is under way, so a turn begun by this very change needs this last call.
  const AtEnd judged([this] { PublishTurn(); });
  co_return co_await ChangeAsync(
      [&] {
        // Others may have changed the queue before this edit gets to run, and the edit relies on
        // indexes into the list.
        UpdateReservationSetting();
        change();
      },
      LifeToken());
}

std::int32_t NetworkKaraokeReservationSynchronizer::TimeOfDay() {
  // Exactly at midnight the time is 0, which would mark an empty place, so it becomes 1. The
  // largest value, 86,399,999, fits into 32 bits.
  return std::max(
      static_cast<std::int32_t>(ServerDateTime::Now().TimeOfDay().TotalMilliseconds()), 1);
}

int NetworkKaraokeReservationSynchronizer::PlaceOf(const Wish& wish) const {
  const int index = IndexOf(wish.Id);
  // Another guest's song may hold the same id, so the reserver has to match as well.
  const bool isOwn =
      index >= 0 && _reservationInfos[index].ReservationCharacterId == wish.ReservationCharacterId;
  return isOwn ? index + 1 : 0;
}

Task<int> NetworkKaraokeReservationSynchronizer::ReserveAsync(Wish wish) {
  // ValidateNextSong picks only songs in this state, whatever status the caller passed in.
  wish.Settings.PlayStatus = ReservationPlayStatus::Prepare;
  int place = 0;
  const bool isKept = co_await ChangeQueueAsync([&] { place = Append(wish); });
  // Only of a program of one's own.
  if (!isKept) throw Canceled();
  co_return place;
}

int NetworkKaraokeReservationSynchronizer::Append(const Wish& wish) {
  // The first free index is the count itself; at 20 there is none left, and nothing has been
  // written yet when this throws.
  const int index = Count();
  if (index >= MAX_RESERVATION_COUNT) throw KaraokeQueueChanged("the karaoke queue is full");
  _queue.SingerIds.Set(index, wish.CharacterId);
  _queue.ReserverIds.Set(index, wish.ReservationCharacterId);
  _queue.SongIds.Set(index, wish.SongId);
  _queue.RecordingIds.Set(index, wish.ArchiveRecordId);
  // Moves on to the next free id: if 5000 and 5001 are taken, the song gets 5002.
  std::int32_t id = wish.Id;
  while (IndexOf(id) >= 0) ++id;
  // Noted under the final id, not the wished one, because ReservedSongs::Has compares it with the
  // id in the queue. Recordings are not noted.
  if (wish.ArchiveRecordId.empty())
    ReservedSongs::Add(wish.ReservationCharacterId, id, wish.SongId);
  _queue.Ids.Set(index, id);
  _queue.Settings.Set(index, wish.Settings.Serialize());
  UpdateReservationSetting();
  return index + 1;
}

Task<> NetworkKaraokeReservationSynchronizer::SelectAsync(ReservationInfo reservation) {
  co_await ChangeQueueAsync([&] {
    // Whoever was the master before has begun one.
    if (HasPlayingSong()) return;
    // The index is looked up afresh, as the caller's copy may be older than the queue.
    const int index = IndexOf(reservation.Id);
    if (index < 0) throw KaraokeQueueChanged("the song has left the karaoke queue");
    // Somebody before it may have come back.
    if (std::ranges::find_if(_reservationInfos, ValidateNextSong) - _reservationInfos.begin() <
        index)
      throw KaraokeQueueChanged("it is another song's turn");
    // Edits a copy and writes it to the slot; the rebuild then carries the new status into the
    // settings that all copies of this reservation share.
    SongSettings settings = *_reservationInfos[index].Settings;
    settings.PlayStatus = ReservationPlayStatus::Playing;
    _queue.Settings.Set(index, settings.Serialize());
    UpdateReservationSetting();
    // Makes the chosen song the head. This comes after the status is written, because removal
    // shifts the places: for index 2, places 0 and 1 go and the song moves to 0. For index 0 the
    // argument is -1 and nothing is removed.
    ClearReservationsFromHeadToIndex(index - 1);
    RPC_Play(reservation.Id);
  });
}

Task<> NetworkKaraokeReservationSynchronizer::EndReservationAsync(std::int32_t id) {
  co_await ChangeQueueAsync([this, id] {
    const auto reservation = Find(id);
    if (!reservation) return;
    // Find returns a copy that shares its settings, so whoever still holds this reservation sees
    // that it has ended, although its entry leaves the queue.
    reservation->Settings->PlayStatus = ReservationPlayStatus::End;
    ClearReservationsFromHeadToIndex(IndexOf(id));
    RPC_End(id);
  });
}

Task<> NetworkKaraokeReservationSynchronizer::RemoveReservationsAsync(
    std::int32_t lastReservationId) {
  // An id that is no longer queued gives index -1, and nothing is removed.
  co_await ChangeQueueAsync(
      [this, lastReservationId] { ClearReservationsFromHeadToIndex(IndexOf(lastReservationId)); });
}

// The index is inclusive. All arrays must lose the same number of places, or singers, songs and
// ids would no longer line up.
void NetworkKaraokeReservationSynchronizer::ClearReservationsFromHeadToIndex(int index) {
  if (index < 0) return;
  NetworkArrayExtensions::RemoveRange(_queue.Ids, 0, index + 1);
  NetworkArrayExtensions::RemoveRange(_queue.SingerIds, 0, index + 1);
  NetworkArrayExtensions::RemoveRange(_queue.ReserverIds, 0, index + 1);
  NetworkArrayExtensions::RemoveRange(_queue.SongIds, 0, index + 1);
  NetworkArrayExtensions::RemoveRange(_queue.RecordingIds, 0, index + 1);
  NetworkArrayExtensions::RemoveRange(_queue.Settings, 0, index + 1);
  UpdateReservationSetting();
}

void NetworkKaraokeReservationSynchronizer::UpdateReservationSetting() {
  // Entries that were known before are reused instead of created anew, so that the shared name,
  // icon and settings objects survive the rebuild and screens that observe them stay connected.
  const Reservations before = std::exchange(_reservationInfos, {});
  for (int i = 0; i < Count(); ++i) {
    // Two who reserve in the same millisecond choose the same id.
    const auto known = std::ranges::find_if(before, [&](const ReservationInfo& info) {
      return info.Id == _queue.Ids[i] && info.ReservationCharacterId == _queue.ReserverIds[i];
    });
    // Copying a known entry copies its pointers, so the settings read next reach each earlier copy
    // of it too.
    ReservationInfo info = known != before.end() ? *known : CreateReservation(i);
    *info.Settings = SongSettings::Deserialize(_queue.Settings[i]);
    _reservationInfos.push_back(std::move(info));
  }
}

ReservationInfo NetworkKaraokeReservationSynchronizer::CreateReservation(int index) const {
  ReservationInfo info;
  info.CharacterId = _queue.SingerIds[index];
  info.ReservationCharacterId = _queue.ReserverIds[index];
  info.SongId = _queue.SongIds[index];
  info.ArchiveRecordId = _queue.RecordingIds[index];
  info.Id = _queue.Ids[index];
  // The type isn't replicated; it follows from whether there is a recording id.
  info.Type = info.ArchiveRecordId.empty() ? ReservationType::Karaoke : ReservationType::Archived;
  return info;
}

bool NetworkKaraokeReservationSynchronizer::IsReserverHere(const ReservationInfo& reservation) {
  return LiveSessionManager::Instance()->MemberManager().Exists(reservation.ReservationCharacterId);
}

bool NetworkKaraokeReservationSynchronizer::ValidateNextSong(const ReservationInfo& reservation) {
  return reservation.Settings->PlayStatus == ReservationPlayStatus::Prepare &&
         IsReserverHere(reservation);
}

bool NetworkKaraokeReservationSynchronizer::IsTurnAwaited() const {
  const auto playing = GetPlayingReservationInfo();
  return playing && std::ranges::any_of(_reservationInfos, [&](const ReservationInfo& info) {
    // Further songs of the singer who has the turn don't count, nor do those whose reserver is
    // away.
    return ValidateNextSong(info) && info.ReservationCharacterId != playing->ReservationCharacterId;
  });
}

// This is more than a query: it also removes the songs it passes over. A playing song is not in
// the Prepare state and would go with them, so call it only between turns.
std::optional<ReservationInfo> NetworkKaraokeReservationSynchronizer::GetNext() {
  if (!IsSpawned() || _reservationInfos.empty()) return std::nullopt;
  const auto next = std::ranges::find_if(_reservationInfos, ValidateNextSong);
  // Copied out before the removal starts, since that rebuilds the list and invalidates the
  // iterator.
  const std::optional<ReservationInfo> result =
      next == _reservationInfos.end() ? std::nullopt : std::optional(*next);
  // If no song qualifies, next is the end and the last entry's id is passed, which empties the
  // whole queue. While a removal is pending no second one is started.
  if (next != _reservationInfos.begin() && !_removal.IsPending())
    _removal = RemoveReservationsAsync(std::prev(next)->Id);
  return result;
}

// It comes before the state that it speaks of, which tells the turn too.
void NetworkKaraokeReservationSynchronizer::OnRPC_Play(PlayerRef, std::int32_t) {
  PublishTurn();
}

void NetworkKaraokeReservationSynchronizer::OnRPC_End(PlayerRef, std::int32_t reservationId) {
  // Looks the song up in this client's own list and publishes nothing if it is no longer there.
  if (const auto ended = Find(reservationId)) _onEnd.Publish(*ended);
}

void NetworkKaraokeReservationSynchronizer::PublishTurn() {
  const auto playing = GetPlayingReservationInfo();
  // During a change of this device the relay may still refuse, so nothing is announced yet.
  if (!IsSpawned() || NetworkObject()->IsChanging() || !playing) return;
  // Stores the turn and compares it with the former one in a single step, so repeated calls for
  // the same song publish once.
  if (std::exchange(_lastTurn, playing->Id) != playing->Id) _onPlayNext.Publish(*playing);
}

}  // namespace Zorvan
