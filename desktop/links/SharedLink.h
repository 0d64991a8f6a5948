#pragma once

#include <functional>
#include <string>

#include "engine/http/HttpRequest.h"
#include "engine/http/HttpResponse.h"

namespace Zorvan {

// A link as people pass it on, followed to the app as a phone's browser would.
struct SharedLink {
  // Takes a short link or a deep link. `fetch` must not follow redirects. Throws
  // std::runtime_error, with words for the user, when the link does not lead into the app.
  static SharedLink Follow(std::string link,
                           const std::function<HttpResponse(const HttpRequest&)>& fetch);

  std::string DeepLink;
  // Of the city whose short link it was; empty for a deep link.
  std::string CityUrl;
};

}  // namespace Zorvan
