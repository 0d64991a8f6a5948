/*
 * Joins the talk with the host, the close-up mode and the end of the game on one screen. The
 * record controller reports questions, errors and answers through callbacks; a question adds
 * temporary rows, which its answer replaces with lasting ones. OnPOVActive and SetActiveSkipButton
 * change the state and ShowButtons derives the visible controls from it, while taps on exit, skip
 * and help go out to the scene. Once the riddle is solved or the questions run out,
 * WaitForPresentResultAsync presents the result. The dialogs, voices and waits of the talk hang on
 * _stay, which Format cancels.
 */
#include "app/events/riddle/host/RiddleRoomMainView.h"

#include "app/api/facade/NetworkClientContest.h"
#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/ops/riddleroom/RiddleRoomRecords.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/events/EventsTexts.h"
#include "app/events/riddle/room/RiddleRoomExit.h"
#include "app/events/riddle/room/RiddleRoomFailedResult.h"
#include "app/events/riddle/room/RiddleRoomSuccessResult.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"
#include "app/media/photos/CameraControl.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/global/ScreenRotateButton.h"
#include "app/ui/sound/Se.h"
#include "app/ui/widgets/NoticeBadge.h"
#include "app/user/holdings/CharacterSpecialEventDetailInventory.h"
#include "app/world/warp/JoinableEvents.h"
#include "engine/assets/Template.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr const char* PendingLines = "AIFlashAnswerCollection";
constexpr const char* BeginLines = "AIBeginFlashAnswerCollection";
// An answer that can't be heard is given the time to be read.
constexpr double ReadingSeconds = 3;

}  // namespace

void RiddleRoomMainView::OnCreate() {
  AddButtons();
  _successResult = Template::Instantiate<RiddleRoomSuccessResult>(Owner());
  _failedResult = Template::Instantiate<RiddleRoomFailedResult>(Owner());
  _recordController->OnReceivedQuestion = [this](const auto& question) {
    OnReceivedQuestion(question);
  };
  _recordController->OnError = [this](const auto& message, bool isSilent) {
    OnSendQuestError(message, isSilent);
  };
  _recordController->OnReceivedAnswer = [this](const auto& response) {
    OnReceivedAnswer(response);
  };
  // Covers a sheet closed by its own touch area or handle too, so the back key and the badge
  // follow without ShowButtons.
  _chatPanel->IsShowingObservable().Subscribe(this, [this] {
    FollowBackKey();
    MarkUnread(false);
  });
  // Last, since ShowButtons touches the buttons that AddButtons made.
  OnPOVActive(false);
}

void RiddleRoomMainView::AddButtons() {
  const auto add = [this](const char* name, const char* icon, LocalizedText::CatalogueText caption,
                          std::function<void()> onClick) {
    return CameraControl::Create(name, icon, caption, _buttonGridLayoutGroup, std::move(onClick));
  };
  // IsOpen tells the wish and not the slide, so a second tap during the move turns it round.
  _chatMenuButton = add("chatMenuButton", "chat", Texts::ChatText,
                        [this] { _chatPanel->SetOpen(!_chatPanel->IsOpen()); });
  _helpButton = add("helpButton", "question", Texts::HelpButtonText,
                    [this] { _onClickHelpButton.Publish({}); });
  _giveUpButton =
      add("giveUpButton", "logout", Texts::ExitDoText, [this] { OnTapGiveUpButton().Forget(); });
  _rotateButton = Template::Instantiate<ScreenRotateButton>(RoundControl::DefaultTemplateKey,
                                                            _buttonGridLayoutGroup);
  LocalizedText::Show(_exitText, Texts::ReturnText);
  LocalizedText::Show(_skipText, Texts::SkipText);
  _exitPOVButton->AddClickWithAnimation([this] { OnExitPOVButton(); }, Se::Ok);
  _tutorialSkipButton->AddClickWithAnimation([this] { OnTapSkipButton(); }, Se::Ok);
}

Task<> RiddleRoomMainView::InitAsync(const Params& params, CancelToken token) {
  _riddleRoomEvent = params.RiddleRoomEvent;
  _landscapeViewAllowed = params.LandscapeViewAllowed;
  _successResult->Init(params.RiddleRoomEvent, params.IsCleared);
  _failedResult->Init(params.RiddleRoomEvent);
  // What is needed from params is taken before the first co_await, because the reference may not
  // outlive the caller's object.
  const std::int32_t remaining = params.Remaining;
  _flashAnswerCollection = co_await LoadLinesAsync(PendingLines, token);
  const auto beginLines = co_await LoadLinesAsync(BeginLines, token);
  co_await _recordController->InitDataAsync(remaining, _riddleRoomEvent, beginLines, token);
  // At midnight there are new questions.
  NetworkClientInventory::Current().CharacterSpecialEventInventoryUpdatedObservable().Subscribe(
      this, [this] {
        const auto room = JoinableEvents::Inventory().GetRiddleRoomByEventId(_riddleRoomEvent.Id);
        if (room && !_isOver) _recordController->SetRemaining(room->RemainingQuestions);
      });
}

