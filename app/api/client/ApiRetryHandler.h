#pragma once

#include "app/api/client/IAsynchronousClientComponent.h"

namespace Zorvan {

// Asks the user whether to try again when the server can't be reached. Calls that fail together
// share one question.
class ApiRetryHandler : public IRetryHandler {
 public:
  Task<bool> CanRetryAsync(std::shared_ptr<RequestContext> context, CancelToken token) override;

 private:
  Task<bool> AskAsync(CancelToken token);

  bool _isAsking = false;
  bool _confirmed = false;
};

}  // namespace Zorvan
