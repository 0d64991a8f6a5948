/*
 * Connects the song models of a karaoke room to the views that show a song, its result and a
 * microphone test. The room's model and the optional archive model feed the small and the large
 * singing view through the same subscriptions, and one of three panels is on show at a time. A
 * microphone test lies over the room's song: the room is muted and its events are only noted, and
 * OnMicTestEnd then either picks the song up again or clears the views. Init must come before all
 * else, as it makes the views that the subscriptions use.
 */
#include "app/karaoke/singview/KaraokeSingingViewController.h"

#include "app/api/facade/NetworkClient.h"
#include "app/core/Constants.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/archive/KaraokeArchivePlaySongModelBase.h"
#include "app/karaoke/engine/KaraokeRoomMuteHandler.h"
#include "app/karaoke/engine/KaraokeUtility.h"
#include "app/karaoke/sing/KaraokeTestMicSongModel.h"
#include "app/karaoke/singview/CameraPicture.h"
#include "app/karaoke/singview/KaraokeMicTestCloseDialog.h"
#include "app/karaoke/singview/KaraokeSettingView.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

// Pixels of the words on the panel.
constexpr int LyricWidth = 960, LyricHeight = 540;

}  // namespace

void KaraokeSingingViewController::Init(
    KaraokeSongModelBase& songModel, std::shared_ptr<KaraokeArchivePlaySongModelBase> archiveModel,
    KaraokeTestMicSongModel& micTestModel, Ref<Camera> lyricRendererCamera,
    KaraokeSettingView& settingView) {
  _songModel = songModel.shared_from_this();
  _archivePlayModel = std::move(archiveModel);
  // shared_from_this gives a pointer to the base, so it is cast back to the type the argument is
  // known to have.
  _micTestModel =
      std::static_pointer_cast<KaraokeTestMicSongModel>(micTestModel.shared_from_this());
  _lyricRendererCamera = lyricRendererCamera;
  _settingView = &settingView;
  // One texture serves both singing views, so the words are drawn once.
  const auto lyricTexture = CameraPicture::Create(lyricRendererCamera, LyricWidth, LyricHeight);
  _singingView = Template::Instantiate<KaraokeSingingView>(_content);
  _singingView->Init(songModel, lyricTexture);
  _resultView = Template::Instantiate<KaraokeResultView>(_content);
  _resultView->Init();
  _micTestPlayerView = Template::Instantiate<KaraokeMicTestPlayerView>(_content);
  _micTestPlayerView->Init();
  _largeSingingView = KaraokeLargeSingingView::Create();
  _largeSingingView->Init(songModel, _archivePlayModel.get(), lyricTexture, nullptr);
  // The subscriptions take the views by reference, so they are made only after the views exist.
  BindControls();
  BindModel(songModel);
  if (_archivePlayModel) BindModel(*_archivePlayModel);
  BindMicTest();
  ShowOnly(_singingView.Get());
  _enlargeButton->SetActive(false);
}

void KaraokeSingingViewController::OnEachFrame() {
  if (!_songModel) return;
  // Asked on each frame, and either model can be the one that loads. SetSongLoading ignores an
  // answer that hasn't changed.
  const bool isLoading =
      _songModel->IsLoading() || (_archivePlayModel && _archivePlayModel->IsLoading());
  _singingView->SetSongLoading(isLoading);
  _largeSingingView->SingingView().SetSongLoading(isLoading);
}

void KaraokeSingingViewController::OnDestroyed() {
  // A view that goes away in the middle of a test would otherwise leave the room silent.
  UnmuteKaraokeRoom();
  // The large view isn't made under _content, so it has to be destroyed here, together with its
  // parent. It is empty when Init never ran.
  if (_largeSingingView) Destroy(_largeSingingView->Owner()->Parent());
}

// Compares addresses, so exactly the given panel stays active and the other two go off.
void KaraokeSingingViewController::ShowOnly(const Component* shown) {
  for (Component* view : std::initializer_list<Component*>{_singingView.Get(), _resultView.Get(),
                                                           _micTestPlayerView.Get()})
    view->SetActive(view == shown);
}

