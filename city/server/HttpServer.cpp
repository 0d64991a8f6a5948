#include "city/server/HttpServer.h"

#include <arpa/inet.h>
#include <microhttpd.h>
#include <sys/resource.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <numeric>
#include <thread>

#include "city/server/Certificate.h"

namespace Zorvan {

namespace {

using SteadyClock = std::chrono::steady_clock;

constexpr int Workers = 16;
// For passwords, and for files.
constexpr int SlowWorkers = 2;
// Those that SpeechService lets work or wait, and one who tells the others that it is busy.
constexpr int SpeechWorkers = 7;
// So many share the connections, the workers and the room for bodies: none gets more than its part.
constexpr std::size_t AddressesAtLeast = 4;
// So many are ended together, which costs a look at all of them, and may still be closing.
constexpr std::size_t ConnectionsEndedAtOnce = 64;
constexpr std::size_t RoomForHeaders = 32 << 10;
// Always finds room.
constexpr std::size_t SmallBody = 16 << 10;
// In deadlines.
constexpr double TimeForBody = 4, TimeForAnswer = 20;
// A long body may take longer, as long as its line carries this much.
constexpr double LeastBytesASecond = 8'000;
constexpr double SecondsUntilRoomIsTriedAgain = 0.5;

SteadyClock::duration Seconds(double seconds) {
  return std::chrono::duration_cast<SteadyClock::duration>(std::chrono::duration<double>(seconds));
}

SteadyClock::time_point After(double seconds) {
  return std::isinf(seconds) ? SteadyClock::time_point::max() : SteadyClock::now() + Seconds(seconds);
}

void AllowManySockets(std::size_t connections) {
  rlimit limit{};
  getrlimit(RLIMIT_NOFILE, &limit);
  limit.rlim_cur = std::max(limit.rlim_cur, std::min<rlim_t>(limit.rlim_max, 2 * connections));
  setrlimit(RLIMIT_NOFILE, &limit);
}

// The library calls from C, where an exception would end the whole city.
template <class F>
bool Attempt(F work) noexcept {
  try {
    work();
    return true;
  } catch (const std::exception&) {
    return false;
  }
}

std::string CallerOf(MHD_Connection* connection) {
  const sockaddr* caller =
      MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CLIENT_ADDRESS)->client_addr;
  char text[INET_ADDRSTRLEN] = "";
  inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in*>(caller)->sin_addr, text, sizeof text);
  return text;
}

// Of a body that comes in pieces, nobody knows it.
std::size_t AnnouncedSize(const HttpHeaders& headers, std::size_t most) {
  if (headers.Has("Transfer-Encoding")) return most;
  return std::strtoull(headers.Get("Content-Length").c_str(), nullptr, 10);
}

// One request, from its first line to the end of its answer.
struct Exchange {
  std::string Target;
  MHD_Connection* Connection = nullptr;
  HttpRequest Request;
  // Its body may come in, and has so much room of what all share.
  bool IsAdmitted = false;
  std::size_t Room = 0;
  std::size_t LargestBody = 0;
  // Of its answer, which take room until they are fetched.
  std::size_t UnreadBytes = 0;
  std::optional<HttpResponse> Response;

  std::string Caller() const { return Request.Headers.Get(HttpServer::CallerHeader); }
};

// None when a header is no such thing.
std::optional<HttpRequest> ReadHeaders(MHD_Connection* connection, std::string_view method) {
  struct {
    HttpHeaders Headers;
    bool AreSound = true;
  } read;
  const auto add = [](void* into, MHD_ValueKind, const char* name, const char* value) {
    auto& all = *static_cast<decltype(read)*>(into);
    all.AreSound = Attempt([&] { all.Headers.Set(name, value ? value : ""); });
    return all.AreSound ? MHD_YES : MHD_NO;
  };
  MHD_get_connection_values(connection, MHD_HEADER_KIND, add, &read);
  if (!read.AreSound) return std::nullopt;
  HttpRequest request{.Method = std::string(method == "HEAD" ? "GET" : method),
                      .Headers = std::move(read.Headers)};
  request.Headers.Set(HttpServer::CallerHeader, CallerOf(connection));
  if (request.Headers.Has("Content-Type")) request.Body.emplace();
  return request;
}

