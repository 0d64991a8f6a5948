#pragma once

#include <optional>

#include "app/api/client/IAsynchronousClientComponent.h"

namespace Zorvan {

// Asks the user whether to try again when the server can't be reached. Calls that fail together
// share one question, which goes by itself when the server is back.
class ApiRetryHandler : public IRetryHandler {
 public:
  Task<bool> CanRetryAsync(std::shared_ptr<RequestContext> context, CancelToken token) override;

 private:
  Task<> AskAsync(CancelToken token);
  // A server that was there all the time, and fails only this call, gets one try a minute.
  Task<> WaitForReturnAsync(CancelToken token);

  bool _isAsking = false;
  // None when whoever asked has gone.
  std::optional<bool> _confirmed;
  double _nextTry = 0;
};

}  // namespace Zorvan
