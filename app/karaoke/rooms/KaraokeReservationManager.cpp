#include "app/karaoke/rooms/KaraokeReservationManager.h"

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

// On another device of the user's, or by whoever can write the queue.
bool IsReservedElsewhere(const ReservationInfo& reservation) {
  return IsInMyName(reservation) && !IsMyReservation(reservation);
}

}  // namespace

void KaraokeReservationManager::Setup(NetworkKaraokeReservationSynchronizer* synchronizer) {
  _reservationSynchronizer = synchronizer;
  _reservationListTime = MasterDataManager::Current().Basic->GetKaraokeReservationListTime();
  _disposable.Clear();
  synchronizer->OnRPCPlayNextReservationStream().Subscribe(
      _disposable, [this](const ReservationInfo& next) { BeginTurn(next); });
  synchronizer->OnRPCEndReservationStream().Subscribe(
      _disposable, [this](const ReservationInfo& ended) { _onEnd.Publish(ended); });
  synchronizer->OnUpdatedStream().Subscribe(_disposable, [this] {
    _hasChanged = true;
    _onListUpdated.Publish(AllReservations());
  });
  const bool isFirst = _lastHeld == 0;
  if (isFirst && ReservedSongs::RemoveLost(AllReservations()))
    _onTurnLost.Publish(LostTurn::NotHeard);
  ReserveAnewAsync(std::exchange(_own, {})).Forget();
  KeepOwn();
  _onListUpdated.Publish(AllReservations());
  const auto playing = GetAllPlayingReservationInfo();
  if (playing && IsReservedElsewhere(*playing)) BeginTurn(*playing);
}

void KaraokeReservationManager::BeginTurn(const ReservationInfo& next) {
  if (!IsReservedElsewhere(next)) {
    if (IsInMyName(next)) _ownTurn = next.Id;
    return _onPlayNext.Publish(next);
  }
  const bool isKnown = _over.contains(next.Id);
  EndReservation(next.Id);
  if (!isKnown) _onTurnLost.Publish(LostTurn::Elsewhere);
}

void KaraokeReservationManager::KeepOwn() {
  _hasChanged = false;
  Reservations former = std::exchange(_own, AllReservations());
  std::erase_if(_own, [](const ReservationInfo& info) { return !IsMyReservation(info); });
  std::erase_if(former, [this](const ReservationInfo& info) {
    return _reservationSynchronizer->Find(info.Id).has_value();
  });
  for (const ReservationInfo& info : former) {
    ReservedSongs::Remove(info.Id);
    if (_over.contains(info.Id)) continue;
    const bool isLoaded = info.Id != _ownTurn || info.Id == _heardTurn;
    _onTurnLost.Publish(isLoaded ? LostTurn::NotHeard : LostTurn::NotLoaded);
  }
}

// The queue ends with the last who is in the room, and with the city.
Task<> KaraokeReservationManager::ReserveAnewAsync(Reservations former) {
  const auto self = shared_from_this();
  std::erase_if(former, [this](const ReservationInfo& info) {
    return _over.contains(info.Id) || _reservationSynchronizer->Find(info.Id);
  });
  for (const ReservationInfo& info : former) ReservedSongs::Remove(info.Id);
  if (Now() - _lastHeld > SecondsToKeepSongs) {
    if (!former.empty()) _onTurnLost.Publish(LostTurn::NotHeard);
    co_return;
  }
  for (const ReservationInfo& info : former) {
    co_await ReserveAsync(info.CharacterId, info.SongId, *info.Settings, info.ArchiveRecordId);
  }
}

void KaraokeReservationManager::Dispose() {
  ReservedSongs::Leave();
  _disposable.Clear();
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
  if (_hasChanged && _reservationSynchronizer && _reservationSynchronizer->IsSettled()) KeepOwn();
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
  const Queue::Wish wish{.CharacterId = std::move(characterId),
                         .ReservationCharacterId = SignedIn::Character().ID,
                         .SongId = songId,
                         .Settings = settings,
                         .ArchiveRecordId = std::move(archiveRecordId)};
  co_await WaitForQueueAsync();
  while (true) {
    const Ref<Queue> queue = _reservationSynchronizer;
    try {
      co_return ReserveResponse{co_await queue->ReserveAsync(wish), ""};
    } catch (const KaraokeQueueChanged&) {
      // Somebody else took the last place.
      co_return full;
    } catch (const Canceled&) {
      const bool isRefused = queue && queue->IsSpawned();
      if (isRefused) throw;
    }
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

void KaraokeReservationManager::SetOver(std::int32_t reservationId) {
  _over.insert(reservationId);
  ReservedSongs::Remove(reservationId);
}

void KaraokeReservationManager::EndReservation(std::int32_t reservationId) {
  SetOver(reservationId);
  EndAbandoned(reservationId);
}

void KaraokeReservationManager::EndAbandoned(std::int32_t reservationId) {
  if (_reservationSynchronizer)
    _reservationSynchronizer->EndReservationAsync(reservationId).Forget();
}

Task<ReservationInfo> KaraokeReservationManager::GetReservationInfoAsync(std::int32_t reservationId,
                                                                         CancelToken token) {
  const auto self = shared_from_this();
  while (true) {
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
  const auto playing = GetAllPlayingReservationInfo();
  return playing ? playing->Id : 0;
}

KaraokeReservationManager::Reservations KaraokeReservationManager::AllReservations() const {
  Reservations all = _reservationSynchronizer ? _reservationSynchronizer->ReservationInfos()
                                              : Reservations();
  std::erase_if(all, [](const ReservationInfo& info) {
    return info.Settings->PlayStatus == ReservationPlayStatus::End;
  });
  return all;
}

}  // namespace Zorvan
