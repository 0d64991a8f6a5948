// What the professor and the visitor do about the report on their stamps.
#include <set>

#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientNpc.h"
#include "app/events/EventsTexts.h"
#include "app/events/expo/doctor/ZivazDoctorInteractView.h"
#include "app/events/expo/report/StampCardReportEditView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExpoBasicController.h"
#include "app/masterdata/controllers/MasterShareCardController.h"
#include "app/masterdata/controllers/MasterShareCardRewardController.h"
#include "app/npc/screens/NPCGetItemDialog.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "app/user/holdings/CharacterItemInventory.h"
#include "engine/core/Wait.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/device/DeviceSharing.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

// Opens the editor and carries on from its result. An unsaved report leads to the question whether
// to continue, a saved one to the offer to share, with thanks and reward in between unless the
// report was already finished when the view opened.
Task<> ZivazDoctorInteractView::EditReportAsync() {
  const StampCardReportEditView::Params params{.MasterShareCard = _masterShareCard};
  const auto editor = co_await viewManager().AddViewAsync<StampCardReportEditView>(params);
  Offer({}, false);
  // An editor that did not open counts as not saved.
  const bool isSaved = editor && co_await params.CompletionSource.GetTask();
  // The wait for the editor took no token, so this view may have ended in the meantime. Nothing of
  // it may be touched before this check.
  LifeToken().ThrowIfCanceled();
  if (!isSaved) {
    co_await SayAsync("StampCardReportUnfinished_02", false);
    // Without a way out: the visitor has to continue or cancel.
    co_return Offer({_continueEditReportButton, _cancelEditReportButton}, false);
  }
  if (_stampCardProgress != StampCardProgress::ReportFinished) {
    co_await ShowReportSavedMessagesAsync();
    // Unlike in TalkAsync the result is not asked, and the epilogue comes even when nothing new
    // was received.
    co_await ShowSaveRewardAsync();
    co_await ShowEpilogueAsync();
  }
  co_await ShowShareReportConfirmAsync();
}

Task<> ZivazDoctorInteractView::ContinueEditReportAsync() {
  Offer({}, false);
  co_await SayAsync("StampCardReportUnfinished_04", true);
  // Back to the editor. Leaving it unsaved again brings the same two choices, as often as the
  // visitor likes.
  co_await EditReportAsync();
}

Task<> ZivazDoctorInteractView::CancelEditReportAsync() {
  Offer({}, false);
  co_await SayAsync("StampCardReportUnfinished_03", false);
  co_await SeeOffAsync();
}

Task<> ZivazDoctorInteractView::ShowReportSavedMessagesAsync() {
  // The speech makes room while the caption covers the screen, and returns once that is tapped
  // away.
  _doctorSpeech->SetVisible(false);
  co_await _telopController->ShowAsync(LifeToken());
  co_await _telopController->WaitForHideAsync(LifeToken());
  _doctorSpeech->SetVisible(true);
  co_await SayAllAsync({"StampCardReportFinished_02", "StampCardReportFinished_03",
                        "StampCardReportShare", "StampCardReportReward_01",
                        "StampCardReportReward_02", "StampCardReportReward_03"});
}

