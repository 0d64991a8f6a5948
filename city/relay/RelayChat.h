#pragma once

#include <deque>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "city/relay/ChatRules.h"
#include "city/relay/RelayMember.h"

namespace Zorvan {

// The text channels of the relay. A channel and its history last as long as it has a subscriber.
class RelayChat {
 public:
  explicit RelayChat(ChatRules rules) : _rules(std::move(rules)) {}

  void On(RelayMember& from, Messages::Subscribe& request);
  void On(RelayMember& from, Messages::Unsubscribe& request);
  void On(RelayMember& from, Messages::ChatLine& line);
  void Remove(RelayMember& member);
  // From the city itself, to the channels of this name in all realms.
  void Announce(const std::string& channel, const std::string& text);

 private:
  // The realm, and a name in it.
  using Key = std::pair<std::string, std::string>;
  struct Channel {
    bool PublishSubscribers = false;
    std::int32_t MaxSubscribers = 0;
    std::vector<RelayMember*> Subscribers = {};
    std::deque<std::string> History = {};
  };

  Channel* FindSubscribed(const RelayMember& member, const std::string& name);
  void Leave(RelayMember& member, const std::string& name);
  static void SendHistory(RelayMember& member, const Channel& channel, std::int32_t count);
  static void Publish(Channel& channel, const Messages::ChatLine& line);
  static void TellSubscribers(const Channel& channel, const Messages::SubscriberChanged& change);

  ChatRules _rules;
  std::map<Key, Channel> _channels;
};

}  // namespace Zorvan
