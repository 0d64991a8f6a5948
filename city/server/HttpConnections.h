#pragma once

#include <map>
#include <vector>

#include "city/server/AddressShares.h"
#include "city/server/HttpConnection.h"
#include "city/server/Turns.h"

namespace Zorvan {

// The open connections, and which of them have to end. One thread at a time.
class HttpConnections {
 public:
  HttpConnection& Add(MHD_Connection* handle, HttpConnection::Clock::duration patience) {
    return _all.try_emplace(handle, handle, patience).first->second;
  }
  void Remove(MHD_Connection* handle) { _all.erase(handle); }
  HttpConnection& Of(MHD_Connection* handle) { return _all.at(handle); }

  // Whose client has taken too long.
  std::vector<HttpConnection*> LateOnes();
  // Of those that have taken some of the room.
  std::vector<HttpConnection*> SilentOnesOf(const std::string& address, const AddressShares& room);
  // Who gives back so much of the room when a newcomer takes more of it: of the address that has
  // most, and where that is the newcomer's own, of another account there, all but those whom a
  // worker has. The one with the least time left comes first, and last who waits for a worker.
  std::vector<HttpConnection*> DawdlersOfGreediest(const AddressShares& room, std::size_t missing,
                                                   const Caller& newcomer = {},
                                                   std::size_t more = 0);
  // False when there are no downloads.
  bool PaceDownloads();

 private:
  std::map<MHD_Connection*, HttpConnection> _all;
};

}  // namespace Zorvan
