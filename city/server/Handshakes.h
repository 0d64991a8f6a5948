#pragma once

#include <gnutls/gnutls.h>
#include <microhttpd.h>

#include <chrono>
#include <functional>
#include <map>
#include <optional>
#include <string>

namespace Zorvan {

// How connections read while they greet each other for HTTPS. That is the dearest thing that a
// stranger can ask for, and all sockets wait for the one thread that sees to it. So each address
// takes its turns: a few steps at once, and the others one after the other. Who has nothing to say
// sleeps too, for the library would ask them without a rest.
class Handshakes {
 public:
  using Clock = std::chrono::steady_clock;
  // Lets a connection sleep until then, unless it is to end.
  using Sleep = std::function<bool(MHD_Connection* connection, Clock::time_point until)>;

  explicit Handshakes(Sleep sleep) : _sleep(std::move(sleep)) {}

  void Begin(MHD_Connection* connection, const std::string& address);
  // The connection is closed, and its session no more.
  void Forget(MHD_Connection* connection) { _all.erase(connection); }

 private:
  struct One {
    Handshakes* All;
    MHD_Connection* Connection;
    std::string Address;
    int File;
    Clock::time_point SilentSince = Clock::now();
    // It lasts until all that has come is read.
    std::optional<Clock::time_point> Turn = {};
  };

  static ssize_t OnRead(void* one, void* into, std::size_t size);
  static int OnFinished(gnutls_session_t session, unsigned, unsigned, unsigned isOfClient,
                        const gnutls_datum_t*);
  ssize_t Read(One& one, void* into, std::size_t size);
  ssize_t Rest(const One& one, Clock::time_point until) const;
  Clock::time_point NextTurn(const std::string& address);

  const Sleep _sleep;
  std::map<MHD_Connection*, One> _all;
  // By address.
  std::map<std::string, Clock::time_point> _lastTurns;
};

}  // namespace Zorvan
