/*
 * Keeps the city's own performers on the air during their hours, and starts a program to play one
 * of them when guests are near. One thread calls Update every few seconds; it signs up whoever has
 * no character yet, then decides for each performer between meeting guests, being on the air and
 * being off it. Accounts, rooms and streams are kept in the database, timers and process ids in
 * the Performer entries. The mutex guards only the flag that ends the thread, not those entries,
 * so Update must not run on two threads at once.
 */
#include "city/performers/CityPerformers.h"

#include <signal.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <filesystem>

#include "app/api/client/RequestId.h"
#include "app/api/ops/character/CharacterApi.h"
#include "app/api/ops/liver/LiverApi.h"
#include "app/api/ops/user/UserApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/realtime/session/PlaceName.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/performers/PlayerTask.h"
#include "city/relay/Relay.h"
#include "city/server/Call.h"
#include "city/store/Accounts.h"
#include "city/store/CityDay.h"
#include "city/store/Outfits.h"
#include "city/store/Performers.h"
#include "city/store/Pictures.h"
#include "city/store/Streams.h"
#include "city/store/Token.h"
#include "engine/json/Json.h"
#include "engine/store/Database.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

constexpr std::chrono::seconds Pace{3};
// KeepOnAir holds the room for ten minutes at a time, so about fifteen signs in a row could fail
// before it lapses.
constexpr double SignSeconds = 40;
// An app outlasts its last guest by this long, so that somebody who steps out and comes back
// doesn't end and restart it.
constexpr double SecondsAlone = 45;
constexpr double SecondsBetweenStarts = 30;
// More than any song takes.
constexpr double MostMinutesOfLeave = 5;
// Of the usual clothes, until she is dressed.
constexpr std::int32_t NewcomersParts[] = {2011, 3031, 3041, 3061};

// A call like an app's.
template <class TRequest, class TResponse>
TResponse Ask(City& city, const Operation<TRequest, TResponse>& operation, const TRequest& request,
              const std::string& token = {}) {
  // The request goes straight to the city's own handler and over no network, so the host in the
  // URL is only there for the form.
  HttpRequest http{.Method = "POST",
                   .Url = std::string("http://localhost") + operation.Path,
                   .Headers = {{"X-Client-Version", "1.0.0"},
                               {RequestIdHeader, Uuid::Random().ToString()}},
                   .Body = ToJson(request)};
  if (!token.empty()) http.Headers.Set("Authorization", "Bearer " + token);
  const HttpResponse response = city.Handle(http);
  // Callers can use the response without looking at the status. Run notes the exception, and a
  // later round tries again.
  if (response.Status != 200) throw std::runtime_error("a performer was refused: " + response.Body);
  return FromJson<TResponse>(response.Body);
}

int HourInJapan(DateTime now) {
  return CityDay::Reading(now).Hour();
}

// For fans who come at another hour.
std::string ProfileOf(const PerformerRow& row) {
  // A row with From 20 and Until 2 ends in "LIVE 20:00–2:00 (JST)".
  return row.Profile.Str() + "\nLIVE " + std::to_string(row.From) + ":00–" +
         std::to_string(row.Until) + ":00 (JST)";
}

}  // namespace

CityPerformers::CityPerformers(City& city, std::string cityUrl, std::string program,
                               std::string address)
    : _city(city),
      _url(std::move(cityUrl)),
      _program(std::move(program)),
      _address(std::move(address)) {
  // Only the row is set. Her empty CharacterId is what makes the first Update sign her up.
  for (const PerformerRow& row : city.Content().Performers) _performers.push_back({.Row = row});
}

void CityPerformers::Begin() {
  // Without a program that can be run, _thread stays empty, which is why the destructor asks
  // whether it can be joined.
  if (access(_program.c_str(), X_OK) == 0) _thread = std::thread([this] { Run(); });
}

CityPerformers::~CityPerformers() {
  {
    // Set under the mutex, so that it can't fall between Run's look at the flag and its wait; the
    // wakeup would be lost and the end delayed by a whole Pace.
    const std::lock_guard lock(_mutex);
    _isEnding = true;
  }
  _ending.notify_all();
  if (_thread.joinable()) _thread.join();
  // Only after the join, or the thread could still start an app that nobody would end. Rooms and
  // streams stay in the database as they are.
  for (Performer& performer : _performers) EndApp(performer);
}

