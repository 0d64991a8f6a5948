#pragma once

#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <random>
#include <string>

#include "engine/realtime/transport/NetworkWeather.h"
#include "engine/realtime/transport/RelayLink.h"

namespace Zorvan {

// One connection in memory. Packets travel on the clock of the app, and arrive in its frames.
class MemoryWire : public std::enable_shared_from_this<MemoryWire> {
 public:
  MemoryWire(std::shared_ptr<const NetworkWeather> weather, std::shared_ptr<ILinkListener> app,
             unsigned seed);

  std::shared_ptr<RelayLink> AppEnd();
  void Advance(double seconds, IRelayHost& host);
  // The relay notices a cut also when the app runs no more frames.
  void AdvanceRelayEnd(double seconds);
  // The app ends: what it has sent arrives at once.
  void Finish();
  bool IsOver() const { return !_down.Listener && !_up.Listener; }

 private:
  class End;
  struct Lane {
    std::shared_ptr<ILinkListener> Listener;
    // By the time of arrival; none stands for the end of the connection.
    std::multimap<double, std::optional<std::string>> Packets;
    double LastReliable = 0;
    double Silence = 0;
    bool IsClosed = false;
  };

  void Send(Lane& lane, std::optional<std::string> packet, Delivery delivery);
  void Deliver(Lane& lane, double until);
  void CountSilence(Lane& lane, double seconds);
  void HangUp(Lane& lane);

  const std::shared_ptr<const NetworkWeather> _weather;
  // Never held while a listener runs.
  std::mutex _mutex;
  std::mt19937 _random;
  Lane _up, _down;
  double _now = 0;
  bool _isAccepted = false;
};

}  // namespace Zorvan
