/*
 * Stands between a karaoke room and the synchronizer that holds its queue. Setup attaches to a
 * queue and may be called again with a new one after the line was lost; the user's own songs are
 * kept in `_own` in between, so that they can be reserved again or reported as lost. Update, once
 * a frame, compares `_own` with the settled queue and, on the master client, starts the next song
 * after a delay. Turns arrive through BeginTurn, which passes them on or ends them at once.
 * Coroutines here hold a reference to the manager, so it outlives their waits.
 */
#include "app/karaoke/rooms/KaraokeReservationManager.h"

#include <algorithm>

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/rooms/ReservedSongs.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/user/SignedIn.h"
#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// As long as others wait for a singer whose line is lost.
constexpr double SecondsToKeepSongs = 30;

double Now() { return App::Current().Time().UnscaledTime(); }

// Neither on another device nor by somebody else who can write the queue. Only a song that is sung
// opens the microphone.
bool IsReservedHere(const ReservationInfo& reservation) {
  // A recording only has to be the user's; a song to be sung must also be listed in ReservedSongs.
  const bool isSung = reservation.Type == ReservationType::Karaoke;
  return IsMyReservation(reservation) && (!isSung || ReservedSongs::Has(reservation));
}

}  // namespace

void KaraokeReservationManager::Setup(NetworkKaraokeReservationSynchronizer* synchronizer) {
  _reservationSynchronizer = synchronizer;
  _reservationListTime = MasterDataManager::Current().Basic->GetKaraokeReservationListTime();
  // Drops the subscriptions to the previous queue, which would otherwise still publish into the
  // same streams.
  _disposable.Clear();
  synchronizer->OnRPCPlayNextReservationStream().Subscribe(
      _disposable, [this](const ReservationInfo& next) { BeginTurn(next); });
  synchronizer->OnRPCEndReservationStream().Subscribe(
      _disposable, [this](const ReservationInfo& ended) { _onEnd.Publish(ended); });
  synchronizer->OnUpdatedStream().Subscribe(_disposable, [this] {
    _hasChanged = true;
    _onListUpdated.Publish(AllReservations());
  });
  // `_lastHeld` is 0 until Update has seen a spawned queue, so this is true only before that.
  const bool isFirst = _lastHeld == 0;
  if (isFirst && ReservedSongs::RemoveLost(AllReservations()))
    _onTurnLost.Publish(LostTurn::NotHeard);
  // TakeLost runs before FollowOwn and empties `_own` of what the new queue lacks. Otherwise
  // FollowOwn would report as lost the very songs that are being reserved again.
  ReserveAnewAsync(TakeLost()).Forget();
  FollowOwn();
  _onListUpdated.Publish(AllReservations());
  const auto playing = GetAllPlayingReservationInfo();
  // The line may have been lost when it ended.
  const bool isToEnd = playing && (IsOver(playing->Id) || !IsReservedHere(*playing));
  // IsReservedHere is false for other people's songs too, hence the second test. BeginTurn then
  // takes its ending branch; a turn that is still good is not published here.
  if (isToEnd && IsMyReservation(*playing)) BeginTurn(*playing);
}

void KaraokeReservationManager::BeginTurn(const ReservationInfo& next) {
  if (!IsMyReservation(next)) return _onPlayNext.Publish(next);
  // Read before EndReservation, which itself marks the song as over. A song that was already over
  // is only ended again, without a LostTurn.
  const bool isOver = IsOver(next.Id);
  if (!isOver && IsReservedHere(next)) {
    // try_emplace gives the existing entry if there is one, and max keeps its stage: a repeated
    // turn leaves Heard as it is instead of falling back to Loading.
    Stage& stage = _own.try_emplace(next.Id, next).first->second.Is;
    stage = std::max(stage, Stage::Loading);
    return _onPlayNext.Publish(next);
  }
  EndReservation(next.Id);
  if (!isOver) _onTurnLost.Publish(LostTurn::Elsewhere);
}

void KaraokeReservationManager::FollowOwn() {
  _hasChanged = false;
  // A song lost at Loading is reported as NotLoaded; one lost at Waiting or Heard as NotHeard.
  for (const auto& [info, stage] : TakeLost())
    _onTurnLost.Publish(stage == Stage::Loading ? LostTurn::NotLoaded : LostTurn::NotHeard);
  for (const ReservationInfo& info : AllReservations())
    if (!_own.contains(info.Id) && IsReservedHere(info)) _own.try_emplace(info.Id, info);
}

