#include "engine/realtime/transport/UdpEndpoint.h"

#include <enet/enet.h>
#include <enet/time.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <time.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <future>
#include <mutex>
#include <span>
#include <unordered_map>

#include "engine/core/WhoMakesRoom.h"
#include "engine/realtime/protocol/RelayLimits.h"
#include "engine/realtime/transport/DatagramFilter.h"
#include "engine/realtime/transport/Outbox.h"
#include "engine/realtime/transport/SendingTurns.h"
#include "engine/text/Terminal.h"

namespace Zorvan {

namespace {

using SteadyClock = std::chrono::steady_clock;
using namespace std::chrono_literals;

constexpr std::size_t AppPeers = 16;
constexpr std::size_t RelayPeers = IRelayHost::MostConnections + KnockFilter::MostUnanswered + 256;
// For newcomers: so many places stay free of those who never confirm the end.
constexpr int FreePeers = 64;
// One for each kind of delivery.
constexpr std::size_t ChannelCount = 2;
// A peer that acknowledges too slowly must not fill the memory.
constexpr std::size_t MostBacklog = 8 << 20;
constexpr std::size_t MostBacklogOfAll = 128 << 20;
constexpr double ShareOfOneCheck = 0.01;
constexpr std::size_t MostOfOneRound = 512 << 10;
// A crowd answers all at once, and what finds no room is lost, whoever has sent it.
constexpr int ReceiveBuffer = 32 << 20;
// Whoever has so much to fetch is not told why the connection ends.
constexpr std::size_t MostFarewell = 1 << 20;
constexpr auto SilenceMilliseconds = static_cast<enet_uint32>(RelayLimits::SilenceSeconds * 1000);
// For ENet only an answer is a sign of life. On a bad line those to one packet may all get lost for
// a while.
constexpr enet_uint32 UnansweredMilliseconds = 3 * SilenceMilliseconds;
// The relay gathers for so long, so that voices and poses share their datagrams.
constexpr auto RelayRound = 5ms;
// Others wait while the relay does nothing but read.
constexpr auto LongestReading = 20ms;
constexpr auto CheckInterval = 50ms;
// What is lost is sent again by then.
constexpr enet_uint32 LongestWait = 2000;
constexpr int IdleMilliseconds = 10;
constexpr enet_uint32 MostDrift = 100;
constexpr auto Farewell = 300ms;

class UdpLink;

struct Order {
  enum class Kind { Connect, Send, Close };

  Kind What;
  std::shared_ptr<UdpLink> Link;
  // The packet, or the name of the host.
  SharedPacket Bytes = {};
  Delivery How = Delivery::Reliable;
  int Port = 0;
  std::uint32_t Knock = 0;
  std::shared_ptr<ILinkListener> Listener = {};
};

// What other threads ask of the endpoint's own.
class Orders {
 public:
  ~Orders() { close(_bell); }

  void Add(Order order) {
    const std::lock_guard lock(_mutex);
    if (_isClosed) return;
    if (_orders.empty()) Ring();
    _orders.push_back(std::move(order));
  }
  std::vector<Order> Take(bool isLast) {
    const std::lock_guard lock(_mutex);
    eventfd_t rings = 0;
    eventfd_read(_bell, &rings);
    _isClosed = isLast;
    return std::exchange(_orders, {});
  }
  void Ring() { eventfd_write(_bell, 1); }
  int Bell() const { return _bell; }

 private:
  const int _bell = eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC);
  std::mutex _mutex;
  std::vector<Order> _orders;
  bool _isClosed = false;
};

class UdpLink : public RelayLink, public std::enable_shared_from_this<UdpLink> {
 public:
  explicit UdpLink(std::shared_ptr<Orders> orders, std::string from = {})
      : From(std::move(from)), _orders(std::move(orders)) {}

  void Send(std::string packet, Delivery delivery) override {
    Share(std::make_shared<const std::string>(std::move(packet)), delivery);
  }
  void Share(const SharedPacket& packet, Delivery delivery) override {
    _orders->Add({Order::Kind::Send, shared_from_this(), packet, delivery});
  }
  void Close() override { _orders->Add({Order::Kind::Close, shared_from_this()}); }
  double RoundTrip() const override { return RoundTripMilliseconds / 1000.0; }
  std::string Address() const override { return From; }

