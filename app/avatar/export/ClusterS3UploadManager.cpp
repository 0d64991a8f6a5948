/*
 * Leads the player through an upload, from the button to the closing message. After the start
 * dialog is accepted the archive is generated, then the access token is asked for, and with it the
 * three steps of the upload run one after another. A cover lies over the screen all the while and
 * also marks an upload as running.
 */
#include "app/avatar/export/ClusterS3UploadManager.h"

#include "app/avatar/AvatarTexts.h"
#include "app/avatar/export/ClusterS3UploadApi.h"
#include "app/avatar/export/ClusterUiControlDialogs.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr double DIALOG_WAIT_TIME = 0.7;
constexpr const char* AvatarVersion = "0.0.0";
constexpr const char* AvatarName = "新しいアバター";

auto ShownUntilEnd(Ref<SceneObject> object) {
  object->SetActive(true);
  // The object is hidden when the returned guard ends, so this also covers early returns and
  // cancelling. The caller has to keep the guard in a variable, or it hides at once. The object
  // may be gone by then, hence the check.
  return AtEnd([object] {
    if (object) object->SetActive(false);
  });
}

}  // namespace

void ClusterS3UploadManager::OnCreate() {
  LocalizedText::Show(_uploadButton->Label(), Texts::AvatarUploadButtonText);
  LocalizedText::Show(_uploadingText, Texts::AvatarUploadingText);
  _uploadButton->AddClickWithAnimation({this, &ClusterS3UploadManager::OnClickButton_ZipUpLoad},
                                       Se::Ok);
}

Task<> ClusterS3UploadManager::UploadAsync() {
  // A second click during an upload finds the cover active and does nothing.
  if (_dontTouchFill->IsActiveSelf()) co_return;
  const CancelToken token = LifeToken();
  const auto cover = ShownUntilEnd(_dontTouchFill.Get());
  if (!(co_await ClusterUiControlDialogStart::OpenAsync({}, token)).GoesOn) co_return;
  co_await Delay(DIALOG_WAIT_TIME, token);
  // The archive must be written before SendAsync, which reads it from storage.
  zipGenerateManager.GeneratePostZip();

  const auto entered = co_await ClusterUiControlDialogAccessToken::OpenAsync({}, token);
  co_await Delay(DIALOG_WAIT_TIME, token);
  // Without a token it ends quietly, with no upload and no message.
  if (!entered.AccessToken.empty()) co_await SendAsync(entered.AccessToken);
}

Task<> ClusterS3UploadManager::SendAsync(std::string accessToken) {
  const CancelToken token = LifeToken();
  ClusterS3UploadApi api;
  api.SetParam(std::move(accessToken), AvatarVersion, AvatarName);
  {
    // The block ends before the dialog opens, so the loading sign is gone when the result shows.
    const auto loading = ShownUntilEnd(_showWhenUploading.Get());
    co_await api.ApiCluster(token);
    co_await api.ApiS3(token);
    co_await api.ApiPolling(token);
  }
  co_await OkCancelDialog::OpenAsync({.Title = Texts::AvatarUploadText(),
                                      .Message = MessageOf(api),
                                      .OKButtonText = Texts::OKText()},
                                     token);
  if (!api.IsError()) co_await Delay(DIALOG_WAIT_TIME, token);
}

std::string ClusterS3UploadManager::MessageOf(const ClusterS3UploadApi& api) {
  using enum ClusterS3UploadApi::ERROR_ID;
  if (!api.IsError()) return Texts::AvatarUploadCompleteText();
  if (api.ErrorIdGet() == API_CLUSTER_FILE_SIZE_200M_OVER) return Texts::AvatarUploadTooLargeText();
  if (api.ErrorIdGet() == API_CLUSTER_CERTIFICATION) return Texts::AvatarUploadRefusedText();
  // The number shown is the error's place in its enum, such as 1 for WEB_REQUEST_CONNECTION and 6
  // for API_POLLING; inserting an entry there changes what players see.
  return Texts::AvatarUploadFailedText({static_cast<int>(api.ErrorIdGet())});
}

}  // namespace Zorvan