void KaraokeSingingViewController::BindControls() {
  for (KaraokeSingingView* view : {_singingView.Get(), &_largeSingingView->SingingView()}) {
    view->OnClickSkip().Subscribe(this, [this] { SkipAsync().Forget(); });
    view->OnClickSongInfo().Subscribe(this, [this] { OpenSongInfo(); });
  }
  // The test's own buttons are wired on the small view only, since the large one is hidden when a
  // test starts.
  _singingView->OnClickRecordPlay().Subscribe(this, [this] { _micTestModel->EndSong(); });
  _singingView->OnClickMicTestPlay().Subscribe(this, [this] {
    // Both ways to start a test song, this one and the retry below, end in PlayTestAsync, which
    // deals with a failed start.
    PlayTestAsync(NetworkClient::Current().ExecuteAsync([this] {
      return _micTestModel->PlaySongAsync(LifeToken());
    })).Forget();
  });
  _enlargeButton->AddClickWithAnimation([this] { _largeSingingView->Show(); }, Se::Select);
  _micTestPlayerView->OnFinishMicStream().Subscribe(this, [this] { CloseMicTestAsync().Forget(); });
  _micTestPlayerView->OnRetryMicTestStream().Subscribe(this, [this] {
    _singingView->HideRecordPlayButton();
    ShowOnly(_singingView.Get());
    PlayTestAsync(_micTestModel->RetrySongAsync(LifeToken())).Forget();
  });
  // A test song would sound into the measurement. Outside a test nothing is stopped here.
  _settingView->OnStartTimingMeasurement().Subscribe(this, [this] {
    if (_micTestModel->IsTesting()) _micTestModel->StopSong();
  });
}

// --- The songs of the room.

void KaraokeSingingViewController::BindModel(KaraokeSongModelBase& model) {
  // The result comes also when the song could not be loaded here.
  model.OnPlayNextReservation().Subscribe(
      this, [this](const ReservationInfo& reservation) { PrepareResult(reservation); });
  // The handlers keep plain references to the model, which _songModel or _archivePlayModel holds
  // alive.
  model.OnStartSongSuccess().Subscribe(
      this, [this, &model](const KaraokeSongModelBase::StartedSong& song) {
        OnSongStarted(model, song);
      });
  // The room's song can end during a test. Then only the song is forgotten and the views are left
  // to the test; OnMicTestEnd finds no song and does the clearing later.
  model.OnFinishSong().Subscribe(this, [this] {
    _currentKaraokeSong = nullptr;
    if (!_micTestModel->IsTesting()) OnSongFinished();
  });
  model.OnShowResultView().Subscribe(
      this, [this, &model](const KaraokeSongModelBase::ShownResult& result) {
        if (!_micTestModel->IsTesting())
          ShowResultViewAsync(model.shared_from_this(), result.Score, result.Result).Forget();
      });

  // The small view's stepper serves the room and the test alike, so a key goes to both models. The
  // large view is not shown in a test and sets the room's model only.
  const auto setKey = [this, &model](int key) {
    model.SetKey(key);
    _micTestModel->SetKey(key);
    // A test begins anew with the key that was found.
    if (_micTestModel->IsTesting()) _micTestModel->SongSetting()->Key = key;
  };
  _singingView->KeyObservable().Subscribe(this, setKey);
  _largeSingingView->SingingView().KeyObservable().Subscribe(
      this, [&model](int key) { model.SetKey(key); });
  // The model's key comes back to both views without notice, so a change made in one view reaches
  // the other and doesn't start a new round.
  model.KeyValueObservable().Subscribe(this, [this](int key) {
    _singingView->SetKeyValueWithoutNotify(key);
    _largeSingingView->SingingView().SetKeyValueWithoutNotify(key);
  });
}

