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
#include "city/server/HttpQueue.h"

namespace Zorvan {

namespace {

using SteadyClock = HttpConnections::Clock;

constexpr int Workers = 16;
// For passwords, and for files.
constexpr int SlowWorkers = 2;
// Those that SpeechService lets work or wait, and one who tells the others that it is busy.
constexpr int SpeechWorkers = 7;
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
constexpr double SecondsUntilDownloadsAreSeen = 0.5;

SteadyClock::duration Seconds(double seconds) {
  return std::chrono::duration_cast<SteadyClock::duration>(std::chrono::duration<double>(seconds));
}

SteadyClock::time_point After(double seconds) {
  return std::isinf(seconds) ? HttpConnections::Never : SteadyClock::now() + Seconds(seconds);
}

void AllowManySockets(std::size_t connections) {
  rlimit limit{};
  getrlimit(RLIMIT_NOFILE, &limit);
  limit.rlim_cur = std::max(limit.rlim_cur, std::min<rlim_t>(limit.rlim_max, 2 * connections));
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
      QueueOf(effort).MostWorkers = mostOfAddress;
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
    for (HttpQueue& queue : _queues) queue.HasWork.notify_all();
    _hasSleeper.notify_all();
    for (std::thread& thread : _threads) thread.join();
    // The library can't stop while a connection sleeps.
    {
      const std::lock_guard lock(_mutex);
      for (const auto& [due, connection] : _sleepers) {
        if (HttpExchange* exchange = _connections.Of(connection).Current.get()) {
          _queues[0].Add(exchange);
        } else {
          MHD_resume_connection(connection);
        }
      }
      _sleepers.clear();
    }
    for (HttpQueue& queue : _queues) {
      while (HttpExchange* exchange = queue.Take()) {
        queue.Finish(exchange->Caller());
        exchange->Answer(HttpResponse::NoConnection("stopped"));
        MHD_resume_connection(exchange->Connection);
      }
    }
    MHD_stop_daemon(_daemon);
  }

  int Port() const { return MHD_get_daemon_info(_daemon, MHD_DAEMON_INFO_BIND_PORT)->port; }

 private:
  using Phase = HttpExchange::Phase;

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
        limit(MHD_OPTION_PER_IP_CONNECTION_LIMIT,
              _options.MostConnections / AddressShares::AtLeast),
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
    Attempt([&] {
      if (event == MHD_CONNECTION_NOTIFY_STARTED) return self.Welcome(connection);
      self._handshakes.Forget(connection);
      const std::lock_guard lock(self._mutex);
      self._connections.Remove(connection);
    });
  }

  void Welcome(MHD_Connection* connection) {
    if (_certificate) {
      _certificate->Use();
      _handshakes.Begin(connection, HttpConnections::AddressOf(connection));
    }
    const std::lock_guard lock(_mutex);
    _connections.Add(connection, After(_options.DeadlineSeconds));
    if (_connections.OpenOnes() <= _options.MostConnections) return;
    _connections.EndIdleOnes(ConnectionsEndedAtOnce);
    // The library closes none that sleeps.
    std::erase_if(_sleepers, [this](const auto& sleeper) {
      const bool isEnded = _connections.Of(sleeper.second).IsEnded;
      if (isEnded) MHD_resume_connection(sleeper.second);
      return isEnded;
    });
  }

  bool Sleep(MHD_Connection* connection, SteadyClock::time_point until) {
    const std::lock_guard lock(_mutex);
    if (_isStopping || _connections.Of(connection).IsEnded) return false;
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
    switch (exchange.Now) {
      case Phase::Begun:
        return Begin(exchange, method);
      case Phase::Announced:
        return Admit(exchange);
      case Phase::Admitted:
        return pieceSize ? Receive(exchange, {piece, std::exchange(pieceSize, 0)})
                         : HandOver(exchange);
      case Phase::Answered:
        GiveTime(exchange, TimeForAnswer);
        BeginSending(exchange);
        return exchange.Send();
    }
    return MHD_NO;
  }

  MHD_Result Begin(HttpExchange& exchange, const char* method) {
    if (!exchange.ReadHeaders(method)) return Refuse(exchange, 400);
    exchange.Request.Url = (IsSecure() ? "https://" : "http://") +
                           exchange.Request.Headers.Get("Host") + exchange.Target;
    GiveTime(exchange, TimeForBody);
    exchange.LargestBody = _options.LargestBody(exchange.Request);
    const std::size_t size = exchange.AnnouncedBytes();
    if (size > exchange.LargestBody) return Refuse(exchange, 413);
    if (size <= SmallBody) {
      exchange.Now = Phase::Admitted;
      return MHD_YES;
    }
    exchange.Now = Phase::Announced;
    return _options.Refusal ? Enqueue(exchange, Effort::Little) : Admit(exchange);
  }

  static MHD_Result Refuse(HttpExchange& exchange, int status) {
    exchange.Answer(HttpResponse::Answer(status));
    return exchange.Send();
  }

