#include "city/relay/WhoLeavesFor.h"

#include <algorithm>
#include <map>
#include <utility>

#include "city/relay/RelayMember.h"
#include "engine/core/WhoMakesRoom.h"

namespace Zorvan {

namespace {

using Member = std::shared_ptr<RelayMember>;

std::string AddressOf(const Member& member) {
  return member->Link->Address();
}

// All who have not shown a ticket yet count as one.
std::string UserOf(const Member& member) {
  return member->Admitted ? member->Admitted->Who.UserId : std::string();
}

}  // namespace

// Among equals the last to come is the first to go.
Member WhoLeavesFor(const std::string& address, const std::vector<Member>& members) {
  const std::string crowded = WhoMakesRoom(members, address, AddressOf).value_or(address);
  std::vector<Member> there = members;
  std::erase_if(there, [&](const Member& member) { return AddressOf(member) != crowded; });
  std::map<std::string, int> connections;
  for (const Member& member : there) ++connections[UserOf(member)];
  const auto greediest = std::ranges::max_element(there, {}, [&](const Member& member) {
    return std::pair(connections[UserOf(member)], member->ConnectedAt);
  });
  const bool hasMore =
      greediest != there.end() && (crowded != address || connections[UserOf(*greediest)] > 1);
  return hasMore ? *greediest : nullptr;
}

Member WhoseMostIsUnread(const std::vector<Member>& members) {
  const auto greediest = LargestOfGreediest(
      members, AddressOf, [](const Member& member) { return member->UnreadBytes; });
  return greediest == members.end() ? nullptr : *greediest;
}

}  // namespace Zorvan