void CityPerformers::Run() {
  std::unique_lock lock(_mutex);
  while (!_isEnding) {
    // Let go during the round, so that the destructor can set the flag meanwhile. A round that has
    // begun is still finished.
    lock.unlock();
    try {
      Update();
    } catch (const std::exception& error) {
      _city.Log().Note(std::string("The city's performers: ") + error.what());
    }
    lock.lock();
    // The flag is looked at before waiting, so an end that was asked for during Update takes
    // effect at once.
    _ending.wait_for(lock, Pace, [this] { return _isEnding; });
  }
}

void CityPerformers::Update() {
  const DateTime now = _city.Options().Clock();
  for (Performer& performer : _performers) {
    if (performer.CharacterId.empty()) SignUp(performer);
    Update(performer, now);
  }
}

// Once in the life of the city. The account is hers from its first moment on, so a city that was ended
// on the way goes on with the same one.
void CityPerformers::SignUp(Performer& performer) {
  std::string character;
  bool isReady = false;
  // The sign-up has three steps: this edit finds or makes the account, CreateCharacter then makes
  // edits and calls of its own, and the last edit brings the character in line with her row. That
  // is why the middle step stands outside both edits.
  _city.Edit([&](Database& db) {
    const auto find = [&] {
      return db.First("SELECT * FROM accounts WHERE city_performer = ?", performer.Row.Id);
    };
    auto account = find();
    if (!account) {
      db.Run("INSERT INTO accounts (user_id, city_performer, last_seen) VALUES (?, ?, 0)",
             NewUserId(db), performer.Row.Id);
      account = find();
    }
    performer.UserId = account->Text("user_id");
    character = account->Text("character_id");
    // The rank is written in the last statement of a first sign-up, so one that is set shows that
    // an earlier sign-up was finished.
    isReady = !account->IsNull("liver_rank");
  });
  // She has no character if the account was just made, or if the city was ended before this step
  // was done.
  if (character.empty()) character = CreateCharacter(performer);
  _city.Edit([&](Database& db) {
    // Her row may have changed since she came.
    db.Run("UPDATE characters SET profile = ?, icon = ? WHERE character_id = ?",
           ProfileOf(performer.Row), PerformerPicture(performer.Row.Id), character);
    Dress(db, character, {performer.Row.Outfit.begin(), performer.Row.Outfit.end()});
    for (const std::int32_t emote : performer.Row.Emotes) SeeThatOwned(db, character, emote);
    // This leaves only the lambda, and her CharacterId is still set below. A rank that has changed
    // since the first sign-up isn't put back to 2.
    if (isReady) return;
    db.Run("UPDATE accounts SET liver_rank = 2 WHERE user_id = ?", performer.UserId);
  });
  // Set last, because Update takes an empty one to mean that she has yet to sign up. An exception
  // further up thus leads to another attempt.
  performer.CharacterId = character;
}

std::string CityPerformers::CreateCharacter(const Performer& performer) {
  // NewKey writes to the account of performer.UserId, so SignUp must have found or made it before.
  // With that key she logs in and creates her character by the same operations as an app.
  const auto [key, password] = NewKey(performer);
  const auto login = Ask(_city, UserApi::UserLoginPost,
                         {.AccountType = EnumAccountType::DEFAULT,
                          .ApplicationVersion = "1.0.0",
                          .Os = "Android",
                          .Language = EnumSupportLanguage::ja,
                          .AuthenticactionKey = key,
                          .Password = password});
  const std::string token = login.Session.Str();
  Ask(_city, UserApi::UserSetBirthDatePost, UserSetBirthDateRequest{20000101}, token);
  CharacterCreateRequest create{.CharacterName = performer.Row.Name};
  for (const std::int32_t part : NewcomersParts) create.AvatarParts.Add({part});
  const std::string character =
      Ask(_city, CharacterApi::CharacterCreatePost, create, token).CharacterId.Str();
  // Ask checks only the status, and an empty id would later pass for a performer who has yet to
  // sign up.
  if (character.empty()) throw std::runtime_error("a performer has no character");
  return character;
}

// Whoever signs her in needs one; nobody keeps it.
CityPerformers::LoginKey CityPerformers::NewKey(const Performer& performer) {
  const LoginKey login{NewToken(), NewToken()};
  // Hashing a password in many rounds takes a while, so it is done before the edit and not within
  // it.
  const std::string hash = HashPassword(login.Password, _city.Options().PasswordRounds);
  // This overwrites the hashes of her last key, which can't be used to log in from then on. The
  // plain pair exists only in what is returned.
  _city.Edit([&](Database& db) {
    db.Run("UPDATE accounts SET login_key_hash = ?, password_hash = ? WHERE user_id = ?",
           Sha256Hex(login.Key), hash, performer.UserId);
  });
  return login;
}

