#include "app/api/client/WebRequestBuilder.h"

#include "app/api/client/RequestContext.h"

namespace Zorvan {

HttpRequest DefaultWebRequestBuilder::Build(const RequestContext& options) {
  const bool hasLimit = options.TimeoutSeconds >= 1;
  return {.Method = options.HttpMethod,
          .Url = options.Uri,
          .TimeoutSeconds = hasLimit ? options.TimeoutSeconds : TimeoutSeconds};
}

}  // namespace Zorvan
