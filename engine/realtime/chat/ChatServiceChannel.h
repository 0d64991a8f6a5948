#pragma once

#include <set>
#include <string>

namespace Zorvan {

// A channel that a chat client has subscribed.
struct ChatServiceChannel {
  std::string Name;
  bool PublishSubscribers = false;
  // User ids; empty unless the channel publishes them.
  std::set<std::string> Subscribers;
};

}  // namespace Zorvan
