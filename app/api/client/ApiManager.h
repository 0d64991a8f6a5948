#pragma once

#include <memory>
#include <string>

#include "app/api/client/ApiClient.h"
#include "app/api/client/Configuration.h"
#include "app/api/client/OperationCall.h"

namespace Zorvan {

struct OperationInfo;

// The one client of the web API and its configuration. Both exist from their first use on and live
// as long as the app.
class ApiManager {
 public:
  static ApiClient& Client();
  static const Configuration& Settings();

  static void SetBasePath(std::string basePath);
  // An empty token signs the client out.
  static void SetAccessToken(std::string token);

  // Sends one operation. The request is only looked at during this call; the response record is
  // filled in when the task has succeeded.
  static Task<> SendAsync(const OperationInfo& operation, const void* request,
                          std::shared_ptr<void> response, CallSettings settings, CancelToken token);
};

}  // namespace Zorvan
