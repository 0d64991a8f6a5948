#pragma once

#include <map>

#include "app/karaoke/rooms/IKaraokeReservations.h"
#include "app/karaoke/rooms/NetworkKaraokeReservationSynchronizer.h"

namespace Zorvan {

// The way to a karaoke room's queue for its screens and songs. It follows the user's own until the
// queue has let them go, and on the master client it starts one song after the other.
class KaraokeReservationManager : public IKaraokeReservations,
                                  public std::enable_shared_from_this<KaraokeReservationManager> {
 public:
  // Why the room went on without the user: their song didn't load in time, nothing was heard of
  // them, or they had reserved it on another device.
  enum class LostTurn : std::uint8_t { NotLoaded, NotHeard, Elsewhere };

  using Reservations = NetworkKaraokeReservationSynchronizer::Reservations;

  void Setup(NetworkKaraokeReservationSynchronizer* synchronizer);
  // Once a frame.
  void Update();
  void Dispose();

  // `characterId` performs: the user, or the singer of an archive. When the line is lost, it is
  // reserved as soon as the user is back.
  Task<ReserveResponse> ReserveAsync(std::string characterId, std::int32_t songId,
                                     SongSettings settings, std::string archiveRecordId);
  void EndReservation(std::int32_t reservationId) override;
  // Of somebody who doesn't perform it, which may be the user.
  void EndAbandoned(std::int32_t reservationId);
  // The song has ended, though the queue may not know it yet.
  void SetOver(std::int32_t reservationId);
  bool IsOver(std::int32_t reservationId) const;
  // For whoever was away when their turn came.
  void RepeatTurn(const ReservationInfo& playing) { BeginTurn(playing); }
  // The user's own performance.
  void SetHeard(std::int32_t reservationId);

  // Waits until it is known.
  Task<ReservationInfo> GetReservationInfoAsync(std::int32_t reservationId, CancelToken token);
  std::optional<ReservationInfo> GetPlayingReservationInfo(ReservationType type) const override;
  std::optional<ReservationInfo> GetAllPlayingReservationInfo() const;
  // 0: none.
  std::int32_t PlayingKaraokeReservationId() const;
  Reservations AllReservations() const;
  bool IsMasterClient() const;

  // On every peer.
  Stream<ReservationInfo>& OnPlayNextKaraokeReservationStream() override { return _onPlayNext; }
  Stream<ReservationInfo>& OnRPCEndKaraokeReservationStream() { return _onEnd; }
  Stream<Reservations>& OnReservationListUpdatedStream() { return _onListUpdated; }
  // Only for whom it happens to.
  Stream<LostTurn>& OnTurnLostStream() { return _onTurnLost; }

 private:
  // How far a song or recording of the user's has come. It never goes back.
  enum class Stage : std::uint8_t { Waiting, Loading, Heard, Over };
  struct OwnSong {
    ReservationInfo Reservation;
    Stage Is = Stage::Waiting;
  };

  Task<> SelectReservationAsync(CancelToken token);
  void BeginTurn(const ReservationInfo& next);
  void FollowOwn();
  // Those that the queue no longer has, though they had not ended.
  std::vector<OwnSong> TakeLost();
  // In a new queue, once the line is back.
  Task<> ReserveAnewAsync(std::vector<OwnSong> lost);
  // There is none while the line is lost.
  Task<> WaitForQueueAsync();

  Ref<NetworkKaraokeReservationSynchronizer> _reservationSynchronizer;
  // By the ids of their reservations, and when a queue last held them.
  std::map<std::int32_t, OwnSong> _own;
  double _lastHeld = 0;
  bool _hasChanged = false;
  Subject<ReservationInfo> _onPlayNext, _onEnd;
  Subject<Reservations> _onListUpdated;
  Subject<LostTurn> _onTurnLost;
  SubscriptionBag _disposable;
  CancelSource _life;
  std::unique_ptr<CancelSource> _selectSongCts;
  bool _isProcessNextReservation = false;
  double _reservationListTime = 0;
};

}  // namespace Zorvan
