#pragma once

#include "app/api/client/IAsynchronousClientComponent.h"

namespace Zorvan {

// Lets a crash report tell which call was under way.
class ApiLogger : public IAsynchronousClientComponent {
 public:
  Task<> ExecAsync(std::shared_ptr<RequestContext> context, ApiNext next,
                   CancelToken token) override;
};

}  // namespace Zorvan
