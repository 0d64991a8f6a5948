/*
 * Runs a relay endpoint and an app endpoint against each other over loopback sockets in real time.
 * A test hands the relay a host, whose listener counts what the relay hears, connects from the app
 * side and then polls those counters until a deadline. Where the line matters, a small forwarder
 * sits between the two and can delay, drop or cut the traffic. Other tests write ENet's first
 * datagram by hand or use a bare ENet host, to act as peers that ask for a place and then fall
 * silent.
 */
#include <arpa/inet.h>
#include <enet/enet.h>
#include <gmock/gmock.h>
#include <poll.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/drive/AppDriver.h"
#include "engine/realtime/transport/KnockFilter.h"
#include "engine/realtime/transport/UdpEndpoint.h"

namespace Zorvan {

namespace {

using namespace std::chrono_literals;

// The counters are atomic because the endpoints call in from other threads while the test polls.
struct End : ILinkListener {
  void OnPacket(std::string_view) override { ++Packets; }
  void OnClosed() override { ++Closings; }
  std::atomic<int> Packets = 0, Closings = 0;
};

struct Host : IRelayHost {
  // One listener serves all connections, so the relay's counters are sums: two links with one
  // packet each give Packets == 2.
  std::shared_ptr<ILinkListener> Accept(std::shared_ptr<RelayLink>) override { return Heard; }
  void Advance(double) override {}
  const std::shared_ptr<End> Heard = std::make_shared<End>();
};

// Passes datagrams on between one app and a port, until it is destroyed. It may lose some.
class Cable {
 public:
  using Loses = std::function<bool(std::string_view datagram)>;

  explicit Cable(
      int port, Loses loses = [](std::string_view) { return false; })
      : _loses(std::move(loses)), _relay{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}} {
    socklen_t size = sizeof _own;
    EXPECT_EQ(bind(_socket, reinterpret_cast<sockaddr*>(&_own), size), 0);
    // Binding to port 0 lets the system choose, and getsockname writes the choice back into _own,
    // where Port() finds it.
    getsockname(_socket, reinterpret_cast<sockaddr*>(&_own), &size);
    // Started last, when the socket is bound and all that PassOne reads is set up.
    _thread = std::thread([this] {
      while (!_isPulled) PassOne();
    });
  }
  ~Cable() {
    // The order matters: the thread uses the socket until join returns, so close has to come last.
    _isPulled = true;
    _thread.join();
    close(_socket);
  }
  int Port() const { return ntohs(_own.sin_port); }

 private:
  void PassOne() {
    pollfd wait{_socket, POLLIN, 0};
    // The wait ends after 10 ms even on a silent line, so that the loop sees _isPulled soon.
    if (poll(&wait, 1, 10) <= 0) return;
    char bytes[2048];
    sockaddr_in from{};
    socklen_t size = sizeof from;
    const auto count = recvfrom(_socket, bytes, 2048, 0, reinterpret_cast<sockaddr*>(&from), &size);
    // The source port alone tells the direction. What does not come from the relay's port counts
    // as the app's, and its address is kept as the place for later answers. Both ports are in
    // network order, so they compare as they are.
    const bool isAnswer = from.sin_port == _relay.sin_port;
    if (!isAnswer) _app = from;
    if (count <= 0 || _loses({bytes, static_cast<std::size_t>(count)})) return;
    sendto(_socket, bytes, count, 0, reinterpret_cast<sockaddr*>(isAnswer ? &_app : &_relay), size);
  }