// The order of the checks is the order of precedence: a meet-and-greet, then her hours and the
// room, then guests on the floor. Each early return leaves out what comes after it.
void CityPerformers::Update(Performer& performer, DateTime now) {
  // waitpid gives 0 while the app runs; anything else means that it is gone. The id is dropped
  // then, as the system may give it to another process, which a later kill would hit.
  if (performer.App && waitpid(performer.App, nullptr, WNOHANG) != 0) performer.App = 0;
  if (MeetsGuests(performer, now)) return;
  if (!performer.Row.IsOnAt(HourInJapan(now)) || IsRoomTaken(performer, now)) {
    if (TakesLeave(performer, now)) return;
    // The app ends before the room and the stream do, so that it can't keep up a stream that was
    // just closed.
    EndApp(performer);
    if (performer.IsOnAir) GoOffAir(performer);
    return;
  }
  // From here on IsRoomTaken answers no without a query, since the signs of KeepOnAir hold the
  // room for her.
  performer.IsOnAir = true;
  if (now >= performer.NextSign) KeepOnAir(performer, now);
  if (HasGuests(performer)) {
    performer.LastGuest = now;
    if (performer.App || now < performer.NextStart) return;
    performer.NextStart = now.AddSeconds(SecondsBetweenStarts);
    StartApp(performer);
  } else if (performer.App && now > performer.LastGuest.AddSeconds(SecondsAlone)) {
    EndApp(performer);
    // The app kept up the stream until now, so the city takes over at once and doesn't wait for
    // NextSign.
    KeepOnAir(performer, now);
  }
}

// She can't be on the air meanwhile.
bool CityPerformers::MeetsGuests(Performer& performer, DateTime now) {
  const Meeting meeting = MeetingWithGuests(performer, now);
  std::int32_t booth = performer.Booth;
  if (meeting.Event) {
    const auto* area = FindId(_city.Content().Master().MasterAreas, meeting.AreaId);
    // An area that isn't in the tables gives 0, and she then performs as if there were no meeting.
    booth = area ? area->DefaultSpawnPointId : 0;
    performer.LastGuest = now;
  } else if (now > performer.LastGuest.AddSeconds(SecondsAlone)) {
    // Until then she keeps her booth, so that a gap between two guests doesn't send her away. If
    // the last was seen at 12:00:00, she leaves in the first round after 12:00:45.
    booth = 0;
  }
  if (booth != performer.Booth) {
    // An app learns its booth only when it starts, so another booth needs another app. NextStart
    // becomes now, so that the new one needn't wait out the 30 seconds since the last start.
    EndApp(performer);
    if (performer.IsOnAir) GoOffAir(performer);
    performer.Booth = booth;
    performer.NextStart = now;
  }
  // A booth she still holds answers yes even while no guest is there and no app runs, which keeps
  // Update from putting her on the air in between.
  if (!booth) return false;
  if (meeting.Event && !performer.App && now >= performer.NextStart) {
    performer.NextStart = now.AddSeconds(SecondsBetweenStarts);
    GiveTicket(performer, *meeting.Event, now);
    StartApp(performer);
  }
  return true;
}

// Those with presents wait while somebody is in the booth.
CityPerformers::Meeting CityPerformers::MeetingWithGuests(const Performer& performer,
                                                          DateTime now) const {
  Meeting withPresents;
  for (const Admission& guest : _city.Relay().Admissions()) {
    // Her own app may be among the admissions, and if it counted, she would keep herself in the
    // booth.
    if (IsOneOfThem(guest.Who.UserId)) continue;
    const Meeting meeting = MeetingAt(PlaceName::Read(guest.Place), now);
    // The event knows its performer by name only, so the name in her row must be exactly the same.
    if (!meeting.Event || meeting.Event->PerformerName != performer.Row.Name) continue;
    // Somebody in the greeting area settles it at once. Somebody with presents is only remembered,
    // and the search goes on.
    if (meeting.AreaId == meeting.Event->AreaId) return meeting;
    withPresents = meeting;
  }
  return withPresents;
}

