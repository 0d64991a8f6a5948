/*
 * Puts a lasting address before a city that comes and goes. HTTP requests pass through Answer,
 * which refuses them while no city is up, and relay links pass through RelayAddress, which keeps a
 * Line for each. A killed relay sends no goodbye, so Advance counts the silence on a line and ends
 * it after the limit. Start builds a new city from the same options and leads later links to its
 * relay.
 */
#include "tests/evening/MortalTown.h"

#include <vector>

#include "city/relay/Relay.h"
#include "engine/platform/Platform.h"
#include "engine/realtime/protocol/RelayLimits.h"
#include "engine/realtime/transport/MemoryHub.h"

namespace Zorvan {

// Leads to the relay that is up now. The end of a killed one shows in its silence.
class MortalTown::RelayAddress : public IRelayHost {
 public:
  void LeadTo(std::shared_ptr<IRelayHost> relay) {
    _relay = std::move(relay);
    // Old lines lose their relay without a word and are never joined to the new one; an app has to
    // connect again.
    for (const auto& line : _lines) line->Relay = nullptr;
  }

  std::shared_ptr<ILinkListener> Accept(std::shared_ptr<RelayLink> link) override {
    const auto line = std::make_shared<Line>(*this);
    line->App = link;
    if (_relay) line->Relay = _relay->Accept(std::move(link));
    _lines.push_back(line);
    return line;
  }
  void Advance(double seconds) override {
    if (_relay) _relay->Advance(seconds);
    std::erase_if(_lines, [seconds](const auto& line) { return line->IsGivenUp(seconds); });
  }

  bool HearsGoodbyes = true;

 private:
  struct Line : ILinkListener {
    explicit Line(const RelayAddress& address) : Address(address) {}
    void OnPacket(std::string_view packet) override {
      if (Relay) Relay->OnPacket(packet);
    }
    void OnClosed() override {
      IsAbandoned = !Address.HearsGoodbyes;
      if (!IsAbandoned) End();
    }
    void End() {
      // Relay is emptied before the call, so a second End finds nothing to close.
      if (const auto relay = std::exchange(Relay, nullptr)) relay->OnClosed();
      IsClosed = true;
    }
    // One end waits for the other, which has died.
    bool IsGivenUp(double seconds) {
      // Time counts while one end is missing: the relay was killed, or the app left without a
      // goodbye.
      Silence += Relay && !IsAbandoned ? 0 : seconds;
      const bool isSilent = Silence > RelayLimits::SilenceSeconds;
      // The end that is left gets told: the relay if the app vanished, the app if the relay died.
      if (isSilent) IsAbandoned ? End() : App->Close();
      return IsClosed || isSilent;
    }

    const RelayAddress& Address;
    std::shared_ptr<RelayLink> App;
    std::shared_ptr<ILinkListener> Relay;
    double Silence = 0;
    bool IsClosed = false, IsAbandoned = false;
  };

  std::shared_ptr<IRelayHost> _relay;
  std::vector<std::shared_ptr<Line>> _lines;
};

MortalTown::MortalTown(CityOptions options)
    : _options(std::move(options)),
      _relay(std::make_shared<RelayAddress>()),
      _hub(std::make_shared<MemoryHub>(_relay)) {
  Start();
}

MortalTown::~MortalTown() = default;

void MortalTown::Start() {
  _city.emplace(_options);
  _relay->LeadTo(_city->Relay().shared_from_this());
}

void MortalTown::Kill() {
  // The address lets go of the relay before the city is destroyed, so no packet can reach it
  // afterwards.
  _relay->LeadTo(nullptr);
  _city.reset();
}

void MortalTown::LoseTouch(const std::function<void()>& leave) {
  _relay->HearsGoodbyes = false;
  leave();
  _relay->HearsGoodbyes = true;
}

PlatformOptions MortalTown::Address() {
  // Holds this object and looks up the city anew for each request, so it works across restarts but
  // not beyond the town's life.
  return {.HttpHandler = [this](const HttpRequest& request) { return Answer(request); },
          .RelayHub = _hub};
}

HttpResponse MortalTown::Answer(const HttpRequest& request) {
  if (!_city) return HttpResponse::NoConnection("refused");
  HttpResponse answer = _city->Handle(request);
  if (_lastAct.empty() || !request.Url.ends_with(_lastAct)) return answer;
  // Cleared before the kill, so one request dies and later ones to the same path are answered. Its
  // work is already done; just the answer is lost.
  _lastAct.clear();
  Kill();
  return HttpResponse::NoConnection("reset");
}

}  // namespace Zorvan
