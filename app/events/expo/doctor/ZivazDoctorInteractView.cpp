/*
 * Leads a talk whose course depends on how far the stamp card and its report have come. InitAsync
 * finds the master records and judges the progress, BeginView starts TalkAsync, and this says a
 * first line and offers the buttons that fit. Each button starts a further chat through PlayAsync.
 * The chats share _stampCard and _stampCardProgress, which are judged once per opening and stay as
 * they were even when a report is saved meanwhile. Format completes the source that the opener
 * waits for.
 */
#include "app/events/expo/doctor/ZivazDoctorInteractView.h"

#include <algorithm>

#include "app/api/facade/NetworkClientExpo.h"
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/ops/expo/ExpoRecords.h"
#include "app/api/ops/item/ItemDetails.h"
#include "app/audio/SoundManager.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/util/CollectionExtensions.h"
#include "app/core/util/StringExtensions.h"
#include "app/events/EventsTexts.h"
#include "app/events/expo/ExpoTutorialSceneParams.h"
#include "app/events/expo/ZivazExpoUtils.h"
#include "app/events/expo/report/ShareCardEditData.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterBasicTextController.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/masterdata/controllers/MasterShareCardController.h"
#include "app/masterdata/controllers/MasterSpawnPointController.h"
#include "app/masterdata/controllers/MasterStampCardController.h"
#include "app/masterdata/controllers/MasterStampCardPageController.h"
#include "app/text/LocalizedText.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/user/SignedIn.h"
#include "app/user/holdings/CharacterItemInventory.h"

