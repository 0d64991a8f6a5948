/*
 * Joins the queue of a shared room, its song models and the session's network objects to the
 * screen. InitAsync prepares the models, SetupNetworkSynchronizerAsync ties them to the session,
 * and OnUpdate moves them on. When a new turn to sing begins, a tip announces it, and the singer's
 * own screen is cleared, locked and switched to the lyrics. _isSinging holds off microphone tests
 * meanwhile, and tells a delayed switch whether the song has already ended. Format takes it all
 * down and leaves _karaokeSongModel null, which later calls must reckon with.
 */
#include "app/karaoke/roomview/KaraokeRoomMainView.h"

#include "app/core/MainSystem.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archive/NetworkKaraokeArchiveTimeSynchronizer.h"
#include "app/karaoke/engine/KaraokeMicrophone.h"
#include "app/karaoke/rooms/KaraokeKeys.h"
#include "app/masterdata/tables/KaraokeTables.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// The panel comes when the screens that it covers have gone.
constexpr double PanelDelay = 0.4;

}  // namespace

Task<> KaraokeRoomMainView::InitAsync(const Params& param, CancelToken token) {
  // The base sets _karaoke and _testMicKaraoke, which the Init calls below read. It also calls
  // BindEvents, so the handlers are bound before the song models have had their Init.
  co_await KaraokeRoomMainViewBase::InitAsync(param, KaraokeRoomKind::Shared, token);
  _karaokeSongSetting->Init();
  _karaokeSongModel->Init(_karaoke.Get(), _singerReconnectHandler, _reservationManager,
                          _karaokeSongSetting);
  _archivePlayModel->Init(_karaoke.Get(), _reservationManager, _karaokeSongSetting);
  _testMicModel->Init(_testMicKaraoke.Get(), _karaokeSongSetting);
  InitContents({.SongModel = _karaokeSongModel,
                .ArchiveModel = _archivePlayModel,
                .SongSetting = _karaokeSongSetting,
                .TestMicModel = _testMicModel,
                .LyricRendererCamera = _lyricRendererCamera,
                .ReservationListUpdated = &_reservationManager->OnReservationListUpdatedStream(),
                .ReserveSong = [this](ReserveSongParam song) { ReserveSongAsync(song).Forget(); },
                .SelectArchive =
                    [this](ReserveArchiveParam archive) { ReserveArchiveAsync(archive).Forget(); },
                .TestMic = [this](MicTestParam test) { TestMicAsync(test).Forget(); },
                .ShowSongInfo = [this](const MasterKaraokeSong& song) { ShowSongInfo(song); }});
}

void KaraokeRoomMainView::BeginView() {
  KaraokeRoomMainViewBase::BeginView();
  _songSwitchingPanel->PanelHidden();
}

// The queue is fetched first because both clocks follow it and the reconnect handler takes it.
// That handler is set up only when its timer and the lyric clock exist too. After a rejoin the
// same steps tie everything to the objects of that session.
Task<> KaraokeRoomMainView::SetupNetworkSynchronizerAsync(Ref<LiveSessionManager> sessionManager,
                                                          CancelToken token) {
  _karaoke->SetVoiceManager(sessionManager->Voice());
  _testMicKaraoke->SetVoiceManager(sessionManager->Voice());
  const auto queue =
      co_await sessionManager->SpawnIfNotExistAsync<NetworkKaraokeReservationSynchronizer>(
          KaraokeKeys::Reservations, token);
  _reservationManager->Setup(queue.Get());
  const auto clock =
      co_await sessionManager->SpawnIfNotExistAsync<NetworkKaraokeLyricTimeSynchronizer>(
          KaraokeKeys::LyricTime, token);
  clock->Follow(queue.Get());
  const auto timer =
      co_await sessionManager->SpawnIfNotExistAsync<NetworkReconnectTimeSynchronizer>(
          KaraokeKeys::ReconnectTime, token);
  _singerReconnectHandler->Setup(timer.Get(), clock.Get(), queue.Get());
  // Format may have dropped the model while one of the awaits above was pending.
  if (_karaokeSongModel) _karaokeSongModel->SetupNetworkSynchronizer(clock.Get());
  const auto archiveClock =
      co_await sessionManager->SpawnIfNotExistAsync<NetworkKaraokeArchiveTimeSynchronizer>(
          KaraokeKeys::ArchiveTime, token);
  archiveClock->Follow(queue.Get());
  _singerReconnectHandler->ArchiveClock = archiveClock.Get();
  _archivePlayModel->SetupNetworkSynchronizer(archiveClock.Get());
  // What is already under way has its sound set up for this session. The test is asked first, so a
  // recording that plays during it is not set up here.
  if (_testMicModel->IsTesting()) {
    co_await _testMicModel->SetupArchiveAudioAsync();
  } else if (_archivePlayModel->IsPlaying()) {
    co_await _archivePlayModel->SetupAudioAsync();
  }
}

