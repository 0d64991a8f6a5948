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
    MHD_Connection* Connection = nullptr;
    int File = -1;
    // For the client; Never while its request waits for an answer.
    Clock::time_point Deadline = {};
    std::string Address = {};
    // A worker sees to its request, which has to stay meanwhile.
    bool IsAtWork = false;
    // Each of its requests is refused.
    bool IsUnwelcome = false;
    // Kept here, since the library does not tell of every request's end.
    std::unique_ptr<HttpExchange> Current = {};
    // Shut, though the library has not closed it yet.
    bool IsEnded = false;
    // An answer is on its way.
    bool IsSending = false;
    // As the connection began.
    double RoundTrip = 0;
    // What the client had sent and taken when somebody last asked, and since when that is no more.
    std::uint64_t Moved = 0;
    Clock::time_point MovedAt = {};
    DownloadPace Pace = {};
  };

  static std::string AddressOf(MHD_Connection* connection);
  static int SocketOf(MHD_Connection* connection);

  void Add(MHD_Connection* connection, Clock::time_point deadline);
  void Remove(MHD_Connection* connection);
  One& Of(MHD_Connection* connection) { return _all[connection]; }
  std::size_t OpenOnes() const { return _openOnes; }

  void End(One& one);
  // Since this was last asked, by their addresses in memory.
  std::vector<MHD_Connection*> NewlyEndedOnes();
  std::size_t OpenOnesOf(const std::string& address) const;
  // So many at most, of the address that has most.
  void EndIdleOnes(std::size_t most);
  void ShutLateOnes();
  // False when there are no downloads.
  bool PaceDownloads();
  // Who makes room for so much more of the newcomer's: of the address that takes most, and where
  // that is the newcomer's own, of another account there, all but those that are at work. The one
  // with the least time left comes first, and last who waits for a worker.
  std::vector<One*> DawdlersOfGreediest(const Caller& newcomer, std::size_t size,
                                        const std::function<std::size_t(const One&)>& sizeOf);

  // Those whose client takes nothing of its answer, or sends nothing of its request.
  std::vector<One*> SilentOnesOf(const std::string& address,
                                 const std::function<std::size_t(const One&)>& sizeOf);

 private:
  void CountLess(const std::string& address);

  std::map<MHD_Connection*, One> _all;
  std::size_t _openOnes = 0;
  std::map<std::string, std::size_t> _openOnesByAddress;
  std::vector<MHD_Connection*> _newlyEnded;
};

}  // namespace Zorvan
