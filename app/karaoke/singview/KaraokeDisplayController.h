#pragma once

#include "app/karaoke/roomview/KaraokeRoomParts.h"
#include "app/karaoke/singview/KaraokeDisplayReservationView.h"
#include "app/karaoke/singview/KaraokeDisplayResultView.h"
#include "app/karaoke/singview/KaraokeDisplaySongView.h"

namespace Zorvan {

class WorldCanvas;

// A screen that stands in a karaoke room and shows all who are there what is sung and what comes
// next. Its picture lies in the middle of its object and faces +z, as all that hangs on walls does:
//   node lyric_screen_1
//     KaraokeDisplay width=2.4
class KaraokeDisplayController : public Component, public IKaraokeRoomDisplay {
 public:
  enum class DisplayMode { None = 0, Reservation = 1, Song = 2, Result = 3 };
  // What the screen is meant to show, also while a test of the microphone hides it.
  struct DisplayShowInfo {
    Zorvan::KaraokeDisplayController::DisplayMode DisplayMode{};
    std::optional<ReservationInfo> Reservation;
    float Score = 0;
    std::optional<KaraokeResultData> Result;
  };
  using Reservations = KaraokeDisplayReservationView::Reservations;

  void InitDisplay(const KaraokeRoomParts& room) override;
  // Models that are none are passed over.
  void Init(std::shared_ptr<RenderTexture> lyricTexture,
            Stream<Reservations>& onUpdatedReservationList,
            std::shared_ptr<KaraokeTestMicSongModel> testMicSongModel,
            const std::vector<KaraokeSongModelBase*>& models);

  void SetDisplayMode(DisplayMode mode);
  void OnUpdatedReservationList(const Reservations& reservations);
  void ShowKaraokeView(const ReservationInfo& reservation);
  Task<> ShowResultViewAsync(float score, KaraokeResultData result);
  void OnTestEnd();

  const DisplayShowInfo& ShowInfo() const { return _currentDisplayShowInfo; }

 private:
  bool IsTesting() const;

  DisplayShowInfo _currentDisplayShowInfo;
  std::shared_ptr<KaraokeTestMicSongModel> _testMicSongModel;
  Ref<WorldCanvas> _screen;
  Ref<KaraokeDisplayReservationView> _reservationView;
  Ref<KaraokeDisplaySongView> _songView;
  Ref<KaraokeDisplayResultView> _resultView;

  // In metres.
  TUNED(float, _width, 2.4f);
};

}  // namespace Zorvan
