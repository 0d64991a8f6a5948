/*
 * Answers the app's requests about accounts: registering, signing in and out, linking the ID
 * service, heartbeat, birth date, language and deletion. An account is found by a hashed login key
 * with a password, or by a user of the ID service. Login turns either into a session, of which the
 * app gets the token and the database only its hash. Later requests work on call.AccountId and
 * find their session by hashing the token again. Refusals are response codes, except that
 * maintenance throws an HttpError.
 */
#include <cstring>

#include "app/api/ops/user/UserApi.h"
#include "city/City.h"
#include "city/handlers/BirthDate.h"
#include "city/handlers/Deposits.h"
#include "city/handlers/Distinct.h"
#include "city/handlers/IdService.h"
#include "city/handlers/LastVisit.h"
#include "city/push/PushService.h"
#include "city/relay/Admission.h"
#include "city/server/Call.h"
#include "city/server/HttpError.h"
#include "city/server/HttpServer.h"
#include "city/server/Passwords.h"
#include "city/store/Accounts.h"
#include "city/store/ForgetPast.h"
#include "city/store/Rewards.h"
#include "city/store/Streams.h"
#include "city/store/Token.h"
#include "engine/store/Hash.h"

namespace Zorvan {

namespace {

// Register holds both credentials to it before it hashes them.
constexpr std::size_t LongestCredential = 200;
// Somebody of exactly this age passes, since IsTooYoung asks for less.
constexpr int YoungestAge = 13;
// Of one account. Whoever signs in with one more is signed out where it was longest ago.
constexpr std::int64_t MostSessions = 20;

// Makes an account that nobody can sign in to yet: the caller must add a login key or an ID user.
// LastId has to follow the insert directly, or it could tell of another row. A missing caller's
// address is stored as NULL.
std::int64_t CreateAccount(Call& call) {
  call.Db.Run("INSERT INTO accounts (user_id, last_seen, address) VALUES (?, ?, nullif(?, ''))",
              NewUserId(call.Db), call.Now, call.Http.Headers.Get(HttpServer::CallerHeader));
  return call.Db.LastId();
}

UserRegisterResponse Register(Call& call, const UserRegisterRequest& request) {
  const bool isUsable = !request.Uuid.empty() && request.Uuid.size() <= LongestCredential &&
                        !request.Password.empty() && request.Password.size() <= LongestCredential;
  if (!isUsable) return {.ResponseCode = UserRegisterResponseCode::_1001};
  // Unusable requests have returned by now and aren't counted; one whose key turns out to be taken
  // is.
  CountDeposit(call, "account");
  // The same text gives the same hash, so an account can be found by it without the key being
  // stored. FindByPassword has to hash alike.
  const std::string key = Sha256Hex(request.Uuid);
  const std::string password = NewPasswordHash(call, request.Password);
  // Looked up after the password is hashed, so that nothing slow stands between finding the key
  // free and taking it. A taken key gets the same code as an unusable request.
  if (call.Db.First("SELECT 1 FROM accounts WHERE login_key_hash = ?", key)) {
    return {.ResponseCode = UserRegisterResponseCode::_1001};
  }
  const std::int64_t account = CreateAccount(call);
  call.Db.Run("UPDATE accounts SET login_key_hash = ?, password_hash = ? WHERE id = ?", key,
              password, account);
  return {.UserId = call.Db.First("SELECT user_id FROM accounts WHERE id = ?", account)
                        ->Text("user_id")};
}

// Returns 0 when the sign-in fails. An unknown key isn't turned away early but goes through
// CheckPassword as well, and the caller can't tell the two failures apart.
std::int64_t FindByPassword(Call& call, const UserLoginRequest& request) {
  const std::string key = Sha256Hex(request.AuthenticactionKey);
  const auto account =
      call.Db.First("SELECT password_hash FROM accounts WHERE login_key_hash = ?", key);
  const std::string hash = account ? account->Text("password_hash") : "";
  if (!CheckPassword(call, "guest " + key, request.Password, hash)) return 0;
  return call.Db.Number("SELECT id FROM accounts WHERE login_key_hash = ?", key);
}

// Whoever signs in with the ID service for the first time gets an account by it.
std::int64_t FindByIdService(Call& call, const UserLoginRequest& request) {
  // For this type of account, the two fields carry what LinkIdService receives as Code and State.
  const auto user = RedeemIdCode(call, request.AuthenticactionKey, request.Password);
  if (!user) return 0;
  if (const auto id = call.Db.Number("SELECT id FROM accounts WHERE id_user = ?", *user)) return id;
  const std::int64_t account = CreateAccount(call);
  call.Db.Run("UPDATE accounts SET id_user = ? WHERE id = ?", *user, account);
  return account;
}

// Somebody is here. What they have chosen to read holds on every device that they sign in with.
void Welcome(Call& call, std::int64_t account, EnumSupportLanguage language) {
  // Stands before the update, as in Heartbeat, while last_seen still holds the time of the
  // previous visit.
  CountLastVisit(call, account);
  // coalesce keeps a language that is already stored; the one sent by the device only fills a gap.
  // SetLanguage is what replaces it.
  call.Db.Run("UPDATE accounts SET language = coalesce(language, ?), last_seen = ? WHERE id = ?",
              static_cast<std::int32_t>(language), call.Now, account);
}

// The order matters: credentials first, then maintenance, and only then a session.
UserLoginResponse Login(Call& call, const UserLoginRequest& request) {
  std::int64_t account = 0;
  if (request.AccountType == EnumAccountType::DEFAULT) {
    account = FindByPassword(call, request);
    if (!account) return {.ResponseCode = UserLoginResponseCode::_1002};
  } else if (request.AccountType == EnumAccountType::LINE) {
    account = FindByIdService(call, request);
    if (!account) return {.ResponseCode = UserLoginResponseCode::_1005};
  } else {
    return {.ResponseCode = UserLoginResponseCode::_1006};
  }
  const auto row = *call.Db.First(
      "SELECT user_id, is_game_master, id_user IS NOT NULL AS is_id_user FROM accounts WHERE id = ?",
      account);
  // Can't be asked earlier, because only the account's row tells whether this is a game master,
  // who may enter during maintenance.
  if (call.Town.IsInMaintenance() && !row.Number("is_game_master")) {
    throw HttpError(503, "maintenance");
  }
  Welcome(call, account, request.Language);
  const std::string token = NewToken();
  // Clears expired sessions of all accounts, not just this one.
  call.Db.Run("DELETE FROM sessions WHERE renewed_at <= ?", call.Now - TokenLife);
  call.Db.Run("INSERT INTO sessions (token_hash, account_id, renewed_at) VALUES (?, ?, ?)",
              Sha256Hex(token), account, call.Now);
  // Runs after the insert, so the new session counts. The newest 20 are skipped and the rest
  // deleted; LIMIT -1 means no limit in SQLite. With 21 sessions, the one renewed longest ago
  // goes. Among equal times rowid puts the later insert first, which keeps the new session.
  call.Db.Run(
      "DELETE FROM sessions WHERE rowid IN (SELECT rowid FROM sessions WHERE account_id = ? "
      "ORDER BY renewed_at DESC, rowid DESC LIMIT -1 OFFSET ?)",
      account, MostSessions);
  PushService::Register(call, request.EndpointArn.View(), Sha256Hex(token));
  return {.Session = token,
          .UserId = row.Text("user_id"),
          .IsIdaasUser = row.Number("is_id_user") != 0};
}

// Expects a header that begins with "Bearer " and cuts off that many characters without looking,
// so it is only for calls that carry a session.
std::string TokenHashOf(const Call& call) {
  return Sha256Hex(call.Http.Headers.Get("Authorization").substr(std::strlen("Bearer ")));
}

// Keeps the token and moves renewed_at forward, so the session's life counts from now and it ranks
// among the newest when Login drops surplus ones.
UserEasyLoginResponse EasyLogin(Call& call, const UserEasyLoginRequest& request) {
  call.Db.Run("UPDATE sessions SET renewed_at = ? WHERE token_hash = ?", call.Now,
              TokenHashOf(call));
  Welcome(call, call.AccountId, request.Language);
  PushService::Register(call, request.EndpointArn.View(), TokenHashOf(call));
  return {};
}

// An account without a birth date doesn't count as too young. CheckBirthDate reports that case by
// itself before it asks here.
bool IsTooYoung(Call& call) {
  const auto date = call.Db.Number("SELECT birth_date FROM accounts WHERE id = ?", call.AccountId);
  return date && AgeAt(call.Now, date) < YoungestAge;
}

// _1101 means that the code couldn't be redeemed, _1102 that the ID belongs to another account,
// and _1103 that this account is too young or already has a different ID. The last comes from the
// update, which changes no row unless id_user is still NULL.
UserIdaasRegisterResponse LinkIdService(Call& call, const UserIdaasRegisterRequest& request) {
  const auto user = RedeemIdCode(call, request.Code, request.State);
  if (!user) return {.ResponseCode = UserIdaasRegisterResponseCode::_1101};
  const std::int64_t owner = call.Db.Number("SELECT id FROM accounts WHERE id_user = ?", *user);
  // An app that never heard of its success tries again.
  if (owner == call.AccountId) return {};
  if (owner) return {.ResponseCode = UserIdaasRegisterResponseCode::_1102};
  // The ID may be that of an older sister at the same computer.
  if (IsTooYoung(call) ||
      !call.Db.Run("UPDATE accounts SET id_user = ? WHERE id = ? AND id_user IS NULL", *user,
                   call.AccountId)) {
    return {.ResponseCode = UserIdaasRegisterResponseCode::_1103};
  }
  return {};
}

// Besides telling the time, this is where regular work for a present user gets done: the visit,
// the stream, news to fans, and rewards.
UserHeartbeatResponse Heartbeat(Call& call) {
  CountLastVisit(call, call.AccountId);
  call.Db.Run("UPDATE accounts SET last_seen = ? WHERE id = ?", call.Now, call.AccountId);
  Streams::Beat(call);
  PushService::TellFansOfStream(call);
  HandOutRewards(call);
  // The clock of an app that comes back after hours would stand still at the first attempt.
  call.AnswersForNow = true;
  return {.UnixtimestampSeconds = call.Now.ToUnixMilliseconds() / 1000, .DateTime = call.Now};
}

bool IsIdUser(Call& call) {
  return call.Db.Number("SELECT id_user IS NOT NULL FROM accounts WHERE id = ?", call.AccountId);
}

// Ends this session alone; those on other devices go on.
UserLogoutResponse Logout(Call& call) {
  const bool isIdUser = IsIdUser(call);
  call.Db.Run("DELETE FROM sessions WHERE token_hash = ?", TokenHashOf(call));
  return {.IsIdaasUser = isIdUser, .RedirectUrl = call.BaseUrl + "/id/signout"};
}

UserDeleteResponse Delete(Call& call) {
  // Comes first, while the account's row is still there. The ID user goes next, because it is
  // found through that row.
  ForgetPast(call);
  // The ID was for this account alone, and its name is free again.
  call.Db.Run("DELETE FROM id_users WHERE id = (SELECT id_user FROM accounts WHERE id = ?)",
              call.AccountId);
  call.Db.Run("DELETE FROM accounts WHERE id = ?", call.AccountId);
  // Nobody stays among the others who can't be called to account.
  if (!call.CharacterId.empty()) Admission::Review(call, call.CharacterId);
  return {};
}

// Splits digits such as 20240229 into 2024, 2 and 29. The month is checked before DaysInMonth is
// asked about it. 20230229 fails, as that February has 28 days.
bool IsDate(std::int32_t digits) {
  const int year = digits / 10000, month = digits / 100 % 100, day = digits % 100;
  return year >= 1900 && year <= 9999 && month >= 1 && month <= 12 && day >= 1 &&
         day <= DateTime::DaysInMonth(year, month);
}

UserCheckBirthDateResponse CheckBirthDate(Call& call) {
  const auto date = call.Db.Number("SELECT birth_date FROM accounts WHERE id = ?", call.AccountId);
  if (!date) return {.ResponseCode = UserCheckBirthDateResponseCode::_1602};
  if (IsTooYoung(call)) return {.ResponseCode = UserCheckBirthDateResponseCode::_1603};
  return {};
}

// A birth date can be set once: the update demands NULL, so a second attempt changes no row and
// gets _1502. Year, month and day stand in that order, so comparing the numbers compares the
// dates; today still passes.
UserSetBirthDateResponse SetBirthDate(Call& call, const UserSetBirthDateRequest& request) {
  if (!IsDate(request.BirthDate) || request.BirthDate > DateDigits(call.Now)) {
    return {.ResponseCode = UserSetBirthDateResponseCode::_1501};
  }
  if (!call.Db.Run("UPDATE accounts SET birth_date = ? WHERE id = ? AND birth_date IS NULL",
                   request.BirthDate, call.AccountId)) {
    return {.ResponseCode = UserSetBirthDateResponseCode::_1502};
  }
  return {};
}

UserGetLanguageResponse GetLanguage(Call& call) {
  const auto account = call.Db.First("SELECT language FROM accounts WHERE id = ?", call.AccountId);
  // Nothing chosen yet: the response keeps its default language.
  if (account->IsNull("language")) return {};
  return {.Language = static_cast<EnumSupportLanguage>(account->Int("language"))};
}

UserSetLanguageResponse SetLanguage(Call& call, const UserSetLanguageRequest& request) {
  call.Db.Run("UPDATE accounts SET language = ? WHERE id = ?",
              static_cast<std::int32_t>(request.Language), call.AccountId);
  return {};
}

// Each ID is answered once, however often it was asked for. An unknown one is listed as not
// existing rather than left out, and the LEFT JOIN lets an account without a character count as
// existing, with an empty name.
UserCheckExistsResponse CheckExists(Call& call, const UserCheckExistsRequest& request) {
  UserCheckExistsResponse response;
  for (const String& userId : Distinct(request.UserIds)) {
    const auto user = call.Db.First(
        "SELECT coalesce(name, '') AS name FROM accounts LEFT JOIN characters USING (character_id) "
        "WHERE user_id = ?",
        userId);
    response.Result.Add({userId, user ? user->Text("name") : "", user.has_value()});
  }
  return response;
}

// A rank is what makes a liver: NULL in liver_rank means none. Whether a stream is on is asked by
// character, not by account.
UserIsLiverResponse IsLiver(Call& call) {
  const auto account =
      call.Db.First("SELECT liver_rank FROM accounts WHERE id = ?", call.AccountId);
  return {.IsLiver = !account->IsNull("liver_rank"),
          .IsStreaming = Streams::IsOnAir(call, call.CharacterId),
          .MasterLiverRankId = account->Int("liver_rank")};
}

}  // namespace

// Both login routes share one handler, which checks for maintenance itself. Effort::Password marks
// the routes that can come to hash or check a password.
void AddAccountHandlers(Handlers& handlers) {
  handlers.On(UserApi::UserRegisterPost, Register, Effort::Password);
  handlers.On(UserApi::UserLoginPost, Login, Effort::Password);
  handlers.On(UserApi::UserMaintenanceLoginPost, Login, Effort::Password);
  handlers.On(UserApi::UserEasyLoginPost, EasyLogin);
  handlers.On(UserApi::UserIdaasRegisterPost, LinkIdService);
  handlers.On(UserApi::UserHeartbeatPost, Heartbeat);
  handlers.On(UserApi::UserLogoutPost, Logout);
  handlers.On(UserApi::UserDeletePost, Delete);
  handlers.On(UserApi::UserCheckBirthDatePost, CheckBirthDate);
  handlers.On(UserApi::UserSetBirthDatePost, SetBirthDate);
  handlers.On(UserApi::UserGetLanguagePost, GetLanguage);
  handlers.On(UserApi::UserSetLanguagePost, SetLanguage);
  handlers.On(UserApi::UserCheckExistsPost, CheckExists);
  handlers.On(UserApi::UserIsLiverPost, IsLiver);
}

}  // namespace Zorvan