void KaraokeSingingViewController::OnSongStarted(KaraokeSongModelBase& model,
                                                 const KaraokeSongModelBase::StartedSong& song) {
  const ReservationInfo& reservation = song.Reservation;
  // Lets SkipAsync see whether another song has begun since its question was asked.
  ++_startedSongs;
  // Null without a reservation, which also keeps skipping and the song info from doing anything.
  _currentKaraokeSong = HasReservation(reservation) ? GetSongData(reservation) : nullptr;
  _currentPlayModel = model.shared_from_this();
  _singingView->SetUserNameAndIcon(reservation);
  _largeSingingView->SingingView().SetUserNameAndIcon(reservation);
  // The renderer gets null when there is no machine to draw the words.
  KaraokeUtility::SetupLyricRenderRoot(song.Machine ? song.Machine->TelopObject() : nullptr,
                                       _lyricRendererCamera.Get());
  // While a test runs, the room's song must not show its words or take over the sound and the
  // melody. OnMicTestEnd makes up for this.
  if (_micTestModel->IsTesting()) {
    model.HideLyricObject();
  } else {
    model.SetupAudioAsync().Forget();
    _singingView->GuideMelodyView().SetModel(model.GuideMelodyModel());
  }
}

// Runs before the result is shown, because the result itself carries only the score and its data.
// Sharing is offered for one's own rated song, but not for an archived one.
void KaraokeSingingViewController::PrepareResult(const ReservationInfo& reservation) {
  const bool isRated = reservation.Settings->IsRankingMode;
  if (isRated) _resultView->SetResultInfo(GetSongData(reservation));
  _resultView->SetActivateShareButton(isRated && IsMyReservation(reservation) &&
                                      reservation.Type != ReservationType::Archived);
}

void KaraokeSingingViewController::OnSongFinished() {
  _singingView->HideSingingUI();
  _largeSingingView->Hide();
  _enlargeButton->SetActive(false);
}

// The model and the result are taken by value, as the coroutine goes on after the event that
// started it has returned.
Task<> KaraokeSingingViewController::ShowResultViewAsync(
    std::shared_ptr<KaraokeSongModelBase> model, float score, KaraokeResultData result) {
  // The room waits for it, whatever becomes of this view.
  const CompletionSource<> seen;
  model->ShowResultComplete = seen;
  // Runs however the coroutine is left, also when the delay throws because the view is gone.
  const AtEnd told([seen] { seen.TrySetResult(); });
  // For those who listen the song is not over yet.
  _largeSingingView->Hide();
  _enlargeButton->SetActive(false);
  ShowOnly(_resultView.Get());
  co_await _resultView->ShowAsync(score, std::move(result), IsActive());
  // The constant is in milliseconds; dividing by 1000.0 keeps the fraction of a second.
  co_await Delay(Constants::KARAOKE_RESULT_TIME / 1000.0, LifeToken());
  // A test may have begun during the wait, and its panel must not be covered.
  if (!_micTestModel->IsTesting()) ShowOnly(_singingView.Get());
}

void KaraokeSingingViewController::SetAllView(const KaraokeSongViewParam& param) {
  UpdateSingingView(param);
  ShowOnly(_singingView.Get());
  // A test has no large view to go to.
  _enlargeButton->SetActive(!param.IsMicTesting);
}

// Changes what the singing views contain without bringing them to the front; SetAllView does that
// as well.
void KaraokeSingingViewController::UpdateSingingView(const KaraokeSongViewParam& param) {
  _singingView->GuideMelodyView().SetActiveBar(param.IsRankingMode);
  _singingView->SetView(param);
  _largeSingingView->SingingView().SetView(param);
}

