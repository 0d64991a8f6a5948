/*
 * Owns the wires of one app's connections and moves them once a frame, while the hub and the links
 * hold them only weakly.
 */
#include "engine/realtime/transport/MemoryNetwork.h"

#include "engine/platform/Platform.h"
#include "engine/realtime/transport/MemoryHub.h"
#include "engine/realtime/transport/MemoryWire.h"

namespace Zorvan {

MemoryNetwork::MemoryNetwork(std::shared_ptr<MemoryHub> hub) : _hub(std::move(hub)) {}

MemoryNetwork::~MemoryNetwork() {
  for (const auto& wire : _wires) wire->Finish();
}

MemoryNetwork& MemoryNetwork::Current() {
  return dynamic_cast<MemoryNetwork&>(Platform::Current().Realtime());
}

std::shared_ptr<RelayLink> MemoryNetwork::Connect(const std::string& host, int port,
                                                  std::uint32_t knock,
                                                  std::shared_ptr<ILinkListener> listener) {
  // All wires of this app share _weather, so a change there also reaches connections already made.
  _wires.push_back(std::make_shared<MemoryWire>(_weather, std::move(listener), _hub->NextSeed()));
  _hub->Add(_wires.back());
  return _wires.back()->AppEnd();
}

void MemoryNetwork::Advance(double seconds) {
  // The hub goes first, so the relay's clock has caught up with this frame before its packets
  // arrive.
  _hubTime = _hub->Advance(_hubTime, seconds);
  for (const auto& wire : _wires) wire->Advance(seconds, _hub->Host());
  std::erase_if(_wires, [](const auto& wire) { return wire->IsOver(); });
}

}  // namespace Zorvan
