#include "city/server/HttpConnections.h"

#include <arpa/inet.h>

#include <algorithm>

namespace Zorvan {

std::string HttpConnections::AddressOf(MHD_Connection* connection) {
  const sockaddr* caller =
      MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CLIENT_ADDRESS)->client_addr;
  char text[INET_ADDRSTRLEN] = "";
  inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(caller)->sin_addr, text, sizeof text);
  return text;
}

void HttpConnections::Add(MHD_Connection* connection, Clock::time_point deadline) {
  One& one = _all[connection] = {
      MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd, deadline,
      AddressOf(connection)};
  one.RoundTrip = DownloadPace::Line::Of(one.File).LeastRoundTrip;
  ++_openOnes;
}

void HttpConnections::Remove(MHD_Connection* connection) {
  const auto lost = _all.extract(connection);
  if (lost && !lost.mapped().IsEnded) --_openOnes;
}

void HttpConnections::End(One& one) {
  if (!std::exchange(one.IsEnded, true)) --_openOnes;
  shutdown(one.File, SHUT_RDWR);
}

void HttpConnections::EndIdleOnes(std::size_t most) {
  auto idle = DawdlersOfGreediest([](const One& one) { return !one.IsEnded; }, 1);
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
    const std::function<std::size_t(const One&)>& sizeOf, std::size_t moreThan) {
  std::map<std::string_view, std::size_t> sizes;
  for (const auto& [connection, one] : _all) sizes[one.Address] += sizeOf(one);
  const auto greediest =
      std::ranges::max_element(sizes, {}, [](const auto& entry) { return entry.second; });
  std::vector<One*> dawdlers;
  if (greediest == sizes.end() || greediest->second <= moreThan) return dawdlers;
  for (auto& [connection, one] : _all) {
    if (one.Deadline != Never && one.Address == greediest->first && sizeOf(one) > 0)
      dawdlers.push_back(&one);
  }
  std::ranges::sort(dawdlers, {}, &One::Deadline);
  return dawdlers;
}

}  // namespace Zorvan
