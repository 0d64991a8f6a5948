#pragma once

#include "app/karaoke/booth/KaraokeArchivedParam.h"
#include "app/karaoke/sing/KaraokeSongModelBase.h"

namespace Zorvan {

class KaraokeSingleReservationManager;

// Records the user who sings alone. When a song ends, or the user ends it, the recording becomes a
// take; its reservation stays until whoever works on the take ends it.
class KaraokeArchiveSongModel : public KaraokeSongModelBase {
 public:
  using KaraokeSongModelBase::Init;
  void Init(Karaoke* karaoke, std::shared_ptr<KaraokeSongSetting> karaokeSongSetting,
            std::shared_ptr<KaraokeSingleReservationManager> reservationManager);
  void Dispose() override;

  bool IsSinger() const override { return true; }
  bool IsPlaying() const override { return _isPlaying; }
  bool IsRankingMode() const override {
    return _currentPlayingSongData && _currentPlayingSongData->IsRankingMode;
  }
  // The song is over, and its result about to come.
  bool IsFinishing() const { return _isFinishing; }
  std::int64_t CurrentTimeMS() const { return _currentTimeMS; }
  // The song that has its turn.
  const std::optional<ReservationInfo>& CurrentReservationInfo() const {
    return _currentReservationInfo;
  }

  // True when it plays.
  Task<bool> StartSongAsync(const MasterKaraokeSong* song, int key, int speed, CancelToken token);
  // From the beginning; what was recorded is forgotten.
  Task<> RetryAsync();
  // Who resigns leaves no take and gives up the turn.
  Task<> ForceEndArchiveAsync(bool isResigned);

  Task<> StartKaraokePlayerAsync() override;
  Task<> FinishSongAsync(bool isResigned, float lastScore, bool enableRating) override;
  void UpdateKaraokeTime(std::int64_t currentTime) override;
  Task<> SkipAsync() override;
  Task<> SetupAudioAsync() override;

  // Before its result is shown.
  Stream<KaraokeArchivedParam>& OnArchivedSong() { return _onArchivedSong; }

 private:
  // How the song ended. Kept until the city knows.
  struct Ending {
    float Score = 0;
    bool EnableRating = false;
  };

  void TakeTurn(const ReservationInfo& reservation);
  Task<std::optional<PlaySongData>> BeginAsync(const MasterKaraokeSong& song, CancelToken token);
  Task<bool> PlaySongAsync(CancelToken token);
  void HandleStartFailed();
  Task<> KeepTakeAsync();
  void DropRecording();
  Task<> SendAndShowResultAsync();
  Task<> SendResignedAsync(std::string singingRecordId);

  Subject<KaraokeArchivedParam> _onArchivedSong;
  std::shared_ptr<KaraokeSingleReservationManager> _reservationManager;
  std::optional<ReservationInfo> _currentReservationInfo;
  // Between its start and the end that the city knows of.
  std::optional<PlaySongData> _currentPlayingSongData;
  const MasterKaraokeSong* _currentSong = nullptr;
  std::optional<Ending> _ending;
  bool _isPlaying = false, _isFinishing = false;
  // Counts the starts, and the ends of those who gave up: what belongs to an earlier one is void.
  int _attempt = 0;
  std::int64_t _currentTimeMS = 0;
  SubscriptionBag _turns;
};

}  // namespace Zorvan
