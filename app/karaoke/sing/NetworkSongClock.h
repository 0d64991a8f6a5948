#pragma once

#include <string>

#include "app/karaoke/rooms/KaraokeSlots.h"
#include "engine/realtime/ReplicatedBehaviour.h"
#include "engine/realtime/ReplicatedSlots.h"

namespace Zorvan {

class NetworkKaraokeReservationSynchronizer;

// Where the performance of a karaoke room is, for all who are there. Whoever performs writes it;
// the others carry the newest time on at its speed, so that they keep step.
class NetworkSongClock : public ReplicatedBehaviour {
 public:
  using Slots = SongClockSlots<ReplicatedSlots>;
  static constexpr const char* Nobody = Slots::Nobody;

  // It plays only in the turn that this queue gives: a performer whose line is lost may never have
  // stopped it.
  void Follow(NetworkKaraokeReservationSynchronizer* queue);

  Task<> BroadcastSongLoadFailedAsync(CancelToken token = {});

  // Neutral values before the spawn.
  bool IsPlaying() const;
  std::int32_t ReservationId() const { return IsSpawned() ? _song.ReservationId.Value() : 0; }
  // It has begun, and nothing has been heard of it yet.
  bool IsLoading() const { return IsPlaying() && Time() == 0; }
  // The performer still writes it.
  bool IsMoving() const;

  // The id of the reservation that is performed from now on. The call may come before its state.
  Stream<std::int32_t>& OnRPCPlayStream() { return _onPlay; }
  Stream<Unit>& OnRPCSongLoadFailedStream() { return _onSongLoadFailed; }

 protected:
  void OnCreate() override;
  void Spawned() override;
  void Despawned(SessionRunner&) override { _people.Clear(); }
  void OnRender() override;

  // Both within a change.
  void Begin(const std::string& performerId, std::int32_t reservationId);
  void End();
  // In milliseconds; the speed is 1 for the song's own tempo. Takes the authority when somebody
  // else has it, and is lost meanwhile.
  void SetTime(std::int64_t time, float speed);

  std::int64_t Time() const { return std::llround(_shownTime); }
  std::string PerformerId() const { return IsPlaying() ? _song.PerformerId.Value() : Nobody; }
  bool IsPerformer() const;
  bool IsPerformerExist() const;
  // Whenever the performer changes, and when a member or a voice comes or goes. The room hears the
  // performer everywhere, and the others from where they are.
  virtual void RouteVoices();

 private:
  RPC(All, RPC_Play, std::int32_t reservationId);
  RPC(All, RPC_SongLoadFailed);

  Slots _song{this};
  Ref<NetworkKaraokeReservationSynchronizer> _queue;

  Subject<std::int32_t> _onPlay;
  Subject<> _onSongLoadFailed;
  // What came last, and when.
  double _newestTime = 0, _newestAt = 0;
  double _shownTime = 0;
  Task<> _taking;
  // A user's id.
  std::string _heardEverywhere = Nobody;
  // Follow who comes and goes.
  SubscriptionBag _people;
};

}  // namespace Zorvan
