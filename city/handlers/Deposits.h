#pragma once

#include <filesystem>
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
inline void CountDeposit(Call& call, const std::string& kind, std::size_t bytes = 0) {
  if (!TakeDeposit(call, kind, bytes)) {
    throw HttpError(429, "too much that is new from one address; try again in a minute");
  }
}

// What is left then is for the small things without which nobody can do anything here.
inline bool IsDiskNearlyFull(const Call& call) {
  constexpr std::uintmax_t Reserve = 1 << 30;
  const std::string& database = call.Town.Options().DatabasePath;
  std::error_code error;
  return !database.empty() && std::filesystem::space(database, error).available < Reserve;
}

}  // namespace Zorvan
