/*
 * Fetches small JSON documents about the service and draws from them whether it can be reached,
 * whether the app is too old, which terms apply and what the maintenance notice says.
 * UpdateServiceStatusAsync fills the one held status, and RunningStatus and GetNewVersionStatus
 * only read it, so their answers mean something only after an update has succeeded. The terms
 * version and the notice are fetched anew on each call and not kept.
 */
#include "app/api/facade/ZorvanService.h"

#include <optional>
#include <vector>

#include "app/api/client/ApiManager.h"
#include "app/api/client/ClientHost.h"
#include "app/api/client/IClientState.h"
#include "app/api/client/IErrorDialogs.h"
#include "app/api/client/Operation.h"
#include "app/api/client/RequestContext.h"
#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/api/facade/ZorvanServiceStatus.h"
#include "app/assets/NetworkUtils.h"
#include "app/core/util/StringExtensions.h"
#include "app/text/LocalizedTextList.h"
#include "engine/core/AppStatic.h"
#include "engine/device/Device.h"
#include "engine/json/Json.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

// Empty until an update succeeds. The const covers the holder only; the optional inside is still
// reset and replaced.
const AppStatic<std::optional<ZorvanServiceStatus>> HeldStatus;

IErrorDialogs& Dialogs() { return *ClientHost::Current().Dialogs; }

// Compared as it stands with the OS field of the status document, so spelling and case must match
// the entries there.
std::string_view PlatformName() {
  switch (Platform::Current().Device().Info.Platform) {
    case PlatformKind::IPhone: return "iOS";
    case PlatformKind::Android: return "Android";
    case PlatformKind::Desktop: break;
  }
  return "Windows";
}

// Versions that can't be compared count as older.
bool IsOlder(std::string_view version, std::string_view lowest) {
  const std::vector<std::string> parts = StringExtensions::Split(version, '.');
  const std::vector<std::string> lowestParts = StringExtensions::Split(lowest, '.');
  // 2.1 against 2.1.0 has two parts against three and so counts as older.
  if (parts.size() != lowestParts.size()) return true;
  for (std::size_t i = 0; i < parts.size(); ++i) {
    const auto part = StringExtensions::ParseNumber<std::int32_t>(parts[i]);
    const auto lowestPart = StringExtensions::ParseNumber<std::int32_t>(lowestParts[i]);
    if (!part || !lowestPart) return true;
    // The first part that differs decides, as a number: 1.10.0 against 1.9.5 compares 10 with 9
    // and isn't older, though as text it would sort before it.
    if (*part != *lowestPart) return *part < *lowestPart;
  }
  // The lowest version itself is still new enough.
  return false;
}

}  // namespace

Task<> ZorvanService::UpdateServiceStatusAsync(CancelToken token) {
  // Dropped before the download, so that a failure leaves no stale status behind; RunningStatus
  // gives Error until the new one is in place.
  HeldStatus->reset();
  try {
    const std::string json = co_await NetworkUtils::DownloadTextAsync(
        ZorvanServiceSettings::Current().ServiceStatusAddress(), token);
    *HeldStatus = FromJson<ZorvanServiceStatus>(json);
    co_return;
  } catch (const Canceled&) {
    // It can't be had.
  } catch (const JsonError&) {
    // Nor can what a foreign network answers in its place be read.
  }
  // Only the two exceptions caught above lead here; others pass to the caller without this dialog.
  // It isn't awaited, so the throw follows without waiting for the user to close it.
  Dialogs()
      .AskAsync({.Title = Texts::ErrorText(),
                 .Message = Texts::NetworkConnectionFailedText(),
                 .OkText = Texts::CloseText()},
                {})
      .Forget();
  throw Canceled();
}

ZorvanServiceRunningStatus ZorvanService::RunningStatus() {
  return *HeldStatus ? ZorvanServiceRunningStatus::Running : ZorvanServiceRunningStatus::Error;
}

bool ZorvanService::GetNewVersionStatus() {
  // Without a status nothing is known, and the user isn't told to update.
  if (!*HeldStatus) return false;
  for (const ApplicationVersion& lowest : (*HeldStatus)->Versions) {
    if (lowest.OS == PlatformName()) {
      return IsOlder(Platform::Current().Device().Info.AppVersion, lowest.Version);
    }
  }
  // A status that has no entry for this platform does demand an update, unlike a missing status.
  return true;
}

Task<std::string> ZorvanService::GetTermOfServiceVersionAsync(CancelToken token) {
  const auto answer = std::make_shared<JsonBody>();
  const auto request = std::make_shared<RequestContext>(
      RequestContext{.Level = RequestLevel::Block,
                     .OperationId = "TermsOfServiceVersionGet",
                     .HttpMethod = "Get",
                     .Uri = ZorvanServiceSettings::Current().TermsOfServiceVersionAddress(),
                     .ResponseInfo = &JsonBody::Info(),
                     .ResponseRecord = answer});
  // The request shares the answer record, which holds the JSON text only once this wait is over.
  co_await ApiManager::Client().ExecAsync(request, token);
  co_return FromJson<TermsOfServiceVersion>(answer->Json).Version;
}

Task<std::string> ZorvanService::GetMaintenanceInfoAsync(CancelToken token) {
  const HttpResponse response = co_await SendHttp(
      {.Url = ZorvanServiceSettings::Current().MaintenanceInfoAddress()}, token);
  // A failed or empty reply looks the same to the caller as no notice. Text that can't be parsed
  // throws JsonError instead.
  if (!response.IsSuccess() || response.Body.empty()) co_return std::string();
  const auto info = FromJson<ZorvanMaintenanceInfo>(response.Body);
  if (!info.MaintenanceInfo) co_return std::string();
  const bool isJapanese = ClientHost::Current().State->IsJapanese();
  co_return isJapanese ? info.MaintenanceInfo->Ja : info.MaintenanceInfo->En;
}

Task<bool> ZorvanService::MaintenanceDialogOpenAsync() {
  std::string notice;
  try {
    // When this throws JsonError the notice stays empty and the dialog still opens; other
    // exceptions end the method before it.
    notice = co_await GetMaintenanceInfoAsync();
  } catch (const JsonError&) {
    // The dialog has a notice of its own.
  }
  co_return co_await Dialogs().ShowMaintenanceAsync(notice);
}

Task<> ZorvanService::ShowFaqAsync() { return Dialogs().ShowPageAsync(Texts::UrlFaq()); }
Task<> ZorvanService::ShowContactAsync() {
  return Dialogs().ShowPageAsync(Texts::UrlContact());
}

}  // namespace Zorvan