Task<RiddleRoomMainView::FlashAnswers> RiddleRoomMainView::LoadLinesAsync(std::string key,
                                                                          CancelToken token) {
  co_return co_await OrNone(assets().LoadOnCurrentLanguageAsync<AIFlashAnswerCollection>(key),
                            token);
}

void RiddleRoomMainView::BeginView() {
  _chatPanel->PanelHidden();
}

// --- What shows when.

void RiddleRoomMainView::OnPOVActive(bool active) {
  _isPOVMode = active;
  GlobalUIManager::Current().SetControlCanvasVisible(!active);
  if (!active) {
    // Leaving the close-up clears both marks of a film, before ShowButtons reads them.
    IsLookAtMonitor = false;
    _tutorialSkipButton->SetActive(false);
  }
  ShowButtons();
}

void RiddleRoomMainView::SetActiveSkipButton(bool active) {
  _tutorialSkipButton->SetActive(active);
  ShowButtons();
}

void RiddleRoomMainView::ShowButtons() {
  // The skip button's own active flag doubles as the sign that a film runs, so it must be set
  // before this is called.
  const bool isFilm = _tutorialSkipButton->Owner()->IsActiveSelf();
  const bool isFree = !_isPOVMode && !isFilm;
  if (!isFree) _chatPanel->SetOpen(false);
  _chatMenuButton->SetActive(!_isPOVMode);
  // In a plain close-up this button and the way out of the room remain; with IsLookAtMonitor and a
  // film both go, and the skip button is there instead.
  _exitPOVButton->SetActive(_isPOVMode && !IsLookAtMonitor);
  _helpButton->SetActive(isFree);
  _giveUpButton->SetActive(!isFilm);
  _rotateButton->SetActive(isFilm && _landscapeViewAllowed);
  _recordController->ShowControls(!isFilm && !_isOver);
  _riddleLayout->UpdateLayout(_isPOVMode, isFree);
  FollowBackKey();
}

void RiddleRoomMainView::OnScreenRotated(bool isLandscape) {
  _riddleLayout->OnScreenRotated(isLandscape);
}

void RiddleRoomMainView::OnGroupUpdate() {
  // Whoever reads or answers something can't end the recording.
  if (!IsInFront()) _recordController->StopRecording();
  _recordController->OnGroupUpdate();
}

void RiddleRoomMainView::SetActiveSpeakEffect(bool active, bool isVideoPlay) {
  _recordController->SetActiveSpeakEffect(active, isVideoPlay);
}

// --- The buttons.

// The key leaves what was entered last.
void RiddleRoomMainView::FollowBackKey() {
  MainSystem* system = MainSystem::Instance();
  const MainSystem::BackAction back(this, &RiddleRoomMainView::OnBackKey);
  // Taken off first, so repeated calls leave a single entry, which is then the newest.
  system->RemoveBackKeyHash(back.Hash());
  if (_isPOVMode || _chatPanel->IsOpen()) system->AddBackKeyEvent(back);
}

void RiddleRoomMainView::OnBackKey() {
  // An unheard question can open the chat over a close-up, so the chat closes first and the next
  // press deals with what lies beneath.
  if (_chatPanel->IsOpen()) return _chatPanel->SetOpen(false);
  if (IsLookAtMonitor) return OnTapSkipButton();
  OnExitPOVButton();
}

void RiddleRoomMainView::OnExitPOVButton() {
  if (OnExitPOV) OnExitPOV();
}

void RiddleRoomMainView::OnTapSkipButton() {
  if (OnSkipVideo) OnSkipVideo();
}

Task<> RiddleRoomMainView::OnTapGiveUpButton() {
  const std::string question =
      MasterRiddleRoomEventExtensions::LocalizedName(_riddleRoomEvent).Str() +
      Texts::AreYouLeavingReEntryPossibleAtAnyTimeText();
  const auto answer = co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                                          .Message = question,
                                                          .OKButtonText = Texts::ExitDoText(),
                                                          .CancelButtonText = Texts::CancelText()},
                                                         _stay.Token());
  if (answer.SelectOK) RiddleRoomExit::Go(_riddleRoomEvent);
}

// --- The talk.

