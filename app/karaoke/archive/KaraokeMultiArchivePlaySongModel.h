#pragma once

#include "app/karaoke/archive/KaraokeArchivePlaySongModelBase.h"

namespace Zorvan {

class KaraokeReservationManager;
class NetworkKaraokeArchiveTimeSynchronizer;

// Recorded performances in a room that several share: everybody plays the same one at the time of
// its host, who has asked for it.
class KaraokeMultiArchivePlaySongModel : public KaraokeArchivePlaySongModelBase {
 public:
  // Those who are further apart from the host than this jump.
  static constexpr std::int64_t TIME_SYNC_THRESHOLD_MS = 200;

  using KaraokeArchivePlaySongModelBase::Init;
  void Init(Karaoke* karaoke, std::shared_ptr<KaraokeReservationManager> reservationManager,
            std::shared_ptr<KaraokeSongSetting> karaokeSongSetting);
  // Whoever comes while an archive plays joins in. Again after each rejoin.
  void SetupNetworkSynchronizer(NetworkKaraokeArchiveTimeSynchronizer* networkTimeSynchronizer);
  void Dispose() override;

  bool IsPlaying() const override;
  bool IsLoading() const override;
  bool IsHost() const;
  Task<> FinishSongAsync(bool isResigned, float lastScore, bool enableRating) override;
  // For all. The reservation is still to be ended.
  Task<> ForceStopAsync();

 protected:
  void OnTurn(const ReservationInfo& reservation) override;
  Task<std::optional<KaraokeArchiveViewResponse>> FetchArchiveResponseAsync(
      std::string archiveRecordId, CancelToken token) override;
  Task<> WaitForStartAsync(CancelToken token) override;
  void AlignTime() override;
  void OnPlayed() override;
  Task<> HandleFailAsync(ReservationInfo reservation, CancelToken token) override;

 private:
  NetworkKaraokeArchiveTimeSynchronizer* Clock() const;
  void OnReservationListUpdated();
  CancelToken RestartPlayNext();
  void CancelPlayNextReservation();
  Task<> OnPlayNextReservationAsync(std::int32_t reservationId, CancelToken token);
  void JoinArchive();
  Task<> StartCurrentPlayingArchiveWhenJoinedAsync();

  Ref<NetworkKaraokeArchiveTimeSynchronizer> _networkTimeSynchronizer;
  std::shared_ptr<KaraokeReservationManager> _reservationManager;
  std::unique_ptr<CancelSource> _playNextReservationCts;
  // Whose performance is here.
  std::int32_t _reservationId = 0;
  SubscriptionBag _queue, _disposables;
};

}  // namespace Zorvan
