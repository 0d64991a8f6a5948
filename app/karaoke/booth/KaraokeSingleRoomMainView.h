#pragma once

#include "app/core/util/TransformPoint.h"
#include "app/karaoke/archive/KaraokeSingleArchivePlaySongModel.h"
#include "app/karaoke/booth/KaraokeSingleReservationManager.h"
#include "app/karaoke/booth/KaraokeSingleSongView.h"
#include "app/karaoke/roomview/KaraokeRoomMainViewBase.h"
#include "app/karaoke/sing/KaraokeTestMicSongModel.h"

namespace Zorvan {

class CharacterBase;
class IVoiceSessionManager;

// The screen of the karaoke room for one. It owns the user's own queue, and the models that record
// a song, work on the take and play recordings.
class KaraokeSingleRoomMainView : public KaraokeRoomMainViewBase {
 public:
  using Params = BaseParam;

  void Format() override;

  // Once a frame, after the machines.
  void OnUpdate();
  // Also after each rejoin: whatever sounds just then goes on.
  void OnJoinedRoom(IVoiceSessionManager& voiceSession);

  // Files the song to be recorded.
  void OnSelectSong(const ReserveSongParam& song);
  void OnSelectArchive(const ReserveArchiveParam& archive);

  KaraokeSingleReservationManager& Reservations() const { return *_reservationManager; }
  // None after Format.
  KaraokeArchiveSongModel* SongModel() const { return _karaokeArchiveSongModel.get(); }
  KaraokeArchiveEditModel* EditModel() const { return _karaokeArchiveEditModel.get(); }
  KaraokeSingleArchivePlaySongModel& ArchiveModel() const { return *_karaokeArchivePlaySongModel; }

 protected:
  Task<> InitAsync(const Params& param, CancelToken token);
  void ClickHelp() override;

 private:
  void InitModels();
  void BindRecording();
  void TakeStage();
  void LeaveStage();
  static Ref<CharacterBase> Player();
  static void PutPlayer(const TransformPoint& place);
  Task<> TestMicAsync(MicTestParam test);
  void ShowReservation(const ReserveResponse& reply);

  const std::shared_ptr<KaraokeSingleReservationManager> _reservationManager =
      std::make_shared<KaraokeSingleReservationManager>();
  const std::shared_ptr<KaraokeSongSetting> _karaokeSongSetting =
      std::make_shared<KaraokeSongSetting>(0, 0);
  std::shared_ptr<KaraokeArchiveSongModel> _karaokeArchiveSongModel =
      std::make_shared<KaraokeArchiveSongModel>();
  std::shared_ptr<KaraokeArchiveEditModel> _karaokeArchiveEditModel =
      std::make_shared<KaraokeArchiveEditModel>();
  const std::shared_ptr<KaraokeSingleArchivePlaySongModel> _karaokeArchivePlaySongModel =
      std::make_shared<KaraokeSingleArchivePlaySongModel>();
  const std::shared_ptr<KaraokeTestMicSongModel> _karaokeTestMicSongModel =
      std::make_shared<KaraokeTestMicSongModel>();
  // Where the user stood before their turn.
  std::optional<TransformPoint> _placeBelowStage;

  ELEMENT(KaraokeSingleSongView, _karaokeSingleSongView);
};

}  // namespace Zorvan
