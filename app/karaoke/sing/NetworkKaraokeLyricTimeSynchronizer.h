#pragma once

#include "app/karaoke/sing/NetworkSongClock.h"

namespace Zorvan {

// Where the singer of a karaoke room is in the song, so that the words of all who listen keep step
// with the voice.
class NetworkKaraokeLyricTimeSynchronizer : public NetworkSongClock {
 public:
  static constexpr const char* NO_SINGER_ID = Nobody;

  struct SungSong {
    std::string SingingRecordId, SingerId;
    std::int32_t ReservationId = 0;
    // Milliseconds that the singer's voice takes through the microphone.
    std::int32_t SingerMicLatency = 0;
  };
  Task<> PlayAsync(SungSong song, CancelToken token);
  Task<> StopAsync(CancelToken token = {});
  void SetDrawTime(std::int64_t drawTime, float speed = 1) { SetTime(drawTime, speed); }

  std::string SingerId() const { return PerformerId(); }
  std::string SingingRecordId() const { return IsPlaying() ? _singingRecordId.Value() : ""; }
  std::int32_t SingerMicLatencyMs() const { return IsSpawned() ? _singerMicLatencyMs.Value() : 0; }
  std::int64_t DrawTime() const { return Time(); }
  bool IsSinger() const { return IsPerformer(); }
  bool IsSingerExist() const { return IsPerformerExist(); }

 protected:
  // The singer is as loud as one listens to songs.
  void RouteVoices() override;
  void Despawned(SessionRunner& runner) override;

 private:
  REPLICATED(int32_t, _singerMicLatencyMs);
  REPLICATED(ReplicatedString<64>, _singingRecordId);
};

}  // namespace Zorvan
