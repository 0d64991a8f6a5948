/*
 * Holds the shared client and configuration, and turns an operation with its request record into a
 * context that the client executes.
 */
#include "app/api/client/ApiManager.h"

#include "app/api/client/Operation.h"
#include "app/api/client/RequestContext.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const AppStatic<Configuration> SharedConfiguration;
const AppStatic<ApiClient> SharedClient;

}  // namespace

ApiClient& ApiManager::Client() { return *SharedClient; }
const Configuration& ApiManager::Settings() { return *SharedConfiguration; }

void ApiManager::SetBasePath(std::string basePath) {
  SharedConfiguration->BasePath = std::move(basePath);
}

// The configuration is read when a request is made, so a new token counts for later calls.
void ApiManager::SetAccessToken(std::string token) {
  SharedConfiguration->AccessToken = std::move(token);
}

Task<> ApiManager::SendAsync(const OperationInfo& operation, const void* request,
                             std::shared_ptr<void> response, CallSettings settings,
                             CancelToken token) {
  const std::shared_ptr<RequestContext> context =
      MakeRequest(operation, request, settings, Settings());
  // Info and record must belong together: the answer is written through an untyped pointer as the
  // info describes.
  context->ResponseInfo = &operation.Response();
  context->ResponseRecord = std::move(response);
  co_await Client().ExecAsync(context, token);
}

}  // namespace Zorvan
