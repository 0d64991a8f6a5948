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

  // False when a header is no such thing.
  bool ReadHeaders(std::string_view method);
  std::string Caller() const { return Request.Headers.Get(HttpServer::CallerHeader); }
  // Of the body, by the headers. Of one that comes in pieces, nobody knows it.
  std::size_t AnnouncedBytes() const;
  void Answer(HttpResponse response);
  // The exchange has to outlive that.
  MHD_Result Send();

  std::string Target;
  MHD_Connection* Connection;
  Phase Now = Phase::Begun;
  HttpRequest Request = {};
  std::size_t LargestBody = 0;
  HttpResponse Response = {};
};

}  // namespace Zorvan
