/*
 * Answers the city's HTTP requests from one database, a set of handlers and a host for files, and
 * ties a realtime relay to the same state. A request goes through WaitForAnswer, which repeats it
 * while ForeignEdit asks to try later, then Answer, where a script may reply first, then Dispatch,
 * which turns exceptions into statuses, and for a handler into Run. Calls share the database and
 * the content under _mutex; SaveRelay, TidyUp, ReviewRelay and ContentAt take no lock and count on
 * their caller to hold it.
 */
#include "city/City.h"

#include <chrono>
#include <filesystem>
#include <future>
#include <span>
#include <thread>

#include "app/api/facade/ZorvanServiceStatus.h"
#include "city/NewsPictures.h"
#include "city/content/CityContent.h"
#include "city/content/Setting.h"
#include "city/handlers/AllHandlers.h"
#include "city/push/PushRecords.h"
#include "city/relay/Admission.h"
#include "city/relay/Relay.h"
#include "city/server/Call.h"
#include "city/server/HttpError.h"
#include "city/server/HttpServer.h"
#include "city/speech/SpeechService.h"
#include "city/store/Characters.h"
#include "city/store/Recordings.h"
#include "city/store/Schema.h"
#include "engine/core/AtEnd.h"
#include "engine/http/Url.h"
#include "engine/json/Json.h"
#include "engine/platform/Platform.h"
#include "engine/realtime/transport/MemoryHub.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

constexpr const char* ServiceStatus = "/service/from11000/service_status.json";
constexpr const char* MaintenanceInfo = "/service/from11000/maintenance_info.json";
// So much of the disk is left to the small things without which nobody can do anything here.
constexpr std::uintmax_t DiskReserve = 1 << 30;
constexpr TimeSpan TimeBetweenCopies = TimeSpan::FromSeconds(10);
constexpr TimeSpan TimeBetweenSteps = TimeSpan::FromSeconds(1);
// Nobody's call waits for all of them. A lock that is taken back at once lets nobody in.
constexpr std::size_t GuestsReviewedAtOnce = 16;
constexpr std::chrono::microseconds TimeForOthers{200};

// Also when the clock has been set back.
bool IsLongerAgo(DateTime moment, TimeSpan time, DateTime now) {
  // For 10 seconds, a moment exactly 10 seconds old is not yet longer ago. Without the first test,
  // a clock set back by an hour would stop the copies for that hour.
  return now < moment || now - moment > time;
}

DateTime SystemClock() {
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  return DateTime::FromUnixMilliseconds(
      std::chrono::duration_cast<std::chrono::milliseconds>(now).count());
}

std::uintmax_t FreeDiskOf(const std::string& database) {
  // Boundless where there is none to ask.
  std::error_code error;
  // On an error, space() sets available to the largest number there is, so the disk never counts
  // as full.
  return std::filesystem::space(database, error).available;
}

std::optional<FileLock> LockFor(const std::string& database) {
  if (database.empty()) return std::nullopt;
  FileLock lock(database + ".lock");
  if (lock.IsTaken()) throw std::runtime_error("Another city is open on " + database);
  return lock;
}

HttpResponse Refuse(int status, const std::string& message) {
  return HttpResponse::Answer(status, message + "\n",
                              {{"Content-Type", "text/plain; charset=utf-8"}});
}

}  // namespace