std::vector<KaraokeReservationManager::OwnSong> KaraokeReservationManager::TakeLost() {
  std::vector<OwnSong> lost;
  std::erase_if(_own, [&](const auto& entry) {
    const auto& [id, song] = entry;
    if (_reservationSynchronizer->Find(id)) return false;
    ReservedSongs::Remove(id);
    // A song that is over was expected to leave the queue, so it is forgotten without being
    // reported.
    if (song.Is != Stage::Over) lost.push_back(song);
    return true;
  });
  return lost;
}

// The queue ends with the last who is in the room, and with the city.
Task<> KaraokeReservationManager::ReserveAnewAsync(std::vector<OwnSong> lost) {
  const auto self = shared_from_this();
  // If a queue was last held at 100 and the line is back at 125, the songs are reserved again; at
  // 140 the gap of 40 exceeds 30 and they are given up, with one message for all of them.
  if (!lost.empty() && Now() - _lastHeld > SecondsToKeepSongs) {
    _onTurnLost.Publish(LostTurn::NotHeard);
    co_return;
  }
  for (const auto& [info, stage] : lost)
    co_await ReserveAsync(info.CharacterId, info.SongId, *info.Settings, info.ArchiveRecordId);
}

void KaraokeReservationManager::Dispose() {
  ReservedSongs::Leave();
  _disposable.Clear();
  // Ends the waits for a queue, which could otherwise go on forever once no new one comes.
  _life.Cancel();
  if (_selectSongCts) _selectSongCts->Cancel();
  _selectSongCts.reset();
}

bool KaraokeReservationManager::IsMasterClient() const {
  return _reservationSynchronizer && _reservationSynchronizer->IsSpawned() &&
         _reservationSynchronizer->IsMasterClient();
}

void KaraokeReservationManager::Update() {
  if (_reservationSynchronizer && _reservationSynchronizer->IsSpawned()) _lastHeld = Now();
  // What the relay has yet to judge may not stay.
  if (_hasChanged && _reservationSynchronizer && _reservationSynchronizer->IsSettled()) FollowOwn();
  // IsMasterClient also covers a missing or unspawned queue, so the calls after it may use the
  // pointer. The flag keeps later frames from starting a second selection during the delay.
  if (!IsMasterClient() || _isProcessNextReservation || _reservationSynchronizer->HasPlayingSong())
    return;
  if (!_reservationSynchronizer->GetNext()) return;
  _selectSongCts = std::make_unique<CancelSource>();
  SelectReservationAsync(_selectSongCts->Token()).Forget();
}

Task<> KaraokeReservationManager::SelectReservationAsync(CancelToken token) {
  const auto self = shared_from_this();
  _isProcessNextReservation = true;
  // Whatever happens, the next frame may try again.
  const AtEnd done([this] { _isProcessNextReservation = false; });
  // The field is a double, so 2500 gives 2.5, not 2.
  co_await Delay(_reservationListTime / 1000, token);
  // Others may have become the master, or the queue another one.
  const auto next = IsMasterClient() && !_reservationSynchronizer->HasPlayingSong()
                        ? _reservationSynchronizer->GetNext()
                        : std::nullopt;
  try {
    if (next) co_await _reservationSynchronizer->SelectAsync(*next);
  } catch (const KaraokeQueueChanged&) {
    // The next frame looks again.
  }
}

