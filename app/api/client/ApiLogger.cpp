/*
 * Writes the call's name into the crash report keys before and after the rest of the chain runs.
 */
#include "app/api/client/ApiLogger.h"

#include "app/api/client/RequestContext.h"
#include "app/core/Constants.h"
#include "app/core/util/StringExtensions.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceReports.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

// With the method "Post", "UserLoginPost" becomes "UserLogin", and the key then reads
// "UserLoginRequest".
std::string NameOfCall(const RequestContext& context) {
  return StringExtensions::ReplaceAll(context.OperationId, context.HttpMethod, "");
}

}  // namespace

Task<> ApiLogger::ExecAsync(std::shared_ptr<RequestContext> context, ApiNext next,
                            CancelToken token) {
  const std::string name = NameOfCall(*context);
  DeviceCrashReports& reports = *Platform::Current().Device().CrashReports;
  reports.SetKey(CrashReportKeys::API_REQUEST_KEY, name + "Request");
  co_await next(context, token);
  // Skipped when next throws, so the response key then still names an earlier call.
  reports.SetKey(CrashReportKeys::API_RESPONSE_KEY, name + "Response");
}

}  // namespace Zorvan