// C++ initialises members in the order of their declaration, not of this list, and that order
// matters: the chat rules copy the pointer in _content, and the lock has to be taken before the
// database is opened. Later exchanges of _content don't reach the chat rules.
City::City(CityOptions options)
    : _options(std::move(options)),
      _content(_options.Content ? _options.Content
                                : CityContent::Load(_options.Folder, _options.OpenSeasons)),
      _relay(std::make_shared<Zorvan::Relay>(ChatRules(
          [content = _content](std::string_view text) { return HasBannedWord(*content, text); },
          static_cast<std::size_t>(Setting(*_content, "TEXT_EMOTE_MAX_WORD_COUNT", 5))))),
      _relayHub(std::make_shared<MemoryHub>(_relay)),
      _speech(std::make_unique<SpeechService>()),
      _lock(LockFor(_options.DatabasePath)),
      _files(_options.DatabasePath),
      _db(_options.DatabasePath),
      _masterdataVersion(_content->MasterdataVersion()) {
  if (!_options.Clock) _options.Clock = SystemClock;
  if (!_options.FreeDisk) {
    _options.FreeDisk = [database = _options.DatabasePath] { return FreeDiskOf(database); };
  }
  _content = _content->At(_options.Clock());
  _contentNow = _content.get();
  _host.AddFolder("/", _options.Folder + "/host");
  _host.AddFolder("/news/", NewsPictures);
  _host.AddFolder("/films/", HostedFilms);
  if (!_options.AssetBuilds.empty()) _host.AddFolder("/assets/builds/", _options.AssetBuilds);
  // Folds only the text, so a query has to pass a part that is folded already.
  _db.AddTest("has_folded", [](std::string_view text, std::string_view part) {
    return Utf8::Fold(text).find(part) != std::string::npos;
  });
  Migrate(_db);
  Recordings::Open(_db, _options.DatabasePath);
  _longValues.emplace(_options.DatabasePath);
  RestoreRelay();
  // ForeignEdit waits, and holds up nobody meanwhile.
  _db.Script("PRAGMA busy_timeout = 0");
  AddAllHandlers(_handlers, *_content);
}

City::~City() = default;

HttpResponse City::Handle(const HttpRequest& request) {
  HttpResponse response = *WaitForAnswer(request).Response;
  response.KeepFile();
  return response;
}

