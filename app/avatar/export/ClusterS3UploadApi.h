#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/core/Task.h"
#include "engine/http/HttpRequest.h"

namespace Zorvan {

struct HttpResponse;

namespace ClusterS3UploadUtil {
// The first value of this key, however deep it lies; empty when there is none.
std::string JsonParse(std::string_view json, std::string_view key);
}  // namespace ClusterS3UploadUtil

// The three steps of an upload to the outside avatar service: it says where the archive may be
// stored, the archive goes there, and the service is asked until it has looked at it. After an
// error the later steps do nothing.
class ClusterS3UploadApi {
 public:
  enum class ERROR_ID {
    ZIP_NONE,
    WEB_REQUEST_CONNECTION,
    WEB_REQUEST_PROTOCOL,
    WEB_REQUEST_DATA_PROCESSING,
    API_CLUSTER_FILE_SIZE_200M_OVER,
    API_CLUSTER_CERTIFICATION,
    API_POLLING
  };

  void SetParam(std::string accessToken, std::string appVersion, std::string avatarNameForList);
  Task<> ApiCluster(CancelToken token = {});
  Task<> ApiS3(CancelToken token = {});
  Task<> ApiPolling(CancelToken token = {});

  bool IsError() const { return _error.has_value(); }
  ERROR_ID ErrorIdGet() const { return _error.value(); }
  void ErrorSet(ERROR_ID id) { _error = id; }

  static std::string MakeJsonCluster(const std::string& avatarNameForList, std::int32_t fileSize);
  static std::string ZipLocalPathAndFolderNameGet();
  static std::string ZipLocalPathAndFileNameGet();

 private:
  std::optional<std::string> ReadZip();
  Task<HttpResponse> SendAsync(HttpRequest request, CancelToken token);
  void WebRequestErrorCheck(const HttpResponse& response);

  std::string _accessToken;
  std::string _appVersion;
  std::string _avatarNameForList;
  // Of the policy, by their keys.
  std::map<std::string, std::string> _parsed;
  std::optional<ERROR_ID> _error;
};

// For trying the upload with an archive that was made elsewhere.
namespace DBG_ZipDownload {
Task<> ZipDownload(CancelToken token = {});
void ZipDelete();
}  // namespace DBG_ZipDownload

}  // namespace Zorvan
