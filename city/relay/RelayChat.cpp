/*
 * Keeps chat channels, passes each accepted line to their subscribers and replays recent lines to
 * newcomers. A channel is known by realm and name, comes into being with its first subscriber and
 * is gone with its last, history included. The channel's subscriber list and the member's set of
 * names mirror each other, so both must change together. Channels hold plain pointers to members,
 * so Remove has to run before a member is destroyed. Nothing here takes a lock; callers must see
 * to it that calls don't overlap.
 */
#include "city/relay/RelayChat.h"

#include <algorithm>
#include <chrono>
#include <iterator>

#include "app/realtime/chat/ChatPayload.h"
#include "app/realtime/chat/CommandCodes.h"
#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

namespace {

constexpr std::size_t MostChannelsOfMember = 16;
constexpr std::size_t HistoryLength = 50;
// A newcomer's allowance pays for it, and is needed for other things too.
constexpr std::size_t MostHistoryBytes = 64 * 1024;
// The city writes them all down every few seconds, and everybody waits for it.
constexpr std::size_t MostBytesOfAll = 2 << 20;

// Empty for one that an earlier version has written otherwise.
Messages::ChatLine Read(const RelayMemory::Line& line) {
  const auto message = Messages::DecodeAnswer(line.Packet);
  const auto* chatLine = message ? std::get_if<Messages::ChatLine>(&*message) : nullptr;
  return chatLine ? *chatLine : Messages::ChatLine();
}

}  // namespace

// Counting from the time, the numbers go on rising after a restart.
RelayChat::RelayChat(const ChatRules& rules)
    : _rules(rules),
      _lastNumber(std::chrono::system_clock::now().time_since_epoch() /
                  std::chrono::microseconds(1)) {}

void RelayChat::On(RelayMember& from, Messages::Subscribe& request) {
  RefuseUnless(request.Channel.size() <= RelayLimits::NameBytes);
  Messages::Subscribed answer{request.Channel};
  const bool isNew = !from.Channels.contains(request.Channel);
  // The others are told of it, and of the end.
  const std::size_t bytesForOthers = 2 * (request.Channel.size() + RelayLimits::BytesOfDatagram);
  // Joining pays at once for both notices, the coming and the leaving, so Leave never has to ask
  // for an allowance. A member with too many channels is refused before anything is taken from it.
  if (isNew && (from.Channels.size() >= MostChannelsOfMember ||
                !from.Account->ChatBytes.TryTake(bytesForOthers)))
    return from.Send(answer);
  const Key key{from.Admitted->Realm, request.Channel};
  Channel& channel =
      _channels.try_emplace(key, Channel{!CommandCodes::IsChannel(request.Channel)}).first->second;
  // Lines from before a restart wait in _former until somebody opens their channel. Extracting
  // them keeps Memory from listing them twice, and Remember applies the size limits to them again.
  if (auto former = _former.extract(key)) {
    for (RelayMemory::Line& line : former.mapped()) Remember(channel, std::move(line));
  }
  if (isNew) {
    TellSubscribers(channel, from, request.Channel, true);
    channel.Subscribers.push_back(&from);
    from.Channels.insert(request.Channel);
  }
  answer.IsAccepted = true;
  answer.PublishSubscribers = channel.PublishSubscribers;
  // Unlisted subscribers are left out for everybody else, but still find themselves in their own
  // answer.
  for (const RelayMember* subscriber : channel.Subscribers) {
    if (channel.PublishSubscribers && (!subscriber->IsUnlisted || subscriber == &from))
      answer.Subscribers.push_back(subscriber->Admitted->Who.UserId);
  }
  from.Send(answer);
  // The answer goes out before the old lines. Subscribing again to the same channel brings a fresh
  // answer, but no second replay.
  if (isNew) SendHistory(from, channel, request);
  if (isNew && from.IsMuted() && CommandCodes::IsChannel(request.Channel)) TellOfMute(from);
}

void RelayChat::On(RelayMember& from, Messages::Unsubscribe& request) {
  RefuseUnless(request.Channel.size() <= RelayLimits::NameBytes);
  Leave(from, request.Channel);
  from.Send(request);
}