CityScript::Answer City::WaitForAnswer(const HttpRequest& request) {
  for (;;) {
    try {
      return Answer(request);
    } catch (const ForeignEdit::TryLater&) {
      // TryLater has left Run by now and so given up _mutex; others can work during the pause, and
      // the request starts anew after it.
      std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
  }
}

CityScript::Answer City::Answer(const HttpRequest& request) {
  const FairLock::WorkOf work(HttpServer::CallerOf(request));
  std::string path = Url::Parse(request.Url).Path;
  if (path.empty()) path = "/";
  // Devices ask all the time: that would use up scripted answers and flood the log.
  if (path == PushPath) return {Dispatch(request, path)};
  CityScript::Answer answer = _script.Next(request, path);
  if (!answer.Response) answer.Response = Dispatch(request, path);
  // Comes after Dispatch, so a call that was dispatched has had its effect and only its answer is
  // missing.
  if (answer.IsLost) answer.Response = HttpResponse::NoConnection("lost");
  return answer;
}

Effort City::EffortOf(const HttpRequest& request) const {
  const Handlers::Match match = _handlers.Find(request.Method, Url::Parse(request.Url).Path);
  return match.Found ? match.Found->Takes : Effort::Little;
}

std::size_t City::LargestBodyOf(const HttpRequest& headers) const {
  const Handlers::Match match = _handlers.Find(headers.Method, Url::Parse(headers.Url).Path);
  return match.Found ? match.Found->LargestBody : 0;
}

// Judges a request by its headers alone; nullopt means go on. Run checks sign-in and May again,
// since things may have changed by then.
std::optional<HttpResponse> City::Refusal(const HttpRequest& headers) {
  const Handlers::Match match = _handlers.Find(headers.Method, Url::Parse(headers.Url).Path);
  if (!match.Found) return Refuse(404, "no such address");
  const FairLock::WorkOf work(HttpServer::CallerOf(headers));
  const OperationInfo* operation = match.Found->Operation;
  const bool isSecured = operation && operation->Has(Secured);
  if (!isSecured && !match.Found->May) return std::nullopt;
  const std::lock_guard lock(_mutex);
  try {
    Call call{.Town = *this, .Db = _db, .Content = *_content, .Http = headers, .Now = _options.Clock()};
    if (isSecured) SignIn(call, true);
    if (match.Found->May) match.Found->May(call, match.Path);
    return std::nullopt;
  } catch (const HttpError& error) {
    return Refuse(error.Status, error.what());
  } catch (const std::exception& error) {
    return Fail(match.Found->Path, error);
  }
}

void City::Connect(PlatformOptions& options) {
  // Both functions share this one number: HttpDelay gives the delay of the request handled last,
  // so it has to be asked after HttpHandler and before the next request. HttpHandler also holds
  // `this`, so the city must outlive it.
  const auto delay = std::make_shared<double>(0);
  options.HttpHandler = [this, delay](const HttpRequest& request) {
    CityScript::Answer answer = WaitForAnswer(request);
    *delay = answer.DelaySeconds;
    return std::move(*answer.Response);
  };
  options.HttpDelay = [delay](const HttpRequest&) { return *delay; };
  options.RelayHub = _relayHub;
}

HttpResponse City::Dispatch(const HttpRequest& request, const std::string& path) {
  const Handlers::Match match = _handlers.Find(request.Method, path);
  const std::string place = match.Found ? match.Found->Path : "A file";
  try {
    if (match.Found) return Run(request, path, match);
    if (match.IsOtherMethod) return Refuse(405, "wrong method");
    if (request.Method != "GET") return Refuse(404, "no such address");
    if (auto file = _host.Serve(request, path)) return std::move(*file);
    return Refuse(404, "no such file");
  } catch (const HttpError& error) {
    return Refuse(error.Status, error.what());
  } catch (const ForeignEdit::TryLater&) {
    throw;
  } catch (const DatabaseError& error) {
    // Run's lock went with the exception, so _mutex can be taken again. If PutOff throws, the
    // handlers beside this one don't catch it, and it leaves Dispatch; if it returns, the call has
    // failed.
    const std::lock_guard lock(_mutex);
    _foreignEdit.PutOff(place, error);
    return Fail(place, error);
  } catch (const std::exception& error) {
    return Fail(place, error);
  }
}

HttpResponse City::Fail(const std::string& place, const std::exception& error) {
  _log.Note(place + " failed: " + error.what());
  return Refuse(500, error.what());
}

HttpResponse City::Run(const HttpRequest& request, const std::string& path,
                       const Handlers::Match& match) {
  const OperationInfo* operation = match.Found->Operation;
  const Url url = Url::Parse(request.Url);
  if (request.Body && request.Body->size() > match.Found->LargestBody) {
    throw HttpError(413, "the request is too large");
  }
  // Before anybody waits for it. What is wrong with it is told in its turn.
  std::packaged_task<std::shared_ptr<void>()> reading(
      [&] { return operation ? ReadRequest(*operation, request, match.Path) : nullptr; });
  // The task keeps any exception from ReadRequest, and record.get() throws it just before the
  // handler starts, after sign-in, maintenance and May have had their say.
  std::future<std::shared_ptr<void>> record = reading.get_future();
  reading();
  const std::string name = operation ? KeptAnswers::NameOf(request, path) : "";
  std::unique_lock lock(_mutex);
  const KeptAnswers::Turn turn(_answers, name);
  const DateTime now = _options.Clock();
  // Both write before the call's transaction begins, so what they store stays even if the call is
  // refused.
  if (IsLongerAgo(_relayKeptAt, TimeBetweenCopies, now)) SaveRelay();
  if (IsLongerAgo(_tidiedAt, TimeBetweenSteps, now)) TidyUp();
  Call call{.Town = *this,
            .Db = _db,
            .Content = ContentAt(now),
            .Http = request,
            .BaseUrl = url.Scheme + "://" + url.Authority,
            .Now = now};

  // No page of another site may send a visitor's browser here with a form.
  const std::string* origin = request.Headers.Find("Origin");
  if (origin && *origin != call.BaseUrl) throw HttpError(403, "foreign origin");

  // A repeated call gets the answer that was kept the first time, and its handler doesn't run
  // again.
  if (auto answer = KeptAnswers::Find(_db, name)) {
    return WithVersion(Handlers::JsonAnswer(std::move(*answer)));
  }

  std::optional<Database::Transaction> transaction;
  _foreignEdit.Begin(transaction, _db, match.Found->Path);
  // Counts what this call changes. Aside starts the count anew, because others may write while the
  // lock is open, and hasKeptSome remembers what came before: a rise from 100 to 103 and then
  // Aside means true and a fresh start at, say, 110.
  std::int64_t changesBefore = _db.TotalChanges();
  bool hasKeptSome = false;
  const auto hasChangedSome = [&] { return hasKeptSome || _db.TotalChanges() != changesBefore; };
  // Lets a handler work without holding up the others: it commits, opens the lock, works and goes
  // on in a new transaction. The database may have changed meanwhile, so what the handler read
  // before may be out of date.
  call.Aside = [&](const std::function<void()>& work) {
    hasKeptSome = hasChangedSome();
    transaction->Commit();
    transaction.reset();
    {
      lock.unlock();
      const AtEnd back([&] { lock.lock(); });
      work();
    }
    // What is committed can't be undone by trying again from the start, so a call that has changed
    // something has to go on; another may still begin anew.
    if (hasKeptSome) {
      ForeignEdit::GoOn(transaction, _db, lock);
    } else {
      _foreignEdit.Begin(transaction, _db, match.Found->Path);
    }
    changesBefore = _db.TotalChanges();
  };
  if (operation) {
    SignIn(call, operation->Has(Secured));
    // Staff have to get through to sign in while the city is closed to others.
    const bool isForStaff = match.Found->Path == "/user/maintenanceLogin";
    if (_isInMaintenance && !call.IsGameMaster && !isForStaff) throw HttpError(503, "maintenance");
    if (operation->Method == ApiMethod::Post && !operation->Has(NoClientVersion) &&
        !request.Headers.Has("X-Client-Version")) {
      throw HttpError(400, "no client version");
    }
  }
  if (match.Found->May) match.Found->May(call, match.Path);
  // record.get() gives a temporary shared_ptr that lasts until the end of this statement: the
  // handler may use the record but not keep the pointer.
  Handlers::Outcome outcome = match.Found->Handler(call, match.Path, record.get().get());
  if (!outcome.IsRefused || call.CountsAnyway) {
    const bool isForNow = call.AnswersForNow || outcome.Response.File;
    // The answer is kept in the same transaction as the changes, so neither is stored without the
    // other. A call that changed nothing needs no kept answer: it can simply run again.
    if (!name.empty() && !isForNow && hasChangedSome()) {
      KeptAnswers::Keep(_db, name, call.AccountId, request.Headers.Get(HttpServer::CallerHeader),
                        outcome.Response.Body, call.Now);
    }
    transaction->Commit();
  }
  return operation ? WithVersion(std::move(outcome.Response)) : std::move(outcome.Response);
}

bool City::IsDiskNearlyFull() {
  const bool isNearlyFull = _options.FreeDisk() < DiskReserve;
  // Notes only the step from enough to too little: with 2 GB, then half of one and again half
  // free, the second reading is noted and the third isn't.
  if (!_wasDiskNearlyFull.exchange(isNearlyFull) && isNearlyFull) {
    _log.Note("The disk is nearly full. Until 1 GB is free, pictures and recordings are refused");
  }
  return isNearlyFull;
}

void City::KeepRelay() {
  const HttpRequest nobody;
  const std::vector<Admission> all = _relay->Visits();
  std::span<const Admission> guests(all);
  while (!guests.empty()) {
    // With 40 guests the turns take 16, 16 and 8, each with its own lock and transaction; one that
    // fails is noted and the next goes on.
    const auto some = guests.first(std::min(guests.size(), GuestsReviewedAtOnce));
    guests = guests.subspan(some.size());
    {
      const std::lock_guard lock(_mutex);
      try {
        const Database::Transaction transaction(_db, Database::Transaction::For::Reading);
        const DateTime now = _options.Clock();
        Call call{.Town = *this, .Db = _db, .Content = *_content, .Http = nobody, .Now = now};
        for (const Admission& guest : some) guest.LookAgain(call);
      } catch (const std::exception& error) {
        _log.Note(std::string("Looking who is there failed: ") + error.what());
      }
    }
    std::this_thread::sleep_for(TimeForOthers);
  }
  const std::lock_guard lock(_mutex);
  SaveRelay();
}

// What the operator has changed; a call that changes something looks by itself.
void City::ReviewRelay() {
  const DateTime now = _options.Clock();
  const HttpRequest nobody;
  Call call{.Town = *this, .Db = _db, .Content = *_content, .Http = nobody, .Now = now};
  Admission::Review(call);
}

void City::SaveRelay() {
  // Set first, so that a failed or needless copy also waits its 10 seconds.
  _relayKeptAt = _options.Clock();
  std::string memory = ToWire(_relay->Memory());
  if (memory == _relayMemory) return;
  try {
    _db.Run("REPLACE INTO relay_memory (id, content) VALUES (1, ?)", memory);
    // Only now, so that memory that could not be written is tried again next time.
    _relayMemory = std::move(memory);
  } catch (const DatabaseError& error) {
    // The disk may be full, and the next copy may fit.
    if (!error.IsLocked) _log.Note(std::string("Keeping what was said failed: ") + error.what());
  }
}

void City::TidyUp() {
  _tidiedAt = _options.Clock();
  try {
    _tidying.Step(_db, _options.Clock());
  } catch (const DatabaseError& error) {
    // As above.
    if (!error.IsLocked) _log.Note(std::string("Tidying up failed: ") + error.what());
  }
}

void City::RestoreRelay() {
  const auto row = _db.First("SELECT content FROM relay_memory");
  if (!row) return;
  try {
    _relay->Restore(WireReader(row->Text("content")).Read<RelayMemory>());
  } catch (const WireError&) {
    // Another version wrote it: the places begin anew.
  }
}

const CityContent& City::ContentAt(DateTime now) {
  if (auto content = _content->At(now); content != _content) {
    // The former content is kept until the next exchange, so references that others still hold to
    // it stay good for that long.
    _formerContent = std::exchange(_content, std::move(content));
    _contentNow = _content.get();
  }
  return *_content;
}

// Kept answers store only the body, so they go out with the present versions, not those of their
// first time.
HttpResponse City::WithVersion(HttpResponse response) const {
  response.Headers.Set("X-Masterdata-Version", std::to_string(_masterdataVersion));
  response.Headers.Set("X-Masterdata-Terms", std::to_string(Content().TermsVersion()));
  return response;
}

void City::SignIn(Call& call, bool isNeeded) {
  constexpr std::string_view scheme = "Bearer ";
  const std::string header = call.Http.Headers.Get("Authorization");
  // A token is read even where none is needed, so that an open call can know its account too. Of
  // `Bearer abc`, abc is passed on; other schemes are ignored.
  if (header.starts_with(scheme)) SignInWithToken(call, header.substr(scheme.size()));
  if (isNeeded && !call.AccountId) throw HttpError(401, "not signed in");
}

void City::BeginMaintenance(std::string_view noticeJa, std::string_view noticeEn) {
  _host.Put(MaintenanceInfo,
            ToJson(ZorvanMaintenanceInfo{.MaintenanceInfo = InfoText{noticeJa, noticeEn}}));
  // Set after the notice is in place, so whoever is refused can find out why.
  _isInMaintenance = true;
}

void City::EndMaintenance() {
  _host.Restore(MaintenanceInfo);
  _isInMaintenance = false;
}

void City::RequireAppVersion(std::string_view version) {
  ZorvanServiceStatus status{.RunningStatus = 1};
  for (const char* os : {"Android", "iOS", "Windows"}) status.Versions.Add({os, version});
  _host.Put(ServiceStatus, ToJson(status));
}

void City::Edit(const std::function<void(Database& db)>& edit) {
  std::unique_lock lock(_mutex);
  std::optional<Database::Transaction> transaction;
  ForeignEdit::GoOn(transaction, _db, lock);
  edit(_db);
  // Before the commit, so the review sees the edit in the same transaction, and nothing is
  // committed if either throws.
  ReviewRelay();
  transaction->Commit();
}

}  // namespace Zorvan
