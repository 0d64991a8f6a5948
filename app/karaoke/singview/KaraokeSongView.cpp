/*
 * Connects a room's song models and its microphone test to three tabs. Init creates the child
 * views, then subscribes to the models; from then on their events drive the view. A started song
 * is remembered in _currentModel and _currentReservation, and ShowSong turns these into parameters
 * for the settings and singing views. While a test runs, a song that starts is remembered but not
 * shown, and OnTestEnd catches up with it.
 */
#include "app/karaoke/singview/KaraokeSongView.h"

#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archive/KaraokeArchivePlaySongModelBase.h"
#include "app/karaoke/roomview/KaraokeRoomParts.h"
#include "app/karaoke/sing/KaraokeTestMicSongModel.h"
#include "app/karaoke/singview/KaraokeWipeCameraController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/ui/ToggleGroup.h"

namespace Zorvan {

namespace {

constexpr double RetryDelay = 0.5;

}  // namespace

void KaraokeSongView::Init(const KaraokeRoomParts& room) {
  // Set before the rest, as the singing view's Init and the handlers bound below use it.
  _testModel = room.TestMicModel;
  _singingViewController = Template::Instantiate<KaraokeSingingViewController>(_lyricsRoot);
  _karaokeSettingView = Template::Instantiate<KaraokeSettingView>(_settingRoot);
  BuildTabs();

  _karaokeSettingView->Init(*room.SongSetting, false);
  // Takes the settings view by reference, so both views must have been created by now.
  _singingViewController->Init(*room.SongModel, room.ArchiveModel, *_testModel,
                               room.LyricRendererCamera, *_karaokeSettingView);
  _singingViewController->SetCallBackClickSongInfo(room.ShowSongInfo);
  _wipeController = KaraokeWipeCameraController::Create();
  _singingViewController->SetWipeController(_wipeController);
  BindModelBase(*room.SongModel);
  // The archive model gets the same handlers; _currentModel then tells which of the two started
  // last.
  if (room.ArchiveModel) BindModelBase(*room.ArchiveModel);
  BindMicTestModel();
  room.ReservationListUpdated->Subscribe(
      this, [this](const NetworkKaraokeReservationSynchronizer::Reservations& reservations) {
        _reservationListView->SetReservationInfo(reservations);
      });
}

void KaraokeSongView::OnDestroyed() {
  // The wipe controller was created without a parent, so it has to be destroyed here. Destroying
  // its owner takes the camera along, which sits on the same object.
  if (_wipeController) Destroy(_wipeController->Owner());
}

void KaraokeSongView::BuildTabs() {
  auto* group = Owner()->GetOrAdd<ToggleGroup>();
  const auto add = [group](TabToggle* tab, const char* icon, LocalizedText::CatalogueText caption,
                           SceneObject* content) {
    tab->SetLook(icon, caption);
    tab->SetGroup(group);
    tab->AddClickSeEvent(Se::Select);
    // Contents start hidden and follow their toggle; the lyrics are switched on at the end.
    content->SetActive(false);
    tab->OnValueChanged.AddListener([content](bool isOn) { content->SetActive(isOn); });
  };
  add(_karaokeToggle, "mic", Texts::KaraokeLyricsTabText, _lyricsRoot);
  add(_reservationToggle, "music", Texts::KaraokeQueueTabText, _reservationRoot);
  add(_settingToggle, "sliders", Texts::SettingButtonText, _settingRoot);
  _settingToggle->OnValueChanged.AddListener(
      [this](bool) { _karaokeSettingView->ResetScrollPosition(); });
  // The listener does not run for a silent change, so the lyrics are activated by hand on the next
  // line.
  _karaokeToggle->SetIsOnWithoutNotify(true);
  _lyricsRoot->SetActive(true);
}

// --- The songs of the room.

void KaraokeSongView::BindModelBase(KaraokeSongModelBase& model) {
  model.OnSongLoadFailed().Subscribe(this, [this](bool isSinger) {
    // Listeners get no popup, and neither does a singer who is testing the microphone.
    if (isSinger && !_testModel->IsTesting()) ShowSkipPopupOnFailAsync().Forget();
  });
  model.OnStartSongSuccess().Subscribe(
      this, [this, &model](const KaraokeSongModelBase::StartedSong& song) {
        _currentModel = model.shared_from_this();
        _currentReservation = song.Reservation;
        // During a test the screen belongs to the test, so the song is just remembered for
        // OnTestEnd.
        if (!_testModel->IsTesting()) ShowSong();
      });
  model.OnFinishSong().Subscribe(this, [this] {
    _karaokeSettingView->SetFinishSongView();
    // Cleared so that tempo changes and the end of a test no longer reach a finished song.
    _currentModel = nullptr;
    OnSongStop();
  });
  model.WaitUserRetryActionAsync = [this](CancelToken token) {
    return WaitListenerRetryActionAsync(std::move(token));
  };
}

void KaraokeSongView::ShowSong() {
  const ReservationInfo& reservation = _currentReservation;
  const bool isReserved = HasReservation(reservation);
  // Without a reservation its Settings are not touched: the song counts as the user's own, in
  // ranking mode, with key 0.
  SetAllView({.Key = isReserved ? reservation.Settings->Key : 0,
              .IsMySong = !isReserved || IsMyReservation(reservation),
              .IsRankingMode = !isReserved || reservation.Settings->IsRankingMode,
              .Settings = _currentModel->SongSetting()});
  _karaokeSettingView->SetStartSongView(isReserved &&
                                        reservation.Type == ReservationType::Archived);
}

void KaraokeSongView::OnSongStop() {
  _karaokeSettingView->ActiveKeyAndTempoController();
  _karaokeSettingView->SetInteractableTimingMeasurement(true);
}

Task<> KaraokeSongView::ShowSkipPopupOnFailAsync() {
  // The exchange returns the old flag, so a second failure leaves while the first popup is open.
  // The guard that clears the flag comes after this check; otherwise the second call would clear
  // it too early.
  if (std::exchange(_isShowingSkipPopupOnFail, true)) co_return;
  const AtEnd closed([this] { _isShowingSkipPopupOnFail = false; });
  co_await OkCancelDialog::OpenAsync(
      {.Message = Texts::KaraokeSongFailedText(), .OKButtonText = Texts::ConfirmationText()},
      LifeToken());
}

Task<> KaraokeSongView::WaitListenerRetryActionAsync(CancelToken cancellation) {
  // The button appears after half a second, unless the caller cancels or this view goes away
  // first.
  co_await Delay(RetryDelay, CancelSource::Linked({cancellation, LifeToken()}).Token());
  _singingViewController->ShowLyricLoadRetryButton();
  // Holds the controller itself instead of this, and checks it, because the views may be gone when
  // the wait ends.
  const AtEnd hidden([controller = _singingViewController] {
    if (controller) controller->HideLyricLoadRetryButton();
  });
  co_await WithoutCancel(_singingViewController->WaitRetyrButtonClickObservable(cancellation));
}

// --- The test of the microphone.

void KaraokeSongView::BindMicTestModel() {
  // The test model gets the tempo whether or not a test runs; the room's model gets it while a
  // song is current.
  _karaokeSettingView->TempoObservable().Subscribe(this, [this](int tempo) {
    if (_currentModel) _currentModel->SetTempo(tempo);
    _testModel->SetTempo(tempo);
    // A test begins anew with the tempo that was found.
    if (_testModel->IsTesting()) _testModel->SongSetting()->Tempo = tempo;
  });
  _testModel->OnSongLoadFailed().Subscribe(this, [] {
    OkCancelDialog::Open({.Message = Texts::KaraokeTakeFailedText()});
  });
  _testModel->OnTestStart().Subscribe(this, [this] {
    SetAllView(TestParam());
    // SetAllView has just hidden this tab for the test, so it must be shown again after that call.
    _settingToggle->SetActive(true);
    // A recording that goes on has taken the singer's settings away.
    _karaokeSettingView->SetFinishSongView();
  });
  _testModel->OnTestRetry().Subscribe(this, [this] {
    // Undoes the hiding done at the end of the test song.
    _settingToggle->SetActive(true);
    ShowLyrics();
  });
  _testModel->OnPlaySong().Subscribe(
      this, [this] { _singingViewController->UpdateSingingView(TestParam()); });
  _testModel->OnSongEnd().Subscribe(this, [this] {
    // Moves to the lyrics before the settings tab disappears, so that the user is not left on a
    // tab without a toggle.
    ShowLyrics();
    _settingToggle->SetActive(false);
  });
  _testModel->OnTestEnd().Subscribe(this, [this] { OnTestEnd(); });
}

// Built anew for each event, so it carries the key and ranking mode of that moment. Settings
// points into the test model.
KaraokeSongViewParam KaraokeSongView::TestParam() const {
  return {.Key = _testModel->SongSetting()->Key,
          .IsMySong = true,
          .IsRankingMode = _testModel->IsRankingMode(),
          .IsMicTesting = true,
          .Settings = _testModel->SongSetting()};
}

void KaraokeSongView::OnTestEnd() {
  // A song may have started, or finished, during the test. One that still plays gets its full view
  // now; otherwise the settings leave test mode and their controls are released.
  if (_currentModel && _currentModel->IsPlaying()) {
    ShowSong();
  } else {
    _karaokeSettingView->SetMicTesting(false);
    OnSongStop();
  }
  // Needed when no song plays, since ShowSong has already restored the tabs in the other case.
  SetTabView(false);
}

// --- All of it.

void KaraokeSongView::SetAllView(const KaraokeSongViewParam& param) {
  // The tabs come first; a caller that wants another set of tabs must change them after this call.
  SetTabView(param.IsMicTesting);
  _karaokeSettingView->SetView(param);
  _singingViewController->SetAllView(param);
}

// A test renames the lyrics tab and hides the other two. OnTestStart brings the settings back by
// itself.
void KaraokeSongView::SetTabView(bool isMicTesting) {
  _karaokeToggle->SetCaption(isMicTesting ? Texts::KaraokeMicTestText
                                          : Texts::KaraokeLyricsTabText);
  _reservationToggle->SetActive(!isMicTesting);
  _settingToggle->SetActive(!isMicTesting);
}

}  // namespace Zorvan
