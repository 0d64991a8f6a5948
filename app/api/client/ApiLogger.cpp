#include "app/api/client/ApiLogger.h"

#include "app/api/client/RequestContext.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

std::string NameOfCall(const RequestContext& context) {
  std::string name = context.OperationId;
  const std::string& method = context.HttpMethod;
  for (std::size_t at = name.find(method); at != std::string::npos; at = name.find(method, at)) {
    name.erase(at, method.size());
  }
  return name;
}

}  // namespace

Task<> ApiLogger::ExecAsync(std::shared_ptr<RequestContext> context, ApiNext next,
                            CancelToken token) {
  const std::string name = NameOfCall(*context);
  DeviceCrashReports& reports = *Platform::Current().Device().CrashReports;
  reports.SetKey("api_request", name + "Request");
  co_await next(context, token);
  reports.SetKey("api_response", name + "Response");
}

}  // namespace Zorvan