// Gives back the order that the line contains, for the caller to carry out. A dropped line gives
// none, and its sender isn't told here. Somebody silenced can still use command channels.
std::optional<ChatRules::Order> RelayChat::On(RelayMember& from, Messages::ChatLine& line) {
  RefuseUnless(line.Text.size() <= RelayLimits::ChatBytes);
  Channel* channel = FindSubscribed(from, line.Channel);
  if (!channel || (from.IsSilenced() && !CommandCodes::IsChannel(line.Channel)))
    return std::nullopt;
  const Admission& sender = *from.Admitted;
  // A moderator clears a hall with one command for each visitor.
  if (!sender.MayModerate(line.Channel) && !from.Account->TryTakeLine(line.Text.size()))
    return std::nullopt;
  const std::optional<std::string> text = _rules.Review(sender, line);
  if (!text || IsAgainstGameMaster(*channel, sender, *text)) return std::nullopt;
  // Built anew from the admission and the reviewed text, so whatever sender the app put into its
  // message is ignored.
  const Messages::ChatLine published{line.Channel, sender.Who.UserId, *text};
  if (const auto result = ChatRules::SongResultIn(published)) {
    // A song result passes only if it equals the one confirmed for the account; with none
    // confirmed, the comparison fails as well. Resetting it afterwards lets it be shown just once.
    if (from.Account->SongResult != result) return std::nullopt;
    from.Account->SongResult.reset();
  }
  const std::optional<ChatRules::Order> order = ChatRules::OrderIn(sender, published);
  const bool isForRelay = order && order->What == ChatRules::Order::Kind::Find;
  if (!isForRelay) Publish(*channel, published, ChatRules::IsRemembered(sender, published));
  return order;
}

// An event's moderators look after its guests, and not after those who gave them their power.
bool RelayChat::IsAgainstGameMaster(const Channel& channel, const Admission& sender,
                                    const std::string& command) {
  // The first field is the command and the second its target, which may be a user or a character.
  // Only game masters subscribed to this very channel are found.
  const std::vector<std::string> fields = CommandCodes::FieldsOf(command);
  if (sender.IsGameMaster || channel.PublishSubscribers || fields.size() < 2) return false;
  const std::string &code = fields[0], &target = fields[1];
  return (CommandCodes::IsKick(code) || code == CommandCodes::Move ||
          code == CommandCodes::GmMove || code == CommandCodes::Mute) &&
         std::ranges::any_of(channel.Subscribers, [&](const RelayMember* one) {
           const Admission& admission = *one->Admitted;
           return admission.IsGameMaster &&
                  (target == admission.Who.UserId || target == admission.Who.CharacterId);
         });
}

// The name is copied because Leave erases the set's own element and goes on using the name.
void RelayChat::Remove(RelayMember& member) {
  while (!member.Channels.empty()) Leave(member, std::string(*member.Channels.begin()));
}

void RelayChat::List(RelayMember& member, bool isListed) {
  if (member.IsUnlisted == !isListed) return;
  // TellSubscribers is silent about unlisted members, so the flag must be off while the others are
  // told, even when the member is about to be hidden. The final value is set after the loop.
  member.IsUnlisted = false;
  for (const std::string& name : member.Channels) {
    TellSubscribers(*FindSubscribed(member, name), member, name, isListed);
  }
  member.IsUnlisted = !isListed;
}

// Withheld lines are included, unlike in SendHistory and Memory. Text that is no chat payload is
// given as it stands.
std::vector<std::string> RelayChat::LinesOf(const std::string& userId,
                                            const RelayMember& reader) const {
  std::vector<std::string> lines;
  for (const std::string& name : reader.Channels) {
    for (const RelayMemory::Line& kept : _channels.at({reader.Admitted->Realm, name}).History) {
      const Messages::ChatLine line = Read(kept);
      if (line.Sender != userId) continue;
      const std::optional<ChatPayload> payload = ChatPayload::Deserialize(line.Text);
      lines.push_back(payload ? payload->Message : line.Text);
    }
  }
  return lines;
}

// For a user u7 the order ends in ":u7:1" when muted and ":u7:0" when not. It goes to this member
// alone and is not remembered.
void RelayChat::TellOfMute(const RelayMember& member) {
  const std::string order = std::string(CommandCodes::Mute) + ":" + member.Admitted->Who.UserId +
                            (member.IsMuted() ? ":1" : ":0");
  for (const std::string& name : member.Channels) {
    if (CommandCodes::IsChannel(name))
      member.Send(Messages::ChatLine{.Channel = name, .Text = order});
  }
}

// Whoever mutes somebody may report them next, and the report needs the lines.
void RelayChat::WithholdLinesOf(const RelayMember& member) {
  for (const std::string& name : member.Channels) {
    Channel& channel = *FindSubscribed(member, name);
    for (const RelayMemory::Line& line : channel.History) {
      if (Read(line).Sender == member.Admitted->Who.UserId) channel.Withheld.insert(line.Number);
    }
  }
}

std::vector<RelayMemory::Channel> RelayChat::Memory() const {
  std::vector<RelayMemory::Channel> memory;
  // Channels that nobody has opened since the last restart are passed on too, or a second restart
  // would lose their lines.
  for (const auto& [key, lines] : _former) memory.push_back({key.first, key.second, lines});
  for (const auto& [key, channel] : _channels) {
    std::vector<RelayMemory::Line> lines;
    std::ranges::copy_if(channel.History, std::back_inserter(lines), [&](const auto& line) {
      return !channel.Withheld.contains(line.Number);
    });
    if (!lines.empty()) memory.push_back({key.first, key.second, std::move(lines)});
  }
  return memory;
}

