#pragma once

#include <string>

#include "engine/realtime/Interpolated.h"
#include "engine/realtime/ReplicatedBehaviour.h"

namespace Zorvan {

// Where the singer of a karaoke room is in the song, for all who listen. The singer writes it; the
// others carry the newest time on at the song's speed, so that their words keep step with the voice.
class NetworkKaraokeLyricTimeSynchronizer : public ReplicatedBehaviour {
 public:
  static constexpr const char* NO_SINGER_ID = "-";

  struct SungSong {
    std::string SingingRecordId, SingerId;
    std::int32_t ReservationId = 0;
    // Milliseconds that the singer's voice takes through the microphone.
    std::int32_t SingerMicLatency = 0;
  };
  Task<> PlayAsync(SungSong song, CancelToken token);
  Task<> StopAsync(CancelToken token = {});
  Task<> BroadcastSongLoadFailedAsync(CancelToken token = {});
  // In milliseconds; the speed is 1 for the song's own tempo.
  void SetDrawTime(std::int64_t drawTime, float speed = 1);

  // Neutral values before the spawn.
  bool IsPlaying() const { return IsSpawned() && _isPlaying; }
  std::string SingerId() const { return IsSpawned() ? _singerId.Value() : NO_SINGER_ID; }
  std::int32_t ReservationId() const { return IsSpawned() ? _reservationId.Value() : 0; }
  std::string SingingRecordId() const { return IsSpawned() ? _singingRecordId.Value() : ""; }
  std::int32_t SingerMicLatencyMs() const { return IsSpawned() ? _singerMicLatencyMs.Value() : 0; }
  std::int64_t DrawTime() const { return std::llround(_shownTime); }
  bool IsSinger() const;
  bool IsSingerExist() const;

  // The id of the reservation that is sung from now on.
  Stream<std::int32_t>& OnRPCPlayStream() { return _onPlay; }
  Stream<Unit>& OnRPCSongLoadFailedStream() { return _onSongLoadFailed; }

  // The singer is heard everywhere in the room, as loud as one listens to songs.
  void SetSingerAudioSourceTo2D();
  void SetSingerSpeakerVolume();

 protected:
  void OnCreate() override;
  void Spawned() override;
  void Despawned(SessionRunner&) override { _members.Clear(); }
  void OnRender() override;

 private:
  RPC(All, RPC_Play, std::int32_t reservationId);
  RPC(All, RPC_SongLoadFailed);

  Task<> GetStateAuthorityAsync(CancelToken token);

  INTERPOLATED(float, _drawTime);
  REPLICATED(float, _speed, 1);
  REPLICATED(bool, _isPlaying);
  REPLICATED(int32_t, _singerMicLatencyMs);
  REPLICATED(ReplicatedString<64>, _singerId, NO_SINGER_ID);
  REPLICATED(int32_t, _reservationId);
  REPLICATED(ReplicatedString<64>, _singingRecordId);

  Subject<std::int32_t> _onPlay;
  Subject<> _onSongLoadFailed;
  SubscriptionBag _members;
  // What came last, and when.
  double _newestTime = 0, _newestAt = 0;
  double _shownTime = 0;
  bool _isWaitingStateAuthorityChanged = false;
};

}  // namespace Zorvan
