/*
 * Holds scripted answers by path and a log of requests, all under one mutex, so that tests can set
 * answers while a server asks for them. Next is where both meet: it logs the request, drops the
 * oldest ones beyond the limits and then looks for an answer.
 */
#include "city/server/CityScript.h"

namespace Zorvan {

void CityScript::Once(std::string_view path, Answer answer) {
  const std::lock_guard lock(_mutex);
  _once[std::string(path)].push_back(std::move(answer));
}

void CityScript::Always(std::string_view path, Answer answer) {
  const std::lock_guard lock(_mutex);
  _always.insert_or_assign(std::string(path), std::move(answer));
}

// Only what was set under this very key goes; answers for "*" still apply to the path.
void CityScript::Clear(std::string_view path) {
  const std::lock_guard lock(_mutex);
  _once.erase(std::string(path));
  _always.erase(std::string(path));
}

void CityScript::Clear() {
  const std::lock_guard lock(_mutex);
  _once.clear();
  _always.clear();
}

std::vector<HttpRequest> CityScript::Requests(std::string_view path) const {
  const std::lock_guard lock(_mutex);
  std::vector<HttpRequest> found;
  for (const auto& [requestPath, request] : _requests) {
    if (path.empty() || path == requestPath) found.push_back(request);
  }
  return found;
}

void CityScript::ForgetRequests() {
  const std::lock_guard lock(_mutex);
  _requests.clear();
  _keptBytes = 0;
}

CityScript::Answer CityScript::Next(const HttpRequest& request, std::string_view path) {
  // Copied before the others wait: a body may be large.
  std::pair<std::string, HttpRequest> copy(path, request);
  const std::lock_guard lock(_mutex);
  const auto sizeOf = [](const HttpRequest& kept) {
    // The path stands there once more.
    std::size_t size = 2 * kept.Url.size() + (kept.Body ? kept.Body->size() : 0);
    for (const auto& [name, value] : kept.Headers) size += name.size() + value.size();
    return size;
  };
  _requests.push_back(std::move(copy));
  _keptBytes += sizeOf(request);
  // A request that is larger than KeptBytes by itself pushes out all others and then itself, which
  // leaves an empty log and a sum of 0.
  while (_requests.size() > KeptRequests || _keptBytes > KeptBytes) {
    _keptBytes -= sizeOf(_requests.front().second);
    _requests.pop_front();
  }

  // Single answers for the path come first, then single ones for "*", then the lasting ones in the
  // same order. So Once for "*" wins over Always for "/user/login".
  for (const std::string_view key : {path, std::string_view("*")}) {
    const auto once = _once.find(key);
    // A queue that has been used up stays in the map, so finding the key is not enough.
    if (once != _once.end() && !once->second.empty()) {
      Answer answer = std::move(once->second.front());
      once->second.pop_front();
      return answer;
    }
  }
  for (const std::string_view key : {path, std::string_view("*")}) {
    const auto always = _always.find(key);
    if (always != _always.end()) return always->second;
  }
  // No response and no delay: the city answers as usual.
  return {};
}

}  // namespace Zorvan