  // Runs on the cable's thread, so what it shares with a test has to be atomic or otherwise
  // guarded.
  const Loses _loses;
  const int _socket = socket(AF_INET, SOCK_DGRAM, 0);
  sockaddr_in _relay, _app{}, _own{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
  std::atomic<bool> _isPulled = false;
  std::thread _thread;
};

// Looks every 10 ms and once more at the end. On success the condition runs twice in a row, so it
// has to stay true once it is. A caller that expects false waits the whole time.
template <class F>
bool Within(std::chrono::seconds time, F condition) {
  const auto end = std::chrono::steady_clock::now() + time;
  while (!condition() && std::chrono::steady_clock::now() < end) std::this_thread::sleep_for(10ms);
  return condition();
}

// In real time, for ENet has no other.
TEST(UdpEndpointTest, AnIdleConnectionStaysWhileAPulledOneEndsOnBothSidesInTenSeconds) {
  const auto host = std::make_shared<Host>();
  UdpEndpoint relay(host, "127.0.0.1", 0), app;
  // Optional, so that the test can destroy it halfway through.
  std::optional<Cable> cable(relay.Port());
  const auto idle = std::make_shared<End>(), pulled = std::make_shared<End>(),
             unanswered = std::make_shared<End>();
  const auto idleLink = app.Connect("localhost", relay.Port(), 1, idle);
  idleLink->Send("hello", Delivery::Reliable);
  app.Connect("127.0.0.1", cable->Port(), 2, pulled)->Send("hello", Delivery::Reliable);
  ASSERT_TRUE(Within(5s, [&] { return host->Heard->Packets == 2; }));

  // Read before the reset, for the port is needed once the cable is gone.
  const int deadPort = cable->Port();
  cable.reset();
  app.Connect("127.0.0.1", deadPort, 3, unanswered);
  // The relay may count one closing only, that of the pulled link. The unanswered one did not
  // reach it, and the idle one has to stay.
  EXPECT_TRUE(Within(10s, [&] {
    return pulled->Closings == 1 && unanswered->Closings == 1 && host->Heard->Closings == 1;
  }));
  idleLink->Send("still here", Delivery::Unreliable);
  EXPECT_TRUE(Within(5s, [&] { return host->Heard->Packets == 3; }));
  EXPECT_EQ(idle->Closings, 0);
  EXPECT_LT(idleLink->RoundTrip(), 0.25);
}

// ENet's header is two bytes, or four when the top bit of the first byte announces a sent time,
// and the first command follows it. The mask takes the flags off the command's number. Only this
// first command is looked at, so a datagram that opens with an acknowledgement is lost with all
// that follows in it.
bool IsAnswer(std::string_view datagram) {
  const bool hasTime = datagram[0] & 0x80;
  return (datagram[hasTime ? 4 : 2] & ENET_PROTOCOL_COMMAND_MASK) ==
         ENET_PROTOCOL_COMMAND_ACKNOWLEDGE;
}

// On a bad line every answer to one packet may get lost for a while.
TEST(UdpEndpointTest, WhoIsHeardIsThereThoughNoAnswerComes) {
  const auto host = std::make_shared<Host>();
  UdpEndpoint relay(host, "127.0.0.1", 0), app;
  // Declared before the cable, whose thread reads it until the cable is destroyed.
  std::atomic<bool> losesAnswers = false;
  const Cable cable(relay.Port(),
                    [&](auto datagram) { return losesAnswers && IsAnswer(datagram); });
  const auto heard = std::make_shared<End>();
  app.Connect("127.0.0.1", cable.Port(), 1, heard)->Send("hello", Delivery::Reliable);
  ASSERT_TRUE(Within(5s, [&] { return host->Heard->Packets == 1; }));
  // Not before the first packet has come, since setting up a connection needs answers too.
  losesAnswers = true;
  // This has to run its full 11 seconds, longer than a pulled connection is given to end in the
  // test above.
  EXPECT_FALSE(Within(11s, [&] { return heard->Closings + host->Heard->Closings > 0; }));
}

TEST(UdpEndpointTest, EveryHostIsFoundWhereTheProgramSays) {
  const auto host = std::make_shared<Host>();
  const UdpEndpoint relay(host, "127.0.0.1", 0);
  const AppDriver app({.EveryHostAt = "127.0.0.1"});
  // Names under .invalid do not resolve, so the packet can arrive only if EveryHostAt takes the
  // name's place.
  const auto link = Platform::Current().Realtime().Connect("nowhere.invalid", relay.Port(), 1,
                                                           std::make_shared<End>());
  link->Send("hello", Delivery::Reliable);
  EXPECT_TRUE(Within(5s, [&] { return host->Heard->Packets == 1; }));
}

TEST(UdpEndpointTest, AClockThatIsSetEndsNoConnection) {
  const auto host = std::make_shared<Host>();
  UdpEndpoint relay(host, "127.0.0.1", 0), app;
  const auto heard = std::make_shared<End>();
  const auto link = app.Connect("127.0.0.1", relay.Port(), 1, heard);
  link->Send("hello", Delivery::Reliable);
  ASSERT_TRUE(Within(5s, [&] { return host->Heard->Packets == 1; }));
  // What a new time of day does to ENet. Only a look before the next answer finds it out.
  for (int i = 0; i < 200; ++i) {
    // ENet keeps one clock per process, so this hits both endpoints. Each turn sets it back by
    // 1000 ms while at least 5 ms pass, which makes up to 199 seconds over the loop.
    enet_time_set(enet_time_get() - 1000);
    std::this_thread::sleep_for(5ms);
  }
  link->Send("still here", Delivery::Reliable);
  EXPECT_TRUE(Within(5s, [&] { return host->Heard->Packets == 2; }));
  EXPECT_EQ(heard->Closings + host->Heard->Closings, 0);
}

TEST(UdpEndpointTest, APortThatIsTakenIsNamed) {
  const auto host = std::make_shared<Host>();
  const UdpEndpoint first(host, "127.0.0.1", 0);
  try {
    // The constructor has to throw, so the next line is reached only if it did not.
    UdpEndpoint(host, "127.0.0.1", first.Port());
    ADD_FAILURE() << "two relays have one port";
  } catch (const std::runtime_error& error) {
    EXPECT_THAT(error.what(), testing::HasSubstr(std::to_string(first.Port())));
  }
}

// ENet's first datagram, with another sender's port each time.
void SendForged(int port, std::uint32_t knock, std::uint32_t connectId) {
  // Packed, because the struct is sent byte for byte. Fields that are not set below, such as the
  // sent time, go out as zeros.
  struct __attribute__((packed)) {
    ENetProtocolHeader Header;
    ENetProtocolConnect Connect;
  } datagram{};
  // The highest peer ID stands for a sender that has no place yet. The flag says that the header
  // has its sent time, which puts the command at byte 4.
  datagram.Header.peerID =
      htons(int{ENET_PROTOCOL_MAXIMUM_PEER_ID} | int{ENET_PROTOCOL_HEADER_FLAG_SENT_TIME});
  datagram.Connect.header.command =
      int{ENET_PROTOCOL_COMMAND_CONNECT} | int{ENET_PROTOCOL_COMMAND_FLAG_ACKNOWLEDGE};
  datagram.Connect.header.channelID = 0xFF;
  datagram.Connect.mtu = htonl(1400);
  datagram.Connect.windowSize = htonl(65536);
  datagram.Connect.channelCount = htonl(2);
  // ENet passes this number on without swapping its bytes, unlike the fields around it.
  datagram.Connect.connectID = connectId;
  datagram.Connect.data = htonl(knock);
  // A fresh unbound socket gets its port from the system. It is closed after one datagram, so
  // nobody answers what the relay sends back.
  const int sender = socket(AF_INET, SOCK_DGRAM, 0);
  const sockaddr_in relay{AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}};
  sendto(sender, &datagram, sizeof datagram, 0, reinterpret_cast<const sockaddr*>(&relay),
         sizeof relay);
  close(sender);
}

// Their addresses tell nothing, for those can be forged. The relay knows who has the tickets.
struct KnowingHost : Host {
  std::optional<std::string> WhoKnocks(std::uint32_t knock) override {
    ++Knocks;
    // The crowd counts up from 0 and shares one name, while the late app knocks with exactly
    // 1'000'000 and gets the other.
    return knock < 1'000'000 ? "crowd" : "newcomer";
  }
  std::atomic<std::uint32_t> Knocks = 0;
};

TEST(UdpEndpointTest, WhoNeverAnswersKeepsNobodyOut) {
  const auto host = std::make_shared<KnowingHost>();
  UdpEndpoint relay(host, "127.0.0.1", 0), app;
  // As fast as the relay reads, for how fast that is depends on the machine.
  const std::jthread crowd([&](const std::stop_token& isOver) {
    for (std::uint32_t knocks = 0; !isOver.stop_requested(); ++knocks) {
      while (knocks > host->Knocks + 200 && !isOver.stop_requested()) std::this_thread::yield();
      SendForged(relay.Port(), knocks, knocks);
    }
  });
  // Waits until the host has been asked more than MostUnanswered further times, counted from this
  // call.
  const auto allPlacesAreTaken = [&] {
    const std::uint32_t enough = host->Knocks + KnockFilter::MostUnanswered;
    return Within(5s, [&] { return host->Knocks > enough; });
  };
  ASSERT_TRUE(allPlacesAreTaken());
  // The way there and back takes so long that they are taken anew meanwhile.
  const Cable cable(relay.Port(), [&](auto) { return !allPlacesAreTaken(); });
  const auto late = std::make_shared<End>();
  const auto link = app.Connect("127.0.0.1", cable.Port(), 1'000'000, late);
  link->Send("hello", Delivery::Reliable);
  EXPECT_TRUE(Within(20s, [&] { return host->Heard->Packets == 1; }));
}

// More than ENet gets at once, over a line that loses some: each comes once and in order.
TEST(UdpEndpointTest, MuchAtOnceArrivesWhole) {
  struct Reader : End {
    void OnPacket(std::string_view packet) override {
      // The size tells a packet's turn: number 3 has 3040 bytes and so has number 53. A missing,
      // doubled or swapped neighbour breaks the row.
      if (packet.size() != 40 + Packets % 50 * 1000u) ++Faults;
      ++Packets;
    }
    std::atomic<int> Faults = 0;
  };
  struct ReadingHost : Host {
    std::shared_ptr<ILinkListener> Accept(std::shared_ptr<RelayLink>) override { return Heard; }
    // Hides the Heard of Host, so that the test reads the counters of the Reader.
    const std::shared_ptr<Reader> Heard = std::make_shared<Reader>();
  };
  const auto host = std::make_shared<ReadingHost>();
  UdpEndpoint relay(host, "127.0.0.1", 0), app;
  // Counts both directions together and drops datagrams 50, 100 and so on. The counter lives in
  // the lambda and is touched by the cable's thread alone.
  const Cable cable(relay.Port(), [passed = 0](auto) mutable { return ++passed % 50 == 0; });
  const auto link = app.Connect("127.0.0.1", cable.Port(), 1, std::make_shared<End>());
  for (int i = 0; i < 200; ++i)
    link->Send(std::string(40 + i % 50 * 1000, 'x'), Delivery::Reliable);
  EXPECT_TRUE(Within(30s, [&] { return host->Heard->Packets == 200; })) << host->Heard->Packets;
  EXPECT_EQ(host->Heard->Faults, 0);
}

// Keeps the relay's ends of the links in the order of their coming, so that a test can send from
// that side. The relay adds to them on its own thread, hence the lock and the copy that Links
// returns.
struct GivingHost : Host {
  std::shared_ptr<ILinkListener> Accept(std::shared_ptr<RelayLink> link) override {
    const std::lock_guard lock(_mutex);
    _links.push_back(std::move(link));
    return Heard;
  }
  std::vector<std::shared_ptr<RelayLink>> Links() {
    const std::lock_guard lock(_mutex);
    return _links;
  }

