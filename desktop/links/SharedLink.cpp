/*
 * Follows a link one redirect at a time until it turns into a kelmor address, and keeps the site
 * and the path it began with. That path is what counts: the overload with cities tries it on other
 * sites, and IsOfCity() checks that it leads to the same deep link there.
 */
#include "desktop/links/SharedLink.h"

#include "desktop/StartError.h"
#include "engine/http/Url.h"

namespace Zorvan {

SharedLink SharedLink::Follow(std::string link, const Fetch& fetch) {
  constexpr int MostRedirects = 5;
  const std::string shortPath = Url::Parse(link).Path;
  std::string cityUrl;
  // Six passes look at the link itself and at five redirects; a deep link behind a sixth redirect
  // is not reached.
  for (int redirects = 0; redirects <= MostRedirects; ++redirects) {
    const Url url = Url::Parse(link);
    if (url.Scheme == "kelmor") return {link, cityUrl, shortPath};
    if (url.Scheme != "http" && url.Scheme != "https") break;
    const std::string site = url.Site();
    if (cityUrl.empty()) cityUrl = site;

    const HttpResponse response = fetch({.Url = link});
    if (response.Status == 0) {
      throw StartError("No city answers at " + site +
                           "\nIf you know this city by another address, open it in the app first.",
                       "この街につながりません。\n" + site +
                           "\n別のアドレスで遊んでいる街なら、先にアプリを開いてください。");
    }
    const std::string* next = response.Headers.Find("Location");
    if (response.Status / 100 != 3 || !next) break;
    // Without a scheme, Location is relative to the address that was just fetched.
    link = Url::Parse(*next).Scheme.empty() ? url.Resolve(*next).ToString() : *next;
  }
  throw StartError("This link does not lead into the app.",
                   "このリンクではアプリを開けません。");
}

SharedLink SharedLink::Follow(const std::string& link, const std::vector<std::string>& cityUrls,
                              const Fetch& fetch) {
  try {
    return Follow(link, fetch);
  } catch (const StartError&) {
    for (const std::string& cityUrl : cityUrls) {
      try {
        return Follow(cityUrl + Url::Parse(link).Path, fetch);
      } catch (const StartError&) {
        // It is of another city.
      }
    }
    // The inner handlers are done by now, so this throws the failure of the link's own address
    // again, not that of the last city.
    throw;
  }
}

bool SharedLink::IsOfCity(const std::string& cityUrl, const Fetch& fetch) const {
  if (cityUrl == CityUrl) return true;
  try {
    return Follow(cityUrl + ShortPath, fetch).DeepLink == DeepLink;
  } catch (const std::runtime_error&) {
    return false;
  }
}

}  // namespace Zorvan
