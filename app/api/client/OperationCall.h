#pragma once

#include <memory>

#include "app/api/client/RequestLevel.h"
#include "engine/record/String.h"

namespace Zorvan {

struct Configuration;
struct OperationInfo;
struct RequestContext;

// What the caller of an operation says besides its request.
struct CallSettings {
  String ClientVersion;
  RequestLevel Level = RequestLevel::Block;
  int TimeoutSeconds = 0;
  bool SuppressErrorHandle = false;
  bool MayBeRefused = false;
};

// Turns a call into the context that carries it: URL, headers and body. The request is the
// operation's request record, or none where it is left out. Throws ApiException when a parameter is
// missing, std::invalid_argument when the record lacks a required field, and Canceled when the
// operation needs a signed-in user and there is none.
std::shared_ptr<RequestContext> MakeRequest(const OperationInfo& operation, const void* request,
                                            const CallSettings& settings,
                                            const Configuration& configuration);

}  // namespace Zorvan