void RelayChat::Restore(const std::vector<RelayMemory::Channel>& channels) {
  for (const RelayMemory::Channel& one : channels) _former[{one.Realm, one.Name}] = one.Lines;
}

// Reaches the channel of this name in every realm where it has subscribers. Newcomers don't get
// the text later.
void RelayChat::Announce(const std::string& name, const std::string& text) {
  for (auto& [key, channel] : _channels) {
    if (key.second == name) Publish(channel, {.Channel = name, .Text = text}, false);
  }
}

RelayChat::Channel* RelayChat::FindSubscribed(const RelayMember& member, const std::string& name) {
  // The lookup with at() relies on a channel staying in the map as long as any member has its
  // name.
  return member.Channels.contains(name) ? &_channels.at({member.Admitted->Realm, name}) : nullptr;
}

void RelayChat::Leave(RelayMember& member, const std::string& name) {
  Channel* channel = FindSubscribed(member, name);
  if (!channel) return;
  member.Channels.erase(name);
  std::erase(channel->Subscribers, &member);
  TellSubscribers(*channel, member, name, false);
  if (!channel->Subscribers.empty()) return;
  // Must come before the erase: it takes the channel's bytes off the common total, which would
  // otherwise stay too high and cost other channels their history.
  Forget(*channel);
  _channels.erase({member.Admitted->Realm, name});
}

void RelayChat::SendHistory(RelayMember& member, const Channel& channel,
                            const Messages::Subscribe& request) {
  const std::size_t size = channel.History.size();
  // A negative number asks for everything. With 50 lines kept and 10 wanted, the first 40 are
  // skipped.
  const std::size_t wanted =
      request.History < 0 ? size : std::min<std::size_t>(request.History, size);
  for (const auto& [number, packet] : channel.History | std::views::drop(size - wanted)) {
    if (number <= request.After || channel.Withheld.contains(number)) continue;
    // Stops at the first line that the allowance can't pay for, so no later line arrives with a
    // gap before it.
    if (!member.Account->ReliableBytes.TryTake(packet.size())) return;
    member.Link->Send(packet, Delivery::Reliable);
  }
}

void RelayChat::Publish(Channel& channel, Messages::ChatLine line, bool isRemembered) {
  // The number must be set before encoding, because the history replays these same bytes and
  // SendHistory compares the number with what the newcomer already has.
  line.Number = ++_lastNumber;
  const auto packet = std::make_shared<const std::string>(Messages::EncodeAnswer(line));
  for (const RelayMember* subscriber : channel.Subscribers) {
    subscriber->Link->Share(packet, Delivery::Reliable);
  }
  if (isRemembered) Remember(channel, {line.Number, *packet});
}

void RelayChat::Remember(Channel& channel, RelayMemory::Line line) {
  const auto count = [&](std::size_t bytes) {
    channel.HistoryBytes += bytes;
    _historyBytes += bytes;
  };
  // Counted before the move, which may leave the packet empty.
  count(line.Packet.size());
  channel.History.push_back(std::move(line));
  while (channel.History.size() > HistoryLength || channel.HistoryBytes > MostHistoryBytes) {
    // The negated size wraps around as an unsigned number, so adding it subtracts.
    count(-channel.History.front().Packet.size());
    channel.Withheld.erase(channel.History.front().Number);
    channel.History.pop_front();
  }
  // Anybody can fill places of their own. Where fewest people are, fewest miss it.
  while (_historyBytes > MostBytesOfAll) {
    // Channels with history come first, then those with the fewest subscribers, then the largest
    // history, as the negated size wraps: of 100 and 300 bytes, 300 goes first. Each round empties
    // one channel, so the loop ends.
    Forget(std::ranges::min_element(_channels, {}, [](const auto& entry) {
             const Channel& one = entry.second;
             return std::tuple(one.History.empty(), one.Subscribers.size(), -one.HistoryBytes);
           })->second);
  }
}

void RelayChat::Forget(Channel& channel) {
  _historyBytes -= std::exchange(channel.HistoryBytes, 0);
  channel.History.clear();
  channel.Withheld.clear();
}

void RelayChat::TellSubscribers(const Channel& channel, const RelayMember& concerned,
                                const std::string& name, bool isSubscribed) {
  if (!channel.PublishSubscribers || concerned.IsUnlisted) return;
  const std::string& user = concerned.Admitted->Who.UserId;
  // One user can be there twice, while a lost connection lingers.
  const bool isThere = std::ranges::any_of(channel.Subscribers, [&](const RelayMember* other) {
    return other != &concerned && !other->IsUnlisted && other->Admitted->Who.UserId == user;
  });
  // If a user reconnects before the old connection is removed, the others hear neither of the
  // second coming nor of the first leaving.
  if (isThere) return;
  for (const RelayMember* subscriber : channel.Subscribers) {
    if (subscriber->Admitted->Who.UserId != user)
      subscriber->Send(Messages::SubscriberChanged{name, user, isSubscribed});
  }
}

}  // namespace Zorvan
