#pragma once

#include "engine/http/HttpClient.h"

namespace Zorvan {

// Holds up the thread, and so the frame, until the answer is there. It goes where the client's own
// requests go.
HttpResponse SendAndWait(HttpClient& client, HttpRequest request);

}  // namespace Zorvan
