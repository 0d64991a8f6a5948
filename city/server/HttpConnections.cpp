/*
 * Picks the connections that have to end when time or room runs out, and paces downloads. The
 * pickers only collect pointers into the map, whose nodes stay put, so a pointer holds until its
 * connection is removed; ending them is the caller's part. The caller also keeps its lock
 * throughout, since workers change the states read here.
 */
#include "city/server/HttpConnections.h"

#include <algorithm>
#include <ranges>
#include <string_view>

#include "engine/core/WhoMakesRoom.h"

namespace Zorvan {

std::vector<HttpConnection*> HttpConnections::LateOnes() {
  const auto now = HttpConnection::Clock::now();
  std::vector<HttpConnection*> late;
  for (HttpConnection& one : _all | std::views::values) {
    if (one.Deadline() < now) late.push_back(&one);
  }
  return late;
}

std::vector<HttpConnection*> HttpConnections::SilentOnesOf(const std::string& address,
                                                           const AddressShares& room) {
  std::vector<HttpConnection*> silent;
  for (HttpConnection& one : _all | std::views::values) {
    if (one.Address == address && room.Of(one) > 0 && one.IsSilent()) silent.push_back(&one);
  }
  return silent;
}

std::vector<HttpConnection*> HttpConnections::DawdlersOfGreediest(const AddressShares& room,
                                                                  std::size_t missing,
                                                                  const Caller& newcomer,
                                                                  std::size_t more) {
  const auto sizeOf = [&room](const HttpConnection& one) { return room.Of(one); };
  const auto accountOf = [](const HttpConnection& one) {
    return one.Exchange ? one.Exchange->From.Account : std::string();
  };
  auto all = _all | std::views::values;
  const auto address = WhoMakesRoom(all, newcomer.Address, more, &HttpConnection::Address, sizeOf);
  const auto isOfAddress = [&](const HttpConnection& one) {
    return one.Address == address.value_or(newcomer.Address);
  };
  // Where an address is found, the account stays unset and all connections of that address count.
  // Only when none is found are the accounts behind the newcomer's own address compared.
  const auto account = address ? std::nullopt
                               : WhoMakesRoom(all | std::views::filter(isOfAddress),
                                              newcomer.Account, more, accountOf, sizeOf);
  std::vector<HttpConnection*> dawdlers;
  if (!address && !account) return dawdlers;
  for (HttpConnection& one : all) {
    if (!one.IsWithWorker() && sizeOf(one) > 0 && isOfAddress(one) &&
        (!account || accountOf(one) == *account)) {
      dawdlers.push_back(&one);
    }
  }
  std::ranges::sort(dawdlers, {}, &HttpConnection::Deadline);
  std::size_t count = 0;
  // Takes dawdlers until their shares cover what is missing, so the last may give more than
  // needed: of shares 60, 30 and 50, a missing 80 takes the first two, which give 90.
  for (std::size_t given = 0; given < missing && count < dawdlers.size(); ++count)
    given += sizeOf(*dawdlers[count]);
  dawdlers.resize(count);
  return dawdlers;
}

bool HttpConnections::PaceDownloads() {
  std::vector<HttpConnection*> downloads;
  std::map<std::string_view, double> least;
  for (HttpConnection& one : _all | std::views::values) {
    if (one.Now() == HttpConnection::State::Sending) downloads.push_back(&one);
    // An address starts with the round trip of its first connection and keeps the smallest, idle
    // connections included, so no pace can be set before this loop has ended.
    double& known = least.try_emplace(one.Address, one.RoundTrip).first->second;
    known = std::min(known, one.RoundTrip);
  }
  for (HttpConnection* one : downloads) one->Pace.Keep(one->Socket, least[one->Address]);
  return !downloads.empty();
}

}  // namespace Zorvan
