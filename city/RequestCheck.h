#pragma once

#include "city/RequestReader.h"

namespace Zorvan {

// Tests a request whose record nobody reads, by the description of its operation. Throws HttpError
// 400 for what ReadRequest would refuse.
void CheckRequest(const OperationInfo& operation, const HttpRequest& http, const PathValues& path);

}  // namespace Zorvan
