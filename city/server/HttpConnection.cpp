#include "city/server/HttpConnection.h"

#include <arpa/inet.h>
#include <linux/tcp.h>

#include <utility>

namespace Zorvan {

namespace {

// Of the client's patience.
constexpr int TimesForBody = 4, TimesForAnswer = 20;
constexpr std::size_t LeastBytesASecond = 8'000;
// Of who reads nothing, which is longer than the system rests after what was sent before a download
// got its pace; and of who gets nothing, since a full line loses the same packet again and again.
constexpr std::chrono::seconds LongestSilence{5}, LongestLoss{20};
// The system would take megabytes of an answer that nobody reads.
constexpr int MostUnsent = 64 << 10;

std::string AddressOf(MHD_Connection* handle) {
  const sockaddr* client =
      MHD_get_connection_info(handle, MHD_CONNECTION_INFO_CLIENT_ADDRESS)->client_addr;
  char text[INET_ADDRSTRLEN] = "";
  inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(client)->sin_addr, text, sizeof text);
  return text;
}

}  // namespace

HttpConnection::HttpConnection(MHD_Connection* handle, Clock::duration patience)
    : Handle(handle),
      Socket(MHD_get_connection_info(handle, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd),
      Address(AddressOf(handle)),
      RoundTrip(DownloadPace::Line::Of(Socket).LeastRoundTrip),
      _patience(patience) {
  setsockopt(Socket, IPPROTO_TCP, TCP_NOTSENT_LOWAT, &MostUnsent, sizeof MostUnsent);
  Enter(State::Open);
}

void HttpConnection::Enter(State next) {
  if (_now == State::Ended) return;
  _now = next;
  _movedAt = Clock::now();
  const auto allow = [&](int times) { _deadline = _movedAt + times * _patience; };
  switch (next) {
    case State::Open:
      return allow(1);
    case State::Invited:
    case State::Receiving:
      return allow(TimesForBody);
    case State::Sending:
      return allow(TimesForAnswer);
    default:
      _deadline = Never;
  }
}

void HttpConnection::AllowFor(std::size_t bytes) {
  if (_deadline != Never) _deadline += std::chrono::milliseconds(1000 * bytes / LeastBytesASecond);
}

bool HttpConnection::IsSilent() {
  if (_now != State::Receiving && _now != State::Sending) return false;
  const auto line = DownloadPace::Line::Of(Socket);
  const std::uint64_t moved = line.Taken + line.Heard;
  if (std::exchange(_moved, moved) != moved) _movedAt = Clock::now();
  // Nobody knows what a client has sent that was lost.
  const bool mayBeLost = line.IsUnderWay || _now == State::Receiving;
  return Clock::now() - _movedAt > (mayBeLost ? LongestLoss : LongestSilence);
}

}  // namespace Zorvan
