#include "city/server/DownloadPace.h"

#include <linux/tcp.h>
#include <netinet/in.h>
#include <sys/socket.h>

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace Zorvan {

namespace {

// A voice that comes so much later is not noticed, and wireless lines waver as much.
constexpr double SecondsInQueue = 0.06;
constexpr double Less = 0.9, More = 1.02;
constexpr double Least = 16'000;
// So much more than what arrives is no limit any more.
constexpr double Free = 4;
// A queue of its own is empty by then.
constexpr double SecondsUntilInVain = 4, SecondsOfFreedom = 30;

}  // namespace

DownloadPace::Line DownloadPace::Line::Of(int socket) {
  constexpr double microsecond = 1e-6;
  tcp_info info{};
  socklen_t size = sizeof info;
  getsockopt(socket, IPPROTO_TCP, TCP_INFO, &info, &size);
  return {info.tcpi_rtt * microsecond, info.tcpi_min_rtt * microsecond,
          static_cast<double>(info.tcpi_delivery_rate), info.tcpi_bytes_acked, info.tcpi_bytes_received,
          info.tcpi_unacked > 0};
}

double DownloadPace::Next(const Line& line) {
  if (_inVain < 0) {
    _inVain = std::min(_inVain + Interval, 0.);
  } else if (line.RoundTrip > line.LeastRoundTrip + SecondsInQueue) {
    _most = std::max(Less * std::min(line.Bytes, _most), Least);
    // Others fill the queue, or the line wavers by itself.
    _inVain = _most == Least ? _inVain + Interval : 0;
    if (_inVain > SecondsUntilInVain) {
      _inVain = -SecondsOfFreedom;
      _most = INFINITY;
    }
  } else {
    _most *= More;
    if (_most > Free * std::max(line.Bytes, Least)) _most = INFINITY;
  }
  return _most;
}

void DownloadPace::Keep(int socket, double leastRoundTrip) {
  Line line = Line::Of(socket);
  line.LeastRoundTrip = std::min(line.LeastRoundTrip, leastRoundTrip);
  const double before = _most;
  if (Next(line) == before) return;
  const std::uint64_t most = std::isinf(_most) ? UINT64_MAX : static_cast<std::uint64_t>(_most);
  setsockopt(socket, SOL_SOCKET, SO_MAX_PACING_RATE, &most, sizeof most);
}

}  // namespace Zorvan