  std::atomic<std::uint32_t> RoundTripMilliseconds = 0;
  const std::string From;
  // Only for the endpoint's thread.
  ENetPeer* Peer = nullptr;

 private:
  std::shared_ptr<Orders> _orders;
};

// Nobody stands above the endpoint's thread: what a listener throws would end the program, and with
// it all other connections.
template <class F>
void Attempt(F work) {
  try {
    work();
  } catch (const std::exception& error) {
    Terminal::Tell(std::string("A connection failed: ") + error.what());
  }
}

std::string NameOf(const ENetAddress& address) {
  char name[INET_ADDRSTRLEN] = "";
  enet_address_get_host_ip(&address, name, sizeof name);
  return name;
}

std::string Refusal(const ENetAddress* address) {
  if (!address) return "No UDP port can be opened";
  return "UDP port " + std::to_string(address->port) + " can't be opened; --port chooses another";
}

}  // namespace

class UdpEndpoint::Worker {
 public:
  Worker(std::shared_ptr<IRelayHost> relay, const ENetAddress* address) : _relay(std::move(relay)) {
    enet_initialize();
    _host = enet_host_create(address, _relay ? RelayPeers : AppPeers, ChannelCount, 0, 0);
    if (!_host) throw std::runtime_error(Refusal(address));
    _host->maximumPacketSize = RelayLimits::PacketBytes;
    if (!_relay) return;
    _host->maximumWaitingData = 2 * RelayLimits::PacketBytes;
    // Where it may not force the system, it gets as much as net.core.rmem_max allows.
    if (setsockopt(_host->socket, SOL_SOCKET, SO_RCVBUFFORCE, &ReceiveBuffer, sizeof ReceiveBuffer) != 0)
      enet_socket_set_option(_host->socket, ENET_SOCKOPT_RCVBUF, ReceiveBuffer);
    enet_socket_set_option(_host->socket, ENET_SOCKOPT_SNDBUF, 4 << 20);
    Port = _host->address.port;
  }
  ~Worker() { enet_host_destroy(_host); }

  void Run() {
    _filter.emplace(*_host, _relay.get());
    auto last = SteadyClock::now();
    while (!IsEnding) {
      Wait();
      KeepTime();
      const auto now = SteadyClock::now();
      Receive();
      const double passed = std::chrono::duration<double>(now - last).count();
      if (_relay) Attempt([&] { _relay->Advance(passed); });
      last = now;
      Obey(Inbox->Take(false));
      SendOn();
      enet_host_flush(_host);
      if (now >= _nextCheck) CheckPeers(now);
      if (_relay) std::this_thread::sleep_until(now + RelayRound);
    }
    SayGoodbye();
    _filter.reset();
  }

  const std::shared_ptr<Orders> Inbox = std::make_shared<Orders>();
  std::atomic<bool> IsEnding = false;
  int Port = 0;

 private:
  struct Connection {
    std::shared_ptr<UdpLink> Link;
    std::shared_ptr<ILinkListener> Listener;
    bool IsMade = false;
    // Since when it is being made or closed.
    std::optional<enet_uint32> WaitsSince = {};
    bool IsClosing = false;
    std::unique_ptr<Outbox> Out = std::make_unique<Outbox>();
    // Bytes that wait to arrive there, or here for what they belong to; and how many did lately.
    std::size_t Backlog = 0;
    double UsualBacklog = 0;
  };

  static enet_uint32 AddressOf(const std::pair<ENetPeer* const, Connection>& entry) {
    return entry.first->address.host;
  }

  void Wait() {
    pollfd waits[] = {{_host->socket, POLLIN, 0}, {Inbox->Bell(), POLLIN, 0}};
    poll(waits, 2, _relay || !_connections.empty() ? IdleMilliseconds : -1);
  }