namespace Zorvan {

void ZivazDoctorInteractView::OnCreate() {
  UIViewBase::OnCreate();
  using View = ZivazDoctorInteractView;
  AddChoice(_editReportButton, &View::EditReportAsync, Texts::DoctorEditReportText);
  AddChoice(_restartTutorialButton, &View::RestartTutorialAsync, Texts::DoctorRestartTutorialText);
  AddChoice(_shareNowButton, &View::DoShareAsync, Texts::DoctorShareNowText);
  AddChoice(_shareLaterButton, &View::DoShareLaterAsync, Texts::DoctorShareLaterText);
  AddChoice(_continueEditReportButton, &View::ContinueEditReportAsync,
            Texts::DoctorContinueReportText);
  AddChoice(_cancelEditReportButton, &View::CancelEditReportAsync,
            Texts::DoctorCancelReportText, Se::Cancel);
  // No button and no way out until a chat offers them.
  Offer({}, false);
}

void ZivazDoctorInteractView::AddChoice(Button* button, Chat chat,
                                        LocalizedText::CatalogueText caption, const char* sound) {
  button->AddClickWithAnimation([this, chat] { PlayAsync(chat).Forget(); }, sound);
  LocalizedText::Show(button->Label(), caption);
}

void ZivazDoctorInteractView::Offer(std::initializer_list<Button*> choices, bool mayLeave) {
  // Goes through all six buttons, so that those left out are hidden too:
  // Offer({_editReportButton}, true) shows that one, hides the other five and allows leaving.
  for (Button* button : std::initializer_list<Button*>{
           _editReportButton, _restartTutorialButton, _shareNowButton, _shareLaterButton,
           _continueEditReportButton, _cancelEditReportButton}) {
    button->SetActive(std::ranges::find(choices, button) != choices.end());
  }
  DisplayBackButton(mayLeave);
}

Task<> ZivazDoctorInteractView::PlayAsync(Chat chat) {
  try {
    co_await (this->*chat)();
  } catch (...) {
    // A chat often fails after Offer({}, false), when CanCloseView still refuses, and the visitor
    // would be stuck. The failure may also be the end of the view itself, hence the check. It is
    // thrown on either way.
    if (!IsDestroyed()) DisplayBackButton(true);
    throw;
  }
}

Task<> ZivazDoctorInteractView::InitAsync(const Params& params, CancelToken token) {
  _completionSource = params.CompletionSource;
  _doctorSpeech->Speaker = params.Doctor;
  const std::int32_t card =
      MasterDataManager::Current().Basic->GetValueInt("ZIVAZ_EXPO_SHARE_CARD", 0);
  _masterShareCard = MasterDataManager::Current().ShareCard->GetRecordById(card);
  _masterStampCard = ZivazExpoUtils::TryGetMasterStampCard();
  // The other methods use both records without asking again, so the view must not open when one is
  // missing.
  if (!_masterShareCard || !_masterStampCard) throw Canceled();
  _stampCardProgress = co_await JudgeProgressAsync(token);
}

// Asks step by step and stops at the first thing that is lacking: the binder, the completed card,
// the saved work on the report, its picture. The server is asked only when a binder is held.
Task<StampCardProgress> ZivazDoctorInteractView::JudgeProgressAsync(CancelToken token) {
  using enum StampCardProgress;
  const auto binders =
      SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(_masterStampCard->ItemId);
  if (binders.empty()) co_return StampCardUnfinished;
  // With several binders the first one counts.
  _stampCard = co_await NetworkClientItem::Current().RequestStampCardAsync(binders[0]->ItemId,
                                                              RequestLevel::Transparent, token);
  if (!_stampCard || !_stampCard->IsCompleted) co_return StampCardUnfinished;
  const auto report = co_await ShareCardFiles::ReadWorkAsync(*_masterShareCard);
  if (!report) co_return StampCardFinished;
  co_return ShareCardFiles::HasPicture(*_masterShareCard) ? ReportFinished : ReportCreated;
}

// He knows how many stamps the visitor has ({0} of {1}), and where the next one waits ({2}).
std::string ZivazDoctorInteractView::TextOf(const std::string& key) const {
  // With three pages of which the first and the third are stamped, this gives 2 of 3 and the title
  // of the second. When all are stamped the title stays empty.
  int stamps = 0, pages = 0;
  std::string next;
  for (const MasterStampCardPage* page :
       MasterDataManager::Current().StampCardPage->GetRecordsByGroupId(
           _masterStampCard->StampCardPageGroupId)) {
    ++pages;
    if (HasStamp(*page)) {
      ++stamps;
    } else if (next.empty()) {
      next = MasterStampCardPageExtensions::LocalizedTitle(*page).Str();
    }
  }
  return StringExtensions::Format(MasterDataManager::Current().BasicText->GetText(key, ""),
                                  {stamps, pages, next});
}

bool ZivazDoctorInteractView::HasStamp(const MasterStampCardPage& page) const {
  // Without a card no page counts as stamped.
  return _stampCard && std::ranges::any_of(_stampCard->Pages, [&](const StampCardPage& own) {
           return own.IsReceived && own.MasterStampCardPageId == page.Id;
         });
}

Task<> ZivazDoctorInteractView::SayAsync(const std::string& key, bool hasNextMessage) {
  const std::string text = TextOf(key);
  if (text.empty()) co_return;
  _doctorSpeech->SetLine(key, text);
  co_await _doctorSpeech->DisplayMessageAsync(hasNextMessage, LifeToken());
}

Task<> ZivazDoctorInteractView::SayAllAsync(std::initializer_list<const char*> keys) {
  // The list's array lives no longer than the caller's expression, and ShowEpilogueAsync hands the
  // task on without awaiting it. The lines are therefore copied before the first wait, and
  // SayAsync can refer to them while it is suspended.
  const std::vector<std::string> lines(keys.begin(), keys.end());
  for (const std::string& key : lines) co_await SayAsync(key, true);
}

void ZivazDoctorInteractView::BeginView() {
  // His answers need their room.
  GlobalUIManager::Current().SetControlCanvasVisible(false);
  PlayAsync(&ZivazDoctorInteractView::TalkAsync).Forget();
}

std::string ZivazDoctorInteractView::FirstLine() const {
  static const std::vector<std::string> whileCollecting = {
      "StampCardUnfinished_01", "StampCardUnfinished_03", "StampCardUnfinished_05",
      "StampCardUnfinished_06"};
  if (_stampCardProgress == StampCardProgress::StampCardUnfinished) {
    // One of the four at random, so that repeated visits differ.
    return GetRandom(whileCollecting);
  }
  // A report without its picture gets the same line as a finished one; only the buttons that
  // follow differ.
  return _stampCardProgress == StampCardProgress::StampCardFinished
             ? "StampCardReportUnfinished_01"
             : "StampCardReportAfterFinished";
}

Task<> ZivazDoctorInteractView::TalkAsync() {
  using enum StampCardProgress;
  const CancelToken token = LifeToken();
  const std::string line = FirstLine();
  co_await _doctorSpeech->AppearAsync(line, TextOf(line), token);
  // More follows in two cases: without a card comes the line about not owning one, and with a full
  // card the talk goes straight on to the report.
  const bool hasMore = !_stampCard || _stampCardProgress == StampCardFinished;
  co_await _doctorSpeech->DisplayMessageAsync(hasMore, token);
  switch (_stampCardProgress) {
    case StampCardUnfinished:
      if (!_stampCard) co_await SayAsync("StampCardNotOwned", false);
      co_return Offer({_restartTutorialButton}, true);
    case StampCardFinished:
      // No choice is offered here: the editor opens by itself, and EditReportAsync decides how the
      // talk goes on.
      co_return co_await EditReportAsync();
    case ReportCreated:
      co_return Offer({_editReportButton}, true);
    case ReportFinished:
      // The app was closed before it came.
      if (!OwnsSaveReward() && co_await ShowSaveRewardAsync()) co_await ShowEpilogueAsync();
      co_return Offer({_editReportButton, _shareNowButton}, true);
  }
}

Task<> ZivazDoctorInteractView::RestartTutorialAsync() {
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = Texts::ReplayExpoTutorialText(),
       .OKButtonText = Texts::ConsentText()});
  // On a refusal the buttons offered before are still there.
  if (!answer.SelectOK) co_return;
  // Whoever came through the plaza's gate may never have taken it, and gets their binder on it.
  const auto progress = co_await NetworkClientExpo::Current().RequestShowExpoTutorialProgress(
      RequestLevel::Block, LifeToken());
  // Either a completed tour or a text already reached makes it a replay. With neither, it counts
  // as the first time.
  const bool isReplay = progress.IsCompleted || progress.MasterExpoTutorialTextId;
  const MasterExpoBasicController& expo = *MasterDataManager::Current().ExpoBasic;
  const auto* area = MasterDataManager::Current().Area->GetRecordById(expo.GetExpoTutorialAreaId());
  const auto* start = MasterDataManager::Current().SpawnPoint->GetRecordById(
      expo.GetExpoTutorialStartSpawnPointId());
  // Without the area or its starting point there is nowhere to go, and the visitor stays in the
  // talk.
  if (!area || !start) co_return;
  sceneTransition().GoTo(
      ExpoTutorialSceneParams::SceneName,
      std::make_shared<ExpoTutorialSceneParams>(
          *area, MasterSpawnPointExtensions::TransformPoint(*start), std::nullopt, isReplay));
}

Task<> ZivazDoctorInteractView::EndViewAsync(CancelToken) {
  // Otherwise a line still being spoken would go on after the view has closed.
  SoundManager::Current().StopVoice();
  co_return;
}

void ZivazDoctorInteractView::Format() {
  // Gives back the controls that BeginView hid.
  GlobalUIManager::Current().SetControlCanvasVisible(true);
  // This ends the wait in ExpoDoctorNPCController::InteractAsync, which then lets the player move
  // again.
  _completionSource.TrySetResult();
}

}  // namespace Zorvan
