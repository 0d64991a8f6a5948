#pragma once

#include <cstdint>
#include <string>

#include "app/api/client/IAsynchronousClientComponent.h"

namespace Zorvan {

struct EnumInfo;

// Tells the user once of every request that failed, and ends the caller's flow as cancelled.
class ApiErrorHandler : public IAsynchronousClientComponent {
 public:
  Task<> ExecAsync(std::shared_ptr<RequestContext> context, ApiNext next,
                   CancelToken token) override;

  // Shows what the master data says of a response code, or the given message, and returns at once.
  template <class TCode>
  static void ProcessFailure(TCode code, bool returnToTitle, std::string message = {}) {
    ProcessFailure(InfoOf(code), static_cast<std::int32_t>(code), returnToTitle,
                   std::move(message));
  }
  static void ProcessFailure(const EnumInfo& codes, std::int32_t code, bool returnToTitle,
                             std::string message = {});
  static Task<> ProcessFailureAsync(std::string message, bool returnToTitle);
  static Task<> ProcessMaintenanceAsync();
  // At the title its notice has to be fetched, and shows only after the caller's flow has ended.
  static bool IsProcessingMaintenance();
};

}  // namespace Zorvan