  // ENet goes by the time of day; whoever sets that would end every connection.
  static void KeepTime() {
    timespec sinceStart{};
    clock_gettime(CLOCK_BOOTTIME, &sinceStart);
    const auto now = static_cast<enet_uint32>(sinceStart.tv_sec * 1000 +  //
                                              sinceStart.tv_nsec / 1'000'000);
    if (ENET_TIME_DIFFERENCE(now, enet_time_get()) > MostDrift) enet_time_set(now);
  }

  // ENet reads no more than a few hundred datagrams at once, and a flood must not hide the others.
  void Receive() {
    const auto end = SteadyClock::now() + LongestReading;
    enet_uint32 before = 0;
    do {
      before = _host->totalReceivedPackets;
      _filter->Pause();
      ENetEvent event;
      if (enet_host_service(_host, &event, 0) > 0) On(event);
      while (enet_host_check_events(_host, &event) > 0) On(event);
    } while (_host->totalReceivedPackets != before && SteadyClock::now() < end);
  }

  void On(const ENetEvent& event) {
    _filter->BeginWork(*event.peer);
    Handle(event);
    _filter->EndWork();
  }

  void Handle(const ENetEvent& event) {
    if (event.type == ENET_EVENT_TYPE_CONNECT) OnConnected(event.peer);
    if (event.type == ENET_EVENT_TYPE_DISCONNECT) Forget(event.peer);
    if (event.type != ENET_EVENT_TYPE_RECEIVE) return;
    if (const auto found = _connections.find(event.peer); found != _connections.end()) {
      const std::string_view packet(reinterpret_cast<const char*>(event.packet->data),
                                    event.packet->dataLength);
      Attempt([&] { found->second.Listener->OnPacket(packet); });
    }
    enet_packet_destroy(event.packet);
  }

  void OnConnected(ENetPeer* peer) {
    if (!_connections.contains(peer)) {
      if (!_relay || IsEnding) return enet_peer_disconnect_now(peer, 0);
      const auto link = std::make_shared<UdpLink>(Inbox, NameOf(peer->address));
      link->Peer = peer;
      _connections[peer] = {link, _relay->Accept(link)};
    }
    enet_peer_timeout(peer, 0, UnansweredMilliseconds, UnansweredMilliseconds);
    // Left alone, ENet answers a wavering round trip by dropping unreliable packets: speech.
    enet_peer_throttle_configure(peer, ENET_PEER_PACKET_THROTTLE_INTERVAL,
                                 ENET_PEER_PACKET_THROTTLE_SCALE, 0);
    Connection& connection = _connections[peer];
    connection.IsMade = true;
    connection.WaitsSince.reset();
    connection.Out->Send(*peer);
  }

  void Obey(std::vector<Order> orders) {
    for (Order& order : orders) {
      ENetPeer* peer = order.Link->Peer;
      if (order.What == Order::Kind::Connect) {
        Connect(order);
      } else if (peer && order.What == Order::Kind::Close) {
        Close(peer);
      } else if (peer) {
        Send(peer, std::move(order));
      }
    }
  }

  // Whoever owns a name may keep back its address, which the end doesn't wait for.
  std::optional<ENetAddress> Find(const std::string& host) const {
    std::packaged_task search([host]() -> std::optional<ENetAddress> {
      ENetAddress address{};
      if (enet_address_set_host(&address, host.c_str()) != 0) return std::nullopt;
      return address;
    });
    std::future<std::optional<ENetAddress>> found = search.get_future();
    std::thread(std::move(search)).detach();
    while (found.wait_for(10ms) != std::future_status::ready) {
      if (IsEnding) return std::nullopt;
    }
    return found.get();
  }

  void Connect(const Order& order) {
    std::optional<ENetAddress> address = Find(*order.Bytes);
    if (address) address->port = static_cast<enet_uint16>(order.Port);
    ENetPeer* peer =
        address ? enet_host_connect(_host, &*address, ChannelCount, order.Knock) : nullptr;
    if (!peer) return order.Listener->OnClosed();
    Forget(peer);
    order.Link->Peer = peer;
    _connections[peer] = {order.Link, order.Listener, false, enet_time_get()};
  }

