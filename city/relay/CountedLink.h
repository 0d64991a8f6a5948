#pragma once

#include <cstddef>
#include <memory>
#include <string>
#include <utility>

#include "engine/realtime/protocol/RelayLimits.h"
#include "engine/realtime/transport/RelayLink.h"

namespace Zorvan {

// Adds up what is sent and has to arrive, whatever makes the relay send it. Poses and speech never
// wait. The sum must outlive it.
class CountedLink : public RelayLink {
 public:
  CountedLink(std::shared_ptr<RelayLink> link, std::size_t& sum)
      : _link(std::move(link)), _sum(sum) {}

  void Send(std::string packet, Delivery delivery) override {
    Count(packet, delivery);
    _link->Send(std::move(packet), delivery);
  }
  void Share(const SharedPacket& packet, Delivery delivery) override {
    Count(*packet, delivery);
    _link->Share(packet, delivery);
  }
  void Close() override { _link->Close(); }
  double RoundTrip() const override { return _link->RoundTrip(); }
  std::string Address() const override { return _link->Address(); }

 private:
  void Count(const std::string& packet, Delivery delivery) {
    if (delivery == Delivery::Reliable) _sum += packet.size() + RelayLimits::BytesOfDatagram;
  }

  const std::shared_ptr<RelayLink> _link;
  std::size_t& _sum;
};

}  // namespace Zorvan