// Also when the city gave it and its answer was lost: then it says that it was received before.
Task<bool> ZivazDoctorInteractView::ShowSaveRewardAsync() {
  if (!_masterShareCard->ShareCardRewardGroupId) co_return false;
  const CancelToken token = LifeToken();
  // The ids held before the request. What the visitor holds afterwards and is not in here must be
  // new.
  std::set<std::string> known;
  for (const auto& item : SignedIn::Character().ItemInventory.AllItems())
    known.insert(item->ItemId.Str());
  co_await NetworkClientNpc::Current().RequestReceiveStampCardShareRewardAsync(_masterShareCard->Id,
                                                                               token);
  // The reward is read from the inventory, so that has to be loaded again before the comparison.
  co_await NetworkClientItem::Current().RequestItemInventory(RequestLevel::Block, token);

  const CharacterItemInventory& items = SignedIn::Character().ItemInventory;
  List<ItemDetails> rewards;
  for (const MasterShareCardReward* reward :
       MasterDataManager::Current().ShareCardReward->GetRecordsByGroupId(
           *_masterShareCard->ShareCardRewardGroupId)) {
    for (const auto& copy : items.GetItemDetailsByMasterItemId(reward->ItemId)) {
      // With A and B known and A, B and C held now, only C passes. Inserting it also marks it as
      // used, so a second reward record for the same item finds the next copy and not C again.
      if (!known.insert(copy->ItemId.Str()).second) continue;
      rewards.Add(*copy);
      // One copy for each reward record.
      break;
    }
  }
  if (rewards.empty()) co_return false;
  co_await NPCGetItemDialog::OpenAsync({.GetItems = rewards}, token);
  co_return true;
}

// True only if every item of the group is held. Without a group there is nothing to wait for, and
// TalkAsync makes no request.
bool ZivazDoctorInteractView::OwnsSaveReward() const {
  if (!_masterShareCard->ShareCardRewardGroupId) return true;
  const CharacterItemInventory& items = SignedIn::Character().ItemInventory;
  return !MasterDataManager::Current()
              .ShareCardReward->GetRecordsByGroupId(*_masterShareCard->ShareCardRewardGroupId)
              .Where([&](const auto* reward) { return !items.HaveItem(reward->ItemId); })
              .Any();
}

Task<> ZivazDoctorInteractView::ShowEpilogueAsync() {
  return SayAllAsync(
      {"StampCardReportReward_04", "StampCardReportReward_05", "StampCardReportReward_06"});
}

Task<> ZivazDoctorInteractView::ShowShareReportConfirmAsync() {
  co_await SayAsync("StampCardReportShare", false);
  // Again no way out before an answer; both answers lead to SeeOffAsync.
  Offer({_shareNowButton, _shareLaterButton}, false);
}

// The visitor may leave at any moment from here on: nobody knows when they come back to the app.
Task<> ZivazDoctorInteractView::DoShareAsync() {
  const CancelToken token = LifeToken();
  // The count is sent on the side: sharing neither waits for it nor stops when it fails.
  NetworkClientNpc::Current().RequestStampCardShareCountAsync().Forget();
  Offer({}, true);
  // Without a picture there is nothing to hand over.
  if (!ShareCardFiles::HasPicture(*_masterShareCard)) co_return co_await SeeOffAsync();

  // Taken before the share sheet opens, so that a quick return to the app is not missed.
  const Task<Unit> isBack = _focusRegained.First(nullptr, token);
  Platform::Current().Device().Sharing->Share(
      {.Text = Texts::ExpoShareText(),
       .FilePath = MasterShareCardExtensions::GetLocalSaveImagePath(*_masterShareCard)});
  co_await isBack;
  co_await NextFrame(token);

  const std::string page = MasterDataManager::Current().ExpoBasic->GetReportRewardUrl();
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Message = Texts::ReportShareRewardDialogMessageText()},
      token);
  if (!answer.SelectOK) co_return co_await SeeOffAsync();
  // The first wait is used up by one return, so the browser needs its own, again before it opens.
  const Task<Unit> isBackAgain = _focusRegained.First(nullptr, token);
  Platform::Current().Device().Browser->Open(page);
  co_await isBackAgain;
  co_await NextFrame(token);
  co_await SayAsync("StampCardReportRewardShare", false);
  co_await SeeOffAsync();
}

Task<> ZivazDoctorInteractView::DoShareLaterAsync() {
  Offer({}, false);
  co_await SayAsync("StampCardReportNotShare", false);
  co_await SeeOffAsync();
}

Task<> ZivazDoctorInteractView::SeeOffAsync() {
  // Must come before the click below, since CanCloseView refuses while the back button is hidden.
  DisplayBackButton(true);
  co_await _doctorSpeech->WaitForNextAsync(LifeToken());
  _backButton->Click();
}

}  // namespace Zorvan
