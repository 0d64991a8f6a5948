#include "city/server/HttpConnections.h"

#include <arpa/inet.h>
#include <linux/tcp.h>

#include <algorithm>
#include <ranges>

#include "engine/core/WhoMakesRoom.h"

namespace Zorvan {

namespace {

// Of who reads nothing, which is longer than the system rests after what was sent before a download
// got its pace; and of who gets nothing, since a full line loses the same packet again and again.
constexpr std::chrono::seconds LongestSilence{5}, LongestLoss{20};
// The system would take megabytes of an answer that nobody reads.
constexpr int MostUnsent = 64 << 10;

}  // namespace

std::string HttpConnections::AddressOf(MHD_Connection* connection) {
  const sockaddr* caller =
      MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CLIENT_ADDRESS)->client_addr;
  char text[INET_ADDRSTRLEN] = "";
  inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(caller)->sin_addr, text, sizeof text);
  return text;
}

int HttpConnections::SocketOf(MHD_Connection* connection) {
  return MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd;
}

void HttpConnections::Add(MHD_Connection* connection, Clock::time_point deadline) {
  One& one = _all[connection] = {connection, SocketOf(connection), deadline, AddressOf(connection)};
  setsockopt(one.File, IPPROTO_TCP, TCP_NOTSENT_LOWAT, &MostUnsent, sizeof MostUnsent);
  one.RoundTrip = DownloadPace::Line::Of(one.File).LeastRoundTrip;
  ++_openOnes;
  ++_openOnesByAddress[one.Address];
}

void HttpConnections::Remove(MHD_Connection* connection) {
  const auto lost = _all.extract(connection);
  if (lost && !lost.mapped().IsEnded) CountLess(lost.mapped().Address);
}

void HttpConnections::CountLess(const std::string& address) {
  --_openOnes;
  const auto known = _openOnesByAddress.find(address);
  if (--known->second == 0) _openOnesByAddress.erase(known);
}

std::size_t HttpConnections::OpenOnesOf(const std::string& address) const {
  const auto known = _openOnesByAddress.find(address);
  return known == _openOnesByAddress.end() ? 0 : known->second;
}

void HttpConnections::End(One& one) {
  if (!std::exchange(one.IsEnded, true)) {
    CountLess(one.Address);
    _newlyEnded.push_back(one.Connection);
  }
  shutdown(one.File, SHUT_RDWR);
}

std::vector<MHD_Connection*> HttpConnections::NewlyEndedOnes() {
  std::ranges::sort(_newlyEnded);
  return std::exchange(_newlyEnded, {});
}

void HttpConnections::EndIdleOnes(std::size_t most) {
  auto idle = DawdlersOfGreediest({}, 0, [](const One& one) { return !one.IsEnded; });
  if (idle.size() > most) idle.resize(most);
  for (One* one : idle) End(*one);
}

void HttpConnections::ShutLateOnes() {
  const Clock::time_point now = Clock::now();
  for (const auto& [connection, one] : _all) {
    if (one.Deadline < now) shutdown(one.File, SHUT_RDWR);
  }
}

bool HttpConnections::PaceDownloads() {
  std::vector<One*> downloads;
  for (auto& [connection, one] : _all) {
    if (one.IsSending && !one.IsEnded) downloads.push_back(&one);
  }
  if (downloads.empty()) return false;
  std::map<std::string_view, double> least;
  for (const auto& [connection, one] : _all) {
    double& known = least.try_emplace(one.Address, one.RoundTrip).first->second;
    known = std::min(known, one.RoundTrip);
  }
  for (One* one : downloads) one->Pace.Keep(one->File, least[one->Address]);
  return true;
}

std::vector<HttpConnections::One*> HttpConnections::DawdlersOfGreediest(
    const Caller& newcomer, std::size_t size,
    const std::function<std::size_t(const One&)>& sizeOf) {
  const auto accountOf = [](const One& one) {
    return one.Current ? one.Current->From.Account : std::string();
  };
  auto all = _all | std::views::values;
  const auto address = WhoMakesRoom(all, newcomer.Address, size, &One::Address, sizeOf);
  const auto isOfAddress = [&](const One& one) {
    return one.Address == address.value_or(newcomer.Address);
  };
  const auto account = address ? std::nullopt
                               : WhoMakesRoom(all | std::views::filter(isOfAddress),
                                              newcomer.Account, size, accountOf, sizeOf);
  std::vector<One*> dawdlers;
  if (!address && !account) return dawdlers;
  for (One& one : all) {
    if (!one.IsAtWork && sizeOf(one) > 0 && isOfAddress(one) &&
        (!account || accountOf(one) == *account)) {
      dawdlers.push_back(&one);
    }
  }
  std::ranges::sort(dawdlers, {}, &One::Deadline);
  return dawdlers;
}

std::vector<HttpConnections::One*> HttpConnections::SilentOnesOf(
    const std::string& address, const std::function<std::size_t(const One&)>& sizeOf) {
  const Clock::time_point now = Clock::now();
  std::vector<One*> silent;
  for (One& one : _all | std::views::values) {
    if (one.Address != address || one.Deadline == Never || sizeOf(one) == 0) continue;
    const auto line = DownloadPace::Line::Of(one.File);
    const std::uint64_t moved = line.Taken + line.Heard;
    if (std::exchange(one.Moved, moved) != moved) one.MovedAt = now;
    // Nobody knows what a client has sent that was lost.
    const bool mayBeLost = line.IsUnderWay || !one.IsSending;
    if (now - one.MovedAt > (mayBeLost ? LongestLoss : LongestSilence)) silent.push_back(&one);
  }
  return silent;
}

}  // namespace Zorvan
