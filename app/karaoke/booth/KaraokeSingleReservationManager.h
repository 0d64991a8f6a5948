#pragma once

#include <vector>

#include "app/karaoke/rooms/IKaraokeReservations.h"
#include "engine/core/Task.h"

namespace Zorvan {

// The queue of the room for one, which only this device knows: songs to be recorded and recordings
// to be played. It gives the first of them its turn after a short pause, and the next one when
// whoever plays that ends it.
class KaraokeSingleReservationManager
    : public IKaraokeReservations,
      public std::enable_shared_from_this<KaraokeSingleReservationManager> {
 public:
  static constexpr std::size_t MAX_RESERVATION_COUNT = 20;
  using Reservations = std::vector<ReservationInfo>;

  void Init();
  // Once a frame.
  void Update();
  void Dispose() { _selectReservationCts.Cancel(); }
  // While something else needs the microphone nobody's turn comes.
  void SetHeld(bool isHeld) { _isHeld = isHeld; }

  // `characterId` performs: the user, or the singer of the recording. Without a recording the song
  // is one to be sung.
  ReserveResponse Reserve(std::string characterId, std::int32_t songId,
                          std::string archiveRecordId);
  void EndReservation(std::int32_t reservationId) override;

  bool IsFull() const { return _reservationInfos.size() >= MAX_RESERVATION_COUNT; }
  bool HasPlayingSong() const;
  std::optional<ReservationInfo> GetPlayingReservationInfo(ReservationType type) const override;

  Stream<ReservationInfo>& OnPlayNextKaraokeReservationStream() override { return _onPlayNext; }
  // Those that have not ended, after each change.
  Stream<Reservations>& OnReservationListUpdatedStream() { return _onListUpdated; }

 private:
  Task<> SelectReservationAsync(CancelToken token);

  Reservations _reservationInfos;
  Subject<ReservationInfo> _onPlayNext;
  Subject<Reservations> _onListUpdated;
  bool _isProcessNextReservation = false, _isHeld = false;
  CancelSource _selectReservationCts;
  // Milliseconds.
  int _reservationListTime = 0;
};

}  // namespace Zorvan
