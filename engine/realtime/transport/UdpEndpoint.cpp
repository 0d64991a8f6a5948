#include "engine/realtime/transport/UdpEndpoint.h"

#include <enet/enet.h>
#include <enet/time.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <time.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <cstdio>
#include <mutex>
#include <unordered_map>

#include "engine/realtime/protocol/RelayLimits.h"
#include "engine/realtime/transport/KnockFilter.h"

namespace Zorvan {

namespace {

using SteadyClock = std::chrono::steady_clock;
using namespace std::chrono_literals;

constexpr std::size_t AppPeers = 16;
constexpr std::size_t RelayPeers = 2048;
constexpr std::size_t PeersOfOneAddress = 256;
// One for each kind of delivery.
constexpr std::size_t ChannelCount = 2;
// A peer that acknowledges too slowly must not fill the memory.
constexpr std::size_t MostWaitingCommands = 20'000;
constexpr auto SilenceMilliseconds = static_cast<enet_uint32>(RelayLimits::SilenceSeconds * 1000);
// The relay gathers for so long, so that voices and poses share their datagrams.
constexpr auto RelayRound = 5ms;
constexpr int IdleMilliseconds = 10;
constexpr enet_uint32 MostDrift = 100;
constexpr auto Farewell = 300ms;

class UdpLink;

struct Order {
  enum class Kind { Connect, Send, Close };

  Kind What;
  std::shared_ptr<UdpLink> Link;
  // The packet, or the name of the host.
  std::string Bytes = {};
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
  explicit UdpLink(std::shared_ptr<Orders> orders) : _orders(std::move(orders)) {}

  void Send(std::string packet, Delivery delivery) override {
    _orders->Add({Order::Kind::Send, shared_from_this(), std::move(packet), delivery});
  }
  void Close() override { _orders->Add({Order::Kind::Close, shared_from_this()}); }
  double RoundTrip() const override { return RoundTripMilliseconds / 1000.0; }

  std::atomic<std::uint32_t> RoundTripMilliseconds = 0;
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
    std::fprintf(stderr, "A connection failed: %s\n", error.what());
  }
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
    _host->duplicatePeers = PeersOfOneAddress;
    enet_socket_set_option(_host->socket, ENET_SOCKOPT_RCVBUF, 4 << 20);
    enet_socket_set_option(_host->socket, ENET_SOCKOPT_SNDBUF, 4 << 20);
    Port = _host->address.port;
  }
  ~Worker() { enet_host_destroy(_host); }