Task<> KaraokeSingingViewController::SkipAsync() {
  // If the count is 4 when the question opens and 5 when it is answered, the song in question is
  // over, and agreeing must not skip the next one.
  const int asked = _startedSongs;
  const auto answer =
      co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                          .Message = Texts::KaraokeSkipQuestionText(),
                                          .OKButtonText = Texts::KaraokeStopText(),
                                          .CancelButtonText = Texts::ReturnText()},
                                         {.DialogType = EDialogType::Leave}, LifeToken());
  // The song may have ended meanwhile, and somebody else's may have begun.
  if (answer.SelectOK && asked == _startedSongs && _currentPlayModel && _currentKaraokeSong)
    co_await _currentPlayModel->SkipAsync();
}

void KaraokeSingingViewController::OpenSongInfo() {
  // Comes first, so that the large view is out of the way of the info, and it closes even when
  // there is no song to tell about.
  _largeSingingView->Hide();
  if (_onClickOpenSongInfo && _currentKaraokeSong) _onClickOpenSongInfo(*_currentKaraokeSong);
}

// --- Words that could not be loaded.

void KaraokeSingingViewController::ShowLyricLoadRetryButton() {
  _singingView->ShowLyricLoadRetry();
  _largeSingingView->SingingView().ShowLyricLoadRetry();
}

void KaraokeSingingViewController::HideLyricLoadRetryButton() {
  _singingView->HideLyricLoadRetry();
  _largeSingingView->SingingView().HideLyricLoadRetry();
}

Task<> KaraokeSingingViewController::WaitRetyrButtonClickObservable(CancelToken cancellation) {
  // Ends the waiting when the caller cancels or when this view goes away.
  CancelSource first = CancelSource::Linked({cancellation, LifeToken()});
  // Once one view was clicked, the wait on the other is cancelled too and doesn't linger until its
  // next click.
  const AtEnd others([&] { first.Cancel(); });
  // Starts one wait for each view, because the button can be clicked in either of them. The token
  // is copied into the task.
  const auto clickOn = [&](KaraokeSingingView& view) {
    return StartTask([&view, token = first.Token()]() -> Task<> {
      co_await view.OnClickRetry().First(nullptr, token);
    });
  };
  // Returns after the first click and leaves the buttons as they are; HideLyricLoadRetryButton
  // takes them away.
  co_await WhenAny({clickOn(*_singingView), clickOn(_largeSingingView->SingingView())});
}

// --- The test of the microphone.

void KaraokeSingingViewController::BindMicTest() {
  _micTestModel->OnTestStart().Subscribe(this, [this] { OnMicTestStart(); });
  _micTestModel->OnStartSongSuccess().Subscribe(
      this, [this](const KaraokeSongModelBase::StartedSong& song) {
        // The song has started, so the button that starts it goes.
        _singingView->SetActiveMicTestPlayButton(false);
        KaraokeUtility::SetupLyricRenderRoot(song.Machine->TelopObject(),
                                             _lyricRendererCamera.Get());
      });
  // A retry comes from the player panel, so the singing view is brought back here as well.
  _micTestModel->OnPlaySong().Subscribe(this, [this] {
    _singingView->ShowRecordPlayButton();
    ShowOnly(_singingView.Get());
  });
  // The two buttons change places: a running song can be ended and heard, a stopped one can be
  // played again.
  _micTestModel->OnSongStop().Subscribe(this, [this] {
    _singingView->HideRecordPlayButton();
    _singingView->SetActiveMicTestPlayButton(true);
  });
  _micTestModel->OnSongEnd().Subscribe(
      this, [this](const std::shared_ptr<AudioClip>& recording) { OnMicTestSongEnd(recording); });
  _micTestModel->OnSetupArchiveAudio().Subscribe(this, [this] { _micTestPlayerView->Pause(); });
  _micTestModel->OnTestEnd().Subscribe(this, [this] { OnMicTestEnd(); });
}

void KaraokeSingingViewController::OnMicTestStart() {
  _singingView->HideRecordPlayButton();
  _singingView->GuideMelodyView().SetModel(_micTestModel->GuideMelodyModel());
  // The room's song and the test draw through the same lyric camera, so the room's words have to
  // go while the test has it.
  if (_currentPlayModel) _currentPlayModel->HideLyricObject();
  _largeSingingView->Hide();
  MuteKaraokeRoom();
}

