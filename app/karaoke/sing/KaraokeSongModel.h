#pragma once

#include "app/karaoke/rooms/KaraokeReservationManager.h"
#include "app/karaoke/rooms/KaraokeSingerReconnectHandler.h"
#include "app/karaoke/sing/KaraokeSongModelBase.h"
#include "app/karaoke/sing/NetworkKaraokeLyricTimeSynchronizer.h"

namespace Zorvan {

class IVoiceSessionManager;

// The songs of a room that several share. Who has reserved one sings it; on every other device the
// same song shows its words at the singer's time, and its sound comes with the singer's voice.
class KaraokeSongModel : public KaraokeSongModelBase {
 public:
  // What a device does for a song: its singer's, and each listener's.
  class ModelExecutor {
   public:
    explicit ModelExecutor(KaraokeSongModel& model) : _model(model) {}
    virtual ~ModelExecutor() = default;

    // Its turn has come.
    virtual Task<> OnReceiveNextSongReservationAsync(ReservationInfo reservation,
                                                     CancelToken token) = 0;
    // It begins for all.
    virtual Task<> PlayNextSongAsync(ReservationInfo reservation, CancelToken token) = 0;
    virtual Task<> FinishSongAsync(bool isResigned, float lastScore, bool enableRating) = 0;

   protected:
    // The flows of an executor keep its model.
    std::shared_ptr<KaraokeSongModel> Model() const;
    NetworkKaraokeLyricTimeSynchronizer* NetworkLyricTimeSynchronizer() const;

   private:
    KaraokeSongModel& _model;
  };

  KaraokeSongModel();
  ~KaraokeSongModel() override;

  using KaraokeSongModelBase::Init;
  void Init(Karaoke* karaoke, std::shared_ptr<KaraokeSingerReconnectHandler> singerReconnectHandler,
            std::shared_ptr<KaraokeReservationManager> reservationManager,
            std::shared_ptr<KaraokeSongSetting> karaokeSongSetting);
  void SetupNetworkSynchronizer(NetworkKaraokeLyricTimeSynchronizer* lyricTimeSynchronizer);
  // Once a frame.
  void OnUpdate();
  void Dispose() override;

  // Only with a song that was begun here: every guest can write the clock.
  bool IsSinger() const override {
    return _ownReservationId != 0 && Clock() && Clock()->IsSinger() &&
           Clock()->ReservationId() == _ownReservationId;
  }
  bool IsPlaying() const override { return Clock() && Clock()->IsPlaying(); }
  bool IsLoading() const override;
  bool IsRankingMode() const override { return _isRankingMode; }
  bool IsMuteMic() const { return IsPlaying() && !IsSinger(); }

  Task<> StartKaraokePlayerAsync() override;
  Task<> FinishSongAsync(bool isResigned, float lastScore, bool enableRating) override;
  void UpdateKaraokeTime(std::int64_t currentTime) override;
  Task<> SkipAsync() override { return SkipToNextReservationAsync(); }
  Task<> SkipToNextReservationAsync();
  Task<> SetupAudioAsync() override;

  // The singer didn't come back: the master client ends the song for all.
  Task<> ForceEndReservationWhenSingerReconnectTimeoutAsync();
  void ShowResultViewFromSinger(float score, const KaraokeSongSaveResultResponseResult& result);

 private:
  friend class KaraokeSingerModelExecutor;
  friend class KaraokeListenerModelExecutor;

  NetworkKaraokeLyricTimeSynchronizer* Clock() const {
    return _networkKaraokeLyricTimeSynchronizer.Get();
  }
  ModelExecutor& ExecutorOf(const ReservationInfo& reservation) const;

  void BindSongEvents();
  void PlayNextReservation(const ReservationInfo& reservation);
  void OnReservationListUpdated();
  CancelToken RestartPlayNext();
  void CancelPlayNextReservation();
  Task<> OnPlayNextReservationAsync(std::int32_t songReservationId, CancelToken token);
  void JoinSong();
  Task<> StartCurrentPlayingSongWhenJoinedAsync();
  Task<bool> StartSongAsync(JSContentInfo contentInfo, SongSettings settings, CancelToken token);
  Task<> SendAndShowResultAsync(std::string singingRecordId, bool isResigned, float lastScore,
                                bool enableRating);

  Ref<NetworkKaraokeLyricTimeSynchronizer> _networkKaraokeLyricTimeSynchronizer;
  Ref<JSRexText> _jsRexText;
  std::shared_ptr<KaraokeReservationManager> _reservationManager;
  std::shared_ptr<KaraokeSingerReconnectHandler> _karaokeSingerReconnectHandler;
  float _lyricSyncValue = 0;
  bool _isRankingMode = false;
  // Of the song that this user sings; 0: none.
  std::int32_t _ownReservationId = 0;
  // The user's own turn, until their song is on the room's clock.
  CancelSource _turn;
  Task<> _beginning;
  std::unique_ptr<CancelSource> _playNextReservationCts;
  std::unique_ptr<ModelExecutor> _singerModelExecutor, _listenerModelExecutor;
  SubscriptionBag _songEvents;
};

}  // namespace Zorvan
