#include "city/server/HttpServer.h"

#include <arpa/inet.h>
#include <sys/resource.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "city/server/AddressShares.h"
#include "city/server/Attempt.h"
#include "city/server/Certificate.h"
#include "city/server/Handshakes.h"
#include "city/server/HttpConnections.h"
#include "city/server/HttpExchange.h"
#include "city/server/IsOfThisUser.h"
#include "city/server/Turns.h"

namespace Zorvan {

namespace {

using SteadyClock = HttpConnections::Clock;

constexpr int Workers = 16;
// For passwords, and for files.
constexpr int SlowWorkers = 2;
// Those that SpeechService lets work or wait, and one who tells the others that it is busy.
constexpr int SpeechWorkers = 7;
// So many are ended together, which costs a look at all of them, and may still be closing.
constexpr std::size_t ConnectionsEndedAtOnce = 256;
constexpr std::size_t RoomForHeaders = 32 << 10;
// Always finds room.
constexpr std::size_t SmallBody = 16 << 10, SmallAnswer = 16 << 10;
// In deadlines.
constexpr double TimeForBody = 4, TimeForAnswer = 20;
// A long body and a file may take longer, as long as their line carries this much.
constexpr double LeastBytesASecond = 8'000;
constexpr double SecondsUntilRoomIsTriedAgain = 0.5;
constexpr double SecondsUntilDownloadsAreSeen = 0.5;

SteadyClock::duration Seconds(double seconds) {
  return std::chrono::duration_cast<SteadyClock::duration>(std::chrono::duration<double>(seconds));
}

SteadyClock::time_point After(double seconds) {
  return std::isinf(seconds) ? HttpConnections::Never : SteadyClock::now() + Seconds(seconds);
}

// Each may send a file, and the rest of the city opens some too.
void AllowManySockets(std::size_t connections) {
  rlimit limit{};
  getrlimit(RLIMIT_NOFILE, &limit);
  limit.rlim_cur = std::max(limit.rlim_cur, std::min<rlim_t>(limit.rlim_max, 3 * connections));
  setrlimit(RLIMIT_NOFILE, &limit);
}

}  // namespace

// Leads each request from one phase to the next. The library's one thread reads and writes all
// sockets; whole requests go to the workers, and their connections sleep meanwhile.
class HttpServer::Daemon {
 public:
  Daemon(HttpServerOptions options, Handler handler)
      : _options(std::move(options)), _handler(std::move(handler)) {
    Listen();
    const auto employ = [this](int workers, Effort effort, int mostOfAddress) {
      QueueOf(effort).Waiting.MostOfAddress = mostOfAddress;
      for (int i = 0; i < workers; ++i) {
        _threads.emplace_back([this, effort] { Work(QueueOf(effort)); });
      }
    };
    employ(Workers, Effort::Little, Workers / static_cast<int>(AddressShares::AtLeast));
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
    _hasSleeper.notify_all();
    for (std::thread& thread : _threads) thread.join();
    // The library can't stop while a connection sleeps.
    {
      const std::lock_guard lock(_mutex);
      for (const auto& [due, connection] : _sleepers) {
        if (HttpExchange* exchange = _connections.Of(connection).Current.get()) {
          _queues[0].Waiting.Add(exchange->From, exchange);
        } else {
          MHD_resume_connection(connection);
        }
      }
      _sleepers.clear();
    }
    for (Queue& queue : _queues) {
      while (const auto next = queue.Waiting.Take()) {
        HttpExchange& exchange = **next;
        queue.Waiting.Finish(exchange.From, 0);
        exchange.Answer(HttpResponse::NoConnection("stopped"));
        MHD_resume_connection(exchange.Connection);
      }
    }
    MHD_stop_daemon(_daemon);
  }

  int Port() const { return PortOf(_daemon); }

 private:
  using Phase = HttpExchange::Phase;
  // Requests that wait for a worker.
  struct Queue {
    Turns<HttpExchange*> Waiting;
    std::condition_variable HasWork;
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
  static int PortOf(MHD_Daemon* daemon) {
    return MHD_get_daemon_info(daemon, MHD_DAEMON_INFO_BIND_PORT)->port;
  }
  bool IsSecure() const { return !_options.Certificate.empty(); }

