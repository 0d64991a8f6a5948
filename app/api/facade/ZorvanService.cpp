#include "app/api/facade/ZorvanService.h"

#include <charconv>
#include <optional>
#include <vector>

#include "app/api/client/ClientHost.h"
#include "app/api/client/IClientState.h"
#include "app/api/client/IErrorDialogs.h"
#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/api/facade/ZorvanServiceStatus.h"
#include "app/startup/assets/NetworkUtils.h"
#include "app/text/LocalizedTextList.h"
#include "engine/core/AppStatic.h"
#include "engine/device/Device.h"
#include "engine/json/Json.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

const AppStatic<std::optional<ZorvanServiceStatus>> HeldStatus;

IErrorDialogs& Dialogs() { return *ClientHost::Current().Dialogs; }

std::string_view PlatformName() {
  switch (Platform::Current().Device().Info.Platform) {
    case PlatformKind::IPhone: return "iOS";
    case PlatformKind::Android: return "Android";
    case PlatformKind::Desktop: break;
  }
  return "Windows";
}

// A part that is no number is none.
std::vector<std::optional<int>> VersionParts(std::string_view version) {
  std::vector<std::optional<int>> parts;
  for (std::size_t start = 0; start <= version.size();) {
    const std::size_t end = std::min(version.find('.', start), version.size());
    int number = 0;
    const auto read = std::from_chars(version.data() + start, version.data() + end, number);
    const bool isNumber = read.ec == std::errc() && read.ptr == version.data() + end;
    parts.push_back(isNumber ? std::optional(number) : std::nullopt);
    start = end + 1;
  }
  return parts;
}

// Versions that can't be compared count as older.
bool IsOlder(std::string_view version, std::string_view lowest) {
  const auto parts = VersionParts(version);
  const auto lowestParts = VersionParts(lowest);
  if (parts.size() != lowestParts.size()) return true;
  for (std::size_t i = 0; i < parts.size(); ++i) {
    if (!parts[i] || !lowestParts[i]) return true;
    if (*parts[i] != *lowestParts[i]) return *parts[i] < *lowestParts[i];
  }
  return false;
}

}  // namespace

Task<> ZorvanService::UpdateServiceStatusAsync(CancelToken token) {
  HeldStatus->reset();
  try {
    const std::string json = co_await NetworkUtils::DownloadTextAsync(
        ZorvanServiceSettings::Current().ServiceStatusAddress(), token);
    *HeldStatus = FromJson<ZorvanServiceStatus>(json);
    co_return;
  } catch (const std::exception&) {
  }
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
  if (!*HeldStatus) return false;
  for (const ApplicationVersion& lowest : (*HeldStatus)->Versions) {
    if (lowest.OS == PlatformName()) {
      return IsOlder(Platform::Current().Device().Info.AppVersion, lowest.Version);
    }
  }
  return true;
}

Task<std::string> ZorvanService::GetTermOfServiceVersionAsync(CancelToken token) {
  const std::string json = co_await NetworkUtils::DownloadTextAsync(
      ZorvanServiceSettings::Current().TermsOfServiceVersionAddress(), token);
  co_return FromJson<TermsOfServiceVersion>(json).Version;
}

Task<std::string> ZorvanService::GetMaintenanceInfoAsync(CancelToken token) {
  const HttpResponse response = co_await SendHttp(
      {.Url = ZorvanServiceSettings::Current().MaintenanceInfoAddress()}, token);
  if (!response.IsSuccess() || response.Body.empty()) co_return std::string();
  const auto info = FromJson<ZorvanMaintenanceInfo>(response.Body);
  if (!info.MaintenanceInfo) co_return std::string();
  const bool isJapanese = ClientHost::Current().State->IsJapanese();
  co_return isJapanese ? info.MaintenanceInfo->Ja : info.MaintenanceInfo->En;
}

Task<bool> ZorvanService::MaintenanceDialogOpenAsync() {
  const std::string notice = co_await GetMaintenanceInfoAsync();
  co_return co_await Dialogs().ShowMaintenanceAsync(notice);
}

Task<> ZorvanService::ShowFaqAsync() { return Dialogs().ShowPageAsync(Texts::UrlFaq()); }
Task<> ZorvanService::ShowContactAsync() {
  return Dialogs().ShowPageAsync(Texts::UrlContact());
}

}  // namespace Zorvan
