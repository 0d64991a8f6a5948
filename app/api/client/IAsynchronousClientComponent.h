#pragma once

#include <functional>
#include <memory>

#include "engine/core/Task.h"

namespace Zorvan {

struct RequestContext;

// Runs the rest of the client's chain.
using ApiNext = std::function<Task<>(std::shared_ptr<RequestContext>, CancelToken)>;

// A link of the chain that every request passes before it is sent.
class IAsynchronousClientComponent {
 public:
  virtual ~IAsynchronousClientComponent() = default;
  virtual Task<> ExecAsync(std::shared_ptr<RequestContext> context, ApiNext next,
                           CancelToken token) = 0;
};

// Asked when the server could not be reached several times in a row.
class IRetryHandler {
 public:
  virtual ~IRetryHandler() = default;
  virtual Task<bool> CanRetryAsync(std::shared_ptr<RequestContext> context, CancelToken token) = 0;
};

}  // namespace Zorvan
