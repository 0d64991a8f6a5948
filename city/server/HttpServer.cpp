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
#include "city/server/IsOfThisUser.h"
#include "city/server/Turns.h"

namespace Zorvan {

namespace {

using SteadyClock = HttpConnection::Clock;
using State = HttpConnection::State;

constexpr int Workers = 16;
// For passwords, for files that come in, and for long ones that go out.
constexpr int SlowWorkers = 2;
// Those that SpeechService lets work or wait, and one who tells the others that it is busy.
constexpr int SpeechWorkers = 7;
// So many are ended together, which costs a look at all of them, and may still be closing.
constexpr std::size_t ConnectionsEndedAtOnce = 256;
constexpr std::size_t RoomForHeaders = 32 << 10;
// Always finds room.
constexpr std::size_t SmallBody = 16 << 10, SmallAnswer = 16 << 10;
constexpr double SecondsUntilRoomIsTriedAgain = 0.5;
constexpr double SecondsUntilDownloadsAreSeen = 0.5;

SteadyClock::duration Seconds(double seconds) {
  return std::chrono::duration_cast<SteadyClock::duration>(std::chrono::duration<double>(seconds));
}

SteadyClock::time_point After(double seconds) {
  return std::isinf(seconds) ? HttpConnection::Never : SteadyClock::now() + Seconds(seconds);
}

// Each may send a file, and the rest of the city opens some too.
void AllowManySockets(std::size_t connections) {
  rlimit limit{};
  getrlimit(RLIMIT_NOFILE, &limit);
  limit.rlim_cur = std::max(limit.rlim_cur, std::min<rlim_t>(limit.rlim_max, 3 * connections));
  setrlimit(RLIMIT_NOFILE, &limit);
}

}  // namespace

// Leads each connection from one state to the next. The library's one thread reads and writes all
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
    employ(SlowWorkers, Effort::Download, 1);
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
    const auto breakOff = [](HttpConnection* one) {
      if (one->Exchange) one->Exchange->Response = HttpResponse::NoConnection("stopped");
      one->Enter(State::Answered);
      MHD_resume_connection(one->Handle);
      return true;
    };
    {
      const std::lock_guard lock(_mutex);
      for (const auto& [due, one] : _sleepers) breakOff(one);
      for (Queue& queue : _queues) queue.Waiting.TakeBack(breakOff);
    }
    MHD_stop_daemon(_daemon);
  }

  int Port() const { return PortOf(_daemon); }

 private:
  // Requests that wait for a worker.
  struct Queue {
    Turns<HttpConnection*> Waiting;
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

  static void OnConnection(void* daemon, MHD_Connection* handle, void**,
                           MHD_ConnectionNotificationCode event) {
    Daemon& self = *static_cast<Daemon*>(daemon);
    Attempt([&] {
      if (event == MHD_CONNECTION_NOTIFY_STARTED) return self.Welcome(handle);
      self._handshakes.Forget(handle);
      const std::lock_guard lock(self._mutex);
      HttpConnection& one = self._connections.Of(handle);
      self._places.Return(one);
      // The library does not tell of every request's end.
      self.ReturnRoomOf(one);
      self._connections.Remove(handle);
    });
  }

  void Welcome(MHD_Connection* handle) {
    std::unique_lock lock(_mutex);
    HttpConnection& one = _connections.Add(handle, Seconds(_options.DeadlineSeconds));
    _places.Take(one, 1);
    if (_places.MissingFor(0) > 0 || !_places.IsWithinPart(one.Address, 0)) {
      End(_connections.DawdlersOfGreediest(_places, ConnectionsEndedAtOnce));
    }
    lock.unlock();
    one.IsUnwelcome = _options.IsOnlyForThisUser && !IsOfThisUser(one.Socket);
    if (!_certificate) return;
    _certificate->Use();
    _handshakes.Begin(handle, one.Address);
  }

  static void* OnFirstLine(void* daemon, const char* target, MHD_Connection* handle) {
    Daemon& self = *static_cast<Daemon*>(daemon);
    HttpConnection* asking = nullptr;
    Attempt([&] {
      auto exchange = std::make_unique<HttpExchange>(target ? target : "", handle);
      const std::lock_guard lock(self._mutex);
      HttpConnection& one = self._connections.Of(handle);
      one.Exchange = std::move(exchange);
      asking = &one;
    });
    return asking;
  }

  static void OnCompleted(void* daemon, MHD_Connection* handle, void** asking,
                          MHD_RequestTerminationCode) {
    Daemon& self = *static_cast<Daemon*>(daemon);
    Attempt([&] {
      *asking = nullptr;
      const std::lock_guard lock(self._mutex);
      HttpConnection& one = self._connections.Of(handle);
      self.ReturnRoomOf(one);
      one.Exchange.reset();
      one.Enter(State::Open);
    });
  }

  // Called with the headers, with each piece of the body, at its end, and after each sleep.
  static MHD_Result OnRequest(void* daemon, MHD_Connection*, const char*, const char* method,
                              const char*, const char* piece, std::size_t* pieceSize,
                              void** asking) {
    Daemon& self = *static_cast<Daemon*>(daemon);
    MHD_Result result = MHD_NO;
    Attempt([&] {
      if (*asking)
        result = self.GoOn(*static_cast<HttpConnection*>(*asking), method, piece, *pieceSize);
    });
    return result;
  }

  MHD_Result GoOn(HttpConnection& one, const char* method, const char* piece,
                  std::size_t& pieceSize) {
    switch (StateOf(one)) {
      case State::Open:
        return Begin(one, method);
      case State::Invited:
        return Admit(one);
      case State::Receiving:
        return pieceSize ? Receive(one, piece, pieceSize) : HandOver(one);
      case State::Received:
        return HandOver(one);
      case State::Answered:
        return Send(one);
      default:
        return MHD_NO;
    }
  }

  State StateOf(const HttpConnection& one) {
    const std::lock_guard lock(_mutex);
    return one.Now();
  }

  void Enter(HttpConnection& one, State next) {
    const std::lock_guard lock(_mutex);
    one.Enter(next);
  }

  MHD_Result Begin(HttpConnection& one, const char* method) {
    HttpExchange& exchange = *one.Exchange;
    if (one.IsUnwelcome) return Refuse(one, 403);
    // Else it could name another host.
    const bool isPath = exchange.Target.starts_with('/');
    if (!exchange.ReadHeaders(method, one.Address) || !isPath) return Refuse(one, 400);
    SetCaller(exchange);
    exchange.Request.Url = SiteOf(exchange) + exchange.Target;
    const std::size_t most = _options.LargestBody(exchange.Request);
    exchange.BodySize = exchange.AnnouncedBytes(most);
    if (exchange.BodySize > most) return Refuse(one, most > 0 ? 413 : 404);
    const bool isSmall = exchange.BodySize <= SmallBody;
    if (!isSmall && _options.Refusal) return Enqueue(one, State::Announced, Effort::Little);
    Enter(one, isSmall ? State::Receiving : State::Invited);
    return isSmall ? MHD_YES : Admit(one);
  }

  // Workers look meanwhile whose connections have taken the room.
  void SetCaller(HttpExchange& exchange) {
    Caller from = HttpServer::CallerOf(exchange.Request);
    const std::lock_guard lock(_mutex);
    exchange.From = std::move(from);
  }

  // By the name that the caller has for this server. Its port is the server's own, whatever they
  // say.
  std::string SiteOf(const HttpExchange& exchange) const {
    const std::string host = exchange.Request.Headers.Get("Host");
    // The first ones come while this server still begins.
    const int port =
        PortOf(MHD_get_connection_info(exchange.Connection, MHD_CONNECTION_INFO_DAEMON)->daemon);
    const bool isUsual = port == (IsSecure() ? 443 : 80);
    return (IsSecure() ? "https://" : "http://") + host.substr(0, host.find(':')) +
           (isUsual ? "" : ":" + std::to_string(port));
  }

  MHD_Result Refuse(HttpConnection& one, int status) {
    one.Exchange->Response = HttpResponse::Answer(status);
    return Send(one);
  }

  // Behind one address a large body waits until all of it fits in beside the others, so that those
  // that have begun can end. To everybody else it counts as far as it has come.
  MHD_Result Admit(HttpConnection& one) {
    HttpExchange& exchange = *one.Exchange;
    const std::lock_guard lock(_mutex);
    if (!TakeRoom(_announced, one, exchange.BodySize)) return WaitForRoom(one);
    one.Enter(State::Receiving);
    // Growing bit by bit it would be copied again and again, and all sockets wait for this thread.
    if (!exchange.Request.Body) exchange.Request.Body.emplace();
    exchange.Request.Body->reserve(exchange.BodySize);
    return MHD_YES;
  }

  MHD_Result Receive(HttpConnection& one, const char* piece, std::size_t& pieceSize) {
    HttpExchange& exchange = *one.Exchange;
    std::optional<std::string>& body = exchange.Request.Body;
    if (!body) body.emplace();
    const std::size_t size = body->size() + pieceSize;
    if (size > exchange.BodySize) return MHD_NO;
    const std::lock_guard lock(_mutex);
    if (exchange.BodySize > SmallBody && !TakeRoom(_bodies, one, size)) return WaitForRoom(one);
    one.AllowFor(pieceSize);
    body->append(piece, std::exchange(pieceSize, 0));
    return MHD_YES;
  }

  MHD_Result WaitForRoom(HttpConnection& one) {
    return Sleep(one, After(SecondsUntilRoomIsTriedAgain)) ? MHD_YES : MHD_NO;
  }

  MHD_Result HandOver(HttpConnection& one) {
    const auto& effortOf = _options.EffortOf;
    return Enqueue(one, State::Received,
                   effortOf ? effortOf(one.Exchange->Request) : Effort::Little);
  }

  MHD_Result Enqueue(HttpConnection& one, State next, Effort effort) {
    Queue& queue = QueueOf(effort);
    const std::lock_guard lock(_mutex);
    if (!Suspend(one)) return MHD_NO;
    one.Enter(next);
    queue.Waiting.Add(one.Exchange->From, &one);
    queue.HasWork.notify_one();
    return MHD_YES;
  }

  MHD_Result Send(HttpConnection& one) {
    const std::optional<FileSlice>& file = one.Exchange->Response.File;
    {
      const std::lock_guard lock(_mutex);
      one.Enter(State::Sending);
      if (file) one.AllowFor(file->Size());
    }
    return one.Exchange->Send();
  }

  Queue& QueueOf(Effort effort) { return _queues[static_cast<std::size_t>(effort)]; }

  void Work(Queue& queue) {
    while (HttpConnection* one = NextWaiting(queue)) {
      const Caller from = one->Exchange->From;
      const SteadyClock::time_point start = SteadyClock::now();
      one->Now() == State::Judging ? Judge(*one) : Serve(*one);
      const std::chrono::duration<double> spent = SteadyClock::now() - start;
      const std::lock_guard lock(_mutex);
      queue.Waiting.Finish(from, spent.count());
    }
  }

  // None when the server stops.
  HttpConnection* NextWaiting(Queue& queue) {
    std::unique_lock lock(_mutex);
    std::optional<HttpConnection*> next;
    queue.HasWork.wait(lock, [&] { return _isStopping || (next = queue.Waiting.Take()); });
    if (!next) return nullptr;
    (*next)->Enter((*next)->Now() == State::Announced ? State::Judging : State::Answering);
    return *next;
  }

  void Judge(HttpConnection& one) {
    std::optional<HttpResponse> refusal;
    if (!Attempt([&] { refusal = _options.Refusal(one.Exchange->Request); }))
      refusal = HttpResponse::Answer(500);
    if (refusal) one.Exchange->Response = std::move(*refusal);
    const std::lock_guard lock(_mutex);
    LetGo(one, refusal ? State::Answered : State::Invited);
  }

  void Serve(HttpConnection& one) {
    Answer answer = AnswerTo(one);
    if (!answer.IsPutOff) one.Exchange->Response = std::move(answer.Response);
    const std::lock_guard lock(_mutex);
    LetGo(one, answer.IsPutOff ? State::Received : State::Answered, answer.DelaySeconds);
  }

  Answer AnswerTo(const HttpConnection& one) {
    HttpExchange& exchange = *one.Exchange;
    const Answer later{.DelaySeconds = SecondsUntilRoomIsTriedAgain, .IsPutOff = true};
    // It is not made again and again before there is room for it.
    if (!HasRoomFor(one, exchange.MissingRoom)) return later;
    Answer answer;
    if (!Attempt([&] { answer = _handler(exchange.Request); })) return {HttpResponse::Answer(500)};
    const std::size_t size = answer.Response.Body.size();
    if (answer.IsPutOff || HasRoomFor(one, size)) return answer;
    exchange.MissingRoom = size;
    return CanWait(exchange) ? later : Answer{HttpResponse::NoConnection("no room")};
  }

  // What only tells something can be made again later. The rest has been done.
  static bool CanWait(const HttpExchange& exchange) { return exchange.Request.Method == "GET"; }

  // Whoever reads none of the large answers must not fill the memory.
  bool HasRoomFor(const HttpConnection& one, std::size_t answer) {
    const std::lock_guard lock(_mutex);
    _answers.Return(one);
    return answer <= SmallAnswer || TakeRoom(_answers, one, answer, CanWait(*one.Exchange));
  }

  void KeepTime() {
    std::unique_lock lock(_mutex);
    SteadyClock::time_point review = SteadyClock::now(), pace = review;
    while (!_isStopping) {
      const SteadyClock::time_point now = SteadyClock::now();
      if (review <= now) {
        End(_connections.LateOnes());
        review = After(_options.DeadlineSeconds / 10);
      }
      if (pace <= now) {
        pace = After(_connections.PaceDownloads() ? DownloadPace::Interval
                                                  : SecondsUntilDownloadsAreSeen);
      }
      while (!_sleepers.empty() && _sleepers.begin()->first <= now) {
        MHD_resume_connection(_sleepers.extract(_sleepers.begin()).mapped()->Handle);
      }
      // A copy, since the first sleeper may wake up meanwhile.
      const SteadyClock::time_point next = _sleepers.empty()
                                               ? std::min(review, pace)
                                               : std::min({review, pace, _sleepers.begin()->first});
      _hasSleeper.wait_until(lock, next);
    }
  }

  // --- For the holder of the lock

  // So much in all. Whoever has most of it gives way, and behind one address who only keeps what
  // they have. None gets more than its part but for what can't wait.
  bool TakeRoom(AddressShares& room, const HttpConnection& one, std::size_t size,
                bool canWait = true) {
    const std::size_t before = room.Return(one);
    const auto hasPart = [&] { return !canWait || room.IsWithinPart(one.Address, size); };
    if (!hasPart()) End(_connections.SilentOnesOf(one.Address, room));
    // Those who come in side by side count by what they have, or all would wait for the others.
    const std::size_t share = before > 0 ? before - 1 : size;
    if (const std::size_t missing = room.MissingFor(size); missing > 0 && hasPart())
      End(_connections.DawdlersOfGreediest(room, missing, one.Exchange->From, share));
    const bool fits = hasPart() && room.MissingFor(size) == 0;
    room.Take(one, fits ? size : before);
    return fits;
  }

  void ReturnRoomOf(const HttpConnection& one) {
    for (AddressShares* room : {&_announced, &_bodies, &_answers}) room->Return(one);
  }

  void End(const std::vector<HttpConnection*>& ones) {
    if (ones.empty()) return;
    for (HttpConnection* one : ones) {
      one->Enter(State::Ended);
      ReturnRoomOf(*one);
      _places.Return(*one);
      shutdown(one->Socket, SHUT_RDWR);
    }
    // The library closes none that sleeps.
    const auto wake = [](const HttpConnection* one) {
      if (one->Now() == State::Ended) MHD_resume_connection(one->Handle);
      return one->Now() == State::Ended;
    };
    std::erase_if(_sleepers, [&](const auto& sleeper) { return wake(sleeper.second); });
    for (Queue& queue : _queues) queue.Waiting.TakeBack(wake);
  }

  // False where nobody would wake it.
  bool Suspend(const HttpConnection& one) {
    if (_isStopping || one.Now() == State::Ended) return false;
    MHD_suspend_connection(one.Handle);
    return true;
  }

  bool Sleep(HttpConnection& one, SteadyClock::time_point until) {
    if (!Suspend(one)) return false;
    WakeAt(until, one);
    return true;
  }

  void WakeAt(SteadyClock::time_point time, HttpConnection& one) {
    if (_sleepers.emplace(time, &one) == _sleepers.begin()) _hasSleeper.notify_one();
  }

  // No worker has it any more. The exchange may be gone afterwards.
  void LetGo(HttpConnection& one, State next, double delay = 0) {
    one.Enter(next);
    if (delay > 0) return WakeAt(After(delay), one);
    MHD_resume_connection(one.Handle);
  }

  HttpServerOptions _options;
  Handler _handler;
  std::optional<Certificate> _certificate;
  // For the library's thread alone.
  Handshakes _handshakes{[this](MHD_Connection* handle, auto until) {
    const std::lock_guard lock(_mutex);
    return Sleep(_connections.Of(handle), until);
  }};
  MHD_Daemon* _daemon = nullptr;
  std::vector<std::thread> _threads;
  // For all that follows.
  std::mutex _mutex;
  HttpConnections _connections;
  AddressShares _places{_options.MostConnections};
  // Large bodies until they are answered, as they were announced and as they have come; and answers
  // until they are fetched.
  AddressShares _announced{SIZE_MAX, _options.RoomForBodies / AddressShares::AtLeast},
      _bodies{_options.RoomForBodies}, _answers{_options.RoomForAnswers};
  std::array<Queue, 5> _queues;
  // Those whose connections wait for a time, not for a worker.
  std::multimap<SteadyClock::time_point, HttpConnection*> _sleepers;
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
