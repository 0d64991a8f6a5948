#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

#include "city/server/CityScript.h"
#include "city/server/FairLock.h"
#include "city/server/Handlers.h"
#include "city/server/KeptAnswers.h"
#include "city/server/OperatorLog.h"
#include "city/server/StaticHost.h"
#include "city/server/Tries.h"
#include "city/store/CityFiles.h"
#include "city/store/ForeignEdit.h"
#include "city/store/LongValues.h"
#include "city/store/Tidying.h"
#include "engine/platform/InProject.h"
#include "engine/store/Database.h"
#include "engine/store/FileLock.h"
#include "engine/time/DateTime.h"

namespace Zorvan {

class CityContent;
class MemoryHub;
class Relay;
class SpeechService;
struct Call;
struct PlatformOptions;

struct CityOptions {
  // Where accounts and all that belongs to them are kept. Empty: in memory.
  std::string DatabasePath;
  // The folder that holds masterdata/, content/ and host/.
  std::string Folder = InProject("/city");
  // Terms of the calendar that are under way whatever today is, such as "expo".
  std::vector<std::string> OpenSeasons;
  // Read from the folder when it is missing; several cities may share one.
  std::shared_ptr<const CityContent> Content;
  // What the build made of the assets, served below /assets/builds/. Empty: nothing.
  std::string AssetBuilds;
  // How slow password hashes are; tests lower it.
  int PasswordRounds = 100'000;
  // The room on the disk with the database, in bytes. Empty: the real one.
  std::function<std::uintmax_t()> FreeDisk;
  // Else those who have not come for half a year are forgotten.
  bool KeepsGuests = false;
  // The city's clock, in UTC. Empty: the real one.
  std::function<DateTime()> Clock;
};

// The game server, the relay, the static host and the ID service in one. Any thread may call.
class City {
 public:
  explicit City(CityOptions options = {});
  ~City();
  City(const City&) = delete;

  HttpResponse Handle(const HttpRequest& request);
  // As Handle, with the delay that the script asks for. A file is not read into the answer's body.
  // Throws ForeignEdit::TryLater instead of waiting for another program, or for the same request.
  CityScript::Answer Answer(const HttpRequest& request);
  Effort EffortOf(const HttpRequest& request) const;
  // Of each path. Nothing larger is looked at.
  std::size_t LargestBodyOf(const HttpRequest& headers) const;
  // What can be said to a large request before its body is read; none when the body is needed.
  std::optional<HttpResponse> Refusal(const HttpRequest& headers);
  // Lets an app reach this city in memory, under any host name. The city must outlive the app.
  void Connect(PlatformOptions& options);

  CityScript& Script() { return _script; }
  StaticHost& Host() { return _host; }
  const StaticHost& Host() const { return _host; }
  Zorvan::Relay& Relay() { return *_relay; }
  SpeechService& Speech() { return *_speech; }
  // Pictures and recordings.
  Zorvan::LongValues& LongValues() { return *_longValues; }
  // Of passwords.
  Tries& Guesses() { return _guesses; }
  // What each address leaves in the city, such as new accounts.
  Tries& Deposits() { return _deposits; }
  // For the operator.
  OperatorLog& Log() { return _log; }
  // What comes again is told late: each who reports somebody is a thing of their own, and there may be
  // many of them.
  OperatorLog& ReportLog() { return _reportLog; }
  // Whatever is uploaded to stay asks this first. The operator reads when it begins.
  bool IsDiskNearlyFull();
  const CityOptions& Options() const { return _options; }
  // As it is now. It changes when a term of the calendar ends, which is hours after another did.
  const CityContent& Content() const { return *_contentNow; }

  // From here on every answer of the web API is 503, except to game masters.
  void BeginMaintenance(std::string_view noticeJa, std::string_view noticeEn);
  void EndMaintenance();
  bool IsInMaintenance() const { return _isInMaintenance; }
  // Older apps are asked to update.
  void RequireAppVersion(std::string_view version);
  // Tells every app with older master data to fetch it anew.
  void PublishMasterdataVersion(std::int32_t version) { _masterdataVersion = version; }
  std::int32_t MasterdataVersion() const { return _masterdataVersion; }

  // Looks whether all who are on the relay may still be there and be heard, and lets its memory outlive
  // a restart. Whoever opens the city to others does it every few seconds, and once more at the end.
  void KeepRelay();

  // The operator at the database: the changes of one edit are kept together or not at all.
  void Edit(const std::function<void(Database& db)>& edit);

 private:
  HttpResponse Dispatch(const HttpRequest& request, const std::string& path);
  HttpResponse Run(const HttpRequest& request, const std::string& path,
                   const Handlers::Match& match);
  CityScript::Answer WaitForAnswer(const HttpRequest& request);
  // Tells the operator, and the caller.
  HttpResponse Fail(const std::string& place, const std::exception& error);
  void SignIn(Call& call, bool isNeeded);
  const CityContent& ContentAt(DateTime now);
  void RestoreRelay();
  void ReviewRelay();
  void SaveRelay();
  void TidyUp();
  HttpResponse WithVersion(HttpResponse response) const;

  CityOptions _options;
  OperatorLog _log, _reportLog;
  CityScript _script;
  StaticHost _host;
  Handlers _handlers;
  // The former one stays for those who are still reading it.
  std::shared_ptr<const CityContent> _content, _formerContent;
  std::atomic<const CityContent*> _contentNow;
  std::shared_ptr<Zorvan::Relay> _relay;
  std::shared_ptr<MemoryHub> _relayHub;
  const std::unique_ptr<SpeechService> _speech;

  FairLock _mutex;
  // Beside the database. Two cities on one would each keep a part of its people to themselves.
  const std::optional<FileLock> _lock;
  const CityFiles _files;
  Database _db;
  // Open once the tables are there.
  std::optional<Zorvan::LongValues> _longValues;
  ForeignEdit _foreignEdit;
  Tidying _tidying{_options.KeepsGuests};
  DateTime _tidiedAt;
  KeptAnswers _answers;
  std::string _relayMemory;
  DateTime _relayKeptAt;
  Tries _guesses{5};
  Tries _deposits{300};
  std::atomic<bool> _isInMaintenance = false;
  std::atomic<bool> _wasDiskNearlyFull = false;
  std::atomic<std::int32_t> _masterdataVersion = 0;
};

}  // namespace Zorvan
