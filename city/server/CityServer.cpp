/*
 * Puts a city on the network: an HTTP server and a relay at the same address and port settings,
 * both set up from one set of options. InFrontOf checks the address and ties the HTTP server's
 * questions to the city before either is built. Each request then comes to Answer, which turns
 * away foreign host names and passes the rest to the city. The city is held by reference and has
 * to outlive the server.
 */
#include "city/server/CityServer.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <stdexcept>

#include "city/City.h"
#include "engine/http/Url.h"
#include "engine/text/Ascii.h"

namespace Zorvan {

namespace {

constexpr double SecondsUntilTriedAgain = 0.1;

// Those of a network first.
std::vector<std::string> AddressesOfThisMachine() {
  // Loopback is skipped in the loop and added at the end, so the list is never empty and front()
  // can be relied on. An interface may have no address at all, hence the check for null.
  std::vector<std::string> addresses;
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return {"127.0.0.1"};
  for (const ifaddrs* each = all; each; each = each->ifa_next) {
    if (!each->ifa_addr || each->ifa_addr->sa_family != AF_INET) continue;
    if (!(each->ifa_flags & IFF_UP) || (each->ifa_flags & IFF_LOOPBACK)) continue;
    char text[INET_ADDRSTRLEN];
    inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(each->ifa_addr)->sin_addr, text,
              sizeof(text));
    addresses.push_back(text);
  }
  freeifaddrs(all);
  addresses.push_back("127.0.0.1");
  return addresses;
}

// Another site can point a name of its own at this machine, but can't be one of its addresses.
bool IsOwnHost(const HttpRequest& request, const std::string& name) {
  const std::string authority = request.Headers.Get("Host");
  const std::string host = Ascii::Lower(authority.substr(0, authority.find(':')));
  in_addr address{};
  // An IPv4 address in any Host passes, without a look at whether this machine has it. The test
  // for an empty name keeps an empty Host from matching a city without one.
  const bool isKnown = host == "localhost" || (!name.empty() && host == Ascii::Lower(name)) ||
                       inet_pton(AF_INET, host.c_str(), &address) == 1;
  // What follows the colon must be digits. For "localhost:8080" the search starts at 10, just
  // after the colon; without a port it starts beyond the end and finds nothing.
  return isKnown && authority.find_first_not_of("0123456789", host.size() + 1) == authority.npos;
}

// In words for who has named the address.
void RequireThatItCanBeHad(const std::string& address, int port) {
  sockaddr_in own{.sin_family = AF_INET, .sin_port = htons(port)};
  if (inet_pton(AF_INET, address.c_str(), &own.sin_addr) != 1) {
    throw std::runtime_error(address + " is no IPv4 address");
  }
  // A datagram socket tries the address without taking the TCP port. Only the two errors below are
  // put into words here; others, such as a port in use, pass.
  const int probe = socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
  // The error is read before close, which may change errno.
  const int error =
      bind(probe, reinterpret_cast<const sockaddr*>(&own), sizeof own) == 0 ? 0 : errno;
  close(probe);
  if (error == EADDRNOTAVAIL) {
    throw std::runtime_error(address +
                             " is no address of this machine; --listen 0.0.0.0 takes all it has");
  }
  if (error == EACCES) {
    throw std::runtime_error("Port " + std::to_string(port) +
                             " needs a right that city/README.md tells of; --port chooses another");
  }
}

// Runs while _options is initialised, so an address that can't be had throws before the relay and
// the HTTP server are built from them.
CityServerOptions InFrontOf(City& city, CityServerOptions options) {
  RequireThatItCanBeHad(options.Http.Address, options.Http.Port);
  options.Http.EffortOf = [&city](const HttpRequest& request) { return city.EffortOf(request); };
  options.Http.LargestBody = [&city](const HttpRequest& request) {
    return city.LargestBodyOf(request);
  };
  options.Http.Refusal = [&city](const HttpRequest& request) { return city.Refusal(request); };
  options.Http.Note = [&city](const std::string& thing) { city.Log().Note(thing); };
  return options;
}

}  // namespace

CityServer::CityServer(City& city, CityServerOptions options)
    : _city(city),
      _options(InFrontOf(city, std::move(options))),
      _relay(city.Relay(), _options.Http.Address, _options.Http.Port),
      _http(_options.Http, [this](const HttpRequest& request) { return Answer(request); }) {}

// People are still there, and come back when the city opens again.
CityServer::~CityServer() { _city.KeepRelay(); }

std::string CityServer::Url() const {
  std::string host = _options.Name.empty() ? _options.Http.Address : _options.Name;
  if (host == "0.0.0.0") host = AddressesOfThisMachine().front();
  const bool isSecure = !_options.Http.Certificate.empty();
  return Zorvan::Url::Parse((isSecure ? "https://" : "http://") + host + ":" +
                            std::to_string(Port()))
      .Site();
}

std::string CityServer::AddressHere() const {
  return _options.Http.Address == "0.0.0.0" ? "127.0.0.1" : _options.Http.Address;
}

HttpServer::Answer CityServer::Answer(const HttpRequest& request) {
  if (!IsOwnHost(request, _options.Name)) {
    _refusedNames.Note("Refused somebody who called this city " + request.Headers.Get("Host") +
                       "; --name lets guests in by a host name");
    return {HttpResponse::Answer(421, "this city has another name\n")};
  }
  try {
    CityScript::Answer answer = _city.Answer(request);
    // The city's answer must hold a response by now, since it is taken out unchecked. Its delay is
    // passed on.
    return {std::move(*answer.Response), answer.DelaySeconds};
  } catch (const ForeignEdit::TryLater&) {
    // No response goes out: the request is only marked as put off, with a wait of 0.1 seconds.
    return {.DelaySeconds = SecondsUntilTriedAgain, .IsPutOff = true};
  }
}

}  // namespace Zorvan
