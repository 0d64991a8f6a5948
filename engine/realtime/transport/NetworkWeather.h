#pragma once

namespace Zorvan {

// What happens to packets on their way between one app and a relay in memory.
struct NetworkWeather {
  // Seconds, each way; a packet takes the delay, give or take the jitter.
  double Delay = 0;
  double Jitter = 0;
  // From 0 to 1. A reliable packet that is lost comes a round trip later, and holds up the next.
  double Loss = 0;
  // Nothing passes; both ends give up after some seconds.
  bool IsCut = false;
};

}  // namespace Zorvan