  void Send(ENetPeer* peer, Order order) {
    const Connection& connection = _connections[peer];
    if (connection.IsClosing) return;
    if (connection.IsMade && order.How == Delivery::Unreliable)
      return connection.Out->Send(*peer, order.Bytes, order.How);
    connection.Out->Add(std::move(order.Bytes), order.How);
  }

  // One long message to a thousand peers is many megabytes, and nobody else shall wait while they
  // go out.
  void SendOn() {
    for (auto& [peer, connection] : _connections) {
      if (!connection.IsMade) continue;
      _turns.Add(*peer, *connection.Out);
      if (connection.IsClosing && connection.Out->IsEmpty()) enet_peer_disconnect_later(peer, 0);
    }
    _turns.Send(MostOfOneRound);
  }

  void Close(ENetPeer* peer) {
    Connection& connection = _connections[peer];
    if (!connection.IsMade || connection.Out->Bytes() > MostFarewell) return Drop(peer);
    if (!std::exchange(connection.IsClosing, true)) connection.WaitsSince = enet_time_get();
  }

  // ENet's own timeouts are looked at only when a resend is due, which can be much later.
  void CheckPeers(SteadyClock::time_point now) {
    _nextCheck = now + CheckInterval;
    std::vector<ENetPeer*> dead;
    for (const auto& [peer, connection] : _connections) {
      // ENet starts from a guess of half a second.
      if (peer->lastReceiveTime != 0) connection.Link->RoundTripMilliseconds = peer->roundTripTime;
      KeepResendsEarly(*peer);
      const enet_uint32 since = connection.WaitsSince.value_or(_filter->HeardAt(*peer));
      const bool isSilent = ENET_TIME_DIFFERENCE(enet_time_get(), since) > SilenceMilliseconds;
      if (isSilent || peer->state == ENET_PEER_STATE_DISCONNECTED ||
          connection.Out->Bytes() > MostBacklog) {
        dead.push_back(peer);
      }
    }
    _lastCheck = enet_time_get();
    Drop(dead);
    if (!_relay) return;
    BoundBacklog();
    FreePlaces();
  }

  // Newcomers have much to fetch, and most of them do. Whoever lets most wait, and did before,
  // goes, from the address that has most of them.
  void BoundBacklog() {
    std::size_t sum = 0;
    for (auto& [peer, connection] : _connections) {
      connection.Backlog = connection.Out->Bytes() + BytesFrom(*peer);
      connection.UsualBacklog += (connection.Backlog - connection.UsualBacklog) * ShareOfOneCheck;
      sum += connection.Backlog;
    }
    const auto sizeOf = [](const auto& entry) {
      return std::min(entry.second.Backlog, static_cast<std::size_t>(entry.second.UsualBacklog));
    };
    std::vector<ENetPeer*> slow;
    while (sum > MostBacklogOfAll) {
      const auto slowest = LargestOfGreediest(_connections, AddressOf, sizeOf);
      sum -= std::exchange(slowest->second.Backlog, 0);
      slow.push_back(slowest->first);
    }
    Drop(slow);
  }

  // A newcomer's line is full for a moment, and answers come late. What gets lost then would be
  // sent again only after both ends have given up.
  void KeepResendsEarly(ENetPeer& peer) {
    const auto end = enet_list_end(&peer.sentReliableCommands);
    for (auto one = enet_list_previous(end); one != end; one = enet_list_previous(one)) {
      auto& command = *reinterpret_cast<ENetOutgoingCommand*>(one);
      if (ENET_TIME_LESS(command.sentTime, _lastCheck)) break;
      if (command.sendAttempts > 1 || command.roundTripTimeout <= LongestWait) continue;
      command.roundTripTimeout = LongestWait;
      const enet_uint32 next = command.sentTime + LongestWait;
      if (ENET_TIME_LESS(next, peer.nextTimeout)) peer.nextTimeout = next;
    }
  }

  // What has arrived and waits for something before it.
  static std::size_t BytesFrom(const ENetPeer& peer) {
    std::size_t packets = 0;
    for (ENetChannel& channel : std::span(peer.channels, peer.channelCount))
      packets += enet_list_size(&channel.incomingReliableCommands);
    return peer.totalWaitingData + packets * Outbox::BytesOfPacket;
  }

