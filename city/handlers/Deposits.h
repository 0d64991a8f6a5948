#pragma once

#include <cstdint>
#include <string>

#include "city/City.h"
#include "city/server/Call.h"
#include "city/server/HttpError.h"
#include "city/server/HttpServer.h"

namespace Zorvan {

// Before something new is kept that people may bring as often as they like: an account, a picture.
// Each megabyte counts as one more. False for an address that brings them without end.
inline bool TakeDeposit(Call& call, const std::string& kind, std::size_t bytes = 0) {
  const std::string address = call.Http.Headers.Get(HttpServer::CallerHeader);
  return call.Town.Deposits().Take(kind + " " + address, call.Now,
                                   1 + static_cast<int>(bytes >> 20));
}

// Ends the call with 429 instead.
inline void CountDeposit(Call& call, const std::string& kind) {
  if (!TakeDeposit(call, kind)) {
    throw HttpError(429, "too much that is new from one address; try again in a minute");
  }
}

// The response code where an operation has none of its own for a disk that is nearly full. An HTTP
// status would lead the user to the title.
inline constexpr std::int32_t NoRoomOnDisk = 507;

}  // namespace Zorvan
