#include "city/handlers/IdServiceVisitor.h"

#include "city/City.h"
#include "engine/http/Url.h"

namespace Zorvan {

namespace {

std::optional<std::string> DeepLink(const HttpResponse& response) {
  const std::string* location = response.Headers.Find("Location");
  return location ? std::optional(*location) : std::nullopt;
}

}  // namespace

std::optional<std::string> IdServiceVisitor::operator()(const std::string& url) const {
  const HttpResponse page = _city.Handle({.Url = url});
  if (auto link = DeepLink(page)) return link;
  constexpr std::string_view mark = "action=\"";
  const auto action = page.Body.find(mark);
  if (action == std::string::npos) return std::nullopt;
  const auto start = action + mark.size();
  const std::string target = page.Body.substr(start, page.Body.find('"', start) - start);
  if (auto link = Submit(url, target)) return link;
  return Submit(url, "/id/signup");
}

std::optional<std::string> IdServiceVisitor::Submit(const std::string& url,
                                                    const std::string& action) const {
  const Url page = Url::Parse(url);
  return DeepLink(_city.Handle({.Method = "POST",
                                .Url = page.Resolve(action).ToString(),
                                .Headers = {{"Content-Type", "application/x-www-form-urlencoded"}},
                                .Body = JoinQuery({{"state", page.Parameter("state")},
                                                   {"name", _name},
                                                   {"password", _password},
                                                   {"again", _password}})}));
}

}  // namespace Zorvan
