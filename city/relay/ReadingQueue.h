#pragma once

#include <cstddef>
#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <string>

#include "city/relay/RelayMember.h"

namespace Zorvan {

// What has come in and waits to be read. A message costs its sender what all who get it are sent,
// and the same their address, for accounts are free. Whoever has spent all waits until they have
// some again, and nobody else does: the address that has most left comes first.
class ReadingQueue {
 public:
  struct Packet {
    std::shared_ptr<RelayMember> From;
    // None ends the connection.
    std::optional<std::string> Bytes;
  };

  // Without waiting.
  bool MayRead(const RelayMember& from) const;
  void Add(Packet packet);
  // None while all who wait have spent everything.
  std::optional<Packet> Take();
  void Charge(const RelayMember& sender, std::size_t bytes);
  void Refill(double seconds);
  void Forget(RelayMember& member);
  std::size_t Bytes() const { return _bytes; }

 private:
  struct Address {
    // Fifty guests of a party need a third of it, and a class that comes all at once less.
    Allowance Postage{8 << 20, 32 << 20};
    // Each of them once.
    std::deque<std::shared_ptr<RelayMember>> Waiting = {};
  };

  void Count(RelayMember& member, std::size_t bytes);

  std::map<std::string, Address> _addresses;
  std::size_t _bytes = 0;
};

}  // namespace Zorvan
