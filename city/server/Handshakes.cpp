/*
 * Takes over how a GnuTLS session reads until its handshake is done. Begin hands the session a
 * One, through which OnRead gets back to Read; that one reads, or sends the connection to sleep
 * and reports that nothing is there yet. OnFinished then restores plain reading. No lock guards
 * the maps, so all calls have to come from one thread.
 */
#include "city/server/Handshakes.h"

#include <sys/socket.h>

#include <algorithm>
#include <cerrno>

#include "city/server/Attempt.h"

namespace Zorvan {

namespace {

using namespace std::chrono_literals;

// A handshake has two steps. The first takes up to 3 ms, with a key of the older kind.
constexpr auto BetweenTurns = 10ms;
constexpr int TurnsAtOnce = 20;
// Those that rest wake up together.
constexpr Handshakes::Clock::duration BetweenCalls = 5ms;

// The number itself travels in the pointer, which must never be followed; ReadFreely turns it
// back.
void* AsPointer(int file) {
  return reinterpret_cast<void*>(static_cast<std::intptr_t>(file));
}

ssize_t ReadFreely(void* file, void* into, std::size_t size) {
  return recv(static_cast<int>(reinterpret_cast<std::intptr_t>(file)), into, size, 0);
}

// Ask right after recv, before errno changes. An end of the stream or another error is no silence
// and goes on to the library.
bool IsSilent(ssize_t read) {
  return read < 0 && errno == EAGAIN;
}

}  // namespace

void Handshakes::Begin(MHD_Connection* connection, const std::string& address) {
  const auto about = [connection](MHD_ConnectionInfoType what) {
    return MHD_get_connection_info(connection, what);
  };
  const int file = about(MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd;
  auto* session =
      static_cast<gnutls_session_t>(about(MHD_CONNECTION_INFO_GNUTLS_SESSION)->tls_session);
  // Entries of a map stay where they are, so the session can keep this address until Forget.
  One& one = _all.insert_or_assign(connection, One{this, connection, address, file}).first->second;
  gnutls_transport_set_ptr2(session, &one, AsPointer(file));
  gnutls_transport_set_pull_function(session, &OnRead);
  gnutls_handshake_set_hook_function(session, GNUTLS_HANDSHAKE_FINISHED, GNUTLS_HOOK_POST,
                                     &OnFinished);
}

// The library calls these from C.
ssize_t Handshakes::OnRead(void* one, void* into, std::size_t size) {
  One& reader = *static_cast<One*>(one);
  ssize_t read = 0;
  Attempt([&] { read = reader.All->Read(reader, into, size); });
  return read;
}

int Handshakes::OnFinished(gnutls_session_t session, unsigned, unsigned, unsigned isOfClient,
                           const gnutls_datum_t*) {
  if (!isOfClient) return 0;
  void* file = AsPointer(static_cast<One*>(gnutls_transport_get_ptr(session))->File);
  gnutls_transport_set_ptr2(session, file, file);
  gnutls_transport_set_pull_function(session, &ReadFreely);
  return 0;
}

ssize_t Handshakes::Read(One& one, void* into, std::size_t size) {
  const Clock::time_point now = Clock::now();
  // Peeking leaves the byte in the socket, so a turn is taken only when there is something to
  // read.
  if (!one.Turn && !IsSilent(recv(one.File, into, 1, MSG_PEEK))) one.Turn = NextTurn(one.Address);
  if (one.Turn) {
    if (*one.Turn > now) return Rest(one, *one.Turn);
    const ssize_t read = recv(one.File, into, size, 0);
    if (!IsSilent(read)) return read;
    one.Turn.reset();
    one.SilentSince = now;
  }
  // Sleeps grow with the silence: after 400 ms of it, the next lasts about 100 ms.
  return Rest(one, now + (now - one.SilentSince) / 4);
}

ssize_t Handshakes::Rest(const One& one, Clock::time_point until) const {
  // Rounds up to the next multiple of 5 ms, and past one already reached: 12 becomes 15, and 15
  // becomes 20.
  const auto call = until + BetweenCalls - until.time_since_epoch() % BetweenCalls;
  if (!_sleep(one.Connection, call)) return 0;
  errno = EAGAIN;
  return -1;
}

Handshakes::Clock::time_point Handshakes::NextTurn(const std::string& address) {
  const Clock::time_point longAgo = Clock::now() - TurnsAtOnce * BetweenTurns;
  std::erase_if(_lastTurns, [&](const auto& turn) { return turn.second < longAgo; });
  // A new address starts 200 ms back, so about 20 turns have already come and the next ones follow
  // 10 ms apart. Older entries would give no more than that, so they can be forgotten.
  Clock::time_point& last = _lastTurns.try_emplace(address, longAgo).first->second;
  return last += BetweenTurns;
}

}  // namespace Zorvan
