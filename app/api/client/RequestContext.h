#pragma once

#include <cstddef>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "app/api/client/RequestLevel.h"
#include "engine/http/HttpResponse.h"

namespace Zorvan {

class RecordInfo;

// One call on its way through the client.
struct RequestContext {
  RequestLevel Level = RequestLevel::Silent;
  // 0 or less leaves the client's own limit in force.
  int TimeoutSeconds = 0;
  // The call fails without a dialog and without asking the user to try again.
  bool SuppressErrorHandle = false;
  // The same for an HTTP error only: of a lost connection the user is asked.
  bool MayBeRefused = false;

  std::string OperationId;
  std::string HttpMethod;
  std::string Uri;
  // Of a repeated name the last value travels.
  std::vector<std::pair<std::string, std::string>> Headers;
  // Sent as "Cookie".
  std::optional<std::string> Cookie;
  std::string ContentType;
  std::optional<std::string> Data;

  // The answer of the last attempt, and the record that a successful one is read into.
  HttpResponse Response;
  const RecordInfo* ResponseInfo = nullptr;
  std::shared_ptr<void> ResponseRecord;

  // The next link of the client's chain.
  std::size_t ComponentIndex = 0;

  // The first one counts.
  void SetCookie(std::string cookie) {
    if (!Cookie) Cookie = std::move(cookie);
  }
};

}  // namespace Zorvan
