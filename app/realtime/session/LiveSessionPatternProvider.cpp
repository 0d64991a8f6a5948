/*
 * Asks the server for the id pattern that belongs to a session name and returns its text. Errors
 * are not caught here, so a failed request reaches whoever awaits this.
 */
#include "app/realtime/session/LiveSessionPatternProvider.h"

#include "app/api/facade/NetworkClientSystem.h"
#include "app/api/ops/realtimesession/RealtimeSessionRecords.h"

namespace Zorvan {

Task<std::string> LiveSessionPatternProvider::GetPatternAsync(std::string sessionName,
                                                              CancelToken token) {
  const RealtimeSessionIdPatternResponse response =
      co_await NetworkClientSystem::Current().GetRealtimeSessionIdPatternAsync(sessionName, token);
  co_return response.Pattern.Str();
}

}  // namespace Zorvan