// Requests that wait for a worker. Their addresses take turns, and each has a few workers at most, so
// that who sends many or asks for much waits for it alone.
class Queue {
 public:
  void Add(Exchange* exchange) { _waiting[exchange->Caller()].push_back(exchange); }
  // None while all that wait are of addresses that have their workers. Finish gives the worker back.
  Exchange* Take() {
    auto next = _waiting.upper_bound(_lastAddress);
    for (std::size_t tried = 0; tried < _waiting.size(); ++tried, ++next) {
      if (next == _waiting.end()) next = _waiting.begin();
      if (_workers[next->first] < MostWorkers) return TakeFrom(next);
    }
    return nullptr;
  }
  void Finish(const std::string& address) {
    if (--_workers[address] == 0) _workers.erase(address);
  }

  std::condition_variable HasWork;
  // Of one address.
  int MostWorkers = 1;

 private:
  using Waiting = std::map<std::string, std::deque<Exchange*>>;

  Exchange* TakeFrom(Waiting::iterator address) {
    _lastAddress = address->first;
    ++_workers[_lastAddress];
    Exchange* exchange = address->second.front();
    address->second.pop_front();
    if (address->second.empty()) _waiting.erase(address);
    return exchange;
  }

  Waiting _waiting;
  std::map<std::string, int> _workers;
  std::string _lastAddress;
};

// Promises a body and breaks off. After no word at all a client would quietly ask again.
MHD_Result BreakOff(MHD_Connection* connection) {
  const auto fail = [](void*, std::uint64_t, char*, std::size_t) -> ssize_t {
    return MHD_CONTENT_READER_END_WITH_ERROR;
  };
  MHD_Response* response = MHD_create_response_from_callback(1, 1, fail, nullptr, nullptr);
  const MHD_Result result = MHD_queue_response(connection, 200, response);
  MHD_destroy_response(response);
  return result;
}

MHD_Result Send(MHD_Connection* connection, HttpResponse& from) {
  if (from.Status == 0) return BreakOff(connection);
  // The exchange outlives the sending.
  MHD_Response* response =
      MHD_create_response_from_buffer(from.Sent().size(), const_cast<char*>(from.Sent().data()),
                                      MHD_RESPMEM_PERSISTENT);
  for (const auto& [name, value] : from.Headers) {
    MHD_add_response_header(response, name.c_str(), value.c_str());
  }
  const MHD_Result result = MHD_queue_response(connection, from.Status, response);
  MHD_destroy_response(response);
  return result;
}

}  // namespace

// The library's one thread reads and writes all sockets; whole requests go to the workers, and
// their connections sleep meanwhile.
class HttpServer::Daemon {
 public:
  Daemon(HttpServerOptions options, Handler handler)
      : _options(std::move(options)), _handler(std::move(handler)) {
    Listen();
    const auto employ = [this](int workers, Effort effort, int mostOfAddress) {
      QueueOf(effort).MostWorkers = mostOfAddress;
      for (int i = 0; i < workers; ++i) {
        _threads.emplace_back([this, effort] { Work(QueueOf(effort)); });
      }
    };
    employ(Workers, Effort::Little, Workers / static_cast<int>(AddressesAtLeast));
    employ(SlowWorkers, Effort::Password, 1);
    employ(SlowWorkers, Effort::File, 1);
    // SpeechService shares them out, and says at once when there is no place.
    employ(SpeechWorkers, Effort::Speech, SpeechWorkers);
    _threads.emplace_back([this] { KeepTime(); });
  }

  ~Daemon() {
    {
      const std::lock_guard lock(_mutex);
      _isStopping = true;
    }
    for (Queue& queue : _queues) queue.HasWork.notify_all();
    _hasLateAnswer.notify_all();
    for (std::thread& thread : _threads) thread.join();
    // The library can't stop while a connection sleeps.
    for (const auto& [due, exchange] : _lateAnswers) _queues[0].Add(exchange);
    for (Queue& queue : _queues) {
      while (Exchange* exchange = queue.Take()) {
        queue.Finish(exchange->Caller());
        exchange->Response = HttpResponse::NoConnection("stopped");
        MHD_resume_connection(exchange->Connection);
      }
    }
    MHD_stop_daemon(_daemon);
  }