  static void OnConnection(void* daemon, MHD_Connection* connection, void**,
                           MHD_ConnectionNotificationCode event) {
    Daemon& self = *static_cast<Daemon*>(daemon);
    Attempt([&] {
      if (event == MHD_CONNECTION_NOTIFY_STARTED) return self.Welcome(connection);
      self._handshakes.Forget(connection);
      const std::lock_guard lock(self._mutex);
      self._connections.Remove(connection);
    });
  }

  void Welcome(MHD_Connection* connection) {
    const std::string address = HttpConnections::AddressOf(connection);
    if (_certificate) {
      _certificate->Use();
      _handshakes.Begin(connection, address);
    }
    const bool isUnwelcome =
        _options.IsOnlyForThisUser && !IsOfThisUser(HttpConnections::SocketOf(connection));
    const std::lock_guard lock(_mutex);
    _connections.Add(connection, After(_options.DeadlineSeconds));
    _connections.Of(connection).IsUnwelcome = isUnwelcome;
    if (_connections.OpenOnes() <= _options.MostConnections &&
        _connections.OpenOnesOf(address) <= _options.MostConnections / AddressShares::AtLeast) {
      return;
    }
    _connections.EndIdleOnes(ConnectionsEndedAtOnce);
    WakeEndedOnes();
  }

  // The library closes none that sleeps.
  void WakeEndedOnes() {
    const std::vector<MHD_Connection*> all = _connections.NewlyEndedOnes();
    if (all.empty()) return;
    const auto isEnded = [&all](MHD_Connection* connection) {
      return std::ranges::binary_search(all, connection);
    };
    std::erase_if(_sleepers, [&](const auto& sleeper) {
      if (!isEnded(sleeper.second)) return false;
      MHD_resume_connection(sleeper.second);
      return true;
    });
    for (Queue& queue : _queues) {
      const auto ended = queue.Waiting.TakeBack(
          [&](const HttpExchange* exchange) { return isEnded(exchange->Connection); });
      for (const HttpExchange* exchange : ended) MHD_resume_connection(exchange->Connection);
    }
  }

  bool Sleep(MHD_Connection* connection, SteadyClock::time_point until) {
    const std::lock_guard lock(_mutex);
    if (!MaySleep(connection)) return false;
    MHD_suspend_connection(connection);
    WakeAt(until, connection);
    return true;
  }

  static void* OnFirstLine(void* daemon, const char* target, MHD_Connection* connection) {
    Daemon& self = *static_cast<Daemon*>(daemon);
    HttpExchange* begun = nullptr;
    Attempt([&] {
      auto exchange = std::make_unique<HttpExchange>(target ? target : "", connection);
      const std::lock_guard lock(self._mutex);
      begun = (self._connections.Of(connection).Current = std::move(exchange)).get();
    });
    return begun;
  }

  static void OnCompleted(void* daemon, MHD_Connection* connection, void** state,
                          MHD_RequestTerminationCode) {
    Daemon& self = *static_cast<Daemon*>(daemon);
    Attempt([&] {
      const std::lock_guard lock(self._mutex);
      const auto* exchange = static_cast<const HttpExchange*>(std::exchange(*state, nullptr));
      self._announced.Return(exchange);
      self._bodies.Return(exchange);
      self._answers.Return(exchange);
      HttpConnections::One& one = self._connections.Of(connection);
      one.Current.reset();
      one.IsSending = false;
      one.Deadline = After(self._options.DeadlineSeconds);
    });
  }

  // Called with the headers, with each piece of the body, at its end, and after each sleep.
  static MHD_Result OnRequest(void* daemon, MHD_Connection*, const char*, const char* method,
                              const char*, const char* piece, std::size_t* pieceSize,
                              void** state) {
    Daemon& self = *static_cast<Daemon*>(daemon);
    MHD_Result result = MHD_NO;
    Attempt([&] {
      if (*state)
        result = self.GoOn(*static_cast<HttpExchange*>(*state), method, piece, *pieceSize);
    });
    return result;
  }

  MHD_Result GoOn(HttpExchange& exchange, const char* method, const char* piece,
                  std::size_t& pieceSize) {
    if (!TakeBack(exchange)) return MHD_NO;
    switch (exchange.Now) {
      case Phase::Begun:
        return Begin(exchange, method);
      case Phase::Announced:
        return Admit(exchange);
      case Phase::Admitted:
        return pieceSize ? Receive(exchange, piece, pieceSize) : HandOver(exchange);
      case Phase::Answered:
        BeginSending(exchange);
        return exchange.Send();
    }
    return MHD_NO;
  }

