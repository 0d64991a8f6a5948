#pragma once

#include "engine/http/HttpRequest.h"
#include "engine/http/HttpResponse.h"

namespace Zorvan {

// Over the network, as a browser would, redirects included. For the start, when no window is open yet:
// it waits for the answer.
HttpResponse FetchPage(HttpRequest request);

}  // namespace Zorvan
