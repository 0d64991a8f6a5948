#pragma once

#include <memory>
#include <vector>

#include "engine/realtime/transport/NetworkWeather.h"
#include "engine/realtime/transport/RelayLink.h"

namespace Zorvan {

class MemoryHub;
class MemoryWire;

// An app's way to a relay in the same process, on the app's clock and in any weather:
//   MemoryNetwork::Current().Weather() = {.Delay = 0.1, .Jitter = 0.03, .Loss = 0.05};
class MemoryNetwork : public RelayNetwork {
 public:
  explicit MemoryNetwork(std::shared_ptr<MemoryHub> hub);
  ~MemoryNetwork() override;

  // Throws for an app on a real network.
  static MemoryNetwork& Current();

  NetworkWeather& Weather() { return *_weather; }
  std::shared_ptr<RelayLink> Connect(const std::string& host, int port, std::uint32_t knock,
                                     std::shared_ptr<ILinkListener> listener) override;
  // Once a frame.
  void Advance(double seconds);

 private:
  std::shared_ptr<MemoryHub> _hub;
  std::shared_ptr<NetworkWeather> _weather = std::make_shared<NetworkWeather>();
  std::vector<std::shared_ptr<MemoryWire>> _wires;
  double _hubTime = 0;
};

}  // namespace Zorvan
