#pragma once

#include "app/karaoke/sing/KaraokeSongModelBase.h"

namespace Zorvan {

class AudioClip;

// A song that one tries the microphone with, for a minute at most. What was sung is recorded with
// the music, to be heard afterwards. It has a machine of its own: the song of the room goes on
// meanwhile.
class KaraokeTestMicSongModel : public KaraokeSongModelBase {
 public:
  static constexpr int MAX_TEST_MIC_DURATION_SECONDS = 60;
  using Recording = std::shared_ptr<AudioClip>;

  void Init(Karaoke* karaoke, std::shared_ptr<KaraokeSongSetting> karaokeSongSetting) override;
  void Dispose() override;

  bool IsSinger() const override { return true; }
  bool IsPlaying() const override { return _isTesting; }
  bool IsRankingMode() const override { return _playSongData && _playSongData->IsRankingMode; }
  // From the start of a test to its end.
  bool IsTesting() const { return _isTesting; }

  // True when the song plays. The city has told the user why it refuses one.
  Task<bool> StartTestAsync(const KaraokeSongSetting& originalKaraokeSettings,
                            const MasterKaraokeSong& song, bool isRankingMode, int key, int speed,
                            CancelToken token);
  // From the beginning, with the settings as they are now.
  Task<bool> PlaySongAsync(CancelToken token);
  Task<bool> RetrySongAsync(CancelToken token);
  // Without a recording.
  void StopSong();
  // With one; false when there is no test.
  bool EndSong();
  Task<> EndTestAsync(CancelToken token);
  // As they were before the test.
  void ResetToOriginalKaraokeSetting(KaraokeSongSetting& setting) const;
  // For hearing the recording.
  Task<> SetupArchiveAudioAsync();

  Task<> StartKaraokePlayerAsync() override;
  void UpdateKaraokeTime(std::int64_t currentTime) override;
  Task<> FinishSongAsync(bool isResigned, float lastScore, bool enableRating) override;
  Task<> SetupAudioAsync() override;

  Stream<Unit>& OnTestStart() { return _onTestStart; }
  Stream<Unit>& OnTestEnd() { return _onTestEnd; }
  Stream<Unit>& OnTestRetry() { return _onTestRetry; }
  Stream<Unit>& OnPlaySong() { return _onPlaySong; }
  Stream<Unit>& OnSongStop() { return _onSongStop; }
  // None when nothing was recorded.
  Stream<Recording>& OnSongEnd() { return _onSongEnd; }
  Stream<Unit>& OnSetupArchiveAudio() { return _onSetupArchiveAudio; }

 private:
  struct SoundState {
    float Volume = 0;
    bool IsOn = false;
  };
  struct OriginalKaraokeSettings {
    int Key = 0, Tempo = 0, TimingAdjustment = 0;
    float LyricTiming = 0;
    std::vector<SoundState> Volumes;
  };

  bool IsSongPlaying() const;

  Subject<> _onTestStart, _onTestEnd, _onTestRetry, _onPlaySong, _onSongStop, _onSetupArchiveAudio;
  Subject<Recording> _onSongEnd;
  bool _isTesting = false;
  std::optional<PlaySongData> _playSongData;
  OriginalKaraokeSettings _originalKaraokeSongSetting;
  SubscriptionBag _timing;
  // From the wish for a test to its song.
  CancelSource _start;
  CancelSource _life;
};

}  // namespace Zorvan
