/*
 * Carries packets between an app and a relay host through two lanes, each sorted by time of
 * arrival. A link's Send puts a packet into the lane towards the other end, and Advance hands over
 * what is due. An empty packet entry closes a lane behind what was sent reliably before it.
 * Sending may happen on any thread, so the mutex guards the packets, the clock and the random
 * numbers.
 */
#include "engine/realtime/transport/MemoryWire.h"

#include "engine/realtime/protocol/RelayLimits.h"

namespace Zorvan {

namespace {

// As a socket's buffer: what nobody fetches is dropped.
constexpr std::size_t MostWaitingPackets = 4096;
constexpr double ShortestResend = 0.02;
constexpr int MostResends = 20;

}  // namespace

// Serves both sides; the lane pointer tells which way it sends. A link that outlives its wire does
// nothing.
class MemoryWire::End : public RelayLink {
 public:
  End(std::weak_ptr<MemoryWire> wire, Lane MemoryWire::*lane)
      : _wire(std::move(wire)), _lane(lane) {}

  void Send(std::string packet, Delivery delivery) override {
    if (const auto wire = _wire.lock()) wire->Send(*wire.*_lane, std::move(packet), delivery);
  }
  void Close() override {
    if (const auto wire = _wire.lock()) wire->Send(*wire.*_lane, std::nullopt, Delivery::Reliable);
  }
  double RoundTrip() const override {
    const auto wire = _wire.lock();
    return wire ? 2 * wire->_weather->Delay : 0;
  }

 private:
  std::weak_ptr<MemoryWire> _wire;
  Lane MemoryWire::*_lane;
};

MemoryWire::MemoryWire(std::shared_ptr<const NetworkWeather> weather,
                       std::shared_ptr<ILinkListener> app, unsigned seed)
    : _weather(std::move(weather)), _random(seed) {
  _down.Listener = std::move(app);
}

std::shared_ptr<RelayLink> MemoryWire::AppEnd() {
  return std::make_shared<End>(weak_from_this(), &MemoryWire::_up);
}

void MemoryWire::Advance(double seconds, IRelayHost& host) {
  {
    const std::lock_guard lock(_mutex);
    _now += seconds;
  }
  CountSilence(_down, seconds);
  if (_weather->IsCut) return;
  // Accepted once, in the first frame without a cut. What the app sent earlier has waited in _up,
  // since Deliver takes nothing from a lane without a listener.
  if (_down.Listener && !std::exchange(_isAccepted, true)) {
    _up.Listener = host.Accept(std::make_shared<End>(weak_from_this(), &MemoryWire::_down));
  }
  // Up goes first, so without delay, jitter or loss the relay's answer still arrives in the same
  // frame.
  Deliver(_up, _now);
  Deliver(_down, _now);
}

void MemoryWire::AdvanceRelayEnd(double seconds) {
  CountSilence(_up, seconds);
}

void MemoryWire::Finish() {
  // No arrival is later than INFINITY, so this empties the lane; during a cut the packets are lost
  // instead.
  if (!_weather->IsCut) Deliver(_up, INFINITY);
  HangUp(_up);
  HangUp(_down);
}

void MemoryWire::Send(Lane& lane, std::optional<std::string> packet, Delivery delivery) {
  const std::lock_guard lock(_mutex);
  if (lane.IsClosed) return;
  lane.IsClosed = !packet;
  const NetworkWeather& weather = *_weather;
  const auto chance = [this] { return std::uniform_real_distribution<>()(_random); };
  // With a delay of 0.1 and a jitter of 0.03 this is 0.07 to 0.13 from now, and each loss of a
  // reliable packet adds 0.26.
  double arrival = _now + std::max(0.0, weather.Delay + weather.Jitter * (2 * chance() - 1));
  if (delivery == Delivery::Reliable) {
    for (int resends = 0; resends < MostResends && chance() < weather.Loss; ++resends) {
      arrival += std::max(2 * (weather.Delay + weather.Jitter), ShortestResend);
    }
    // Never before the last reliable one. Equal times keep their order of insertion in a multimap,
    // so reliable packets stay in order.
    arrival = lane.LastReliable = std::max(arrival, lane.LastReliable);
  } else if (weather.IsCut || chance() < weather.Loss || lane.Packets.size() > MostWaitingPackets) {
    return;
  }
  lane.Packets.emplace(arrival, std::move(packet));
}

void MemoryWire::Deliver(Lane& lane, double until) {
  while (lane.Listener) {
    std::unique_lock lock(_mutex);
    if (lane.Packets.empty() || lane.Packets.begin()->first > until) return;
    const auto packet = std::move(lane.Packets.extract(lane.Packets.begin()).mapped());
    // The listener may send in its turn, which takes the same mutex.
    lock.unlock();
    if (packet) {
      lane.Listener->OnPacket(*packet);
    } else {
      HangUp(lane);
    }
  }
}

void MemoryWire::CountSilence(Lane& lane, double seconds) {
  lane.Silence = _weather->IsCut ? lane.Silence + seconds : 0;
  if (lane.Silence > RelayLimits::SilenceSeconds) HangUp(lane);
}

void MemoryWire::HangUp(Lane& lane) {
  // Taken out first, so a second call finds none and OnClosed comes only once.
  const std::shared_ptr<ILinkListener> listener = std::move(lane.Listener);
  if (!listener) return;
  Send(&lane == &_up ? _down : _up, std::nullopt, Delivery::Reliable);
  listener->OnClosed();
}

}  // namespace Zorvan
