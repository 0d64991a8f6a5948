#pragma once

#include <memory>
#include <vector>

#include "engine/realtime/transport/RelayLink.h"

namespace Zorvan {

class MemoryWire;

// Where the apps of one thread meet a relay without sockets. Its time is that of the app that is
// furthest on, so nothing happens here but in somebody's frame.
class MemoryHub {
 public:
  explicit MemoryHub(std::shared_ptr<IRelayHost> host) : _host(std::move(host)) {}

  IRelayHost& Host() { return *_host; }
  void Add(std::weak_ptr<MemoryWire> wire) { _wires.push_back(std::move(wire)); }
  // The weather is the same in every run, and another for each connection.
  unsigned NextSeed() { return ++_seed; }
  // An app has lived through a frame. Takes the hub's time that it had reached; returns the new.
  double Advance(double reached, double seconds);

 private:
  std::shared_ptr<IRelayHost> _host;
  std::vector<std::weak_ptr<MemoryWire>> _wires;
  double _now = 0;
  unsigned _seed = 0;
};

}  // namespace Zorvan