// Who has stayed after a part keeps her from nobody.
CityPerformers::Meeting CityPerformers::MeetingAt(const PlaceName& place, DateTime now) const {
  const AllMasterdata& master = _city.Content().Master();
  for (const MasterMeegreeSection& part : master.MasterMeegreeSections) {
    if (!IsBetween(now, part.BeginsAt, part.EndsAt)) continue;
    const MasterMeegree* event = FindId(master.MasterMeegrees, part.MeegreeId);
    // The greeting room carries the number of the part, the gifting room that of the whole event.
    // As only parts that are on now get this far, the gifting room counts just during one of them.
    if (event && place.NumberOf(PlaceKind::MeegreeGreeting) == part.Id)
      return {event, event->AreaId};
    if (event && place.NumberOf(PlaceKind::MeegreeGifting) == event->Id)
      return {event, event->GiftingAreaId};
  }
  return {};
}

bool CityPerformers::IsOneOfThem(const std::string& userId) const {
  return std::ranges::any_of(_performers,
                             [&](const Performer& own) { return own.UserId == userId; });
}

void CityPerformers::GiveTicket(const Performer& performer, const MasterMeegree& meeting,
                                DateTime now) {
  // There is such a part, since MeetingAt finds an event only by way of one of its parts.
  const auto* part = FindRow(_city.Content().Master().MasterMeegreeSections,
                             [&](const auto& row) { return row.MeegreeId == meeting.Id; });
  _city.Edit([&](Database& db) {
    db.Run(
        "INSERT OR IGNORE INTO items (item_id, character_id, master_item_id, created_at) "
        "VALUES (?, ?, ?, ?)",
        "ticket of " + performer.CharacterId, performer.CharacterId, part->TicketMasterItemId, now);
  });
}

// By another performer, who came while she was off the air.
bool CityPerformers::IsRoomTaken(const Performer& performer, DateTime now) const {
  if (performer.IsOnAir) return false;
  bool isTaken = false;
  _city.Edit([&](Database& db) {
    // Her own row may be left from before a restart and doesn't count, nor does one that has
    // expired.
    isTaken = db.Number(
                  "SELECT count(*) FROM live_areas WHERE building_id = ? AND room_number = ? "
                  "AND performer_id <> ? AND expires_at > ?",
                  performer.Row.BuildingId, performer.Row.RoomNumber, performer.CharacterId, now) > 0;
  });
  return isTaken;
}

// Somebody who is not one of them, on the same floor.
bool CityPerformers::HasGuests(const Performer& performer) const {
  const BuildingArea own = RoomOf(performer.Row.BuildingId, performer.Row.RoomNumber);
  return std::ranges::any_of(_city.Relay().Admissions(), [&](const Admission& guest) {
    const BuildingArea room =
        RoomOf(PlaceName::Read(guest.Place).NumberOf(PlaceKind::BuildingRoom));
    // Performers on one floor don't count as guests, or their apps would keep each other running
    // after everybody had left.
    return room.MasterBuildingId == own.MasterBuildingId && room.FloorNumber == own.FloorNumber &&
           !IsOneOfThem(guest.Who.UserId);
  });
}

// Her guests hear the song to its end. The room is hers for some minutes more.
bool CityPerformers::TakesLeave(Performer& performer, DateTime now) const {
  // Without an app there is no song to finish, and without guests nobody hears it, so she goes at
  // once.
  if (!performer.App || !HasGuests(performer)) return false;
  // The signal is sent once, and later rounds only compare the time. Asked at 22:00, she has until
  // 22:05; if her app ends sooner, Update clears App and the check above lets her go.
  if (!performer.LeavesBy) {
    performer.LeavesBy = now.AddMinutes(MostMinutesOfLeave);
    kill(performer.App, TakeLeaveSignal);
  }
  return now < *performer.LeavesBy;
}

// An app that plays her sees to the stream by itself.
void CityPerformers::KeepOnAir(Performer& performer, DateTime now) {
  bool isOnAir = false;
  _city.Edit([&](Database& db) {
    const PerformerRow& row = performer.Row;
    HoldPlace(db, performer.CharacterId,
              {.BuildingId = row.BuildingId,
               .RoomNumber = row.RoomNumber,
               .StyleId = row.StyleId,
               .PortalText = row.PortalText.View(),
               .Until = now.AddMinutes(10)});
    if (performer.App) return;
    // No request has come in, so the stream's methods get a call made up here around an empty one.
    const HttpRequest nobody;
    Call call{.Town = _city,
              .Db = db,
              .Content = _city.Content(),
              .Http = nobody,
              .Now = now,
              .CharacterId = performer.CharacterId};
    Streams::Beat(call);
    isOnAir = Streams::IsOnAir(call, performer.CharacterId);
  });
  // Set before the stream is begun, so that a start that is refused is tried again after 40
  // seconds and not in each round.
  performer.NextSign = now.AddSeconds(SignSeconds);
  if (!performer.App && !isOnAir && !_city.IsInMaintenance()) BeginStream(performer, now);
}