  // A large body waits until there is room for all of it, so that those that have begun can end.
  MHD_Result Admit(HttpExchange& exchange) {
    const std::lock_guard lock(_mutex);
    if (TakeRoom(exchange)) {
      exchange.Now = Phase::Admitted;
      // Growing bit by bit it would be copied again and again, and all sockets wait for this
      // thread.
      if (!exchange.Request.Body) exchange.Request.Body.emplace();
      exchange.Request.Body->reserve(exchange.AnnouncedBytes());
      _connections.Of(exchange.Connection).Deadline = After(TimeForBody * _options.DeadlineSeconds);
      return MHD_YES;
    }
    if (_isStopping) return MHD_NO;
    MHD_suspend_connection(exchange.Connection);
    WakeAt(After(SecondsUntilRoomIsTriedAgain), exchange.Connection);
    return MHD_YES;
  }

  bool TakeRoom(const HttpExchange& exchange) {
    const std::string caller = exchange.Caller();
    const std::size_t size = exchange.AnnouncedBytes();
    if (!_bodies.IsWithinPart(caller, size)) return false;
    if (!MakeRoom(size, _bodies.Of(caller) + size)) return false;
    _bodies.Take(&exchange, caller, size);
    return true;
  }

  // Who takes most gives way, as long as that is more than the newcomer's share.
  bool MakeRoom(std::size_t size, std::size_t share) {
    if (!_bodies.IsFullWith(size)) return true;
    const auto roomOf = [this](const HttpConnections::One& one) {
      return _bodies.Of(one.Current.get());
    };
    for (HttpConnections::One* one : _connections.DawdlersOfGreediest(roomOf, share)) {
      _bodies.Return(one->Current.get());
      _connections.End(*one);
      if (!_bodies.IsFullWith(size)) return true;
    }
    return false;
  }

  MHD_Result Receive(HttpExchange& exchange, std::string_view piece) {
    std::optional<std::string>& body = exchange.Request.Body;
    if (!body) body.emplace();
    if (body->size() + piece.size() > exchange.LargestBody) return MHD_NO;
    body->append(piece);
    const std::lock_guard lock(_mutex);
    _connections.Of(exchange.Connection).Deadline += Seconds(piece.size() / LeastBytesASecond);
    return MHD_YES;
  }

  MHD_Result HandOver(HttpExchange& exchange) {
    GiveTime(exchange, INFINITY);
    const auto& effortOf = _options.EffortOf;
    return Enqueue(exchange, effortOf ? effortOf(exchange.Request) : Effort::Little);
  }

  MHD_Result Enqueue(HttpExchange& exchange, Effort effort) {
    HttpQueue& queue = QueueOf(effort);
    const std::lock_guard lock(_mutex);
    if (_isStopping) return MHD_NO;
    MHD_suspend_connection(exchange.Connection);
    queue.Add(&exchange);
    queue.HasWork.notify_one();
    return MHD_YES;
  }

  void GiveTime(const HttpExchange& exchange, double deadlines) {
    const std::lock_guard lock(_mutex);
    _connections.Of(exchange.Connection).Deadline = After(deadlines * _options.DeadlineSeconds);
  }

  void BeginSending(const HttpExchange& exchange) {
    const std::lock_guard lock(_mutex);
    _connections.Of(exchange.Connection).IsSending = true;
  }

  HttpQueue& QueueOf(Effort effort) { return _queues[static_cast<std::size_t>(effort)]; }

  void Work(HttpQueue& queue) {
    while (HttpExchange* exchange = NextWaiting(queue)) {
      const std::string caller = exchange->Caller();
      exchange->Now == Phase::Announced ? Judge(*exchange) : Serve(*exchange);
      const std::lock_guard lock(_mutex);
      queue.Finish(caller);
    }
  }

  // None when the server stops.
  HttpExchange* NextWaiting(HttpQueue& queue) {
    std::unique_lock lock(_mutex);
    HttpExchange* exchange = nullptr;
    queue.HasWork.wait(lock, [&] { return _isStopping || (exchange = queue.Take()); });
    return exchange;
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

  // Whoever reads none of the large answers must not fill the memory. Files take none.
  bool HasRoomFor(const HttpExchange& exchange) {
    const std::lock_guard lock(_mutex);
    return exchange.Request.Method != "GET" ||
           _answers.Of(exchange.Caller()) < _options.RoomForAnswers;
  }

  // Returns the seconds that the answer has to wait.
  double Carry(HttpExchange& exchange) {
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
    _answers.Take(&exchange, exchange.Caller(), answer.Response.Body.size());
    exchange.Answer(std::move(answer.Response));
    return answer.DelaySeconds;
  }

  // For the holder of the lock.
  void WakeAt(SteadyClock::time_point time, MHD_Connection* connection) {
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
  // Large bodies until theirs are answered, and answers until they are fetched.
  AddressShares _bodies{_options.RoomForBodies}, _answers{_options.RoomForAnswers};
  std::array<HttpQueue, 4> _queues;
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
