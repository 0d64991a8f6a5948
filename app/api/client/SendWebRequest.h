#pragma once

#include "engine/core/Task.h"
#include "engine/http/HttpRequest.h"
#include "engine/http/HttpResponse.h"

namespace Zorvan {

// Sends a request and waits for its answer, whatever that is. Cancelling abandons the exchange.
Task<HttpResponse> SendWebRequest(HttpRequest request, CancelToken token = {});

}  // namespace Zorvan
