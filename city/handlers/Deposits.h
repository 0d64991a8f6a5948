#pragma once

#include <string>

#include "city/City.h"
#include "city/server/Call.h"
#include "city/server/HttpError.h"
#include "city/server/HttpServer.h"

namespace Zorvan {

// Before something new is kept that people may bring as often as they like: an account, a picture.
// Ends the call with 429 for an address that brings them without end.
inline void CountDeposit(Call& call, const std::string& kind) {
  const std::string address = call.Http.Headers.Get(HttpServer::CallerHeader);
  if (!call.Town.Deposits().Take(kind + " " + address, call.Now)) {
    throw HttpError(429, "too much that is new from one address; try again in a minute");
  }
}

}  // namespace Zorvan