// As everybody does: who has many fans holds up nobody while they are told.
void CityPerformers::BeginStream(const Performer& performer, DateTime now) {
  // This session serves for two calls: it is put into the table without a login, begins the stream
  // and is logged out again. The stream goes on without it, by the beats of KeepOnAir or by the
  // app.
  const std::string token = NewToken();
  _city.Edit([&](Database& db) {
    db.Run("INSERT INTO sessions (token_hash, account_id, renewed_at) "
           "SELECT ?, id, ? FROM accounts WHERE user_id = ?",
           Sha256Hex(token), now, performer.UserId);
  });
  Ask(_city, LiverApi::LiverStreamStartPost, {}, token);
  Ask(_city, UserApi::UserLogoutPost, {}, token);
}

void CityPerformers::GoOffAir(Performer& performer) {
  _city.Edit([&](Database& db) {
    db.Run("DELETE FROM live_areas WHERE performer_id = ?", performer.CharacterId);
    // The stream ends at the moment it was last seen and not now, so the time since then isn't
    // added to it.
    db.Run("UPDATE streams SET ended_at = seen_at WHERE performer_id = ? AND ended_at IS NULL",
           performer.CharacterId);
  });
  performer.IsOnAir = false;
}

// Beside the city's database, where there is room for what belongs to it.
std::string CityPerformers::FolderOf(const Performer& performer) const {
  const std::filesystem::path database = _city.Options().DatabasePath;
  if (database.empty()) return {};
  // For example, "files/city.db" and the performer with the id 7 give "files/city.performers/7".
  return std::filesystem::path(database).replace_extension(".performers") /
         std::to_string(performer.Row.Id);
}

void CityPerformers::StartApp(Performer& performer) {
  const auto [key, password] = NewKey(performer);
  // The app splits this at the blanks, so the order is fixed, and a missing voice needs its "-" or
  // the songs would move into its place. The songs come last, where an empty list moves nothing.
  const std::string task = std::string(PlayerTaskVariable) + "=" + key + " " + password + " " +
                           _address + " " + std::to_string(performer.Row.BuildingId) + " " +
                           std::to_string(performer.Row.RoomNumber) + " " +
                           std::to_string(performer.Booth) + " " +
                           (performer.Row.Voice.IsEmpty() ? "-" : performer.Row.Voice.Str()) + " " +
                           performer.Row.Songs.Str();
  std::vector<char*> environment;
  // Only the pointers are copied. The strings behind them, like task and folder, must live until
  // posix_spawn has returned.
  for (char** variable = environ; *variable; ++variable) environment.push_back(*variable);
  environment.push_back(const_cast<char*>(task.c_str()));
  environment.push_back(nullptr);
  const std::string folder = FolderOf(performer);
  const char* const arguments[] = {_program.c_str(), "--play",       _url.c_str(),
                                   "--data",         folder.c_str(), nullptr};
  // The city may have blocked the signals that end a program.
  posix_spawnattr_t attributes;
  posix_spawnattr_init(&attributes);
  sigset_t none;
  sigemptyset(&none);
  // With an inherited mask the app would never get the SIGTERM of EndApp, which would then wait
  // for it without end.
  posix_spawnattr_setsigmask(&attributes, &none);
  posix_spawnattr_setflags(&attributes, POSIX_SPAWN_SETSIGMASK);
  if (posix_spawn(&performer.App, _program.c_str(), nullptr, &attributes,
                  const_cast<char* const*>(arguments), environment.data()) != 0)
    performer.App = 0;
  posix_spawnattr_destroy(&attributes);
}

void CityPerformers::EndApp(Performer& performer) {
  // Cleared even when no app is left, as one may have ended by itself after taking leave. An old
  // time would cut her next leave short.
  performer.LeavesBy.reset();
  if (!performer.App) return;
  kill(performer.App, SIGTERM);
  // Waiting clears away the ended process, and no second app for her can start while the first
  // still runs.
  waitpid(performer.App, nullptr, 0);
  performer.App = 0;
}

}  // namespace Zorvan
