#pragma once

#include <cstddef>
#include <deque>
#include <map>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/http/HttpRequest.h"
#include "engine/http/HttpResponse.h"
#include "engine/json/Json.h"

namespace Zorvan {

// Plays trouble: scripted answers in place of the city's own, and a log of what was asked. For
// tests and the tour.
class CityScript {
 public:
  struct Answer {
    // None: the city answers as usual, only later.
    std::optional<HttpResponse> Response;
    // Infinity for an answer that never comes.
    double DelaySeconds = 0;
    // The city carries out the request, but its answer does not arrive.
    bool IsLost = false;
  };
  static Answer Status(int status, std::string body = {}) {
    return {HttpResponse::Answer(status, std::move(body))};
  }
  static Answer NoConnection() { return {HttpResponse::NoConnection("No connection")}; }
  static Answer Late(double seconds) { return {std::nullopt, seconds}; }
  static Answer Lost() { return {.IsLost = true}; }
  template <IsRecord T>
  static Answer Json(const T& record) {
    return Status(200, ToJson(record));
  }

  // `path` as in "/user/login"; "*" stands for every address. Answers that are given once come
  // first, in the order in which they were set.
  void Once(std::string_view path, Answer answer);
  void Always(std::string_view path, Answer answer);
  void Clear(std::string_view path);
  void Clear();

  // The latest requests, oldest first; with a path only those to it.
  std::vector<HttpRequest> Requests(std::string_view path = {}) const;
  void ForgetRequests();

  // Notes a request and returns what the script has for it.
  Answer Next(const HttpRequest& request, std::string_view path);

 private:
  static constexpr std::size_t KeptRequests = 1000;
  // In all: a server that runs for long must not fill the memory with uploads.
  static constexpr std::size_t KeptBytes = 16 << 20;

  mutable std::mutex _mutex;
  std::map<std::string, std::deque<Answer>, std::less<>> _once;
  std::map<std::string, Answer, std::less<>> _always;
  std::deque<std::pair<std::string, HttpRequest>> _requests;
  std::size_t _keptBytes = 0;
};

}  // namespace Zorvan