  void Run() {
    std::optional<KnockFilter> filter;
    if (_relay) filter.emplace(*_host, *_relay);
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
      enet_host_flush(_host);
      if (now >= _nextCheck) CheckPeers(now);
      if (_relay) std::this_thread::sleep_until(now + RelayRound);
    }
    SayGoodbye();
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
    std::vector<Order> Early = {};
  };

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

  void Receive() {
    ENetEvent event;
    for (int found = enet_host_service(_host, &event, 0); found > 0;
         found = enet_host_check_events(_host, &event)) {
      if (event.type == ENET_EVENT_TYPE_CONNECT) OnConnected(event.peer);
      if (event.type == ENET_EVENT_TYPE_DISCONNECT) Forget(event.peer);
      if (event.type != ENET_EVENT_TYPE_RECEIVE) continue;
      if (const auto found = _connections.find(event.peer); found != _connections.end()) {
        const std::string_view packet(reinterpret_cast<const char*>(event.packet->data),
                                      event.packet->dataLength);
        Attempt([&] { found->second.Listener->OnPacket(packet); });
      }
      enet_packet_destroy(event.packet);
    }
  }

  void OnConnected(ENetPeer* peer) {
    if (!_connections.contains(peer)) {
      if (!_relay || IsEnding) return enet_peer_disconnect_now(peer, 0);
      const auto link = std::make_shared<UdpLink>(Inbox);
      link->Peer = peer;
      _connections[peer] = {link, _relay->Accept(link)};
    }
    enet_peer_timeout(peer, 0, SilenceMilliseconds, SilenceMilliseconds);
    // Left alone, ENet answers a wavering round trip by dropping unreliable packets: speech.
    enet_peer_throttle_configure(peer, ENET_PEER_PACKET_THROTTLE_INTERVAL,
                                 ENET_PEER_PACKET_THROTTLE_SCALE, 0);
    Connection& connection = _connections[peer];
    connection.IsMade = true;
    connection.WaitsSince.reset();
    Obey(std::exchange(connection.Early, {}));
  }

  void Obey(std::vector<Order> orders) {
    for (Order& order : orders) {
      ENetPeer* peer = order.Link->Peer;
      if (order.What == Order::Kind::Connect) {
        Connect(order);
      } else if (peer && order.What == Order::Kind::Close) {
        Close(peer);
      } else if (peer && _connections[peer].IsMade) {
        Send(peer, order);
      } else if (peer) {
        _connections[peer].Early.push_back(std::move(order));
      }
    }
  }

  void Connect(const Order& order) {
    ENetAddress address{.host = 0, .port = static_cast<enet_uint16>(order.Port)};
    const bool isKnown = enet_address_set_host(&address, order.Bytes.c_str()) == 0;
    ENetPeer* peer =
        isKnown ? enet_host_connect(_host, &address, ChannelCount, order.Knock) : nullptr;
    if (!peer) return order.Listener->OnClosed();
    Forget(peer);
    order.Link->Peer = peer;
    _connections[peer] = {order.Link, order.Listener, false, enet_time_get()};
  }

  static void Send(ENetPeer* peer, const Order& order) {
    const bool isReliable = order.How == Delivery::Reliable;
    ENetPacket* packet =
        enet_packet_create(order.Bytes.data(), order.Bytes.size(),
                           isReliable ? ENET_PACKET_FLAG_RELIABLE : ENET_PACKET_FLAG_UNSEQUENCED);
    if (packet && enet_peer_send(peer, isReliable ? 0 : 1, packet) < 0) enet_packet_destroy(packet);
  }

  void Close(ENetPeer* peer) {
    Connection& connection = _connections[peer];
    if (!connection.IsMade) return Drop(peer);
    if (!connection.WaitsSince) connection.WaitsSince = enet_time_get();
    enet_peer_disconnect_later(peer, 0);
  }

  // ENet's own timeouts are looked at only when a resend is due, which can be much later.
  void CheckPeers(SteadyClock::time_point now) {
    _nextCheck = now + 250ms;
    std::vector<ENetPeer*> dead;
    for (const auto& [peer, connection] : _connections) {
      // ENet starts from a guess of half a second.
      if (peer->lastReceiveTime != 0) connection.Link->RoundTripMilliseconds = peer->roundTripTime;
      const enet_uint32 since = connection.WaitsSince.value_or(peer->lastReceiveTime);
      const bool isSilent =
          since != 0 && ENET_TIME_DIFFERENCE(enet_time_get(), since) > SilenceMilliseconds;
      if (isSilent || peer->state == ENET_PEER_STATE_DISCONNECTED ||
          enet_list_size(&peer->outgoingCommands) > MostWaitingCommands) {
        dead.push_back(peer);
      }
    }
    for (ENetPeer* peer : dead) Drop(peer);
  }

  void Drop(ENetPeer* peer) {
    enet_peer_disconnect_now(peer, 0);
    Forget(peer);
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
      Receive();
      std::this_thread::sleep_for(1ms);
    }
    while (!_connections.empty()) Drop(_connections.begin()->first);
  }

  std::shared_ptr<IRelayHost> _relay;
  ENetHost* _host = nullptr;
  std::unordered_map<ENetPeer*, Connection> _connections;
  SteadyClock::time_point _nextCheck;
};

UdpEndpoint::UdpEndpoint()
    : _worker(std::make_unique<Worker>(nullptr, nullptr)), _thread([this] { _worker->Run(); }) {}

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
  _worker->Inbox->Add({.What = Order::Kind::Connect,
                       .Link = link,
                       .Bytes = host,
                       .Port = port,
                       .Knock = knock,
                       .Listener = std::move(listener)});
  return link;
}

}  // namespace Zorvan
