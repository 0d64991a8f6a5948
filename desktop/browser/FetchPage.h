#pragma once

#include "engine/http/HttpRequest.h"
#include "engine/http/HttpResponse.h"

namespace Zorvan {

// Over the network, for the browser window; returns with the answer, redirects included.
HttpResponse FetchPage(HttpRequest request);

}  // namespace Zorvan
