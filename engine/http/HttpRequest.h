#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/http/HttpHeaders.h"

namespace Zorvan {

struct HttpRequest {
  // Travels upper-cased.
  std::string Method = "GET";
  std::string Url;
  HttpHeaders Headers;
  // A request without a body carries no Content-Type either.
  std::optional<std::string> Body;
  // For the whole exchange; 0 or less sets no limit.
  int TimeoutSeconds = 0;

  // When set, the body of a successful answer goes into this file instead of memory. A broken
  // download leaves there what has come; ResumeDownload goes on from the end of the file.
  std::string DownloadPath = {};
  bool ResumeDownload = false;
  // Off for a browser, which wants to see where it is sent. What carries something is never sent on.
  bool FollowsRedirects = true;
  // In bytes. Unless set: a film for a mere download, and 64 MB for all else. What comes packed is
  // never larger than that.
  std::optional<std::int64_t> LargestAnswer = {};

  // A mere download. All else brings something along, such as a token, which is for nobody but the
  // server that it was made for.
  bool IsBare() const { return Method == "GET" && !Body && Headers.size() == 0; }
};

}  // namespace Zorvan
