#pragma once

#include <microhttpd.h>

#include <cstddef>
#include <string>
#include <string_view>

#include "city/server/HttpServer.h"

namespace Zorvan {

// One request, from its first line to the end of its answer.
struct HttpExchange {
  // False when a header is no such thing, or when a second one tells of the body's length: others
  // would believe the other.
  bool ReadHeaders(std::string_view method, const std::string& address);
  // Of the body, by the headers. Of one that comes in pieces nobody knows it, so it is the most that
  // may come.
  std::size_t AnnouncedBytes(std::size_t most) const;
  // The exchange has to outlive that.
  MHD_Result Send();

  std::string Target;
  MHD_Connection* Connection;
  HttpRequest Request = {};
  Caller From = {};
  // No more is taken than was admitted.
  std::size_t BodySize = 0;
  HttpResponse Response = {};
  // Of an answer that found no room, and is made again when there is some.
  std::size_t MissingRoom = 0;
};

}  // namespace Zorvan