  // No worker has it now. False when its connection has made room for others.
  bool TakeBack(const HttpExchange& exchange) {
    const std::lock_guard lock(_mutex);
    HttpConnections::One& one = _connections.Of(exchange.Connection);
    one.IsAtWork = false;
    return !one.IsEnded;
  }

  // Else nobody would wake it. For the holder of the lock.
  bool MaySleep(MHD_Connection* connection) {
    return !_isStopping && !_connections.Of(connection).IsEnded;
  }

  bool IsUnwelcome(const HttpExchange& exchange) {
    const std::lock_guard lock(_mutex);
    return _connections.Of(exchange.Connection).IsUnwelcome;
  }

  MHD_Result Begin(HttpExchange& exchange, const char* method) {
    if (IsUnwelcome(exchange)) return Refuse(exchange, 403);
    // Else it could name another host.
    const bool isPath = exchange.Target.starts_with('/');
    if (!exchange.ReadHeaders(method) || !isPath) return Refuse(exchange, 400);
    exchange.Request.Url = SiteOf(exchange) + exchange.Target;
    GiveTime(exchange, TimeForBody);
    const std::size_t most = _options.LargestBody(exchange.Request);
    exchange.BodySize = exchange.AnnouncedBytes(most);
    if (exchange.BodySize > most) return Refuse(exchange, most > 0 ? 413 : 404);
    if (exchange.BodySize <= SmallBody) {
      exchange.Now = Phase::Admitted;
      return MHD_YES;
    }
    exchange.Now = Phase::Announced;
    return _options.Refusal ? Enqueue(exchange, Effort::Little) : Admit(exchange);
  }

  // By the name that the caller has for this server. Its port is the server's own, whatever they say.
  std::string SiteOf(const HttpExchange& exchange) const {
    const std::string host = exchange.Request.Headers.Get("Host");
    // The first ones come while this server still begins.
    const int port = PortOf(
        MHD_get_connection_info(exchange.Connection, MHD_CONNECTION_INFO_DAEMON)->daemon);
    const bool isUsual = port == (IsSecure() ? 443 : 80);
    return (IsSecure() ? "https://" : "http://") + host.substr(0, host.find(':')) +
           (isUsual ? "" : ":" + std::to_string(port));
  }

  static MHD_Result Refuse(HttpExchange& exchange, int status) {
    exchange.Answer(HttpResponse::Answer(status));
    return exchange.Send();
  }

  // Behind one address a large body waits until all of it fits in beside the others, so that those that
  // have begun can end. To everybody else it counts as far as it has come.
  MHD_Result Admit(HttpExchange& exchange) {
    const std::lock_guard lock(_mutex);
    if (HasPartOf(_announced, exchange.From.Address, exchange.BodySize)) {
      _announced.Take(&exchange, exchange.From.Address, exchange.BodySize);
      exchange.Now = Phase::Admitted;
      // Growing bit by bit it would be copied again and again, and all sockets wait for this
      // thread.
      if (!exchange.Request.Body) exchange.Request.Body.emplace();
      exchange.Request.Body->reserve(exchange.BodySize);
      HttpConnections::One& one = _connections.Of(exchange.Connection);
      one.Deadline = After(TimeForBody * _options.DeadlineSeconds);
      one.MovedAt = SteadyClock::now();
      return MHD_YES;
    }
    return WaitForRoom(exchange);
  }

  MHD_Result WaitForRoom(const HttpExchange& exchange) {
    if (!MaySleep(exchange.Connection)) return MHD_NO;
    MHD_suspend_connection(exchange.Connection);
    WakeAt(After(SecondsUntilRoomIsTriedAgain), exchange.Connection);
    return MHD_YES;
  }

  static auto RoomIn(const AddressShares& room) {
    return [&room](const HttpConnections::One& one) { return room.Of(one.Current.get()); };
  }

  // Whether an address may take so much more. Who only keeps what they have gives way to the others
  // there.
  bool HasPartOf(AddressShares& room, const std::string& address, std::size_t size) {
    if (room.IsWithinPart(address, size)) return true;
    for (HttpConnections::One* one : _connections.SilentOnesOf(address, RoomIn(room))) {
      room.Return(one->Current.get());
      _connections.End(*one);
    }
    WakeEndedOnes();
    return room.IsWithinPart(address, size);
  }