void RiddleRoomMainView::OnReceivedQuestion(const std::string& question) {
  // Clears the rows and the voice of the question before, so that only one waits at a time.
  EndFlashAnswer();
  if (question.empty()) {
    _chatPanel->AddOnlyAITemporaryChat(Texts::ICouldnotHearItPleaseSayItAgainText());
    // No voice says it.
    return _chatPanel->SetOpen(true);
  }
  // Without a collection the line is empty: the question and the dots still show, and no voice is
  // loaded.
  const AIFlashAnswerData line =
      _flashAnswerCollection ? AIFlashAnswerCollectionExtension::GetRandom(*_flashAnswerCollection)
                             : AIFlashAnswerData();
  _chatPanel->AddTemporaryChat(question, line);
  if (!line.VoiceAsset.empty())
    SayFlashAnswerAsync(line.VoiceAsset, _flashAnswerCts.Token()).Forget();
}

// The asset name is taken by value because the caller's line may be gone before the load ends.
Task<> RiddleRoomMainView::SayFlashAnswerAsync(std::string voiceAsset, CancelToken token) {
  const auto voice = co_await _flashAnswerVoices.LoadAsync(std::move(voiceAsset), token);
  // Checked once more after the load, so that a voice arriving after the answer isn't spoken over
  // it.
  token.ThrowIfCanceled();
  if (voice) _recordController->Speak(voice);
}

void RiddleRoomMainView::EndFlashAnswer() {
  // Cancels a voice still loading for the last question; the fresh token is tied to _stay, so
  // leaving the room ends it too.
  Restart(_flashAnswerCts, {_stay.Token()});
  _chatPanel->RemoveTemporaryChat();
}

void RiddleRoomMainView::OnSendQuestError(const std::string& errorMessage, bool isSilent) {
  EndFlashAnswer();
  // A silent error has still cleared the waiting rows; only the dialog is left out.
  if (isSilent) return;
  const std::string& message =
      errorMessage.empty() ? Texts::AnErrorHasOccurredPleaseTryAgainText() : errorMessage;
  OkCancelDialog::OpenAsync({.Message = message}, _stay.Token()).Forget();
}

void RiddleRoomMainView::OnReceivedAnswer(const RiddleRoomAskResponse& response) {
  EndFlashAnswer();
  // Lines are only appended here, as the panel finds the new ones by counting. Each answer brings
  // two, so the third makes six.
  _chatLogs.push_back({ChatRole::User, response.Question.Str()});
  _chatLogs.push_back({ChatRole::Assistant, response.Answer.Str()});
  _chatPanel->UpdateChat(_chatLogs);
  MarkUnread(!_chatPanel->IsOpen());
  // A right answer to the last question meets both conditions, and passing Success on makes it a
  // win.
  if (response.Success || response.Remaining == 0) {
    WaitForPresentResultAsync(response.Success, _stay.Token()).Forget();
  }
}

void RiddleRoomMainView::MarkUnread(bool isUnread) {
  _chatMenuButton->GetInChildren<NoticeBadge>(true)->SetMark(isUnread);
}

// --- The end.

Task<> RiddleRoomMainView::WaitForPresentResultAsync(bool success, CancelToken token) {
  // Set before ShowButtons, which then hides the record controls, and never taken back in this
  // class.
  _isOver = true;
  ShowButtons();
  if (!_recordController->IsSpeaking()) co_await Delay(ReadingSeconds, token);
  // Both must hold at the same moment, so the result doesn't cut off the voice or come up behind a
  // dialog.
  co_await WaitUntil([this] { return !_recordController->IsSpeaking() && IsInFront(); }, token);
  // A defeat is shown right here, while a win goes to the scene's handler; PlaySuccessAnim is a
  // call of its own.
  if (!success) co_return OnGameFailed();
  if (OnGameSuccess) OnGameSuccess();
}

bool RiddleRoomMainView::IsInFront() const {
  const Ref<MainSystem> system = MainSystem::Instance();
  return IsActive() && !system->Dialog->IsOpenDialog() &&
         !system->UIManager->Dialoger->CheckNowOpenTips();
}

void RiddleRoomMainView::PlaySuccessAnim() {
  _successResult->ShowAsync().Forget();
}

void RiddleRoomMainView::OnGameFailed() {
  _failedResult->ShowAsync().Forget();
}

// The portals of the next place know then what may still be played.
Task<> RiddleRoomMainView::EndViewAsync(CancelToken token) {
  co_await OrNone(
      NetworkClientContest::Current().RequestRiddleRoomListAsync(10, 0, RequestLevel::Block, token),
      {});
}

void RiddleRoomMainView::Format() {
  // First, so that no pending result, dialog or voice comes up while the rest is taken down.
  _stay.Cancel();
  _recordController->StopAll();
  _isPOVMode = false;
  _chatPanel->SetOpen(false);
  // _isPOVMode and IsOpen are both false by now, since SetOpen changes the latter at once, so this
  // removes the back key and adds none.
  FollowBackKey();
  // The canvas is shared beyond this view, and a close-up may have hidden it.
  GlobalUIManager::Current().SetControlCanvasVisible(true);
}

}  // namespace Zorvan
