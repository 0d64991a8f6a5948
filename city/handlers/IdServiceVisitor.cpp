/*
 * Fills in the ID service's forms by calling the city directly, without a network. It opens the
 * page, posts name and password to the form found there, and falls back to sign-up; the first
 * answer with a Location header is the deep link.
 */
#include "city/handlers/IdServiceVisitor.h"

#include "city/City.h"
#include "engine/http/Url.h"

namespace Zorvan {

namespace {

std::optional<DeviceBrowser::Answer> DeepLink(const HttpResponse& response, const std::string& url) {
  const std::string* location = response.Headers.Find("Location");
  return location ? std::optional(DeviceBrowser::Answer{*location, url}) : std::nullopt;
}

}  // namespace

std::optional<DeviceBrowser::Answer> IdServiceVisitor::operator()(const std::string& url) const {
  const HttpResponse page = _city.Handle({.Url = url});
  // Some pages, such as sign-out with a target, redirect at once and need no form.
  if (auto link = DeepLink(page, url)) return link;
  constexpr std::string_view mark = "action=\"";
  const auto action = page.Body.find(mark);
  if (action == std::string::npos) return std::nullopt;
  const auto start = action + mark.size();
  // The first form's action is what stands between the mark and the next quote.
  const std::string target = page.Body.substr(start, page.Body.find('"', start) - start);
  if (auto link = Submit(url, target)) return link;
  // A refused sign-in answers with a page and no Location, which is how an unknown name is
  // noticed.
  return Submit(url, "/id/signup");
}

std::optional<DeviceBrowser::Answer> IdServiceVisitor::Submit(const std::string& url,
                                                              const std::string& action) const {
  // The state is read from the address, not from the hidden field.
  const Url page = Url::Parse(url);
  const HttpResponse response =
      _city.Handle({.Method = "POST",
                    .Url = page.Resolve(action).ToString(),
                    .Headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
                    .Body = JoinQuery({{"state", page.Parameter("state")},
                                       {"name", _name},
                                       {"password", _password},
                                       {"again", _password}})});
  return DeepLink(response, url);
}

}  // namespace Zorvan
