#pragma once

#include <functional>
#include <stdexcept>
#include <vector>

#include "app/karaoke/rooms/KaraokeSlots.h"
#include "app/karaoke/rooms/ReservationInfo.h"
#include "engine/realtime/ReplicatedBehaviour.h"
#include "engine/realtime/ReplicatedObject.h"
#include "engine/realtime/ReplicatedSlots.h"

namespace Zorvan {

// Somebody else has changed the queue meanwhile.
class KaraokeQueueChanged : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// The queue of a karaoke room, the same for all who are in it. Whoever changes it takes the
// authority first; a song that plays is always its head. The relay refuses what isn't theirs to
// change: KaraokeRoomRules.
class NetworkKaraokeReservationSynchronizer : public ReplicatedBehaviour {
 public:
  using Slots = KaraokeQueueSlots<ReplicatedSlots>;
  static constexpr int MAX_RESERVATION_COUNT = Slots::Places;
  using Reservations = std::vector<ReservationInfo>;

  const Reservations& ReservationInfos() const { return _reservationInfos; }
  // Those that have not ended, after each change.
  Stream<Reservations>& OnUpdatedStream() { return _onUpdated; }
  Stream<ReservationInfo>& OnRPCPlayNextReservationStream() { return _onPlayNext; }
  Stream<ReservationInfo>& OnRPCEndReservationStream() { return _onEnd; }

  // No change of this device is under way.
  bool IsSettled() const { return IsSpawned() && !NetworkObject()->IsChanging(); }
  int Count() const;
  bool IsFull() const { return Count() >= MAX_RESERVATION_COUNT; }
  bool HasPlayingSong() const { return PlayingId() != 0; }
  // 0: none.
  std::int32_t PlayingId() const;
  std::optional<ReservationInfo> GetPlayingReservationInfo() const {
    return HasPlayingSong() ? Find(PlayingId()) : std::nullopt;
  }
  std::optional<ReservationInfo> Find(std::int32_t id) const;
  // Somebody else is here whose song comes after the one that plays.
  bool IsTurnAwaited() const;
  // The first whose reserver is here; those before it go.
  std::optional<ReservationInfo> GetNext();

  struct Wish {
    std::string CharacterId, ReservationCharacterId;
    std::int32_t SongId = 0;
    SongSettings Settings;
    // Empty for a song that is to be sung.
    std::string ArchiveRecordId;
    // Who reserves at the same moment may get the one after it.
    std::int32_t Id = TimeOfDay();
  };
  // Its place, from 1 on. Fails when the queue has become full.
  Task<int> ReserveAsync(Wish wish);
  // 0 while it has none.
  int PlaceOf(const Wish& wish) const;
  // It begins. Fails when it is no longer in the queue.
  Task<> SelectAsync(ReservationInfo reservation);
  // It goes, and whatever was before it.
  Task<> EndReservationAsync(std::int32_t id);
  Task<> RemoveReservationsAsync(std::int32_t lastReservationId);

 protected:
  void OnCreate() override;
  void Spawned() override;

 private:
  RPC(All, RPC_Play, std::int32_t reservationId);
  RPC(All, RPC_End, std::int32_t reservationId);

  // False when the relay refuses it.
  Task<bool> ChangeQueueAsync(std::function<void()> change);
  // -1 for one that isn't there.
  int IndexOf(std::int32_t id) const;
  // In milliseconds; 0 would be an empty place.
  static std::int32_t TimeOfDay();
  // Its place.
  int Append(const Wish& wish);
  void ClearReservationsFromHeadToIndex(int index);
  void UpdateReservationSetting();
  ReservationInfo CreateReservation(int index) const;
  static bool IsReserverHere(const ReservationInfo& reservation);
  static bool ValidateNextSong(const ReservationInfo& reservation);
  // Once for each turn, and not before the relay has agreed to it.
  void PublishTurn();

  Slots _queue{this};

  Reservations _reservationInfos;
  Task<> _removal;
  std::int32_t _lastTurn = 0;
  Subject<Reservations> _onUpdated;
  Subject<ReservationInfo> _onPlayNext, _onEnd;
};

}  // namespace Zorvan