  // In all, with what the exchange has taken before.
  bool TakeRoom(AddressShares& room, const HttpExchange& exchange, std::size_t size) {
    const std::size_t before = room.Of(&exchange);
    room.Return(&exchange);
    if (room.IsFullWith(size)) MakeRoom(room, exchange, size);
    const bool hasRoom = !room.IsFullWith(size);
    room.Take(&exchange, exchange.From.Address, hasRoom ? size : before);
    return hasRoom;
  }

  void MakeRoom(AddressShares& room, const HttpExchange& newcomer, std::size_t size) {
    for (HttpConnections::One* one :
         _connections.DawdlersOfGreediest(newcomer.From, size, RoomIn(room))) {
      room.Return(one->Current.get());
      _connections.End(*one);
      if (!room.IsFullWith(size)) break;
    }
    WakeEndedOnes();
  }

  MHD_Result Receive(HttpExchange& exchange, const char* piece, std::size_t& pieceSize) {
    std::optional<std::string>& body = exchange.Request.Body;
    if (!body) body.emplace();
    const std::size_t size = body->size() + pieceSize;
    if (size > exchange.BodySize) return MHD_NO;
    const std::lock_guard lock(_mutex);
    if (exchange.BodySize > SmallBody && !TakeRoom(_bodies, exchange, size)) return WaitForRoom(exchange);
    _connections.Of(exchange.Connection).Deadline += Seconds(pieceSize / LeastBytesASecond);
    body->append(piece, std::exchange(pieceSize, 0));
    return MHD_YES;
  }

  MHD_Result HandOver(HttpExchange& exchange) {
    GiveTime(exchange, INFINITY);
    const auto& effortOf = _options.EffortOf;
    return Enqueue(exchange, effortOf ? effortOf(exchange.Request) : Effort::Little);
  }

  MHD_Result Enqueue(HttpExchange& exchange, Effort effort) {
    Queue& queue = QueueOf(effort);
    const std::lock_guard lock(_mutex);
    if (!MaySleep(exchange.Connection)) return MHD_NO;
    MHD_suspend_connection(exchange.Connection);
    queue.Waiting.Add(exchange.From, &exchange);
    queue.HasWork.notify_one();
    return MHD_YES;
  }

  void GiveTime(const HttpExchange& exchange, double deadlines) {
    const std::lock_guard lock(_mutex);
    _connections.Of(exchange.Connection).Deadline = After(deadlines * _options.DeadlineSeconds);
  }

  void BeginSending(const HttpExchange& exchange) {
    const std::optional<FileSlice>& file = exchange.Response.File;
    const double more = file ? static_cast<double>(file->Size()) / LeastBytesASecond : 0;
    const std::lock_guard lock(_mutex);
    HttpConnections::One& one = _connections.Of(exchange.Connection);
    one.Deadline = After(TimeForAnswer * _options.DeadlineSeconds + more);
    one.IsSending = true;
    one.MovedAt = SteadyClock::now();
  }

  Queue& QueueOf(Effort effort) { return _queues[static_cast<std::size_t>(effort)]; }

  void Work(Queue& queue) {
    while (const auto next = NextWaiting(queue)) {
      HttpExchange& exchange = **next;
      const Caller from = exchange.From;
      const SteadyClock::time_point start = SteadyClock::now();
      exchange.Now == Phase::Announced ? Judge(exchange) : Serve(exchange);
      const std::chrono::duration<double> spent = SteadyClock::now() - start;
      const std::lock_guard lock(_mutex);
      queue.Waiting.Finish(from, spent.count());
    }
  }

  // None when the server stops.
  std::optional<HttpExchange*> NextWaiting(Queue& queue) {
    std::unique_lock lock(_mutex);
    std::optional<HttpExchange*> next;
    queue.HasWork.wait(lock, [&] { return _isStopping || (next = queue.Waiting.Take()); });
    if (next) _connections.Of((*next)->Connection).IsAtWork = true;
    return next;
  }

  // The exchange may be gone afterwards, here and in Serve.
  void Judge(HttpExchange& exchange) {
    std::optional<HttpResponse> refusal;
    if (!Attempt([&] { refusal = _options.Refusal(exchange.Request); }))
      refusal = HttpResponse::Answer(500);
    if (refusal) exchange.Answer(std::move(*refusal));
    MHD_resume_connection(exchange.Connection);
  }

