#pragma once

namespace Zorvan {

// Tells a request from all others. It stays the same when the request is sent again, so that the server
// can repeat its answer instead of carrying it out twice.
inline constexpr const char* RequestIdHeader = "X-Request-Id";

}  // namespace Zorvan
