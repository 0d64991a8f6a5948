#pragma once

#include <cmath>
#include <cstdint>

namespace Zorvan {

// Keeps a download from filling the queue of a slow line, in which everybody's voices would wait.
class DownloadPace {
 public:
  // What the system knows of a connection.
  struct Line {
    static Line Of(int socket);

    // Seconds for a packet and its answer: now, and when least was on the way.
    double RoundTrip = 0, LeastRoundTrip = 0;
    // What arrives in a second.
    double Bytes = 0;
    // What has arrived since it began.
    std::uint64_t Taken = 0;
    // What has come from there.
    std::uint64_t Heard = 0;
    // Something has been sent, and nobody knows yet whether it has arrived.
    bool IsUnderWay = false;
  };
  static constexpr double Interval = 0.1;

  // Once in each interval. The most bytes a second from now on; infinity without a limit.
  double Next(const Line& line);
  // The same for a connection, of which others to the same place may know a shorter way.
  void Keep(int socket, double leastRoundTrip);

 private:
  double _most = INFINITY;
  // Seconds in which it held back in vain. Below zero, so long it need not.
  double _inVain = 0;
};

}  // namespace Zorvan
