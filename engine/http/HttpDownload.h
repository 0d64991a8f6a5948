#pragma once

#include <cstdint>
#include <fstream>
#include <string>
#include <string_view>

#include "engine/core/Share.h"
#include "engine/http/HttpRequest.h"
#include "engine/http/HttpResponse.h"

namespace Zorvan {

// Where the body of an answer goes: into memory, or into the file that the request names.
class HttpDownload {
 public:
  // Asks for the missing rest in the request's headers when the download is to be resumed.
  explicit HttpDownload(HttpRequest& request);

  // What has come so far and what is expected in all, 0 while unknown.
  std::int64_t Received() const { return _received; }
  std::int64_t Total(std::int64_t length) const { return length > 0 ? _offset + length : 0; }

  // The answer's head is known. False, like Write's, ends the exchange as a failure.
  bool Begin(std::int64_t status, const HttpHeaders& headers);
  bool Write(std::string_view bytes);
  // The whole answer of a server in this program, whose files may lie on the same disk.
  bool Write(const HttpResponse& answer);
  // Builds the result of a complete exchange.
  HttpResponse Finish(std::int64_t status, HttpHeaders headers);
  // What went wrong in Begin or Write.
  const std::string& Error() const { return _error; }

 private:
  bool IsIntoFile(std::int64_t status) const { return !_path.empty() && status < 400; }
  bool Fail(std::string error);

  std::string _path;
  std::int64_t _most;
  Share _room;
  std::int64_t _resumeAt = 0;
  std::int64_t _offset = 0;
  std::int64_t _received = 0;
  std::ofstream _file;
  std::string _body;
  std::string _error;
};

}  // namespace Zorvan