void KaraokeRoomMainView::BindEvents() {
  KaraokeRoomMainViewBase::BindEvents();
  _songSwitchingPanel->OnSongSwitchUIClick().Subscribe(
      this, [this] { ShowContent(KaraokeContentViewType::SongView); });
  _reservationManager->OnPlayNextKaraokeReservationStream().Subscribe(
      this, [this](const ReservationInfo& reservation) {
        // A recording's turn is not handled here; it comes through the events of
        // _archivePlayModel, which the base class follows.
        if (reservation.Type == ReservationType::Karaoke) OnPlayNextReservation(reservation);
      });
  _reservationManager->OnTurnLostStream().Subscribe(
      this, [this](KaraokeReservationManager::LostTurn reason) {
        TellLostTurnAsync(reason).Forget();
      });
  _singerReconnectHandler->OnSingerReconnectTimeout().Subscribe(
      this, [this] { OnSingerReconnectTimeoutAsync(LifeToken()).Forget(); });
  _singerReconnectHandler->OnSingerDisconnectImmediate().Subscribe(
      this, [this] { OnSingerDisconnectImmediateAsync(LifeToken()).Forget(); });
  _karaokeSongModel->OnFinishSong().Subscribe(this, [this] { OnFinishSong(); });
  _testMicModel->OnTestStart().Subscribe(this, [this] { OnKaraokeTestMicPlaySong(); });
  _testMicModel->OnSongEnd().Subscribe(this, [this] { OnKaraokeTestMicFinishSong(); });
  _testMicModel->OnTestEnd().Subscribe(this, [this] { OnKaraokeTestMicEnd(); });
}

void KaraokeRoomMainView::Format() {
  KaraokeRoomMainViewBase::Format();
  _reservationManager->Dispose();
  _singerReconnectHandler->Dispose();
  // The member is null before Dispose runs, so whatever that sets off finds no model, and the
  // microphone call below sees no song and passes on None.
  if (const auto model = std::exchange(_karaokeSongModel, nullptr)) model->Dispose();
  // Who leaves in the middle of a song takes the microphone along as it was before.
  UpdateMicrophoneBehaviour();
  _archivePlayModel->Dispose();
  _testMicModel->Dispose();
}

void KaraokeRoomMainView::OnUpdate() {
  _reservationManager->Update();
  _singerReconnectHandler->Update();
  if (!_karaokeSongModel) return;
  _karaokeSongModel->OnUpdate();
  UpdateMicrophoneBehaviour();
  _archivePlayModel->OnUpdate();
}

// --- The turns.

void KaraokeRoomMainView::OnPlayNextReservation(const ReservationInfo& reservation) {
  ShowSongSwitchingTipAsync(reservation, LifeToken()).Forget();
  if (!IsMyReservation(reservation)) return;
  ClearScreen();
  ForceSwitchSingerSongViewAsync(reservation.Id).Forget();
}

