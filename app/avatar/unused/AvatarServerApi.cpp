#include "app/avatar/unused/AvatarServerApi.h"

#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/avatar/server/AvatarServerRecords.h"
#include "app/core/util/StringExtensions.h"
#include "engine/json/Json.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

void IAvatarServerApi::CreateRequestHeader(HttpRequest& request) {
  request.Headers.Set("accept", "application/json");
  request.Headers.Set("Content-Type", "application/json");
  request.Headers.Set("X-CSRFTOKEN", ZorvanServiceSettings::Current().AvatarServerToken);
}

template <class TResponse>
Task<std::optional<TResponse>> IAvatarServerApi::AskAsync(std::string path, std::string body,
                                                          CancelToken token) {
  HttpRequest request{.Method = "POST",
                      .Url = ZorvanServiceSettings::Current().AvatarServerAddress() + path,
                      .Body = std::move(body)};
  CreateRequestHeader(request);
  const HttpResponse response = co_await SendHttp(std::move(request), token);
  if (!response.IsSuccess() || response.Status != 200) co_return std::nullopt;
  try {
    const auto answer = FromJson<TResponse>(response.Body);
    if (answer.Result) co_return answer;
  } catch (const JsonError&) {
  }
  co_return std::nullopt;
}

bool IAvatarServerApi::IsNewer(std::string_view serverVersion) const {
  const auto ours = StringExtensions::ParseNumber<float>(CheckVersion);
  const auto theirs = StringExtensions::ParseNumber<float>(serverVersion);
  return ours && theirs && *theirs > *ours;
}

Task<> CAvatarServerCheckasset::ApiCheckasset(CancelToken token) {
  const auto answer = co_await AskAsync<ResponsApiUserCheckasset>(
      "/api/user/checkasset", ToJson(RequestApiUserCheckassetBody{CheckVersion}), token);
  IsSuccess = answer.has_value();
  if (!answer) co_return;
  IsNewAsset = IsNewer(answer->Result->AccessVersion);
  DownloadUrl = answer->Result->Url.Str();
}

// The server is told the version of the question, not that of the app.
Task<> CAvatarServerCheckver::ApiCheckver(CancelToken token) {
  const auto answer = co_await AskAsync<ResponsApiUserCheckver>(
      "/api/user/checkver", ToJson(RequestApiUserCheckverBody{"1"}), token);
  IsSuccess = answer.has_value();
  if (answer) IsNewAppli = IsNewer(answer->Result->Version);
}

}  // namespace Zorvan
