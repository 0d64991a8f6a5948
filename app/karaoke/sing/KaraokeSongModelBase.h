#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <utility>

#include "app/audio/SoundSilence.h"
#include "app/karaoke/engine/Karaoke.h"
#include "app/karaoke/rooms/ReservationInfo.h"
#include "app/karaoke/sing/GuideMelodyModel.h"
#include "app/karaoke/sing/KaraokeResultData.h"
#include "app/karaoke/sing/KaraokeSongSetting.h"

namespace Zorvan {

class NetworkClient;

// A way to sing a song, or to listen to one: its views follow its streams. While a song plays, the
// machine reports to the model that started it. Made with std::make_shared.
class KaraokeSongModelBase : public IKaraokeListener,
                             public std::enable_shared_from_this<KaraokeSongModelBase> {
 public:
  struct PlaySongData {
    std::string RecordId;
    JSContentInfo ContentInfo;
    bool IsRankingMode = false;
    float GuideVolumeRate = 1;
  };
  struct StartedSong {
    ReservationInfo Reservation;
    Ref<Karaoke> Machine;
  };
  struct ShownResult {
    float Score = 0;
    KaraokeResultData Result;
  };

  // The others wait no longer for their turn when the city doesn't answer.
  static constexpr double LongestAnswer = 10;

  KaraokeSongModelBase() = default;
  ~KaraokeSongModelBase() override = default;

  virtual bool IsSinger() const = 0;
  virtual bool IsPlaying() const = 0;
  virtual bool IsRankingMode() const = 0;
  // A song has its turn, and nothing is heard of it yet.
  virtual bool IsLoading() const { return false; }

  virtual void Init(Karaoke* karaoke, std::shared_ptr<KaraokeSongSetting> karaokeSongSetting);
  // The model then hears from the machine, until another one starts a song.
  virtual void BindEvents();
  virtual Task<> StartKaraokePlayerAsync() = 0;
  virtual Task<> FinishSongAsync(bool isResigned, float lastScore, bool enableRating) = 0;
  virtual void UpdateKaraokeTime(std::int64_t currentTime);
  virtual Task<> SkipAsync() { co_return; }
  virtual Task<> SetupAudioAsync() { co_return; }
  // With the room's view. Flows that still run find everything ended.
  virtual void Dispose();

  void SetKey(int key);
  void SetTempo(int tempo);
  // Hidden words stay alive.
  void ShowLyricObject() { ScaleLyricObject(1); }
  void HideLyricObject() { ScaleLyricObject(0.001f); }

  Zorvan::GuideMelodyModel& GuideMelodyModel() { return _guideMelodyModel; }
  KaraokeSongSetting* SongSetting() const { return _karaokeSongSetting.get(); }
  Stream<int>& KeyValueObservable() { return _keyValueReactive; }
  Stream<ReservationInfo>& OnPlayNextReservation() { return _onPlayNextReservation; }
  Stream<StartedSong>& OnStartSongSuccess() { return _onStartSongSuccess; }
  Stream<bool>& OnSongLoadFailed() { return _onSongLoadFailedSubject; }
  Stream<Unit>& OnFinishSong() { return _onFinishSong; }
  Stream<ShownResult>& OnShowResultView() { return _onShowResultView; }
  Stream<bool>& OnAudioSourceSetup() { return _onAudioSourceSetup; }

  // Who shows the result sets it inside OnShowResultView, and ends it when the result has been seen.
  std::optional<CompletionSource<>> ShowResultComplete;
  // Lets the user ask for another try after a song failed to load.
  std::function<Task<>(CancelToken token)> WaitUserRetryActionAsync;

  void OnStartKaraokePlayer() override { StartKaraokePlayerAsync().Forget(); }
  void OnUpdateKaraokeTime(std::int64_t currentTime) override { UpdateKaraokeTime(currentTime); }
  void OnMicInputFreq(std::int64_t frames, std::span<const float> freq) override;
  void OnFinishKaraokePlayer(float lastScore, bool enableRating) override {
    FinishSongAsync(false, lastScore, enableRating).Forget();
  }

 protected:
  // At half its volume a song sounds as it was recorded.
  static constexpr float RateOfFullVolume = 2;

  virtual void OnMelodyVolumeChange();
  virtual void OnSingerMicVolumeChange();
  void OnGuideVolumeChange();
  void OnLyricTimingChange();
  // As this model sings it, or only shows its words, with the user's settings.
  Karaoke::Song SongOf(const PlaySongData& data, bool isLyricOnly = false);
  // When a song starts.
  void ApplySettings();
  CancelToken DisposeToken() const { return _cancellationTokenSourceOnDispose.Token(); }

  Zorvan::GuideMelodyModel _guideMelodyModel;
  ObservableValue<int> _keyValueReactive;
  Subject<ReservationInfo> _onPlayNextReservation;
  Subject<StartedSong> _onStartSongSuccess;
  Subject<bool> _onSongLoadFailedSubject;
  Subject<> _onFinishSong;
  Subject<ShownResult> _onShowResultView;
  Subject<bool> _onAudioSourceSetup;
  Ref<Karaoke> _karaoke;
  std::shared_ptr<KaraokeSongSetting> _karaokeSongSetting;
  // While the user sings, or hears a recording.
  SoundSilence _effectsSilence;

 private:
  void ScaleLyricObject(float scale);

  SubscriptionBag _disposable;
  CancelSource _cancellationTokenSourceOnDispose;
};

// Never plays.
class EmptySongModel : public KaraokeSongModelBase {
 public:
  bool IsSinger() const override { return false; }
  bool IsPlaying() const override { return false; }
  bool IsRankingMode() const override { return false; }
  Task<> StartKaraokePlayerAsync() override { co_return; }
  Task<> FinishSongAsync(bool, float, bool) override { co_return; }
};

}  // namespace Zorvan
