#include "app/api/client/WebRequestBuilder.h"

#include "app/api/client/RequestContext.h"

namespace Zorvan {

namespace {

// Anything less is through in time on every line that one can play with.
constexpr std::size_t LargeBody = 64 << 10;

}  // namespace

HttpRequest DefaultWebRequestBuilder::Build(const RequestContext& options) {
  HttpRequest request{.Method = options.HttpMethod, .Url = options.Uri};
  if (options.TimeoutSeconds >= 1) {
    request.TimeoutSeconds = options.TimeoutSeconds;
  } else if (!options.Data || options.Data->size() <= LargeBody) {
    // A recording may take minutes to get out, and ends only with the line.
    request.TimeoutSeconds = TimeoutSeconds;
  }
  return request;
}

}  // namespace Zorvan
