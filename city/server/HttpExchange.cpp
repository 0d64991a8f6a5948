/*
 * Turns what libmicrohttpd holds of a request into an HttpRequest, and an HttpResponse into an
 * answer queued there. ReadHeaders comes first, as AnnouncedBytes reads the headers that it
 * stores; Send comes last. File and body are not copied beforehand: the library fetches them from
 * the exchange while it sends.
 */
#include "city/server/HttpExchange.h"

#include <unistd.h>

#include <algorithm>

#include "city/server/Attempt.h"
#include "engine/text/Ascii.h"

namespace Zorvan {

namespace {

constexpr std::size_t PieceOfFile = 16 << 10;

// Promises a body and breaks off. After no word at all a client would quietly ask again.
MHD_Result BreakOff(MHD_Connection* connection) {
  const auto fail = [](void*, std::uint64_t, char*, std::size_t) -> ssize_t {
    return MHD_CONTENT_READER_END_WITH_ERROR;
  };
  // One byte is promised, since with a length of 0 the answer would be complete before the reader
  // could fail.
  MHD_Response* response = MHD_create_response_from_callback(1, 1, fail, nullptr, nullptr);
  const MHD_Result result = MHD_queue_response(connection, 200, response);
  MHD_destroy_response(response);
  return result;
}

// Given the file itself, the library would wait for ever for what somebody has cut off meanwhile.
ssize_t ReadPiece(void* slice, std::uint64_t place, char* into, std::size_t most) {
  const FileSlice& file = *static_cast<const FileSlice*>(slice);
  const ssize_t read = pread(file.Descriptor(), into, std::min<std::size_t>(most, file.Size() - place),
                             static_cast<off_t>(file.Start() + place));
  // To the library 0 means to try again later and -1 a normal end, so neither result of pread may
  // be passed on.
  return read > 0 ? read : MHD_CONTENT_READER_END_WITH_ERROR;
}

MHD_Response* ResponseOf(HttpResponse& response) {
  if (response.File && response.File->Size() > 0) {
    return MHD_create_response_from_callback(response.File->Size(), PieceOfFile, ReadPiece,
                                             &*response.File, nullptr);
  }
  return MHD_create_response_from_buffer(response.Body.size(), response.Body.data(),
                                         MHD_RESPMEM_PERSISTENT);
}

bool TellsLength(std::string_view header) {
  return Ascii::IsSame(header, "Content-Length") || Ascii::IsSame(header, "Transfer-Encoding");
}

}  // namespace

bool HttpExchange::ReadHeaders(std::string_view method, const std::string& address) {
  Request.Method = method == "HEAD" ? "GET" : method;
  bool areSound = true;
  int lengths = 0;
  const auto add = [&](const char* name, const char* value) {
    lengths += TellsLength(name);
    // Both length headers share one count, so a Content-Length beside a Transfer-Encoding fails
    // too. The first failure has to stop the walk, or the next header would overwrite areSound.
    areSound = lengths <= 1 && Attempt([&] { Request.Headers.Set(name, value ? value : ""); });
    return areSound ? MHD_YES : MHD_NO;
  };
  MHD_get_connection_values(
      Connection, MHD_HEADER_KIND,
      [](void* into, MHD_ValueKind, const char* name, const char* value) {
        return (*static_cast<decltype(add)*>(into))(name, value);
      },
      const_cast<void*>(static_cast<const void*>(&add)));
  Request.Headers.Set(HttpServer::CallerHeader, address);
  // A request with a type has a body even if no byte of it comes.
  if (Request.Headers.Has("Content-Type")) Request.Body.emplace();
  return areSound;
}

std::size_t HttpExchange::AnnouncedBytes(std::size_t most) const {
  if (Request.Headers.Has("Transfer-Encoding")) return most;
  // A number too large to hold gives the greatest value instead of wrapping round to a small one.
  return std::strtoull(Request.Headers.Get("Content-Length").c_str(), nullptr, 10);
}

MHD_Result HttpExchange::Send() {
  if (Response.Status == 0) return BreakOff(Connection);
  MHD_Response* response = ResponseOf(Response);
  for (const auto& [name, value] : Response.Headers) {
    MHD_add_response_header(response, name.c_str(), value.c_str());
  }
  const MHD_Result result = MHD_queue_response(Connection, Response.Status, response);
  // Gives up only this reference; the queued answer keeps its own until it is sent.
  MHD_destroy_response(response);
  return result;
}

}  // namespace Zorvan
