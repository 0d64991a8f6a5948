/*
 * Carries an exported archive to the avatar service over HTTP. ApiCluster announces the file's
 * size and keeps the form fields and addresses from the answer, ApiS3 posts them with the archive
 * as one multipart form, and ApiPolling asks for the status until there is a result. They must run
 * in this order after SetParam, since the later steps read what the first one stored. Failed
 * requests are not thrown but recorded in a shared error, which ApiCluster clears at its start.
 */
#include "app/avatar/export/ClusterS3UploadApi.h"

#include "app/api/facade/ZorvanServiceSettings.h"
#include "app/avatar/export/DBG_Log.h"
#include "app/avatar/export/ExportFiles.h"
#include "engine/core/Wait.h"
#include "engine/json/Json.h"
#include "engine/json/JsonValue.h"
#include "engine/platform/Platform.h"
#include "engine/store/FileStore.h"
#include "engine/store/Hash.h"

namespace Zorvan {

struct POLICY_DATA {
  RECORD(POLICY_DATA, (String, AvatarName), (String, ContentType), (String, FileName),
         (int32_t, FileSize));
};

namespace {

using enum ClusterS3UploadApi::ERROR_ID;

constexpr double PollingSeconds = 3;
// In the order of the form.
constexpr const char* PolicyFields[] = {
    "Content-Type",    "Policy", "X-Amz-Algorithm",     "X-Amz-Credential",    "X-Amz-Date",
    "X-Amz-Signature", "key",    "x-amz-meta-avatarid", "x-amz-meta-filename", "x-amz-meta-userid"};

const FileStore& Files() {
  return Platform::Current().Data();
}

// Goes depth first: in {"a": {"key": 1}, "key": 2} the search for "key" gives 1, because "a" is
// searched to its end before the next member. The pointer leads into the given tree and is good
// for as long as that tree lives.
const JsonValue* FindValue(const JsonValue& json, std::string_view key) {
  for (const auto& [name, value] : json.Members()) {
    if (name == key) return &value;
    if (const JsonValue* found = FindValue(value, key)) return found;
  }
  for (const JsonValue& item : json.Items()) {
    if (const JsonValue* found = FindValue(item, key)) return found;
  }
  return nullptr;
}

}  // namespace

std::string ClusterS3UploadUtil::JsonParse(std::string_view json, std::string_view key) {
  try {
    const JsonValue answer = JsonValue::Parse(json);
    if (const JsonValue* value = FindValue(answer, key)) {
      // Text comes without its quotes, anything else as JSON, so the number 5 becomes "5". The
      // result is a copy, since the parsed tree ends with this block.
      return value->IsText() ? value->Text() : value->Write();
    }
  } catch (const std::invalid_argument&) {
  }
  // Reached by unreadable JSON as well as by a missing key, so callers see the same empty text for
  // both.
  DBG_Log::DebugLog("the answer has no " + std::string(key));
  return "";
}

std::string ClusterS3UploadApi::ZipLocalPathAndFolderNameGet() {
  return Files().FullPath(ExportFiles::Folder);
}
std::string ClusterS3UploadApi::ZipLocalPathAndFileNameGet() {
  return Files().FullPath(ExportFiles::Zip);
}

void ClusterS3UploadApi::SetParam(std::string accessToken, std::string appVersion,
                                  std::string avatarNameForList) {
  _accessToken = std::move(accessToken);
  _appVersion = std::move(appVersion);
  _avatarNameForList = std::move(avatarNameForList);
}

std::string ClusterS3UploadApi::MakeJsonCluster(const std::string& avatarNameForList,
                                                std::int32_t fileSize) {
  return ToJson(
      POLICY_DATA{avatarNameForList, "application/zip", ExportFiles::ZIP_FILE_NAME, fileSize});
}

Task<> ClusterS3UploadApi::ApiCluster(CancelToken token) {
  // Forgets the error of an earlier run, so the same object can start another upload.
  _error.reset();
  const std::optional<std::string> zip = ReadZip();
  if (!zip) co_return;
  HttpRequest request{.Method = "POST",
                      .Url = ZorvanServiceSettings::Current().AvatarUploadAddress() +
                             "/v1/upload/kelmor_avatar/policies",
                      .Body = MakeJsonCluster(_avatarNameForList, zip->size())};
  DBG_Log::DebugLog("JsonPolicyData = " + *request.Body);
  try {
    request.Headers.Set("Content-Type", "application/json");
    request.Headers.Set("X-Cluster-Access-Token", _accessToken);
    request.Headers.Set("X-Cluster-App-Version", _appVersion);
    request.Headers.Set("X-Cluster-Device", "Web");
    request.Headers.Set("X-Cluster-Platform", "Web");
  } catch (const std::invalid_argument&) {
    // The access token is typed in by hand. If the headers reject a value, this counts as a
    // refused token and nothing is sent.
    co_return ErrorSet(API_CLUSTER_CERTIFICATION);
  }
  const HttpResponse response = co_await SendAsync(std::move(request), token);
  // SendAsync may have recorded a general error for this answer already. The last ErrorSet wins,
  // so these checks must come after it to leave the more exact reason.
  if (response.Status == 400) {
    DBG_Log::DebugLog("■アップロードするzipのfile sizeが大きすぎる");
    ErrorSet(API_CLUSTER_FILE_SIZE_200M_OVER);
  }
  if (response.Status == 401) ErrorSet(API_CLUSTER_CERTIFICATION);
  if (IsError()) co_return;
  for (const char* key : PolicyFields)
    _parsed[key] = ClusterS3UploadUtil::JsonParse(response.Body, key);
  // An outside service may store elsewhere. A city that plays it must not choose another machine.
  const ZorvanServiceSettings& settings = ZorvanServiceSettings::Current();
  for (const char* key : {"uploadUrl", "statusApiUrl"}) {
    const std::string address = ClusterS3UploadUtil::JsonParse(response.Body, key);
    _parsed[key] = settings.AvatarUploadUrl.empty() ? settings.InOwnCity(address) : address;
  }
}

Task<> ClusterS3UploadApi::ApiS3(CancelToken token) {
  // After an earlier error the archive isn't even read, which keeps that error from being replaced
  // by ZIP_NONE. Otherwise it is read anew, so the file must not change after ApiCluster has
  // announced its size.
  const std::optional<std::string> zip = IsError() ? std::nullopt : ReadZip();
  if (!zip) co_return;
  // No file holds its own hash.
  const std::string boundary = Sha256Hex(*zip);
  // In the body the boundary has two dashes before it, and two more after it at the very end; the
  // header names it without them.
  const std::string part = "--" + boundary + "\r\nContent-Disposition: form-data; name=\"";
  std::string form;
  for (const char* key : PolicyFields) form += part + key + "\"\r\n\r\n" + _parsed[key] + "\r\n";
  // The file has to be the last part, because S3 ignores form fields that follow it.
  form += part + "file\"; filename=\"" + ExportFiles::ZIP_FILE_NAME +
          "\"\r\nContent-Type: multipart/form-data\r\n\r\n" + *zip + "\r\n--" + boundary + "--\r\n";
  co_await SendAsync({.Method = "POST",
                      .Url = _parsed["uploadUrl"],
                      .Headers = {{"Content-Type", "multipart/form-data; boundary=" + boundary}},
                      .Body = std::move(form)},
                     token);
}

Task<> ClusterS3UploadApi::ApiPolling(CancelToken token) {
  while (!IsError()) {
    // Waits before the first question too, and so leaves the service three seconds to begin.
    co_await Delay(PollingSeconds, token);
    const HttpResponse response = co_await SendAsync(
        {.Url = _parsed["statusApiUrl"], .Headers = {{"Content-Type", "application/json"}}}, token);
    if (IsError()) break;
    const std::string status = ClusterS3UploadUtil::JsonParse(response.Body, "status");
    DBG_Log::DebugLog("status = " + status);
    // COMPLETED, ERROR and a failed request end the loop. Any other status, also the empty one of
    // an unreadable answer, leads to another question three seconds later.
    if (status == "COMPLETED") break;
    if (status == "ERROR") ErrorSet(API_POLLING);
  }
}

std::optional<std::string> ClusterS3UploadApi::ReadZip() {
  std::optional<std::string> zip = Files().Read(ExportFiles::Zip);
  if (zip) return zip;
  DBG_Log::DebugLog("■ストレージにアップロード用のZIPファイルが無いです");
  // Recorded here, so the callers just return when they get nothing.
  ErrorSet(ZIP_NONE);
  return std::nullopt;
}

Task<HttpResponse> ClusterS3UploadApi::SendAsync(HttpRequest request, CancelToken token) {
  DBG_Log::DebugLog(request.Url);
  HttpResponse response = co_await SendHttp(std::move(request), token);
  // Errors land in the shared state and the response is returned regardless, so callers have to
  // ask IsError before they trust the body.
  WebRequestErrorCheck(response);
  co_return response;
}

void ClusterS3UploadApi::WebRequestErrorCheck(const HttpResponse& response) {
  DBG_Log::DebugLog("■responseCode = " + std::to_string(response.Status));
  // A success changes nothing here: an error that is already set stays.
  if (response.Result == HttpResult::ConnectionError) ErrorSet(WEB_REQUEST_CONNECTION);
  if (response.Result == HttpResult::ProtocolError) ErrorSet(WEB_REQUEST_PROTOCOL);
  if (response.Result == HttpResult::DataProcessingError) ErrorSet(WEB_REQUEST_DATA_PROCESSING);
}

Task<> DBG_ZipDownload::ZipDownload(CancelToken token) {
  // An archive that is already there is kept, so ZipDelete must come first to fetch another. A
  // failed download writes nothing, and the next call tries again.
  if (Files().Exists(ExportFiles::Zip))
    co_return DBG_Log::DebugLog("■1■ストレージに既に保存されている");
  DBG_Log::DebugLog("■1■ストレージには何もない");
  const HttpResponse response =
      co_await SendHttp({.Url = ZorvanServiceSettings::Current().DebugAvatarZipUrl}, token);
  if (response.IsSuccess()) Files().Write(ExportFiles::Zip, response.Body);
}

void DBG_ZipDownload::ZipDelete() {
  Files().Delete(ExportFiles::Zip);
}

}  // namespace Zorvan
