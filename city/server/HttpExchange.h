#pragma once

#include <microhttpd.h>

#include <cstddef>
#include <string>
#include <string_view>

#include "city/server/HttpServer.h"

namespace Zorvan {

// One request, from its first line to the end of its answer.
struct HttpExchange {
  enum class Phase {
    // Only the first line has come.
    Begun,
    // A large body waits: for a worker to read the headers, and then for room.
    Announced,
    // The body comes in. At its end a worker sees to the answer, and again if there is none yet.
    Admitted,
    Answered,
  };

  // False when a header is no such thing, or when a second one tells of the body's length: others
  // would believe the other.
  bool ReadHeaders(std::string_view method);
  // Of the body, by the headers. Of one that comes in pieces nobody knows it, so it is the most that
  // may come.
  std::size_t AnnouncedBytes(std::size_t most) const;
  void Answer(HttpResponse response);
  // The exchange has to outlive that.
  MHD_Result Send();

  std::string Target;
  MHD_Connection* Connection;
  Phase Now = Phase::Begun;
  HttpRequest Request = {};
  Caller From = {};
  // No more is taken than was admitted.
  std::size_t BodySize = 0;
  HttpResponse Response = {};
  // Of an answer that found no room, and is made again when there is some.
  std::size_t MissingRoom = 0;
};

}  // namespace Zorvan
