#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/http/HttpHeaders.h"
#include "engine/store/FileSlice.h"

namespace Zorvan {

enum class HttpResult {
  Success,              // an exchange that ended with a status below 400
  ConnectionError,      // no complete exchange, a timeout included
  ProtocolError,        // a status of 400 or more, or a redirect that was not followed
  DataProcessingError,  // the answer came but could not be decoded or stored
};

std::string_view ToString(HttpResult result);

struct HttpResponse {
  HttpResult Result = HttpResult::ConnectionError;
  // 0 when there was no complete exchange.
  std::int64_t Status = 0;
  // Empty on success.
  std::string Error;
  HttpHeaders Headers;
  std::string Body;
  // What a server sends in the body's place, so that no copy of a large file waits for a slow reader.
  std::optional<FileSlice> File;

  std::string Sent() const { return File ? File->Bytes() : Body; }
  // From now on it is a body as any other.
  void KeepFile();
  bool IsSuccess() const { return Result == HttpResult::Success; }

  // Result and error text follow from the status.
  static HttpResponse Answer(std::int64_t status, std::string body = {}, HttpHeaders headers = {});
  static HttpResponse NoConnection(std::string error);
};

}  // namespace Zorvan
