#include "city/server/HttpExchange.h"

#include "city/server/Attempt.h"
#include "city/server/HttpConnections.h"

namespace Zorvan {

namespace {

// Promises a body and breaks off. After no word at all a client would quietly ask again.
MHD_Result BreakOff(MHD_Connection* connection) {
  const auto fail = [](void*, std::uint64_t, char*, std::size_t) -> ssize_t {
    return MHD_CONTENT_READER_END_WITH_ERROR;
  };
  MHD_Response* response = MHD_create_response_from_callback(1, 1, fail, nullptr, nullptr);
  const MHD_Result result = MHD_queue_response(connection, 200, response);
  MHD_destroy_response(response);
  return result;
}

}  // namespace

bool HttpExchange::ReadHeaders(std::string_view method) {
  Request.Method = method == "HEAD" ? "GET" : method;
  bool areSound = true;
  const auto add = [&](const char* name, const char* value) {
    areSound = Attempt([&] { Request.Headers.Set(name, value ? value : ""); });
    return areSound ? MHD_YES : MHD_NO;
  };
  MHD_get_connection_values(
      Connection, MHD_HEADER_KIND,
      [](void* into, MHD_ValueKind, const char* name, const char* value) {
        return (*static_cast<decltype(add)*>(into))(name, value);
      },
      const_cast<void*>(static_cast<const void*>(&add)));
  Request.Headers.Set(HttpServer::CallerHeader, HttpConnections::AddressOf(Connection));
  if (Request.Headers.Has("Content-Type")) Request.Body.emplace();
  return areSound;
}

std::size_t HttpExchange::AnnouncedBytes() const {
  if (Request.Headers.Has("Transfer-Encoding")) return LargestBody;
  return std::strtoull(Request.Headers.Get("Content-Length").c_str(), nullptr, 10);
}

void HttpExchange::Answer(HttpResponse response) {
  Response = std::move(response);
  Now = Phase::Answered;
}

MHD_Result HttpExchange::Send() {
  if (Response.Status == 0) return BreakOff(Connection);
  const std::string_view body = Response.Sent();
  MHD_Response* response = MHD_create_response_from_buffer(
      body.size(), const_cast<char*>(body.data()), MHD_RESPMEM_PERSISTENT);
  for (const auto& [name, value] : Response.Headers) {
    MHD_add_response_header(response, name.c_str(), value.c_str());
  }
  const MHD_Result result = MHD_queue_response(Connection, Response.Status, response);
  MHD_destroy_response(response);
  return result;
}

}  // namespace Zorvan
