#pragma once

#include <cstdint>
#include <deque>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "city/relay/ChatRules.h"
#include "city/relay/RelayMember.h"
#include "city/relay/RelayMemory.h"

namespace Zorvan {

// The text channels of the relay. A channel and its history last as long as it has a subscriber, and
// over a restart until those are back.
class RelayChat {
 public:
  explicit RelayChat(const ChatRules& rules);

  void On(RelayMember& from, Messages::Subscribe& request);
  void On(RelayMember& from, Messages::Unsubscribe& request);
  // Tells the order that was in it, if it was one.
  std::optional<ChatRules::Order> On(RelayMember& from, Messages::ChatLine& line);
  void Remove(RelayMember& member);
  // Whether the channels tell of this member.
  void List(RelayMember& member, bool isListed);
  // What a user wrote where this reader is, also if newcomers don't read it any more.
  std::vector<std::string> LinesOf(const std::string& userId, const RelayMember& reader) const;
  // Whether they are muted. An honest app would otherwise show a microphone that nobody hears.
  static void TellOfMute(const RelayMember& member);
  // Whoever comes later reads nothing of this member's here.
  void WithholdLinesOf(const RelayMember& member);
  std::vector<RelayMemory::Channel> Memory() const;
  void Restore(const std::vector<RelayMemory::Channel>& channels);
  // Whoever has not come back by now finds an empty channel.
  void ForgetFormer() { _former.clear(); }
  // From the city itself, to the channels of this name in all realms.
  void Announce(const std::string& channel, const std::string& text);

 private:
  // The realm, and a name in it.
  using Key = std::pair<std::string, std::string>;
  struct Channel {
    // The moderators' command channels tell nobody who is there.
    bool PublishSubscribers = false;
    std::vector<RelayMember*> Subscribers = {};
    std::deque<RelayMemory::Line> History = {};
    std::size_t HistoryBytes = 0;
    // The numbers of lines in it that newcomers don't get.
    std::set<std::uint64_t> Withheld = {};
  };

  Channel* FindSubscribed(const RelayMember& member, const std::string& name);
  void Leave(RelayMember& member, const std::string& name);
  static void SendHistory(RelayMember& member, const Channel& channel,
                          const Messages::Subscribe& request);
  static bool IsAgainstGameMaster(const Channel& channel, const Admission& sender,
                                  const std::string& command);
  void Publish(Channel& channel, Messages::ChatLine line, bool isRemembered);
  void Remember(Channel& channel, RelayMemory::Line line);
  void Forget(Channel& channel);
  static void TellSubscribers(const Channel& channel, const RelayMember& concerned,
                              const std::string& name, bool isSubscribed);

  const ChatRules& _rules;
  std::map<Key, Channel> _channels;
  // From before the restart, until somebody subscribes.
  std::map<Key, std::vector<RelayMemory::Line>> _former;
  std::uint64_t _lastNumber;
  // Of all histories.
  std::size_t _historyBytes = 0;
};

}  // namespace Zorvan
