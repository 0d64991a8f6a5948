#pragma once

#include "app/api/ops/karaoke/KaraokeArchiveAdminRecords.h"
#include "app/karaoke/booth/KaraokeArchivedParam.h"
#include "app/karaoke/sing/KaraokeSongModelBase.h"

namespace Zorvan {

class AudioSource;
class JSRexText;
class KaraokeSingleReservationManager;

// Holds a take until it is uploaded or given up: plays voice and accompaniment beside each other
// with the words, shifts the voice, balances the two, and mixes them for the city.
class KaraokeArchiveEditModel : public KaraokeSongModelBase {
 public:
  using KaraokeSongModelBase::Init;
  void Init(Karaoke* karaoke, std::shared_ptr<KaraokeSongSetting> karaokeSongSetting,
            std::shared_ptr<KaraokeSingleReservationManager> reservationManager);
  // Once a frame.
  void OnUpdate();
  void Dispose() override;

  bool IsSinger() const override { return true; }
  bool IsPlaying() const override { return _isPlaying; }
  bool IsRankingMode() const override {
    return _currentPlayingSongData && _currentPlayingSongData->IsRankingMode;
  }
  // There is a take.
  bool CanEditArchive() const { return _archivedParam && _archivedParam->Mic; }
  bool HasWords() const { return _currentPlayingSongData.has_value(); }
  // In seconds.
  float CurrentTime() const { return _currentTime; }
  float Duration() const { return _duration; }

  void SetArchivedData(KaraokeArchivedParam archivedParam);
  // Brings the words, then plays from the beginning; without them when they can't be had. False
  // without a take.
  Task<bool> StartSongAsync(CancelToken token);
  Task<> PlayAsync(float time);
  void Resume() { PlayAsync(_currentTime).Forget(); }
  void Pause();
  void Stop();
  // A positive one plays the voice earlier. It counts from the next play on.
  void SetMicDelay(float delaySeconds);

  // False when the city doesn't have it; the take is as it was.
  Task<bool> UploadArchiveDataToApiAsync(bool showRating,
                                         EnumKaraokeArchiveAdminEditPrivacyStatus privacyStatus);
  // Lets the take go.
  Task<> SkipAsync() override;
  // And the singer's turn.
  Task<> EndArchiveAsync(bool isResigned);

  Task<> StartKaraokePlayerAsync() override;
  Task<> FinishSongAsync(bool isResigned, float lastScore, bool enableRating) override;
  Task<> SetupAudioAsync() override;

  // Whether the user gave up.
  Stream<bool>& OnEndArchive() { return _onEndArchive; }
  Stream<bool>& OnPlayStatusChanged() { return _onPlayStatusChanged; }
  // Each frame while it plays.
  Stream<float>& OnUpdatedCurrentTime() { return _onUpdatedCurrentTime; }

  // Deletes what mixes have left behind.
  static void CleanUpFiles();

 protected:
  void OnMelodyVolumeChange() override;
  void OnSingerMicVolumeChange() override;

 private:
  void SetClips(std::shared_ptr<AudioClip> mic, std::shared_ptr<AudioClip> bgm);
  void FinishWords();
  Task<std::string> GetMixedOggFileAsync() const;
  Task<bool> UploadMixAsync(bool showRating,
                            EnumKaraokeArchiveAdminEditPrivacyStatus privacyStatus);

  Subject<bool> _onEndArchive, _onPlayStatusChanged;
  Subject<float> _onUpdatedCurrentTime;
  std::optional<KaraokeArchivedParam> _archivedParam;
  std::optional<PlaySongData> _currentPlayingSongData;
  Ref<JSRexText> _jsRexText;
  std::shared_ptr<AudioSource> _bgmAudioSource, _micAudioSource;
  float _currentTime = 0, _duration = 0, _micDelaySeconds = 0;
  bool _isPlaying = false;
  std::shared_ptr<KaraokeSingleReservationManager> _reservationManager;
  std::optional<ReservationInfo> _currentReservationInfo;
  // Of the voice that begins later than the music.
  CancelSource _currentPlay;
  SubscriptionBag _turns;
};

}  // namespace Zorvan