  int Port() const { return MHD_get_daemon_info(_daemon, MHD_DAEMON_INFO_BIND_PORT)->port; }

 private:
  struct Socket {
    int File = -1;
    SteadyClock::time_point Deadline;
    std::string Address = {};
    std::unique_ptr<Exchange> Current = {};
    // Shut, though the library has not closed it yet.
    bool IsEnded = false;
  };

  void Listen() {
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(_options.Port)};
    if (inet_pton(AF_INET, _options.Address.c_str(), &address.sin_addr) != 1) {
      throw std::runtime_error(_options.Address + " is no IPv4 address");
    }
    AllowManySockets(_options.MostConnections);
    const auto limit = [](MHD_OPTION option, std::size_t most) {
      return MHD_OptionItem{option, static_cast<intptr_t>(most), nullptr};
    };
    const auto call = [](MHD_OPTION option, auto* function, Daemon* self) {
      return MHD_OptionItem{option, reinterpret_cast<intptr_t>(function), self};
    };
    std::vector<MHD_OptionItem> options = {
        {MHD_OPTION_SOCK_ADDR, 0, &address},
        limit(MHD_OPTION_CONNECTION_LIMIT, _options.MostConnections + ConnectionsEndedAtOnce),
        limit(MHD_OPTION_PER_IP_CONNECTION_LIMIT, _options.MostConnections / AddressesAtLeast),
        {MHD_OPTION_CONNECTION_MEMORY_LIMIT, RoomForHeaders, nullptr},
        call(MHD_OPTION_NOTIFY_CONNECTION, &OnConnection, this),
        call(MHD_OPTION_URI_LOG_CALLBACK, &OnFirstLine, this),
        call(MHD_OPTION_NOTIFY_COMPLETED, &OnCompleted, this)};
    unsigned flags = MHD_USE_EPOLL_INTERNAL_THREAD | MHD_ALLOW_SUSPEND_RESUME;
    if (IsSecure()) {
      flags |= MHD_USE_TLS;
      _certificate.emplace(_options.Certificate, _options.Key, _options.Note);
      options.push_back({MHD_OPTION_HTTPS_CERT_CALLBACK, 0, Certificate::Callback()});
    }
    options.push_back({MHD_OPTION_END, 0, nullptr});
    _daemon = MHD_start_daemon(flags, _options.Port, nullptr, nullptr, &OnRequest, this,
                               MHD_OPTION_ARRAY, options.data(), MHD_OPTION_END);
    if (_daemon) return;
    throw std::runtime_error("Port " + std::to_string(_options.Port) + " of " + _options.Address +
                             " can't be opened; --port chooses another");
  }
  bool IsSecure() const { return !_options.Certificate.empty(); }

  static void OnConnection(void* daemon, MHD_Connection* connection, void**,
                           MHD_ConnectionNotificationCode event) {
    Daemon& self = *static_cast<Daemon*>(daemon);
    const bool isOver = event == MHD_CONNECTION_NOTIFY_CLOSED;
    Attempt([&] { isOver ? self.Lose(connection) : self.Welcome(connection); });
  }

  void Welcome(MHD_Connection* connection) {
    if (_certificate) _certificate->Use();
    const std::lock_guard lock(_mutex);
    _sockets[connection] = {
        MHD_get_connection_info(connection, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd,
        After(_options.DeadlineSeconds), CallerOf(connection)};
    if (++_openSockets > _options.MostConnections) EndIdleOnes();
  }

  void Lose(MHD_Connection* connection) {
    const std::lock_guard lock(_mutex);
    const auto lost = _sockets.extract(connection);
    if (lost && !lost.mapped().IsEnded) --_openSockets;
  }

  static void* OnFirstLine(void* daemon, const char* target, MHD_Connection* connection) {
    Daemon& self = *static_cast<Daemon*>(daemon);
    Exchange* begun = nullptr;
    Attempt([&] {
      // Kept here, since the library does not tell of every request's end.
      auto exchange = std::make_unique<Exchange>(target ? target : "");
      const std::lock_guard lock(self._mutex);
      begun = (self._sockets[connection].Current = std::move(exchange)).get();
    });
    return begun;
  }

  static void OnCompleted(void* daemon, MHD_Connection* connection, void** state,
                          MHD_RequestTerminationCode) {
    Daemon& self = *static_cast<Daemon*>(daemon);
    Attempt([&] {
      const std::lock_guard lock(self._mutex);
      if (*state) self.Forget(*static_cast<Exchange*>(*state));
      *state = nullptr;
      self._sockets[connection].Current.reset();
      self._sockets[connection].Deadline = After(self._options.DeadlineSeconds);
    });
  }

  // Called with the headers, with each piece of the body, at its end, and after the sleep.
  static MHD_Result OnRequest(void* daemon, MHD_Connection* connection, const char*,
                              const char* method, const char*, const char* piece,
                              std::size_t* pieceSize, void** state) {
    Daemon& self = *static_cast<Daemon*>(daemon);
    MHD_Result result = MHD_NO;
    Attempt([&] {
      if (!*state) return;
      Exchange& exchange = *static_cast<Exchange*>(*state);
      result = exchange.Connection ? self.GoOn(exchange, piece, *pieceSize)
                                   : self.Begin(exchange, connection, method);
    });
    return result;
  }

  MHD_Result GoOn(Exchange& exchange, const char* piece, std::size_t& pieceSize) {
    if (exchange.Response) {
      GiveTime(exchange.Connection, TimeForAnswer);
      return Send(exchange.Connection, *exchange.Response);
    }
    if (!exchange.IsAdmitted) return Admit(exchange);
    if (pieceSize) return Receive(exchange, {piece, std::exchange(pieceSize, 0)});
    return HandOver(exchange);
  }

  MHD_Result Begin(Exchange& exchange, MHD_Connection* connection, const char* method) {
    exchange.Connection = connection;
    auto request = ReadHeaders(connection, method);
    if (!request) return Refuse(exchange, 400);
    exchange.Request = std::move(*request);
    const HttpHeaders& headers = exchange.Request.Headers;
    exchange.Request.Url =
        (IsSecure() ? "https://" : "http://") + headers.Get("Host") + exchange.Target;
    GiveTime(connection, TimeForBody);
    exchange.LargestBody = _options.LargestBody(exchange.Request);
    const std::size_t size = AnnouncedSize(headers, exchange.LargestBody);
    if (size > exchange.LargestBody) return Refuse(exchange, 413);
    exchange.IsAdmitted = size <= SmallBody;
    if (exchange.IsAdmitted) return MHD_YES;
    exchange.Room = size;
    return _options.Refusal ? Enqueue(exchange, Effort::Little) : Admit(exchange);
  }

  static MHD_Result Refuse(Exchange& exchange, int status) {
    return Send(exchange.Connection, exchange.Response.emplace(HttpResponse::Answer(status)));
  }

  // A large body waits until there is room for all of it, so that those that have begun can end.
  MHD_Result Admit(Exchange& exchange) {
    const std::lock_guard lock(_mutex);
    exchange.IsAdmitted = TakeRoom(exchange);
    if (exchange.IsAdmitted) {
      // Growing bit by bit it would be copied again and again, and all sockets wait for this thread.
      if (!exchange.Request.Body) exchange.Request.Body.emplace();
      exchange.Request.Body->reserve(exchange.Room);
      _sockets[exchange.Connection].Deadline = After(TimeForBody * _options.DeadlineSeconds);
      return MHD_YES;
    }
    if (_isStopping) return MHD_NO;
    MHD_suspend_connection(exchange.Connection);
    _lateAnswers.emplace(After(SecondsUntilRoomIsTriedAgain), &exchange);
    _hasLateAnswer.notify_one();
    return MHD_YES;
  }

  bool TakeRoom(const Exchange& exchange) {
    std::size_t& own = _bodyBytes[exchange.Caller()];
    const std::size_t share = own + exchange.Room;
    if (own > 0 && share > _options.RoomForBodies / AddressesAtLeast) return false;
    if (!MakeRoom(exchange.Room, share)) return false;
    own = share;
    return true;
  }

  // Who takes most gives way, as long as that is more than the newcomer's share.
  bool MakeRoom(std::size_t size, std::size_t share) {
    const auto isFull = [&] {
      const auto add = [](std::size_t sum, const auto& entry) { return sum + entry.second; };
      return std::accumulate(_bodyBytes.begin(), _bodyBytes.end(), size, add) >
             _options.RoomForBodies;
    };
    if (!isFull()) return true;
    const auto roomOf = [](const Socket& socket) {
      return socket.Current && socket.Current->IsAdmitted ? socket.Current->Room : 0;
    };
    for (Socket* socket : DawdlersOfGreediest(roomOf, share)) {
      ReturnRoom(*socket->Current);
      End(*socket);
      if (!isFull()) return true;
    }
    return false;
  }

  void ReturnRoom(Exchange& exchange) {
    const std::size_t room = std::exchange(exchange.Room, 0);
    const auto own = _bodyBytes.find(exchange.Caller());
    if (own == _bodyBytes.end()) return;
    if (exchange.IsAdmitted) own->second -= room;
    if (own->second == 0) _bodyBytes.erase(own);
  }

  // The connections of the address that takes most, if it takes more than this, which wait for their
  // client; the one with the least time left comes first.
  template <class F>
  std::vector<Socket*> DawdlersOfGreediest(F sizeOf, std::size_t moreThan) {
    std::map<std::string_view, std::size_t> sizes;
    for (const auto& [connection, socket] : _sockets) sizes[socket.Address] += sizeOf(socket);
    const auto greediest =
        std::ranges::max_element(sizes, {}, [](const auto& entry) { return entry.second; });
    std::vector<Socket*> dawdlers;
    if (greediest == sizes.end() || greediest->second <= moreThan) return dawdlers;
    for (auto& [connection, socket] : _sockets) {
      const bool isWaiting = socket.Deadline != SteadyClock::time_point::max();
      if (isWaiting && socket.Address == greediest->first && sizeOf(socket) > 0)
        dawdlers.push_back(&socket);
    }
    std::ranges::sort(dawdlers, {}, &Socket::Deadline);
    return dawdlers;
  }

  void EndIdleOnes() {
    auto idle = DawdlersOfGreediest([](const Socket& socket) { return !socket.IsEnded; }, 1);
    if (idle.size() > ConnectionsEndedAtOnce) idle.resize(ConnectionsEndedAtOnce);
    for (Socket* socket : idle) End(*socket);
  }

  void End(Socket& socket) {
    if (!std::exchange(socket.IsEnded, true)) --_openSockets;
    shutdown(socket.File, SHUT_RDWR);
  }

  MHD_Result Receive(Exchange& exchange, std::string_view piece) {
    std::optional<std::string>& body = exchange.Request.Body;
    if (!body) body.emplace();
    if (body->size() + piece.size() > exchange.LargestBody) return MHD_NO;
    body->append(piece);
    const std::lock_guard lock(_mutex);
    _sockets[exchange.Connection].Deadline += Seconds(piece.size() / LeastBytesASecond);
    return MHD_YES;
  }

  MHD_Result HandOver(Exchange& exchange) {
    GiveTime(exchange.Connection, INFINITY);
    const auto& effortOf = _options.EffortOf;
    return Enqueue(exchange, effortOf ? effortOf(exchange.Request) : Effort::Little);
  }

  MHD_Result Enqueue(Exchange& exchange, Effort effort) {
    Queue& queue = QueueOf(effort);
    const std::lock_guard lock(_mutex);
    if (_isStopping) return MHD_NO;
    MHD_suspend_connection(exchange.Connection);
    queue.Add(&exchange);
    queue.HasWork.notify_one();
    return MHD_YES;
  }

  void GiveTime(MHD_Connection* connection, double deadlines) {
    const std::lock_guard lock(_mutex);
    _sockets[connection].Deadline = After(deadlines * _options.DeadlineSeconds);
  }

  Queue& QueueOf(Effort effort) { return _queues[static_cast<std::size_t>(effort)]; }

  void Work(Queue& queue) {
    while (Exchange* exchange = NextWaiting(queue)) {
      const std::string caller = exchange->Caller();
      Serve(*exchange);
      const std::lock_guard lock(_mutex);
      queue.Finish(caller);
    }
  }

  // The exchange may be gone afterwards.
  void Serve(Exchange& exchange) {
    if (!exchange.IsAdmitted) {
      if (!Attempt([&] { exchange.Response = _options.Refusal(exchange.Request); }))
        exchange.Response = HttpResponse::Answer(500);
      MHD_resume_connection(exchange.Connection);
      return;
    }
    // Who wakes up without an answer is handed over again.
    const double delay = HasRoomFor(exchange) ? Carry(exchange) : SecondsUntilRoomIsTriedAgain;
    if (delay <= 0) {
      MHD_resume_connection(exchange.Connection);
      return;
    }
    const std::lock_guard lock(_mutex);
    _lateAnswers.emplace(After(delay), &exchange);
    _hasLateAnswer.notify_one();
  }

  // Whoever reads none of the large answers must not fill the memory. Files take none.
  bool HasRoomFor(const Exchange& exchange) {
    const std::lock_guard lock(_mutex);
    const auto unread = _answerBytes.find(exchange.Caller());
    return exchange.Request.Method != "GET" || unread == _answerBytes.end() ||
           unread->second < _options.RoomForAnswers;
  }

  // Returns the seconds that the answer has to wait.
  double Carry(Exchange& exchange) {
    Answer answer;
    const bool isDone = Attempt([&] {
      answer = _handler(exchange.Request);
      // Encryption reads a file's memory in this process, which would end if somebody shortened the
      // file meanwhile.
      if (IsSecure()) answer.Response.KeepFile();
    });
    if (!isDone) answer = {HttpResponse::Answer(500)};
    if (answer.IsPutOff) return answer.DelaySeconds;
    const std::lock_guard lock(_mutex);
    exchange.UnreadBytes = answer.Response.Body.size();
    _answerBytes[exchange.Caller()] += exchange.UnreadBytes;
    exchange.Response = std::move(answer.Response);
    return answer.DelaySeconds;
  }

  void Forget(Exchange& exchange) {
    ReturnRoom(exchange);
    const auto unread = _answerBytes.find(exchange.Caller());
    if (unread == _answerBytes.end()) return;
    unread->second -= std::exchange(exchange.UnreadBytes, 0);
    if (unread->second == 0) _answerBytes.erase(unread);
  }

  // None when the server stops.
  Exchange* NextWaiting(Queue& queue) {
    std::unique_lock lock(_mutex);
    Exchange* exchange = nullptr;
    queue.HasWork.wait(lock, [&] { return _isStopping || (exchange = queue.Take()); });
    return exchange;
  }

  void KeepTime() {
    std::unique_lock lock(_mutex);
    while (!_isStopping) {
      const SteadyClock::time_point now = SteadyClock::now();
      for (const auto& [connection, socket] : _sockets) {
        if (socket.Deadline < now) shutdown(socket.File, SHUT_RDWR);
      }
      if (!_lateAnswers.empty() && _lateAnswers.begin()->first <= now) {
        MHD_Connection* due = _lateAnswers.extract(_lateAnswers.begin()).mapped()->Connection;
        lock.unlock();
        MHD_resume_connection(due);
        lock.lock();
        continue;
      }
      const SteadyClock::time_point next = After(_options.DeadlineSeconds / 10);
      _hasLateAnswer.wait_until(
          lock, _lateAnswers.empty() ? next : std::min(next, _lateAnswers.begin()->first));
    }
  }

  HttpServerOptions _options;
  Handler _handler;
  std::optional<Certificate> _certificate;
  MHD_Daemon* _daemon = nullptr;
  std::vector<std::thread> _threads;
  std::mutex _mutex;
  std::condition_variable _hasLateAnswer;
  std::map<MHD_Connection*, Socket> _sockets;
  std::size_t _openSockets = 0;
  std::array<Queue, 4> _queues;
  std::multimap<SteadyClock::time_point, Exchange*> _lateAnswers;
  // By address: answers until they are fetched, and large bodies until theirs are.
  std::map<std::string, std::size_t> _answerBytes, _bodyBytes;
  bool _isStopping = false;
};

HttpServer::HttpServer(HttpServerOptions options, Handler handler)
    : _daemon(std::make_unique<Daemon>(std::move(options), std::move(handler))) {}

HttpServer::~HttpServer() = default;

int HttpServer::Port() const {
  return _daemon->Port();
}

}  // namespace Zorvan
