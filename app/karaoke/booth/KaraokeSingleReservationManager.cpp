/*
 * Holds a queue of songs on the device and gives the front entry its turn. Update looks once a
 * frame whether entries wait while none plays, and then starts a coroutine that pauses, marks the
 * front entry as Playing and publishes it. The entry stays in the queue during its turn;
 * EndReservation takes it out, and the following Update starts over. Init must come first, since
 * the pause is zero until then.
 */
#include "app/karaoke/booth/KaraokeSingleReservationManager.h"

#include <algorithm>

#include "app/karaoke/KaraokeTexts.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/ServerDateTime.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/user/SignedIn.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void KaraokeSingleReservationManager::Init() {
  _reservationListTime =
      static_cast<int>(MasterDataManager::Current().Basic->GetKaraokeReservationListTime());
}

void KaraokeSingleReservationManager::Update() {
  if (_isProcessNextReservation || _reservationInfos.empty() || HasPlayingSong()) return;
  SelectReservationAsync(Restart(_selectReservationCts)).Forget();
}

// One that is cancelled was the last: the room has closed.
Task<> KaraokeSingleReservationManager::SelectReservationAsync(CancelToken token) {
  // The caller forgets the task, so this reference keeps the queue alive across the waits below.
  const auto self = shared_from_this();
  _isProcessNextReservation = true;
  co_await Delay(_reservationListTime / 1000.0, token);
  co_await WaitUntil([this] { return !_isHeld; }, token);
  _isProcessNextReservation = false;
  // EndReservation may have emptied the queue during the waits, and front() needs an entry.
  if (_reservationInfos.empty()) co_return;
  const ReservationInfo next = _reservationInfos.front();
  // Set before publishing, so that subscribers receive an entry already marked Playing.
  next.Settings->PlayStatus = ReservationPlayStatus::Playing;
  _onPlayNext.Publish(next);
}

ReserveResponse KaraokeSingleReservationManager::Reserve(std::string characterId,
                                                         std::int32_t songId,
                                                         std::string archiveRecordId) {
  // With 20 entries the next one is refused with number 0 and a text. Otherwise the number is the
  // new length of the queue, 1 to 20.
  if (IsFull()) return {0, Texts::KaraokeQueueFullText()};
  ReservationInfo reservation;
  // Milliseconds since midnight by the server's clock: 00:01:30.5 gives 90500. A whole day stays
  // below 86400000, which fits 32 bits.
  reservation.Id = static_cast<std::int32_t>(ServerDateTime::Now().TimeOfDay().TotalMilliseconds());
  reservation.CharacterId = std::move(characterId);
  reservation.ReservationCharacterId = SignedIn::Character().ID;
  reservation.SongId = songId;
  // Must be decided before the record id is moved away below.
  reservation.Type =
      archiveRecordId.empty() ? ReservationType::ArchiveSong : ReservationType::Archived;
  reservation.ArchiveRecordId = std::move(archiveRecordId);
  *reservation.Settings = {.UseGuide = true, .IsRankingMode = true};
  _reservationInfos.push_back(std::move(reservation));
  _onListUpdated.Publish(_reservationInfos);
  return {static_cast<std::int32_t>(_reservationInfos.size()), ""};
}

void KaraokeSingleReservationManager::EndReservation(std::int32_t reservationId) {
  const auto ended = std::ranges::find(_reservationInfos, reservationId, &ReservationInfo::Id);
  // An unknown id, or one that has already ended, changes nothing and publishes nothing.
  if (ended == _reservationInfos.end()) return;
  // Written before the erase, which makes the iterator invalid.
  ended->Settings->PlayStatus = ReservationPlayStatus::End;
  _reservationInfos.erase(ended);
  _onListUpdated.Publish(_reservationInfos);
}

bool KaraokeSingleReservationManager::HasPlayingSong() const {
  return std::ranges::any_of(_reservationInfos, IsPlaying);
}

std::optional<ReservationInfo> KaraokeSingleReservationManager::GetPlayingReservationInfo(
    ReservationType type) const {
  for (const ReservationInfo& reservation : _reservationInfos)
    if (reservation.Type == type && IsPlaying(reservation)) return reservation;
  return std::nullopt;
}

}  // namespace Zorvan
