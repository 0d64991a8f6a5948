#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Zorvan {

struct RelayMember;

// Whose connection goes when the relay has no room for one more from this address; none if it is
// the newcomer's. Accounts cost nothing, so it is the address that counts first, and there the
// account.
std::shared_ptr<RelayMember> WhoLeavesFor(const std::string& address,
                                          const std::vector<std::shared_ptr<RelayMember>>& members);
// The same where it is what waits to be read that has no room; none if nothing waits.
std::shared_ptr<RelayMember> WhoseMostIsUnread(
    const std::vector<std::shared_ptr<RelayMember>>& members);

}  // namespace Zorvan
