#include "city/relay/Relay.h"

#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

namespace {

// A session and its chat, in a few windows, and what lingers of lost ones.
constexpr int MostConnectionsOfUser = 12;
constexpr double SecondsToShowTicket = 10;
// A first message is a ticket and a few names.
constexpr std::size_t MostBytesOfStranger = 4096;
// What a packet costs to pass on, however small it is.
constexpr std::size_t BytesOfDatagram = 100;

}  // namespace

class Relay::Listener : public ILinkListener {
 public:
  Listener(std::shared_ptr<Relay> relay, std::shared_ptr<RelayMember> member)
      : _relay(std::move(relay)), _member(std::move(member)) {}

  void OnPacket(std::string_view packet) override {
    const std::lock_guard lock(_relay->_mutex);
    if (!_member->IsGone) _relay->Receive(*_member, packet);
  }
  void OnClosed() override {
    const std::lock_guard lock(_relay->_mutex);
    _relay->Drop(*_member);
  }

 private:
  std::shared_ptr<Relay> _relay;
  std::shared_ptr<RelayMember> _member;
};

std::string Relay::IssueTicket(Admission admission) {
  const std::lock_guard lock(_mutex);
  return _tickets.Issue(std::move(admission), _now);
}

void Relay::Announce(const std::string& channel, const std::string& text) {
  const std::lock_guard lock(_mutex);
  _chat.Announce(channel, text);
}

void Relay::DropAll() {
  const std::lock_guard lock(_mutex);
  for (const auto& member : _members) member->Link->Close();
  for (const auto& member : std::vector(_members)) Drop(*member);
}

int Relay::PlayersInRoom(std::string_view roomId) const {
  const std::lock_guard lock(_mutex);
  return _lobbies.PlayersInRoom(roomId);
}

std::size_t Relay::ConnectionCount() const {
  const std::lock_guard lock(_mutex);
  return _members.size();
}

std::shared_ptr<ILinkListener> Relay::Accept(std::shared_ptr<RelayLink> link) {
  const std::lock_guard lock(_mutex);
  _members.push_back(std::make_shared<RelayMember>(std::move(link), _now));
  return std::make_shared<Listener>(shared_from_this(), _members.back());
}

void Relay::Advance(double seconds) {
  const std::lock_guard lock(_mutex);
  _now += seconds;
  // Steps that add up to a tick may fall a hair short of it.
  if (_now + 1e-6 < _nextTick) return;
  _nextTick = std::max(_nextTick + RelayLimits::TickSeconds, _now);
  for (const auto& member : _members) member->Refill(_now - _lastTick);
  _lastTick = _now;
  _lobbies.Tick();
  DropStrangers();
}

void Relay::Receive(RelayMember& member, std::string_view packet) {
  try {
    RefuseUnless(packet.size() <=
                 (member.Admitted ? RelayLimits::PacketBytes : MostBytesOfStranger));
    std::optional<Messages::ToRelay> message = Messages::Decode(packet);
    RefuseUnless(message.has_value());
    if (IsWithinRate(member, *message, packet.size())) Dispatch(member, *message);
  } catch (const RelayRefusal& refusal) {
    member.Send(Messages::Refused{refusal.Reason});
    Drop(member);
  } catch (const std::exception&) {
    Drop(member);
  }
}

bool Relay::IsWithinRate(RelayMember& member, const Messages::ToRelay& message, std::size_t bytes) {
  if (std::holds_alternative<Messages::Poses>(message) ||
      std::holds_alternative<Messages::VoiceFrame>(message)) {
    RefuseUnless(bytes <= RelayLimits::UnreliableBytes);
    return member.UnreliableBytes.TryTake(bytes + BytesOfDatagram);
  }
  if (member.ReliablePackets.TryTake(1) && member.ReliableBytes.TryTake(bytes)) return true;
  throw RelayRefusal(SessionShutdownReason::DisconnectedByPluginLogic);
}

void Relay::Dispatch(RelayMember& member, Messages::ToRelay& message) {
  std::visit(
      [&](auto& content) {
        if constexpr (requires { this->On(member, content); }) {
          On(member, content);
        } else if constexpr (requires { _chat.On(member, content); }) {
          RefuseUnless(member.Admitted && member.Admitted->Service == RelayService::Chat);
          _chat.On(member, content);
        } else {
          RefuseUnless(member.Session);
          member.Session->On(member, content);
        }
      },
      message);
}

void Relay::Admit(RelayMember& member, const std::string& ticket, RelayService service) {
  Admission admission = _tickets.Redeem(ticket, service, _now);
  // Only from a lobby does a connection go on with another ticket.
  RefuseUnless(!member.Admitted || (member.Lobby && service == RelayService::Session));
  const auto others = std::ranges::count_if(_members, [&](const auto& other) {
    return other.get() != &member && other->Admitted && other->Admitted->UserId == admission.UserId;
  });
  if (others >= MostConnectionsOfUser) throw RelayRefusal(SessionShutdownReason::MaxCcuReached);
  member.Admitted = std::move(admission);
}

void Relay::Drop(RelayMember& member) {
  if (std::exchange(member.IsGone, true)) return;
  member.Link->Close();
  _lobbies.Remove(member);
  _chat.Remove(member);
  std::erase_if(_members, [&](const auto& other) { return other.get() == &member; });
}

void Relay::DropStrangers() {
  std::vector<std::shared_ptr<RelayMember>> strangers;
  for (const auto& member : _members) {
    if (!member->Admitted && _now - member->ConnectedAt > SecondsToShowTicket) {
      strangers.push_back(member);
    }
  }
  for (const auto& stranger : strangers) Drop(*stranger);
}

void Relay::On(RelayMember& member, Messages::EnterLobby& request) {
  Admit(member, request.Ticket, RelayService::Session);
  _lobbies.Enter(member, request.Lobby);
}

void Relay::On(RelayMember& member, Messages::JoinSession& request) {
  Admit(member, request.Ticket, RelayService::Session);
  _lobbies.Join(member, request);
}

void Relay::On(RelayMember& member, Messages::JoinVoice& request) {
  RefuseUnless(member.Session);
  if (!request.Ticket.empty() &&
      _tickets.Redeem(request.Ticket, RelayService::Voice, _now).UserId !=
          member.Admitted->UserId) {
    throw RelayRefusal(SessionShutdownReason::InvalidAuthentication);
  }
  member.Session->JoinVoice(member);
}

void Relay::On(RelayMember& member, Messages::ConnectChat& request) {
  Admit(member, request.Ticket, RelayService::Chat);
  member.Send(Messages::ChatConnected{});
}

}  // namespace Zorvan