Task<> KaraokeRoomMainView::ShowSongSwitchingTipAsync(ReservationInfo reservation,
                                                      CancelToken token) {
  // Takes a number for this tip. If tip 3 is still up when tip 4 comes, _tip is 4 by the time the
  // first delay ends, so the task of tip 3 finishes without hiding the panel and leaves that to
  // tip 4.
  const int tip = ++_tip;
  co_await WaitUntil([panel = _songSwitchingPanel.Get()] { return !panel->IsHiding(); }, token);
  _songSwitchingPanel->Setup(reservation);
  co_await _songSwitchingPanel->ShowAsync(token);
  co_await Delay(TipSeconds, token);
  if (tip == _tip) co_await _songSwitchingPanel->HideAsync(token);
}

Task<> KaraokeRoomMainView::ForceSwitchSingerSongViewAsync(std::int32_t reservationId) {
  // The song needs the microphone, and the panel.
  if (_testMicModel->IsTesting()) {
    co_await _testMicModel->EndTestAsync(LifeToken());
    // Ending the test takes time, and the turn may have passed on meanwhile. If 12 was asked for
    // and 13 is playing now, the panel is left as it is.
    if (_reservationManager->PlayingKaraokeReservationId() != reservationId) co_return;
  }
  // Set after the test is over, because OnKaraokeTestMicEnd clears this flag and unlocks the
  // panel.
  _isSinging = true;
  LockPanel(true);
  co_await Delay(PanelDelay, LifeToken());
  // ClearScreen closes the other views without waiting for them, so this screen may not be active
  // yet.
  co_await WaitUntil([this] { return IsActive(); }, LifeToken());
  // OnFinishSong clears the flag when the song ends during these waits. It has unlocked the panel
  // as well, so there is nothing to undo here.
  if (!_isSinging) co_return;
  ShowContent(KaraokeContentViewType::SongView);
  if (SongView()) SongView()->ShowLyrics();
}

void KaraokeRoomMainView::OnFinishSong() {
  // Somebody else's song has ended; the test goes on.
  if (_testMicModel->IsTesting()) return;
  LockPanel(false);
  _isSinging = false;
}

void KaraokeRoomMainView::ShowResultViewOthers(
    const KaraokeSongSaveResultResponseResult& songResult, float score) {
  if (_karaokeSongModel) _karaokeSongModel->ShowResultViewFromSinger(score, songResult);
}

Task<> KaraokeRoomMainView::TellLostTurnAsync(KaraokeReservationManager::LostTurn reason) {
  using enum KaraokeReservationManager::LostTurn;
  // One dialog at a time: exchange returns the old value, so a second lost turn while the first is
  // still being told is dropped, not queued.
  if (std::exchange(_isTellingLostTurn, true)) co_return;
  // Clears the flag also when a cancelled dialog throws; otherwise no later loss would be told.
  const AtEnd closed([this] { _isTellingLostTurn = false; });
  co_await OkCancelDialog::OpenAsync({.Message = reason == NotLoaded  ? Texts::KaraokeTurnNotLoadedText()
                                                 : reason == NotHeard ? Texts::KaraokeTurnNotHeardText()
                                                                      : Texts::KaraokeTurnElsewhereText(),
                                      .OKButtonText = Texts::ConfirmationText()},
                                     LifeToken());
}

// --- A singer who has dropped out.

Task<> KaraokeRoomMainView::OnSingerReconnectTimeoutAsync(CancelToken token) {
  // Not awaited, so the song's end does not hang on somebody pressing the button.
  OkCancelDialog::OpenAsync(
      {.Message = Texts::KaraokeSingerGoneText(), .OKButtonText = Texts::ConfirmationText()}, token)
      .Forget();
  // False means that another reservation has taken the song's place, or none plays. Then neither
  // the queue nor the timer is touched.
  if (!co_await WaitForDutyToEndSongAsync(token)) co_return;
  co_await EndAbandonedSongAsync();
  co_await _singerReconnectHandler->StopReconnectTimerAsync();
}

Task<> KaraokeRoomMainView::OnSingerDisconnectImmediateAsync(CancelToken token) {
  if (co_await WaitForDutyToEndSongAsync(token)) co_await EndAbandonedSongAsync();
}

