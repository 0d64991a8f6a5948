#pragma once

#include <stdexcept>
#include <string>

#include "engine/http/HttpResponse.h"

namespace Zorvan {

// A call that lacks a parameter which it can't be sent without.
class ApiException : public std::runtime_error {
 public:
  ApiException(int errorCode, const std::string& message, std::string content = {},
               HttpHeaders headers = {})
      : std::runtime_error(message),
        ErrorCode(errorCode),
        ErrorContent(std::move(content)),
        Headers(std::move(headers)) {}

  int ErrorCode;
  std::string ErrorContent;
  HttpHeaders Headers;
};

class MaintenanceInProgressException : public std::runtime_error {
 public:
  MaintenanceInProgressException()
      : std::runtime_error("The system is currently under maintenance. Please try again later.") {}
};

// An exchange that failed for good.
class WebRequestException : public std::runtime_error {
 public:
  explicit WebRequestException(HttpResponse response)
      : std::runtime_error(Message(response)), Response(std::move(response)) {}

  HttpResponse Response;

 private:
  static std::string Message(const HttpResponse& response) {
    const bool isBlank = response.Body.find_first_not_of(" \t\r\n") == std::string::npos;
    return isBlank ? response.Error : response.Error + "\n" + response.Body;
  }
};

// What the validator finds after an answer: the app's own data is out of date.
class UpdateMasterAvailableException : public std::runtime_error {
 public:
  UpdateMasterAvailableException() : std::runtime_error("Update Master Available.") {}
};
class NewAssetAvailableException : public std::runtime_error {
 public:
  NewAssetAvailableException() : std::runtime_error("New asset available.") {}
};

// For links of the chain that want to tell more than WebRequestException does.
class ConnectionException : public std::runtime_error {
 public:
  ConnectionException(HttpResult result, std::string error)
      : std::runtime_error("result=" + std::string(ToString(result)) + " error=" + error),
        Result(result),
        Error(std::move(error)) {}

  HttpResult Result;
  std::string Error;
};

class UnexpectedResponseException : public std::runtime_error {
 public:
  UnexpectedResponseException(std::int64_t status, const std::string& expectedType,
                              const std::string& data)
      : std::runtime_error("httpcode=" + std::to_string(status) + ", expected " + expectedType +
                           " but got data: " + data),
        ErrorCode(status) {}

  std::int64_t ErrorCode;
};

}  // namespace Zorvan
