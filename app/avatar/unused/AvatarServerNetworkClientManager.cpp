#include "app/avatar/unused/AvatarServerNetworkClientManager.h"

#include <charconv>

#include "app/api/facade/NetworkClient.h"
#include "app/avatar/unused/AvatarServerApi.h"
#include "app/core/MainSystem.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

namespace {

std::string DecimalText(float number) {
  char text[64];
  return {text, std::to_chars(text, std::end(text), number, std::chars_format::fixed).ptr};
}

}  // namespace

void AvatarServerNetworkClientManager::OnFirstFrame() {
  if (_invalidTap) _invalidTap->SetActive(false);
}

Task<> AvatarServerNetworkClientManager::CheckAssetAsync(float version) {
  _isSuccess = _isNewAsset = false;
  SetRunning(true);
  const AtEnd ended([this] { SetRunning(false); });
  CAvatarServerCheckasset check;
  check.CheckVersion = DecimalText(version);
  co_await check.ApiCheckasset(LifeToken());
  if (!check.IsSuccess) co_return;
  _isSuccess = true;
  _isNewAsset = check.IsNewAsset;
  _downloadUrl = check.DownloadUrl;
}

Task<> AvatarServerNetworkClientManager::CheckVersionAsync(float version) {
  _isSuccess = _isNewAppli = false;
  SetRunning(true);
  const AtEnd ended([this] { SetRunning(false); });
  CAvatarServerCheckver check;
  check.CheckVersion = DecimalText(version);
  co_await check.ApiCheckver(LifeToken());
  if (!check.IsSuccess) co_return;
  _isSuccess = true;
  _isNewAppli = check.IsNewAppli;
}

void AvatarServerNetworkClientManager::SetRunning(bool isRunning) {
  _isProc = isRunning;
  _isFinish = !isRunning;
}

// The app's shield outlives this component, so it is lowered also when the blocker is gone.
void AvatarServerNetworkClientManager::Block(bool isBlocking) {
  if (isBlocking == _isBlocking || (isBlocking && !_invalidTap)) return;
  _isBlocking = isBlocking;
  if (_invalidTap) _invalidTap->SetActive(isBlocking);
  if (MainSystem::IsInstance()) NetworkClient::Current().SetConnectingCanvas(isBlocking);
}

void AvatarServerNetworkClientManager::AppearErrorDialog(std::string title, std::string message) {
  OkCancelDialog::Open({.DialogType = OkCancelDialog::OK, .Title = title, .Message = message},
                       {.DialogType = EDialogType::Leave});
}

}  // namespace Zorvan
