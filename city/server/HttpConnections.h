#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "city/server/DownloadPace.h"
#include "city/server/HttpExchange.h"

namespace Zorvan {

// The open connections: how long each may wait for its client, and which of them give way to
// others. One thread at a time.
class HttpConnections {
 public:
  using Clock = std::chrono::steady_clock;
  static constexpr Clock::time_point Never = Clock::time_point::max();

  struct One {
    int File = -1;
    // For the client; Never while the server works.
    Clock::time_point Deadline = {};
    std::string Address = {};
    // Kept here, since the library does not tell of every request's end.
    std::unique_ptr<HttpExchange> Current = {};
    // Shut, though the library has not closed it yet.
    bool IsEnded = false;
    // An answer is on its way.
    bool IsSending = false;
    // As the connection began.
    double RoundTrip = 0;
    DownloadPace Pace = {};
  };

  static std::string AddressOf(MHD_Connection* connection);

  void Add(MHD_Connection* connection, Clock::time_point deadline);
  void Remove(MHD_Connection* connection);
  One& Of(MHD_Connection* connection) { return _all[connection]; }
  std::size_t OpenOnes() const { return _openOnes; }

  void End(One& one);
  // So many at most, of the address that has most.
  void EndIdleOnes(std::size_t most);
  void ShutLateOnes();
  // False when there are no downloads.
  bool PaceDownloads();
  // Of the address that takes most, if it takes more than this, those that wait for their client.
  // The one with the least time left comes first.
  std::vector<One*> DawdlersOfGreediest(const std::function<std::size_t(const One&)>& sizeOf,
                                        std::size_t moreThan);

 private:
  std::map<MHD_Connection*, One> _all;
  std::size_t _openOnes = 0;
};

}  // namespace Zorvan
