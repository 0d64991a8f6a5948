#pragma once

#include "engine/http/HttpRequest.h"

namespace Zorvan {

struct RequestContext;

// Makes the request that carries one attempt of a call.
class WebRequestBuilder {
 public:
  virtual ~WebRequestBuilder() = default;
  virtual HttpRequest Build(const RequestContext& options) = 0;
};

class DefaultWebRequestBuilder : public WebRequestBuilder {
 public:
  static constexpr int TimeoutSeconds = 60;

  HttpRequest Build(const RequestContext& options) override;
};

}  // namespace Zorvan
