/*
 * Chooses whose connection is given up, first by address and then within it, and answers null when
 * nobody there should go.
 */
#include "city/relay/WhoLeavesFor.h"

#include <algorithm>
#include <utility>

#include "city/relay/RelayMember.h"
#include "engine/core/WhoMakesRoom.h"

namespace Zorvan {

namespace {

using Member = std::shared_ptr<RelayMember>;

const std::string& AddressOf(const Member& member) {
  return member->Address;
}

}  // namespace

// Among equals the last to come is the first to go.
Member WhoLeavesFor(const std::string& address, const std::vector<Member>& members) {
  // If WhoMakesRoom names no address, the newcomer's own is looked at.
  const std::string crowded = WhoMakesRoom(members, address, AddressOf).value_or(address);
  std::vector<const Member*> there;
  std::size_t strangers = 0;
  for (const Member& member : members) {
    if (AddressOf(member) != crowded) continue;
    there.push_back(&member);
    strangers += !member->Admitted;
  }
  // All who have not shown a ticket yet count as one.
  const auto connectionsOf = [&](const Member& member) {
    return member->Admitted ? member->Account->Members.size() : strangers;
  };
  // Connections count first, then the later arrival: where accounts have 3, 3 and 1, the last to
  // connect of the first two goes. An account's members count whatever their address.
  const auto greediest = std::ranges::max_element(there, {}, [&](const Member* member) {
    return std::pair(connectionsOf(*member), (*member)->ConnectedAt);
  });
  // At another address the greediest goes even with a single connection. At the newcomer's own
  // they need more than one, or null tells that the newcomer has to go.
  const bool hasMore =
      greediest != there.end() && (crowded != address || connectionsOf(**greediest) > 1);
  return hasMore ? **greediest : nullptr;
}

// An end iterator, which stands for nobody, becomes null.
Member WhoseMostIsUnread(const std::vector<Member>& members) {
  const auto greediest = LargestOfGreediest(
      members, AddressOf, [](const Member& member) { return member->UnreadBytes; });
  return greediest == members.end() ? nullptr : *greediest;
}

}  // namespace Zorvan