  // Somebody may come again and again and never confirm the end.
  void FreePlaces() {
    const std::span peers(_host->peers, _host->peerCount);
    auto free = std::ranges::count(peers, ENET_PEER_STATE_DISCONNECTED, &ENetPeer::state);
    const auto isClosing = [](const auto& entry) { return std::size_t{entry.second.IsClosing}; };
    for (; free < FreePeers; ++free) {
      const auto leaver = LargestOfGreediest(_connections, AddressOf, isClosing);
      if (leaver == _connections.end() || !isClosing(*leaver)) return;
      Drop(leaver->first);
    }
  }

  void Drop(ENetPeer* peer) { Drop(std::vector{peer}); }

  // ENet would go through all peers again to tell each of them.
  void Drop(const std::vector<ENetPeer*>& peers) {
    if (peers.empty()) return;
    for (ENetPeer* peer : peers) enet_peer_disconnect(peer, 0);
    enet_host_flush(_host);
    for (ENetPeer* peer : peers) {
      enet_peer_reset(peer);
      Forget(peer);
    }
  }

  void Forget(ENetPeer* peer) {
    const auto entry = _connections.extract(peer);
    if (!entry) return;
    entry.mapped().Link->Peer = nullptr;
    Attempt([&] { entry.mapped().Listener->OnClosed(); });
  }

  void SayGoodbye() {
    Obey(Inbox->Take(true));
    std::vector<ENetPeer*> peers;
    for (const auto& [peer, connection] : _connections) peers.push_back(peer);
    for (ENetPeer* peer : peers) Close(peer);
    const auto end = SteadyClock::now() + Farewell;
    while (!_connections.empty() && SteadyClock::now() < end) {
      SendOn();
      Receive();
      std::this_thread::sleep_for(1ms);
    }
    while (!_connections.empty()) Drop(_connections.begin()->first);
  }

  std::shared_ptr<IRelayHost> _relay;
  ENetHost* _host = nullptr;
  std::optional<DatagramFilter> _filter;
  std::unordered_map<ENetPeer*, Connection> _connections;
  SteadyClock::time_point _nextCheck;
  enet_uint32 _lastCheck = 0;
  SendingTurns _turns;
};

UdpEndpoint::UdpEndpoint(std::string everyHostAt)
    : _everyHostAt(std::move(everyHostAt)),
      _worker(std::make_unique<Worker>(nullptr, nullptr)),
      _thread([this] { _worker->Run(); }) {}

UdpEndpoint::UdpEndpoint(std::shared_ptr<IRelayHost> host, const std::string& address, int port) {
  ENetAddress place{.host = 0, .port = static_cast<enet_uint16>(port)};
  if (enet_address_set_host(&place, address.c_str()) != 0) {
    throw std::runtime_error("the relay needs an IPv4 address, which " + address + " is not");
  }
  _worker = std::make_unique<Worker>(std::move(host), &place);
  _thread = std::thread([this] { _worker->Run(); });
}

UdpEndpoint::~UdpEndpoint() {
  _worker->IsEnding = true;
  // An order that does nothing, because only an order wakes the thread for certain.
  _worker->Inbox->Add({Order::Kind::Close, std::make_shared<UdpLink>(nullptr)});
  _thread.join();
}

int UdpEndpoint::Port() const {
  return _worker->Port;
}

std::shared_ptr<RelayLink> UdpEndpoint::Connect(const std::string& host, int port,
                                                std::uint32_t knock,
                                                std::shared_ptr<ILinkListener> listener) {
  const auto link = std::make_shared<UdpLink>(_worker->Inbox);
  const std::string& place = _everyHostAt.empty() ? host : _everyHostAt;
  _worker->Inbox->Add({.What = Order::Kind::Connect,
                       .Link = link,
                       .Bytes = std::make_shared<const std::string>(place),
                       .Port = port,
                       .Knock = knock,
                       .Listener = std::move(listener)});
  return link;
}

}  // namespace Zorvan
