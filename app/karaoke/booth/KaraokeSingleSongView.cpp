/*
 * Leads the user through a recording on three screens: singing, result and editing. A new turn
 * from the song model opens the first, the result event the second, and the next button the third,
 * from which the take is uploaded, sung again or given up. The buttons start coroutines that ask
 * first, and these share _isAsking so that one question is open at a time. ShowOnly does the
 * switching between screens and needs Init to have created the wipe controller.
 */
#include "app/karaoke/booth/KaraokeSingleSongView.h"

#include "app/api/facade/NetworkClient.h"
#include "app/core/MainSystem.h"
#include "app/karaoke/KaraokeTexts.h"
#include "app/karaoke/booth/KaraokeSingleRoomDialogUtil.h"
#include "app/karaoke/engine/KaraokeUtility.h"
#include "app/karaoke/singview/CameraPicture.h"
#include "app/karaoke/singview/KaraokeWipeCameraController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"
#include "engine/render/Camera.h"

namespace Zorvan {

namespace {

// Size of the picture into which the words are drawn, 16 to 9.
constexpr int WordsWidth = 1280, WordsHeight = 720;
constexpr float SingerCorner = 40;

}  // namespace

void KaraokeSingleSongView::OnCreate() {
  _karaokeSingleArchiveSongView->OnClickFinish = [this] { FinishAsync().Forget(); };
  _karaokeSingleArchiveSongView->OnClickResing = [this] { ResingAsync().Forget(); };
  _karaokeSingleResultView->OnClickNext = [this] { ShowArchiveEditUI(); };
  _karaokeSingleArchiveEditView->OnClickUpload = [this](bool hasScore) {
    UploadAsync(hasScore).Forget();
  };
  _karaokeSingleArchiveEditView->OnClickResing = [this] { StopEditAsync().Forget(); };
}

void KaraokeSingleSongView::Init(KaraokeArchiveSongModel& songModel,
                                 KaraokeArchiveEditModel& editModel,
                                 Ref<Camera> lyricRendererCamera) {
  // Shared ownership keeps the models valid for this view's coroutines even after the main view
  // has let go of them in Format.
  _karaokeArchiveSongModel =
      std::static_pointer_cast<KaraokeArchiveSongModel>(songModel.shared_from_this());
  _karaokeArchiveEditModel =
      std::static_pointer_cast<KaraokeArchiveEditModel>(editModel.shared_from_this());
  _lyricRendererCamera = lyricRendererCamera;
  // One picture of the lyric camera serves both the singing and the editing screen.
  const auto words = CameraPicture::Create(lyricRendererCamera, WordsWidth, WordsHeight);
  _karaokeSingleArchiveSongView->Init(songModel, words);
  _karaokeSingleResultView->Init();
  _karaokeSingleArchiveEditView->Init(editModel, words);
  _wipeController = KaraokeWipeCameraController::Create();
  _wipeFrame->Mode = AspectMode::FitInParent;
  // Cast before dividing, so the fraction survives: 16 by 9 would give about 1.78.
  _wipeFrame->Ratio =
      static_cast<float>(KaraokeWipeCameraController::Width) / KaraokeWipeCameraController::Height;
  _wipeImage->SetCorners(SingerCorner);
  _wipeImage->SetTexture(CameraPicture::Create(_wipeController->WipeCamera(),
                                               KaraokeWipeCameraController::Width,
                                               KaraokeWipeCameraController::Height));
  BindSongModel();
  BindWords(*_karaokeArchiveSongModel, Texts::KaraokeTakeFailedText);
  // A take plays without its words.
  BindWords(*_karaokeArchiveEditModel, Texts::KaraokeLyricsFailedText);
}

void KaraokeSingleSongView::BindSongModel() {
  _karaokeArchiveSongModel->OnPlayNextReservation().Subscribe(
      this, [this](const ReservationInfo& reservation) {
        // Stored before the screen opens, because ShowArchiveSongUI reads it; the result and edit
        // screens and SingAgain use it later.
        _currentSong = GetSongData(reservation);
        ShowArchiveSongUI();
      });
}

void KaraokeSingleSongView::BindWords(KaraokeSongModelBase& model,
                                      LocalizedText::CatalogueText failure) {
  // Both models draw through the same lyric camera, so the words are attached to it again at each
  // successful start.
  model.OnStartSongSuccess().Subscribe(this, [this](const KaraokeSongModelBase::StartedSong& song) {
    KaraokeUtility::SetupLyricRenderRoot(song.Machine->TelopObject(), _lyricRendererCamera.Get());
  });
  // The text is passed as a function and called when loading fails, not when the view is set up.
  model.OnSongLoadFailed().Subscribe(
      this, [this, failure] { ShowFailureAsync(failure({})).Forget(); });
}

void KaraokeSingleSongView::OnDestroyed() {
  // Created by Init and owned by this view; null if Init never ran.
  if (_wipeController) Destroy(_wipeController->Owner());
}

// --- One screen at a time.

void KaraokeSingleSongView::ShowOnly(Component* shown) {
  // Hides the other screens but doesn't activate the chosen one, which is left to the caller's
  // Show. Null hides all three, together with the view itself.
  for (Component* view : std::initializer_list<Component*>{_karaokeSingleArchiveSongView.Get(),
                                                           _karaokeSingleResultView.Get(),
                                                           _karaokeSingleArchiveEditView.Get()})
    if (view != shown) view->SetActive(false);
  SetActive(shown != nullptr);
  // The new hold is taken before the old one is replaced, so there is no gap when one screen
  // follows another. An empty hold ends it.
  _hold = shown ? PlayerHold::Take() : PlayerHold();
  _wipeController->SetActivate(shown != nullptr);
}

void KaraokeSingleSongView::ShowArchiveSongUI() {
  ShowOnly(_karaokeSingleArchiveSongView);
  _karaokeSingleArchiveSongView->Show(_currentSong);
}

void KaraokeSingleSongView::ShowResultUI(float score, const KaraokeResultData& result) {
  // The city doesn't rate every take, and shows no score that it doesn't know.
  _lastScore = result.EnableRating ? score : 0;
  MainSystem::Instance()->UIManager->Dialoger->ClearScreen();
  ShowOnly(_karaokeSingleResultView);
  _karaokeSingleResultView->ShowAsync(_currentSong, score, result).Forget();
}

void KaraokeSingleSongView::ShowArchiveEditUI() {
  ShowOnly(_karaokeSingleArchiveEditView);
  _karaokeSingleArchiveEditView->Show(_lastScore, _currentSong);
}

void KaraokeSingleSongView::Hide() {
  // The main view notices in its next OnUpdate that this view is inactive, and takes the player
  // off the stage.
  ShowOnly(nullptr);
}

// --- What the user can do with a recording.

void KaraokeSingleSongView::SingAgain() {
  const auto& reservation = _karaokeArchiveSongModel->CurrentReservationInfo();
  // Key and speed come from the reservation, so without one there is nothing to start again and
  // the view closes.
  if (!reservation) return Hide();
  ShowArchiveSongUI();
  _karaokeArchiveSongModel
      ->StartSongAsync(_currentSong, reservation->Settings->Key, reservation->Settings->Speed,
                       LifeToken())
      .Forget();
}

Task<> KaraokeSingleSongView::FinishAsync() {
  // The exchange returns the old value, so a second click leaves while a question is open. It must
  // stand above the guard: otherwise that early exit would clear the flag for the question still
  // open.
  if (std::exchange(_isAsking, true)) co_return;
  const AtEnd answered([this] { _isAsking = false; });
  const auto answer = co_await KaraokeSingleRoomDialogUtil::ShowKaraokeRecordingStopConfirmAsync();
  // The view isn't hidden here, unlike after Terminate in ResingAsync.
  if (answer.SelectOK) _karaokeArchiveSongModel->ForceEndArchiveAsync(false).Forget();
}

Task<> KaraokeSingleSongView::ResingAsync() {
  using enum KaraokeSingleRoomDialogUtil::ResingConfirmResult;
  if (std::exchange(_isAsking, true)) co_return;
  const AtEnd answered([this] { _isAsking = false; });
  const auto answer = co_await KaraokeSingleRoomDialogUtil::ShowKaraokeResingConfirmAsync();
  // The song ended before the answer came: its result is about to show.
  if (_karaokeArchiveSongModel->IsFinishing()) co_return;
  // The song may have stopped while the question was open, so its state is asked now: a playing
  // song is restarted in place, a stopped one is started afresh from its reservation. Cancel and
  // None fall through and change nothing.
  if (answer == Retry && _karaokeArchiveSongModel->IsPlaying()) {
    ShowArchiveSongUI();
    _karaokeArchiveSongModel->RetryAsync().Forget();
  } else if (answer == Retry) {
    SingAgain();
  } else if (answer == Terminate) {
    // Awaited, so the view closes after the recording has ended, and no other question can open
    // meanwhile.
    co_await _karaokeArchiveSongModel->ForceEndArchiveAsync(true);
    Hide();
  }
}

Task<> KaraokeSingleSongView::StopEditAsync() {
  using enum KaraokeSingleRoomDialogUtil::StopEditConfirmResult;
  if (std::exchange(_isAsking, true)) co_return;
  const AtEnd answered([this] { _isAsking = false; });
  const auto answer = co_await KaraokeSingleRoomDialogUtil::ShowKaraokeStopEditConfirmAsync();
  if (answer == Retry) {
    // Editing and recording share a machine, so the edit model has to finish before the song
    // starts again.
    co_await _karaokeArchiveEditModel->SkipAsync();
    SingAgain();
  } else if (answer == Terminate) {
    co_await _karaokeArchiveEditModel->EndArchiveAsync(true);
    Hide();
  }
}

Task<> KaraokeSingleSongView::UploadAsync(bool hasScore) {
  if (std::exchange(_isAsking, true)) co_return;
  const AtEnd answered([this] { _isAsking = false; });
  const auto answer =
      co_await KaraokeSingleRoomDialogUtil::ShowKaraokeArchiveSettingAsync(hasScore);
  if (!answer.ConfirmUpload) co_return;
  // Sends the same setting again until it succeeds or the user gives up. One failure followed by a
  // success makes two uploads and one question. Giving up returns before EndArchiveAsync, so the
  // edit screen stays open and the upload can be chosen again.
  while (!co_await UploadOnceAsync(answer.Setting)) {
    co_await WaitForReasonAsync();
    if (!co_await KaraokeSingleRoomDialogUtil::ShowKaraokeArchiveSaveFailedAsync()) co_return;
  }
  co_await _karaokeArchiveEditModel->EndArchiveAsync(false);
  co_await KaraokeSingleRoomDialogUtil::ShowKaraokeArchiveSettingSavedAsync();
  // The next song may have begun meanwhile.
  if (_karaokeSingleArchiveEditView->IsActive()) Hide();
}

Task<bool> KaraokeSingleSongView::UploadOnceAsync(KaraokeArchiveSetting setting) {
  NetworkClient::Current().SetConnectingCanvas(true);
  // Takes the connecting display away on every way out, before the caller opens its next dialog.
  const AtEnd done([] { NetworkClient::Current().SetConnectingCanvas(false); });
  co_return co_await _karaokeArchiveEditModel->UploadArchiveDataToApiAsync(
      setting.IsShowScore,
      static_cast<EnumKaraokeArchiveAdminEditPrivacyStatus>(setting.PrivacyStatus()));
}

// The city's own dialog tells why it refuses something, and takes what lies below it along.
Task<> KaraokeSingleSongView::WaitForReasonAsync() {
  return WaitUntil([] { return !MainSystem::Instance()->Dialog->IsOpenDialog(); }, LifeToken());
}

Task<> KaraokeSingleSongView::ShowFailureAsync(std::string message) {
  // A failure reported while this message is pending or open is dropped. The flag is separate from
  // _isAsking, so an open question doesn't swallow the message.
  if (std::exchange(_isShowingSkipPopupOnFail, true)) co_return;
  const AtEnd closed([this] { _isShowingSkipPopupOnFail = false; });
  co_await WaitForReasonAsync();
  co_await OkCancelDialog::OpenAsync(
      {.Message = message, .OKButtonText = Texts::ConfirmationText()},
      LifeToken());
}

// --- The back key asks what the screen's own way out asks.

void KaraokeSingleSongView::OnEnabled() {
  MainSystem::Instance()->AddBackKeyCover(this, &KaraokeSingleSongView::OnBackKey);
}

void KaraokeSingleSongView::OnBackKey() {
  // The result screen counts as not singing, so the back key asks the editing question there too.
  // Pressing it again while a question is open does nothing, as both coroutines check _isAsking.
  const bool isSinging = _karaokeSingleArchiveSongView->IsActive();
  (isSinging ? ResingAsync() : StopEditAsync()).Forget();
}

}  // namespace Zorvan
