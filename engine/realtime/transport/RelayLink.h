#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace Zorvan {

enum class Delivery {
  Reliable,   // once and in order
  Unreliable  // at most once, in any order, and never held up by a reliable packet
};

// What many get, who share it.
using SharedPacket = std::shared_ptr<const std::string>;

// One end of a connection between an app and the relay. Any thread may call.
class RelayLink {
 public:
  virtual ~RelayLink() = default;

  // What is sent while the connection is still being made waits for it.
  virtual void Send(std::string packet, Delivery delivery) = 0;
  virtual void Share(const SharedPacket& packet, Delivery delivery) { Send(*packet, delivery); }
  // What was sent reliably before still arrives.
  virtual void Close() = 0;
  // In seconds.
  virtual double RoundTrip() const = 0;
  // Who is at the other end, as far as the network tells.
  virtual std::string Address() const { return {}; }
};

// Hears one end of a connection, on the transport's thread.
class ILinkListener {
 public:
  virtual ~ILinkListener() = default;

  virtual void OnPacket(std::string_view packet) = 0;
  // Once and last, whoever or whatever ended the connection.
  virtual void OnClosed() = 0;
};

// An app's way to relays.
class RelayNetwork {
 public:
  virtual ~RelayNetwork() = default;

  // Relays answer only a knock that they expect, such as that of a ticket.
  virtual std::shared_ptr<RelayLink> Connect(const std::string& host, int port, std::uint32_t knock,
                                             std::shared_ptr<ILinkListener> listener) = 0;
};

// What stands at the other end of all connections.
class IRelayHost {
 public:
  // It sees to it itself that there are no more.
  static constexpr std::size_t MostConnections = 1792;

  virtual ~IRelayHost() = default;

  // Asked before anything is kept for a newcomer, whose address may be forged. Tells as whom they
  // count where places are few; none for a knock that it doesn't expect.
  virtual std::optional<std::string> WhoKnocks(std::uint32_t knock) { return std::string(); }
  virtual std::shared_ptr<ILinkListener> Accept(std::shared_ptr<RelayLink> link) = 0;
  // The transport tells the time.
  virtual void Advance(double seconds) = 0;
};

}  // namespace Zorvan
