/*
 * Turns the outcome of an exchange into a response: Answer derives result and error text from the
 * status, while NoConnection sets only the error and leaves the defaults, ConnectionError and
 * status 0.
 */
#include "engine/http/HttpResponse.h"

namespace Zorvan {

std::string_view ToString(HttpResult result) {
  switch (result) {
    case HttpResult::Success:
      return "Success";
    case HttpResult::ConnectionError:
      return "ConnectionError";
    case HttpResult::ProtocolError:
      return "ProtocolError";
    case HttpResult::DataProcessingError:
      return "DataProcessingError";
  }
  return "";
}

HttpResponse HttpResponse::Answer(std::int64_t status, std::string body, HttpHeaders headers) {
  HttpResponse response;
  response.Status = status;
  response.Result = status < 400 ? HttpResult::Success : HttpResult::ProtocolError;
  if (status >= 400) response.Error = "HTTP status " + std::to_string(status);
  response.Headers = std::move(headers);
  response.Body = std::move(body);
  return response;
}

HttpResponse HttpResponse::NoConnection(std::string error) {
  HttpResponse response;
  response.Error = std::move(error);
  return response;
}

void HttpResponse::KeepFile() {
  // File is emptied as it is read, so Sent() takes the bytes from Body afterwards and a second
  // call changes nothing.
  if (const auto file = std::exchange(File, std::nullopt)) Body = file->Bytes();
}

}  // namespace Zorvan
