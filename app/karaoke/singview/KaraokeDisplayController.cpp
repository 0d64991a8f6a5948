/*
 * Builds a canvas in the room with a page each for the reservations, the song and the result, and
 * switches between them as the queue and the song models report. What is meant to be shown is kept
 * in _currentDisplayShowInfo even while the microphone is tested; the screen follows it only
 * outside a test, and OnTestEnd brings the kept page back. Init must come before any switch, since
 * it creates the canvas and the pages.
 */
#include "app/karaoke/singview/KaraokeDisplayController.h"

#include "app/karaoke/archive/KaraokeArchivePlaySongModelBase.h"
#include "app/karaoke/sing/KaraokeTestMicSongModel.h"
#include "app/ui/global/nameplates/LabelRow.h"
#include "engine/assets/Template.h"
#include "engine/render/Camera.h"
#include "engine/render/WorldCanvas.h"

namespace Zorvan {

namespace {

constexpr Vector2 ScreenSize{1600, 900};
constexpr float PixelsOfAUnit = 0.8f;

}  // namespace

void KaraokeDisplayController::InitDisplay(const KaraokeRoomParts& room) {
  // A room without a lyric camera passes no texture, and the song's page then goes without lyrics.
  Init(room.LyricRendererCamera ? room.LyricRendererCamera->Target : nullptr,
       *room.ReservationListUpdated, room.TestMicModel,
       {room.SongModel.get(), room.ArchiveModel.get()});
}

void KaraokeDisplayController::Init(std::shared_ptr<RenderTexture> lyricTexture,
                                    Stream<Reservations>& onUpdatedReservationList,
                                    std::shared_ptr<KaraokeTestMicSongModel> testMicSongModel,
                                    const std::vector<KaraokeSongModelBase*>& models) {
  _testMicSongModel = std::move(testMicSongModel);
  _screen = WorldCanvas::Create("screen", Owner(), ScreenSize);
  // The scale makes the canvas _width metres wide: 2.4 / 1600 is 0.0015 metres a unit, so 900
  // units are 1.35 metres high. The half turn makes the picture face +z.
  _screen->Owner()->SetLocalPose({}, Quaternion::FromEuler({0, 180, 0}),
                                 Vector3::One() * (_width / ScreenSize.X));
  _screen->Resolution = PixelsOfAUnit;
  LabelRow::KeepClear(*_screen);
  _songView = Template::Instantiate<KaraokeDisplaySongView>(_screen->Owner());
  _songView->Init(models, std::move(lyricTexture));
  _reservationView = Template::Instantiate<KaraokeDisplayReservationView>(_screen->Owner());
  _reservationView->Init(onUpdatedReservationList);
  _resultView = Template::Instantiate<KaraokeDisplayResultView>(_screen->Owner());
  SetDisplayMode(DisplayMode::None);

  if (_testMicSongModel) {
    // Hides the screen without touching the kept state, which goes on changing during the test.
    _testMicSongModel->OnPlaySong().Subscribe(this, [this] { SetDisplayMode(DisplayMode::None); });
    _testMicSongModel->OnTestEnd().Subscribe(this, [this] { OnTestEnd(); });
  }
  onUpdatedReservationList.Subscribe(
      this, [this](const Reservations& reservations) { OnUpdatedReservationList(reservations); });
  for (KaraokeSongModelBase* model : models) {
    if (!model) continue;
    model->OnPlayNextReservation().Subscribe(
        this, [this](const ReservationInfo& reservation) { ShowKaraokeView(reservation); });
    model->OnShowResultView().Subscribe(this,
                                        [this](const KaraokeSongModelBase::ShownResult& shown) {
                                          ShowResultViewAsync(shown.Score, shown.Result).Forget();
                                        });
  }
}

bool KaraokeDisplayController::IsTesting() const {
  return _testMicSongModel && _testMicSongModel->IsTesting();
}

void KaraokeDisplayController::SetDisplayMode(DisplayMode mode) {
  _screen->SetActive(mode != DisplayMode::None);
  // With the canvas off, the pages can stay as they are; the next other mode sets all three, so
  // that just one is active.
  if (mode == DisplayMode::None) return;
  _reservationView->SetActive(mode == DisplayMode::Reservation);
  _songView->SetActive(mode == DisplayMode::Song);
  _resultView->SetActive(mode == DisplayMode::Result);
}

void KaraokeDisplayController::OnUpdatedReservationList(const Reservations& reservations) {
  // While somebody sings, a change of the list must not push the song's page away.
  if (std::ranges::any_of(reservations, IsPlaying)) return;
  _currentDisplayShowInfo.DisplayMode =
      reservations.empty() ? DisplayMode::None : DisplayMode::Reservation;
  if (!IsTesting()) SetDisplayMode(_currentDisplayShowInfo.DisplayMode);
}

void KaraokeDisplayController::ShowKaraokeView(const ReservationInfo& reservation) {
  _currentDisplayShowInfo.DisplayMode = DisplayMode::Song;
  _currentDisplayShowInfo.Reservation = reservation;
  // The result's page learns singer and song now, because the later event brings only score and
  // result.
  if (reservation.Settings->IsRankingMode) _resultView->SetResultInfo(reservation);
  if (!IsTesting()) SetDisplayMode(DisplayMode::Song);
}

// Takes the result by value: the page gets it by reference, and the copy lives here as long as the
// score is counting.
Task<> KaraokeDisplayController::ShowResultViewAsync(float score, KaraokeResultData result) {
  _currentDisplayShowInfo.DisplayMode = DisplayMode::Result;
  _currentDisplayShowInfo.Score = score;
  _currentDisplayShowInfo.Result = result;
  // The result is already kept at this point, so OnTestEnd can still show it.
  if (IsTesting()) co_return;
  SetDisplayMode(DisplayMode::Result);
  co_await _resultView->ShowAsync(score, result);
}

void KaraokeDisplayController::OnTestEnd() {
  // Goes by a copy, as ShowResultViewAsync writes the same fields anew. A result that came during
  // the test, or was cut short by it, is played from the start; other pages are just switched on.
  const DisplayShowInfo shown = _currentDisplayShowInfo;
  if (shown.DisplayMode == DisplayMode::Result && shown.Result) {
    ShowResultViewAsync(shown.Score, *shown.Result).Forget();
  } else {
    SetDisplayMode(shown.DisplayMode);
  }
}

}  // namespace Zorvan