void KaraokeSingingViewController::OnMicTestSongEnd(std::shared_ptr<AudioClip> recording) {
  // Clears the singing view before the panels change, so that nothing of the finished song is
  // there when it comes back.
  _singingView->HideSingingUI();
  _singingView->SetActiveMicTestPlayButton(false);
  _singingView->HideRecordPlayButton();
  // Without a recording one can still sing again, or finish.
  _micTestPlayerView->SetAudioClip(std::move(recording));
  ShowOnly(_micTestPlayerView.Get());
  // Not awaited, so the panel is there at once; OnSetupArchiveAudio pauses the player when it
  // comes.
  _micTestModel->SetupArchiveAudioAsync().Forget();
}

void KaraokeSingingViewController::OnMicTestEnd() {
  // Lets go of the recording first, before the room is heard again.
  _micTestPlayerView->ResetAudio();
  _singingView->HideRecordPlayButton();
  _singingView->SetActiveMicTestPlayButton(false);
  ShowOnly(_singingView.Get());
  UnmuteKaraokeRoom();
  // The room's song may not have loaded here.
  if (!_currentKaraokeSong || !_currentPlayModel->IsPlaying()) return OnSongFinished();
  // Gives the room's song back what the test withheld: words, melody and sound. This holds also
  // for a song that began during the test, since OnSongStarted skipped its audio then.
  _currentPlayModel->ShowLyricObject();
  _singingView->GuideMelodyView().SetModel(_currentPlayModel->GuideMelodyModel());
  _currentPlayModel->SetupAudioAsync().Forget();
}

// Who can't sing once more can still finish.
Task<> KaraokeSingingViewController::PlayTestAsync(Task<bool> start) {
  // Stays false when the start reports failure or was cancelled, so both lead to the same panel.
  bool isStarted = false;
  try {
    isStarted = co_await start;
  } catch (const Canceled&) {
    // A cancelled song counts as not started. When the view itself is going away, this throws
    // again and nothing below touches the panels.
    LifeToken().ThrowIfCanceled();
  }
  // From the player panel one can retry or finish. If the test has ended meanwhile, OnMicTestEnd
  // has already chosen the panel.
  if (!isStarted && _micTestModel->IsTesting()) ShowOnly(_micTestPlayerView.Get());
}

Task<> KaraokeSingingViewController::CloseMicTestAsync() {
  using enum KaraokeMicTestCloseDialog::ResultType;
  // Any answer but these two leaves the test as it is.
  const auto choice = (co_await KaraokeMicTestCloseDialog::OpenAsync({}, LifeToken())).SelectType;
  if (choice != Close && choice != CloseAndSave) co_return;
  // The room's settings are those of the test, so what was changed in it stays by itself.
  if (choice == Close) {
    // Closing without saving puts the former values back into the room's settings before the test
    // ends.
    _micTestModel->ResetToOriginalKaraokeSetting(*_songModel->SongSetting());
    // Lets the volume rows and the timing show the restored values.
    _settingView->ResetView(*_songModel->SongSetting());
  }
  // Both choices end the test here, and OnMicTestEnd then puts the room's views back.
  co_await _micTestModel->EndTestAsync(LifeToken());
}

// The flag lets only the first of several calls through, so each mute is matched by a single
// unmute.
void KaraokeSingingViewController::MuteKaraokeRoom() {
  if (std::exchange(_isRoomMuted, true)) return;
  KaraokeRoomMuteHandler::MuteKaraokeRoom();
}

void KaraokeSingingViewController::UnmuteKaraokeRoom() {
  // Does nothing unless this view did the muting, which is why OnDestroyed can call it without
  // asking.
  if (!std::exchange(_isRoomMuted, false)) return;
  KaraokeRoomMuteHandler::UnmuteKaraokeRoom();
}

}  // namespace Zorvan
