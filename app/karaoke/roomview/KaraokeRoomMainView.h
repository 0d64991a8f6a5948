#pragma once

#include "app/karaoke/archive/KaraokeMultiArchivePlaySongModel.h"
#include "app/karaoke/roomview/KaraokeRoomMainViewBase.h"
#include "app/karaoke/roomview/KaraokeSongSwitchPanel.h"
#include "app/karaoke/sing/KaraokeSongModel.h"
#include "app/karaoke/sing/KaraokeTestMicSongModel.h"

namespace Zorvan {

class LiveSessionManager;

// The screen of a karaoke room that several share. It owns the room's queue and its song models,
// and turns what happens there into what the user sees.
class KaraokeRoomMainView : public KaraokeRoomMainViewBase {
 public:
  using Params = BaseParam;
  // How long a singer who has dropped out may be announced, and the next song.
  static constexpr double TipSeconds = 10;

  void BeginView() override;
  void Format() override;

  // Finds the room's shared objects in the session, or makes them; again after each rejoin.
  Task<> SetupNetworkSynchronizerAsync(Ref<LiveSessionManager> sessionManager, CancelToken token);
  // Once a frame, after the machines.
  void OnUpdate();
  void ShowResultViewOthers(const KaraokeSongSaveResultResponseResult& songResult, float score);

  // Tells the user what became of the wish.
  Task<> ReserveSongAsync(ReserveSongParam song);

  KaraokeReservationManager& Reservations() const { return *_reservationManager; }
  KaraokeSongModel* SongModel() const { return _karaokeSongModel.get(); }
  KaraokeMultiArchivePlaySongModel& ArchiveModel() const { return *_archivePlayModel; }
  KaraokeTestMicSongModel& TestMicModel() const { return *_testMicModel; }

 protected:
  Task<> InitAsync(const Params& param, CancelToken token);
  void BindEvents() override;
  void ClickHelp() override;

 private:
  void OnPlayNextReservation(const ReservationInfo& reservation);
  Task<> ShowSongSwitchingTipAsync(ReservationInfo reservation, CancelToken token);
  Task<> ForceSwitchSingerSongViewAsync(std::int32_t reservationId);
  void OnFinishSong();
  Task<> TellLostTurnAsync(KaraokeReservationManager::LostTurn reason);
  Task<> OnSingerReconnectTimeoutAsync(CancelToken token);
  Task<> OnSingerDisconnectImmediateAsync(CancelToken token);
  Task<bool> WaitForDutyToEndSongAsync(CancelToken token);
  Task<> EndAbandonedSongAsync();

  Task<> TestMicAsync(MicTestParam test);
  Task<> ReserveArchiveAsync(ReserveArchiveParam archive);

  void UpdateMicrophoneBehaviour();

  ELEMENT(KaraokeSongSwitchPanel, _songSwitchingPanel);

  const std::shared_ptr<KaraokeReservationManager> _reservationManager =
      std::make_shared<KaraokeReservationManager>();
  const std::shared_ptr<KaraokeSingerReconnectHandler> _singerReconnectHandler =
      std::make_shared<KaraokeSingerReconnectHandler>();
  const std::shared_ptr<KaraokeSongSetting> _karaokeSongSetting =
      std::make_shared<KaraokeSongSetting>(0, 0);
  // None after Format.
  std::shared_ptr<KaraokeSongModel> _karaokeSongModel = std::make_shared<KaraokeSongModel>();
  const std::shared_ptr<KaraokeMultiArchivePlaySongModel> _archivePlayModel =
      std::make_shared<KaraokeMultiArchivePlaySongModel>();
  const std::shared_ptr<KaraokeTestMicSongModel> _testMicModel =
      std::make_shared<KaraokeTestMicSongModel>();
  // Of the latest tip; an earlier one does not hide it.
  int _tip = 0;
  bool _isTellingLostTurn = false;
};

}  // namespace Zorvan
