#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/http/HttpRequest.h"
#include "engine/http/HttpResponse.h"

namespace Zorvan {

// A link as people pass it on, followed to the app as a phone's browser would.
struct SharedLink {
  using Fetch = std::function<HttpResponse(const HttpRequest&)>;

  // Takes a short link or a deep link. `fetch` must not follow redirects. Throws
  // std::runtime_error, with words for the user, when the link does not lead into the app.
  static SharedLink Follow(std::string link, const Fetch& fetch);
  // The same for a short link whose address leads nowhere from here, such as that of its sender's own
  // machine: one of these cities may know it.
  static SharedLink Follow(const std::string& link, const std::vector<std::string>& cityUrls,
                           const Fetch& fetch);
  // Whether that is the link's city, which can have several addresses. Another city learns nothing
  // of where the link leads.
  bool IsOfCity(const std::string& cityUrl, const Fetch& fetch) const;

  std::string DeepLink;
  // Of the city whose short link it was; empty for a deep link.
  std::string CityUrl;
  std::string ShortPath;
};

}  // namespace Zorvan