Task<> KaraokeRoomMainView::EndAbandonedSongAsync() {
  if (!_karaokeSongModel) co_return;
  co_await _archivePlayModel->ForceStopAsync();
  co_await _karaokeSongModel->ForceEndReservationWhenSingerReconnectTimeoutAsync();
}

// The master client ends the song. Who isn't waits until somebody has, or until it is their turn
// to.
Task<bool> KaraokeRoomMainView::WaitForDutyToEndSongAsync(CancelToken token) {
  // Kept from before the wait, as the playing id changes when somebody ends the song. Say 12 is
  // abandoned: if this device becomes master client while 12 still plays, the answer is true; if
  // 13 has begun by then, it is false, even for the master client.
  const std::int32_t abandoned = _reservationManager->PlayingKaraokeReservationId();
  co_await WaitUntil(
      [this, abandoned] {
        return _reservationManager->PlayingKaraokeReservationId() != abandoned ||
               _singerReconnectHandler->IsMasterClient();
      },
      token);
  // Never the next one, which may have begun meanwhile.
  co_return _reservationManager->PlayingKaraokeReservationId() == abandoned;
}

// --- What is asked from the side panel.

Task<> KaraokeRoomMainView::ReserveSongAsync(ReserveSongParam song) {
  const CancelToken token = LifeToken();
  co_await NextFrame(token);
  const MasterKaraokeSong& row = *song.KaraokeSong;
  const ReserveResponse reply =
      co_await _reservationManager->ReserveAsync(SignedIn::Character().ID, row.Id,
                                                 {.Key = song.Key,
                                                  .Speed = song.Speed,
                                                  .UseGuide = song.UseGuide,
                                                  .IsRankingMode = song.IsRankingMode},
                                                 "");
  const std::string name =
      Texts::KaraokeSongAndSingerText({Plain(row.Title.Str()), Plain(row.Singer.Str())});
  co_await OkCancelDialog::OpenAsync(
      {.Message = reply.Error.empty()
                      ? Texts::KaraokeReservedText({name, std::to_string(reply.ReserveNumber)})
                      : name + "\n<b><color=#E93A6B>" + reply.Error + "</color></b>",
       .OKButtonText = Texts::ConfirmationText()},
      token);
}

Task<> KaraokeRoomMainView::ReserveArchiveAsync(ReserveArchiveParam archive) {
  // The reservation carries the recorded singer's character id, not the user's as in
  // ReserveSongAsync. Key and speed keep their defaults.
  const ReserveResponse reply = co_await _reservationManager->ReserveAsync(
      archive.SingerCharacterId, archive.MasterKaraokeSongId,
      {.UseGuide = true, .IsRankingMode = true}, archive.ArchiveRecordId);
  if (reply.Error.empty()) co_return;
  co_await OkCancelDialog::OpenAsync(
      {.Message = reply.Error, .OKButtonText = Texts::ConfirmationText()}, LifeToken());
}

Task<> KaraokeRoomMainView::TestMicAsync(MicTestParam test) {
  // One test at a time, and none during the user's own turn. A test sets _isSinging too, but only
  // when OnTestStart comes, so IsTesting is asked as well.
  if (_testMicModel->IsTesting() || _isSinging) co_return;
  co_await _testMicModel->StartTestAsync(*_karaokeSongSetting, *test.KaraokeSong,
                                         test.IsRankingMode, test.Key, test.Speed, LifeToken());
}

void KaraokeRoomMainView::ClickHelp() {
  using enum Constants::TutorialType;
  ShowTips(KaraokeRoom, KaraokeRoomAndArchive);
}

// Called on updates, and from Format when the model is already null. Without a playing song it
// passes on None; with one, OfAnother if the model mutes the microphone, else Own.
void KaraokeRoomMainView::UpdateMicrophoneBehaviour() {
  using enum KaraokeMicrophone::Song;
  const bool isSung = _karaokeSongModel && _karaokeSongModel->IsPlaying();
  KaraokeMicrophone::Current().FollowSong(!isSung                           ? None
                                          : _karaokeSongModel->IsMuteMic() ? OfAnother
                                                                            : Own);
}

}  // namespace Zorvan
