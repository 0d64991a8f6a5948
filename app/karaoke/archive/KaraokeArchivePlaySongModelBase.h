#pragma once

#include "app/karaoke/archive/StartArchiveInfo.h"
#include "app/karaoke/rooms/IKaraokeReservations.h"
#include "app/karaoke/sing/KaraokeSongModelBase.h"

namespace Zorvan {

class AudioClip;
class AudioSource;
class JSRexText;

// Plays recorded performances. Each device plays its own copy of the sound, and the words and the
// melody follow that sound.
class KaraokeArchivePlaySongModelBase : public KaraokeSongModelBase {
 public:
  // Where the parts of a performance lie, and what its singer shows of it.
  struct KaraokeArchiveViewResponse {
    std::string MixDataUrl, PitchDataUrl, MusicUrl, TelopUrl, ExampleUrl;
    bool ShowRating = false;
    std::optional<float> Score;
    List<AvatarPart> AvatarParts;
    bool IsLiked = false;
  };
  struct ArchiveData {
    std::shared_ptr<Zorvan::AudioClip> AudioClip;
    // What was sung, as it was written while singing.
    std::string MusicNoteTimingsJson;
    List<AvatarPart> AvatarParts;
  };

  using KaraokeSongModelBase::Init;
  void Init(Karaoke* karaoke, std::shared_ptr<IKaraokeReservations> reservations,
            std::shared_ptr<KaraokeSongSetting> karaokeSongSetting);
  void BindEvents() override;
  // Once a frame.
  void OnUpdate();
  void Dispose() override;

  bool IsSinger() const override { return false; }
  bool IsRankingMode() const override;
  bool IsAudioClipReady() const;
  std::int64_t CurrentTimeMs() const { return _currentTimeMs; }
  std::int32_t DurationMs() const;

  // On this device only.
  void Play();
  void Pause();

  Task<> StartKaraokePlayerAsync() override;
  Task<> SkipAsync() override { return FinishSongAsync(true, 0, false); }
  Task<> SetupAudioAsync() override;

  Stream<StartArchiveInfo>& OnStartArchive() { return _onStartArchive; }
  Stream<Unit>& OnArchiveLoadFailed() { return _onArchiveLoadFailed; }
  Stream<bool>& OnPlayStatusChanged() { return _onPlayStatusChanged; }
  // Each frame while it plays.
  Stream<std::int64_t>& OnUpdatedCurrentTimeMs() { return _onUpdatedCurrentTimeMs; }

 protected:
  // --- What the rooms do differently.

  // A recorded performance has its turn.
  virtual void OnTurn(const ReservationInfo& reservation) = 0;
  // None when it can't be seen; the city has told the user why.
  virtual Task<std::optional<KaraokeArchiveViewResponse>> FetchArchiveResponseAsync(
      std::string archiveRecordId, CancelToken token) = 0;
  // All is there to begin.
  virtual Task<> WaitForStartAsync(CancelToken token) { co_return; }
  virtual void AlignTime() {}
  // After each frame that it played.
  virtual void OnPlayed() = 0;
  // Something of the performance is missing, or the machine can't show its words.
  virtual Task<> HandleFailAsync(ReservationInfo reservation, CancelToken token) = 0;

  // --- What they share.

  template <class TAnswer>
  static KaraokeArchiveViewResponse ToViewResponse(const TAnswer& answer) {
    return {.MixDataUrl = answer.MixDataUrl,
            .PitchDataUrl = answer.PitchDataUrl,
            .MusicUrl = answer.MusicUrl,
            .TelopUrl = answer.TelopUrl,
            .ExampleUrl = answer.ExampleUrl,
            .ShowRating = answer.ShowRating,
            .Score = answer.Score,
            .AvatarParts = answer.AvatarParts,
            .IsLiked = answer.IsLiked};
  }

  Task<> PlayArchiveAsync(ReservationInfo reservation, CancelToken token);
  void SetTime(std::int64_t milliseconds);
  void ResetTime();
  // Ends the sound, the words and the singer; the result is still to be shown.
  void FinishPlaying();
  // When the singer shows it; ends when it has been seen.
  Task<> ShowResultOfPlayingAsync();
  std::optional<ReservationInfo> PlayingArchive() const;
  bool IsAudioPlaying() const { return _isAudioPlaying; }

  std::shared_ptr<IKaraokeReservations> _reservations;

 private:
  Task<std::optional<ArchiveData>> GetArchiveDataFromServerAsync(std::string archiveRecordId,
                                                                 CancelToken token);
  Task<bool> StartArchiveAsync(const ReservationInfo& reservation, CancelToken token);
  Task<bool> StartPlayerAsync(CancelToken token);
  void SetUpMelody(const std::string& noteTimingsJson);
  Task<> AddRankingAsync(KaraokeResultData& result, std::int32_t songId);
  void StopAudio(void (AudioSource::*stop)());
  void UpdatePlayTime();
  void OnListeningVolumeChange();
  void DestroyAudioClip();

  std::shared_ptr<AudioSource> _audioSource;
  std::optional<PlaySongData> _currentArchiveSongData;
  std::optional<ArchiveData> _currentArchiveData;
  std::optional<KaraokeArchiveViewResponse> _currentArchiveResponse;
  Ref<JSRexText> _jsRexText;
  std::int64_t _currentTimeMs = 0;
  bool _isAudioPlaying = false;
  SubscriptionBag _listening, _turns;
  Subject<StartArchiveInfo> _onStartArchive;
  Subject<> _onArchiveLoadFailed;
  Subject<bool> _onPlayStatusChanged;
  Subject<std::int64_t> _onUpdatedCurrentTimeMs;
};

}  // namespace Zorvan
