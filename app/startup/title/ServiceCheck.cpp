/*
 * Asks the server whether the app may go on, and opens the dialog that explains a refusal. A
 * service that is not running counts before a new version, so the user sees one reason at a time.
 * The dialogs are left open without waiting: the caller gets its false at once and has to end its
 * own flow.
 */
#include "app/startup/title/ServiceCheck.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/facade/ZorvanService.h"
#include "app/api/ops/system/SystemRecords.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterStringTableController.h"
#include "app/startup/StartupTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"

namespace Zorvan {

Task<bool> ServiceCheck::CheckServiceStatusAsync(CancelToken token) {
  co_await networkClient().ExecuteAsync(
      [token] { return ZorvanService::UpdateServiceStatusAsync(token); });
  if (ZorvanService::RunningStatus() != ZorvanServiceRunningStatus::Running) {
    ShowNetworkError();
    co_return false;
  }
  // True here means that a newer app is out, which bars this one: the update dialog opens and the
  // check fails.
  if (!ZorvanService::GetNewVersionStatus()) co_return true;
  ShowAppUpdateDialogAsync().Forget();
  co_return false;
}

void ServiceCheck::ShowNetworkError() {
  OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK,
                             .Message = Texts::NetworkConnectionErrorText(),
                             .OKButtonText = Texts::CloseText()})
      .Forget();
}

void ServiceCheck::ShowLoginFailed() {
  // Whole megabytes are compared, so a disk counts as full when less than one is left.
  const bool isDiskFull = Platform::Current().Data().FreeMegabytes() < 1;
  OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK,
       .Title = Texts::ErrorText(),
       .Message = isDiskFull ? Texts::LoginDiskFullText() : Texts::LoginFailedText(),
       .OKButtonText = Texts::CloseText()})
      .Forget();
}

Task<> ServiceCheck::ShowAppUpdateDialogAsync() {
  OkCancelDialog::Argument question;
  std::string storeUrl;
  // An app too old for the current tables may have no valid ones to take its words from. The
  // server then supplies the texts and the store's address.
  if (MasterDataManager::Current().IsMasterDataValid()) {
    question = {.Message = Texts::VersionErrorMsgText(),
                .OKButtonText = Texts::OpenStoreText(),
                .CancelButtonText = Texts::CloseText()};
    storeUrl = MasterDataManager::Current().StringTable->GetTextByCodeName("StoreUrlAndroid");
  } else {
    const auto texts =
        co_await NetworkClientSystem::Current().RequestMasterDataVersionErrorMessageAsync();
    question = {.Message = texts.VersionErrorMsg,
                .OKButtonText = texts.OpenStore,
                .CancelButtonText = texts.DialogClose};
    storeUrl = texts.StoreUrlAndroid.Str();
  }
  // Set after the branches, since each assigns a whole new argument and would wipe it out.
  question.DialogType = OkCancelDialog::OK_Cancel;
  const auto answer = co_await OkCancelDialog::OpenAsync(question);
  // The store opens on OK alone; closing the dialog leaves the user on the title.
  if (answer.SelectOK) Platform::Current().Device().Browser->Open(storeUrl);
}

}  // namespace Zorvan