  void Serve(HttpExchange& exchange) {
    // Who wakes up without an answer is handed over again.
    const double delay = HasRoomFor(exchange) ? Carry(exchange) : SecondsUntilRoomIsTriedAgain;
    if (delay <= 0) {
      MHD_resume_connection(exchange.Connection);
      return;
    }
    const std::lock_guard lock(_mutex);
    WakeAt(After(delay), exchange.Connection);
  }

  // An answer is not made again and again before there is room for it.
  bool HasRoomFor(const HttpExchange& exchange) {
    const std::lock_guard lock(_mutex);
    return exchange.MissingRoom == 0 || TakeRoomForAnswer(exchange, exchange.MissingRoom);
  }

  // Returns the seconds that the answer has to wait.
  double Carry(HttpExchange& exchange) {
    Answer answer;
    if (!Attempt([&] { answer = _handler(exchange.Request); }))
      answer = {HttpResponse::Answer(500)};
    if (answer.IsPutOff) return answer.DelaySeconds;
    const std::lock_guard lock(_mutex);
    const std::size_t size = answer.Response.Body.size();
    _answers.Return(&exchange);
    if (size > SmallAnswer && !TakeRoomForAnswer(exchange, size)) {
      if (CanWait(exchange)) {
        exchange.MissingRoom = size;
        return SecondsUntilRoomIsTriedAgain;
      }
      answer.Response = HttpResponse::NoConnection("no room");
    }
    exchange.Answer(std::move(answer.Response));
    return answer.DelaySeconds;
  }

  // What only tells something can be made again later. The rest has been done.
  static bool CanWait(const HttpExchange& exchange) { return exchange.Request.Method == "GET"; }

  // Whoever reads none of the large answers must not fill the memory.
  bool TakeRoomForAnswer(const HttpExchange& exchange, std::size_t size) {
    return (!CanWait(exchange) || HasPartOf(_answers, exchange.From.Address, size)) &&
           TakeRoom(_answers, exchange, size);
  }

  // For the holder of the lock.
  void WakeAt(SteadyClock::time_point time, MHD_Connection* connection) {
    _connections.Of(connection).IsAtWork = false;
    if (_sleepers.emplace(time, connection) == _sleepers.begin()) _hasSleeper.notify_one();
  }

  void KeepTime() {
    std::unique_lock lock(_mutex);
    SteadyClock::time_point review = SteadyClock::now(), pace = review;
    while (!_isStopping) {
      const SteadyClock::time_point now = SteadyClock::now();
      if (review <= now) {
        _connections.ShutLateOnes();
        review = After(_options.DeadlineSeconds / 10);
      }
      if (pace <= now) {
        pace = After(_connections.PaceDownloads() ? DownloadPace::Interval
                                                  : SecondsUntilDownloadsAreSeen);
      }
      while (!_sleepers.empty() && _sleepers.begin()->first <= now) {
        MHD_resume_connection(_sleepers.extract(_sleepers.begin()).mapped());
      }
      // A copy, since the first sleeper may wake up meanwhile.
      const SteadyClock::time_point next =
          _sleepers.empty() ? std::min(review, pace)
                            : std::min({review, pace, _sleepers.begin()->first});
      _hasSleeper.wait_until(lock, next);
    }
  }

  HttpServerOptions _options;
  Handler _handler;
  std::optional<Certificate> _certificate;
  // For the library's thread alone.
  Handshakes _handshakes{
      [this](MHD_Connection* connection, auto until) { return Sleep(connection, until); }};
  MHD_Daemon* _daemon = nullptr;
  std::vector<std::thread> _threads;
  // For all that follows.
  std::mutex _mutex;
  HttpConnections _connections;
  // Large bodies until they are answered, as they were announced and as they have come; and answers
  // until they are fetched.
  AddressShares _announced{_options.RoomForBodies}, _bodies{_options.RoomForBodies},
      _answers{_options.RoomForAnswers};
  std::array<Queue, 4> _queues;
  // Those whose connections wait for a time, not for a worker.
  std::multimap<SteadyClock::time_point, MHD_Connection*> _sleepers;
  std::condition_variable _hasSleeper;
  bool _isStopping = false;
};

HttpServer::HttpServer(HttpServerOptions options, Handler handler)
    : _daemon(std::make_unique<Daemon>(std::move(options), std::move(handler))) {}

HttpServer::~HttpServer() = default;

int HttpServer::Port() const {
  return _daemon->Port();
}

}  // namespace Zorvan
