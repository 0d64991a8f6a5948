#include "city/relay/RelayChat.h"

#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

namespace {

constexpr std::size_t MostChannelsOfMember = 16;
constexpr std::size_t HistoryLength = 50;

}  // namespace

void RelayChat::On(RelayMember& from, Messages::Subscribe& request) {
  RefuseUnless(request.Channel.size() <= RelayLimits::NameBytes);
  Messages::Subscribed answer{request.Channel};
  const bool isNew = !from.Channels.contains(request.Channel);
  if (isNew && from.Channels.size() >= MostChannelsOfMember) return from.Send(answer);
  Channel& channel = _channels
                         .try_emplace({from.Admitted->Realm, request.Channel},
                                      Channel{request.PublishSubscribers, request.MaxSubscribers})
                         .first->second;
  if (isNew) {
    const bool isFull =
        channel.MaxSubscribers > 0 && std::ssize(channel.Subscribers) >= channel.MaxSubscribers;
    if (isFull) return from.Send(answer);
    TellSubscribers(channel, {request.Channel, from.Admitted->UserId, true});
    channel.Subscribers.push_back(&from);
    from.Channels.insert(request.Channel);
  }
  answer.IsAccepted = true;
  answer.PublishSubscribers = channel.PublishSubscribers;
  for (const RelayMember* subscriber : channel.Subscribers) {
    if (channel.PublishSubscribers) answer.Subscribers.push_back(subscriber->Admitted->UserId);
  }
  from.Send(answer);
  if (isNew) SendHistory(from, channel, request.History);
}

void RelayChat::On(RelayMember& from, Messages::Unsubscribe& request) {
  RefuseUnless(request.Channel.size() <= RelayLimits::NameBytes);
  Leave(from, request.Channel);
  from.Send(request);
}

void RelayChat::On(RelayMember& from, Messages::ChatLine& line) {
  RefuseUnless(line.Text.size() <= RelayLimits::ChatBytes);
  Channel* channel = FindSubscribed(from, line.Channel);
  if (!channel) return;
  // A moderator clears a hall with one command for each visitor.
  if (!ChatRules::MayModerate(*from.Admitted, line.Channel) && !from.ChatLines.TryTake(1)) return;
  if (const auto text = _rules.Review(*from.Admitted, line)) {
    Publish(*channel, {line.Channel, from.Admitted->UserId, *text});
  }
}

void RelayChat::Remove(RelayMember& member) {
  while (!member.Channels.empty()) Leave(member, std::string(*member.Channels.begin()));
}

void RelayChat::Announce(const std::string& name, const std::string& text) {
  for (auto& [key, channel] : _channels) {
    if (key.second == name) Publish(channel, {.Channel = name, .Text = text});
  }
}

RelayChat::Channel* RelayChat::FindSubscribed(const RelayMember& member, const std::string& name) {
  return member.Channels.contains(name) ? &_channels.at({member.Admitted->Realm, name}) : nullptr;
}

void RelayChat::Leave(RelayMember& member, const std::string& name) {
  Channel* channel = FindSubscribed(member, name);
  if (!channel) return;
  member.Channels.erase(name);
  std::erase(channel->Subscribers, &member);
  TellSubscribers(*channel, {name, member.Admitted->UserId, false});
  if (channel->Subscribers.empty()) _channels.erase({member.Admitted->Realm, name});
}

void RelayChat::SendHistory(RelayMember& member, const Channel& channel, std::int32_t count) {
  const std::size_t size = channel.History.size();
  const std::size_t wanted = count < 0 ? size : std::min<std::size_t>(count, size);
  for (const std::string& packet : channel.History | std::views::drop(size - wanted)) {
    if (!member.ReliableBytes.TryTake(packet.size())) return;
    member.Link->Send(packet, Delivery::Reliable);
  }
}

void RelayChat::Publish(Channel& channel, const Messages::ChatLine& line) {
  std::string packet = Messages::EncodeAnswer(line);
  for (const RelayMember* subscriber : channel.Subscribers) {
    subscriber->Link->Send(packet, Delivery::Reliable);
  }
  if (!ChatRules::IsRemembered(line)) return;
  if (channel.History.size() == HistoryLength) channel.History.pop_front();
  channel.History.push_back(std::move(packet));
}

void RelayChat::TellSubscribers(const Channel& channel, const Messages::SubscriberChanged& change) {
  if (!channel.PublishSubscribers) return;
  // One user can be there twice, while a lost connection lingers.
  const bool isThere = std::ranges::any_of(channel.Subscribers, [&](const RelayMember* other) {
    return other->Admitted->UserId == change.UserId;
  });
  if (isThere) return;
  for (const RelayMember* subscriber : channel.Subscribers) subscriber->Send(change);
}

}  // namespace Zorvan