 private:
  std::mutex _mutex;
  std::vector<std::shared_ptr<RelayLink>> _links;
};

TEST(UdpEndpointTest, WhoFetchesNothingKeepsNothingFromTheNeighbours) {
  constexpr std::size_t crowded = 160;
  const auto host = std::make_shared<GivingHost>();
  UdpEndpoint relay(host, "127.0.0.1", 0), app;
  // A bare ENet host works only while somebody calls enet_host_service. Once the test stops
  // calling, its 160 peers fall silent without saying goodbye.
  const std::unique_ptr<ENetHost, decltype(&enet_host_destroy)> crowd(
      enet_host_create(nullptr, crowded, 2, 0, 0), &enet_host_destroy);
  // ENet wants the host in network order but the port in the machine's own.
  ENetAddress address{.host = htonl(INADDR_LOOPBACK),
                      .port = static_cast<enet_uint16>(relay.Port())};
  for (std::size_t i = 0; i < crowded; ++i) enet_host_connect(crowd.get(), &address, 2, i);
  ASSERT_TRUE(Within(5s, [&] {
    // The condition also does the crowd's share of the handshake, which would not get on without
    // it.
    enet_host_service(crowd.get(), nullptr, 0);
    return host->Links().size() == crowded;
  }));
  // From here on they answer no more.
  for (const auto& link : host->Links()) link->Send(std::string(60'000, 'x'), Delivery::Reliable);
  std::this_thread::sleep_for(500ms);
  const auto neighbour = std::make_shared<End>();
  const auto link = app.Connect("127.0.0.1", relay.Port(), crowded, neighbour);
  // Only now is the last link the neighbour's.
  ASSERT_TRUE(Within(3s, [&] { return host->Links().size() > crowded; }));
  // A word, and what a full place tells a newcomer.
  for (const std::size_t size : {10, 20'000, 10})
    host->Links().back()->Send(std::string(size, 'x'), Delivery::Reliable);
  EXPECT_TRUE(Within(3s, [&] { return neighbour->Packets == 3; })) << neighbour->Packets;
}

struct ChoosyHost : Host {
  std::optional<std::string> WhoKnocks(std::uint32_t knock) override {
    ++Knocks;
    // Two knocks get a name of their own and all others get none.
    return knock == 7 || knock == 8 ? std::optional(std::to_string(knock)) : std::nullopt;
  }
  std::atomic<int> Knocks = 0;
};

TEST(UdpEndpointTest, ForgedFirstDatagramsKeepNobodyOut) {
  const auto host = std::make_shared<ChoosyHost>();
  UdpEndpoint relay(host, "127.0.0.1", 0), app;
  for (std::uint32_t i = 0; i < 2'200; ++i) {
    // Somebody may have one ticket and a thousand addresses.
    SendForged(relay.Port(), i % 2 ? 7 : 1000 + i, i);
    if (i % 50 == 0) std::this_thread::sleep_for(5ms);
  }
  // Fewer than were sent, since datagrams may get lost on the way.
  ASSERT_TRUE(Within(5s, [&] { return host->Knocks > 1'000; }));
  const auto late = std::make_shared<End>();
  // Knock 8 is known too, but none of the forged ones used it.
  const auto link = app.Connect("127.0.0.1", relay.Port(), 8, late);
  link->Send("hello", Delivery::Reliable);
  EXPECT_TRUE(Within(3s, [&] { return host->Heard->Packets == 1; }));
}

}  // namespace

}  // namespace Zorvan