Task<ReserveResponse> KaraokeReservationManager::ReserveAsync(std::string characterId,
                                                              std::int32_t songId,
                                                              SongSettings settings,
                                                              std::string archiveRecordId) {
  using Queue = NetworkKaraokeReservationSynchronizer;
  const auto self = shared_from_this();
  const ReserveResponse full{0, Texts::KaraokeQueueFullText()};
  if (_reservationSynchronizer && _reservationSynchronizer->IsFull()) co_return full;
  // Built once and reused in each pass of the loop, so that PlaceOf can recognise after a
  // reconnect what an earlier pass has sent.
  const Queue::Wish wish{.CharacterId = std::move(characterId),
                         .ReservationCharacterId = SignedIn::Character().ID,
                         .SongId = songId,
                         .Settings = settings,
                         .ArchiveRecordId = std::move(archiveRecordId)};
  co_await WaitForQueueAsync();
  while (true) {
    // Keeps the queue that was asked, as the member may point to a new one by the time the answer
    // fails.
    const Ref<Queue> queue = _reservationSynchronizer;
    try {
      co_return ReserveResponse{co_await queue->ReserveAsync(wish), ""};
    } catch (const KaraokeQueueChanged&) {
      // Somebody else took the last place.
      co_return full;
    } catch (const Canceled&) {
      // A cancellation while the queue still stands is a refusal and goes to the caller. Without
      // the queue the line was lost, and the loop tries again.
      const bool isRefused = queue && queue->IsSpawned();
      if (isRefused) throw;
    }
    // Stands outside the handler because C++ allows no co_await in a catch block. If the wish
    // isn't found in the new queue, the place is 0 and the loop reserves it once more.
    co_await WaitForQueueAsync();
    // Only the answer may have been lost.
    if (const int place = _reservationSynchronizer->PlaceOf(wish))
      co_return ReserveResponse{place, ""};
  }
}

Task<> KaraokeReservationManager::WaitForQueueAsync() {
  while (!_reservationSynchronizer || !_reservationSynchronizer->IsSpawned())
    co_await NextFrame(_life.Token());
}

void KaraokeReservationManager::SetHeard(std::int32_t reservationId) {
  const auto song = _own.find(reservationId);
  // An unknown id is ignored, and max keeps a song that is over from becoming Heard again.
  if (song != _own.end()) song->second.Is = std::max(song->second.Is, Stage::Heard);
}

void KaraokeReservationManager::SetOver(std::int32_t reservationId) {
  // Creates an entry if the song wasn't followed yet, so that IsOver remembers it too. TakeLost
  // removes it once the queue no longer has the id.
  _own[reservationId].Is = Stage::Over;
  ReservedSongs::Remove(reservationId);
}

bool KaraokeReservationManager::IsOver(std::int32_t reservationId) const {
  const auto song = _own.find(reservationId);
  return song != _own.end() && song->second.Is == Stage::Over;
}

void KaraokeReservationManager::EndReservation(std::int32_t reservationId) {
  // Marked before the request goes out: if that is lost with the line, Setup finds the song over
  // but still playing and ends it again.
  SetOver(reservationId);
  EndAbandoned(reservationId);
}

void KaraokeReservationManager::EndAbandoned(std::int32_t reservationId) {
  // Without a queue nothing is sent, and nothing is marked either.
  if (_reservationSynchronizer)
    _reservationSynchronizer->EndReservationAsync(reservationId).Forget();
}

Task<ReservationInfo> KaraokeReservationManager::GetReservationInfoAsync(std::int32_t reservationId,
                                                                         CancelToken token) {
  const auto self = shared_from_this();
  while (true) {
    // Looks once a frame, with no limit but the token: an id that never turns up waits until the
    // caller cancels.
    token.ThrowIfCanceled();
    const auto found =
        _reservationSynchronizer ? _reservationSynchronizer->Find(reservationId) : std::nullopt;
    if (found) co_return *found;
    co_await NextFrame(token);
  }
}

std::optional<ReservationInfo> KaraokeReservationManager::GetAllPlayingReservationInfo() const {
  return _reservationSynchronizer ? _reservationSynchronizer->GetPlayingReservationInfo()
                                  : std::nullopt;
}

std::optional<ReservationInfo> KaraokeReservationManager::GetPlayingReservationInfo(
    ReservationType type) const {
  const auto playing = GetAllPlayingReservationInfo();
  return playing && playing->Type == type ? playing : std::nullopt;
}

std::int32_t KaraokeReservationManager::PlayingKaraokeReservationId() const {
  return _reservationSynchronizer ? _reservationSynchronizer->PlayingId() : 0;
}

KaraokeReservationManager::Reservations KaraokeReservationManager::AllReservations() const {
  Reservations all = _reservationSynchronizer ? _reservationSynchronizer->ReservationInfos()
                                              : Reservations();
  // Ended entries can still be in the synchronizer's list; screens that use this one don't get
  // them.
  std::erase_if(all, [](const ReservationInfo& info) {
    return info.Settings->PlayStatus == ReservationPlayStatus::End;
  });
  return all;
}

}  // namespace Zorvan
