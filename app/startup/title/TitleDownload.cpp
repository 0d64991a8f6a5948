/*
 * Works out which start-up assets are missing, checks the room for them, asks the user and
 * downloads them behind a progress dialog. A normal return means that nothing is left to fetch;
 * each refusal or failure throws Canceled, which stops the login that awaits it. The ways back to
 * the title differ: declining goes there directly, a failed download after its dialog is closed.
 */
#include "app/startup/title/TitleDownload.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "app/core/SceneTransitionManager.h"
#include "app/core/storage/Storage.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/Dialoger.h"
#include "app/ui/progress/ProgressDialog.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

Task<> TitleDownload::CheckDownloadAsync(CancelToken token) {
  // Clearing out old assets comes first, so that the space they held counts as free below.
  co_await WithoutCancel(assets().RemoveObsoleteAssetsIfNeededAsync());
  const RemoteAssetManager::Keys keys = assets().GetAssetKeysOnInitialize();
  const std::int64_t size = co_await assets().CalcNeedDownloadSizeAsync(keys, token);
  if (size <= 0) co_return;

  const std::int64_t freeMB = Storage::GetFreeDiscSpaceMB();
  // The shift turns bytes into whole megabytes: 314,572,800 bytes become 300, and 299 MB free are
  // refused.
  if (freeMB < size >> 20) {
    RemoteAssetManager::ShowNotEnoughSpaceDialog(size, freeMB);
    throw Canceled();
  }
  if (!co_await RemoteAssetManager::ShowDownloadConfirmDialogAsync(size)) {
    sceneTransition().GoTo(SceneTransitionManager::TITLE_SCENE);
    throw Canceled();
  }
  // The answer and the download may come when the title has been left.
  token.ThrowIfCanceled();
  const bool isDownloaded = co_await DownloadAsync(keys, token);
  // Checked before the result, so that no error dialog opens over a scene that has followed the
  // title.
  token.ThrowIfCanceled();
  if (!isDownloaded) {
    MainSystem::Instance()->UIManager->Dialoger->OpenCommonOkDialog(
        {.Title = Texts::ErrorText(), .Message = Texts::ResourceDownloadFailedText()},
        [](const OkCancelDialog::Result&) {
          sceneTransition().GoTo(SceneTransitionManager::TITLE_SCENE);
        });
    throw Canceled();
  }
}

Task<bool> TitleDownload::DownloadAsync(std::vector<std::string> keys, CancelToken token) {
  const Ref<ProgressDialog> dialog = ProgressDialog::Open(EnumAbdlTipsSceneType::FIRST_DL);
  const auto progress = [dialog](std::int64_t downloaded, std::int64_t total) {
    // The dialog can be gone before the download ends, and progress may still be reported then.
    if (dialog) dialog->UpdateLoadingText(downloaded, total);
  };
  const bool isDownloaded = co_await assets().DownloadAsync(progress, keys, token);
  // It has no way out of its own, and may have opened when the title's others had been closed.
  if (dialog && (isDownloaded || token.IsCanceled())) co_await dialog->CloseDialogAsync();
  co_return isDownloaded;
}

}  // namespace Zorvan
