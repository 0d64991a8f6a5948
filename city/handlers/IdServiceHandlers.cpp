/*
 * Serves the pages of an ID service as plain HTML forms and leads back to the app through kelmor
 * links. A posted form is checked against id_users by name and password, and a good sign-in stores
 * the hash of a fresh code in id_codes and redirects with the code itself. RedeemIdCode later
 * trades that code for the user, if the state fits too. The state comes in with the link, rides
 * along in a hidden field and ends up in the same row as the code, so each step has to pass it on
 * unchanged. There is no session: each form asks for name and password anew.
 */
#include <algorithm>

#include "app/api/ops/user/UserApi.h"
#include "city/City.h"
#include "city/content/UserText.h"
#include "city/handlers/Deposits.h"
#include "city/handlers/IdService.h"
#include "city/server/Call.h"
#include "city/server/HtmlPage.h"
#include "city/server/HttpError.h"
#include "city/server/Passwords.h"
#include "city/store/Accounts.h"
#include "city/store/Token.h"
#include "engine/http/Url.h"
#include "engine/store/Hash.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

constexpr TimeSpan CodeLife = TimeSpan::FromMinutes(10);
// Counts bytes, not characters: Japanese letters mostly take three bytes in UTF-8, so about 66 of
// them fit. Sign-up and sign-in cut at the same place, so what was stored can be matched again.
constexpr std::size_t LongestInput = 200;
constexpr std::string_view AppScheme = "kelmor://";
constexpr std::string_view WrongPassword =
    "<p class=error>名前かパスワードが違います。忘れたら、この街を動かす人に聞いてください。</p>"
    "<p class=error>Name or password is wrong. If you forgot it, ask whoever runs this city.</p>";
constexpr std::string_view NotPlain =
    "<p class=error>日本語入力をオフにして、パスワードを半角で入力してください。</p>"
    "<p class=error>Please type the password with plain letters, digits and signs.</p>";
constexpr std::string_view TooOften =
    "<p class=error>続けて何度も試したので、1分ほど待ってからもう一度どうぞ。</p>"
    "<p class=error>That was too often. Please wait a minute and try again.</p>";

// With 303 the browser follows by GET even after a POST, so a sent form isn't posted again to the
// link.
HttpResponse BackToApp(const std::string& link) {
  return HttpResponse::Answer(303, {}, {{"Location", link}});
}

// What the visitor sent, as the query of a link or the fields of a form.
std::string Input(const Call& call, std::string_view name) {
  // A form body is written like a query, so one parser reads both. A POST is read from its body
  // alone, and a state in its address would be missed: that is why the forms carry it as a hidden
  // field.
  const std::string source =
      call.Http.Method == "POST" ? call.Http.Body.value_or("") : Url::Parse(call.Http.Url).Query;
  for (const auto& [key, value] : ParseQuery(source)) {
    // If a key comes twice, the first one counts.
    if (key == name) return value.substr(0, LongestInput);
  }
  // A field that is absent and one that is empty look the same to callers, who test with empty().
  return {};
}

// The form in which a name is stored: SignUp inserts it, and the password check is counted under
// it.
std::string NameOf(const Call& call) { return IdNameOf(Input(call, "name")); }

std::optional<DatabaseRow> FindId(const Call& call) {
  return FindIdUser(call.Db, Input(call, "name"));
}

// Nobody sees whether they type with the Japanese input on, and the next keyboard may have none.
bool IsPlain(std::string_view password) {
  // Bytes of UTF-8 letters beyond ASCII fail whether char is signed (they are negative) or not
  // (they lie above '~'). An empty password passes, so SignUp tests for that first.
  return std::ranges::all_of(password, [](char c) { return c >= ' ' && c <= '~'; });
}

// After an error the name is filled in again, but the password is not. Both values come from the
// visitor, so without escaping a quote in them would end the attribute.
std::string CredentialFields(const Call& call) {
  return R"(<input type="hidden" name="state" value=")" + EscapeHtml(Input(call, "state")) +
         R"("><label>名前 · Name<input name="name" value=")" + EscapeHtml(Input(call, "name")) +
         R"("></label><label>パスワード · Password<input type="password" name="password"></label>)";
}

// The error is ready-made HTML and goes in unescaped, so it must be one of the fixed texts, never
// input. The link to the sign-up page takes the state along in its query, or a login begun here
// would be forgotten there.
HttpResponse SignInPage(const Call& call, std::string_view error) {
  return HtmlPage(
      "ログイン · Log in", std::string(error) + R"(<form method="post" action="/id/signin">)" +
                               CredentialFields(call) + R"(<button>ログイン · Log in</button></form>
<a href="/id/signup?)" + JoinQuery({{"state", Input(call, "state")}}) +
                               R"(">アカウントを作る · Create an account</a>)");
}

HttpResponse SignUpPage(const Call& call, std::string_view error) {
  return HtmlPage("アカウント作成 · Create an account",
                  std::string(error) + R"(<form method="post" action="/id/signup">)" +
                      CredentialFields(call) +
                      R"(<label>パスワードをもう一度 · Password again<input type="password" )"
                      R"(name="again"></label><button>作成 · Create</button></form>)");
}

// Returns 0 for a wrong name or password alike. The check runs for an unknown name too, with an
// empty hash, and user is read only after it succeeds: this relies on CheckPassword refusing an
// empty hash.
std::int64_t FindSignedInUser(Call& call) {
  const auto user = FindId(call);
  const bool isRight = CheckPassword(call, "id " + NameOf(call), Input(call, "password"),
                                     user ? user->Text("password_hash") : "");
  return isRight ? user->Number("id") : 0;
}

// The app goes on by itself with the code.
HttpResponse SignedIn(Call& call, std::int64_t user) {
  // The database gets only the hash, so the code itself exists just in the link.
  const std::string code = NewToken();
  const std::string state = Input(call, "state");
  // Clears away codes that nobody redeemed. It deletes what is strictly older than CodeLife while
  // RedeemIdCode accepts what is exactly that old, so both agree: a code made at 12:00 is still
  // good at 12:10:00 and not after.
  call.Db.Run("DELETE FROM id_codes WHERE created_at < ?", call.Now - CodeLife);
  call.Db.Run("INSERT INTO id_codes (code_hash, state, id_user, created_at) VALUES (?, ?, ?, ?)",
              Sha256Hex(code), state, user, call.Now);
  return BackToApp("kelmor://auth/signin?" + JoinQuery({{"code", code}, {"state", state}}));
}

HttpResponse SignIn(Call& call) {
  const std::int64_t user = FindSignedInUser(call);
  if (user) return SignedIn(call, user);
  // SignUp takes no password with other signs, so one that isn't plain can't be right, and the
  // hint about the input mode helps more than "wrong".
  return SignInPage(call, IsPlain(Input(call, "password")) ? WrongPassword : NotPlain);
}

HttpResponse SignUp(Call& call) {
  const std::string name = NameOf(call);
  const std::string password = Input(call, "password");
  if (name.empty() || password.empty()) {
    return SignUpPage(call,
                      "<p class=error>名前とパスワードを決めてください。 "
                      "Choose a name and a password.</p>");
  }
  if (!IsPlain(password)) return SignUpPage(call, NotPlain);
  // The city can't send a new one.
  if (password != Input(call, "again")) {
    return SignUpPage(call,
                      "<p class=error>2つのパスワードが違います。 The two passwords differ.</p>");
  }
  constexpr std::string_view taken =
      "<p class=error>この名前は使われています。 This name is taken.</p>";
  // A known name isn't refused at once: with the right password the form counts as a sign-in, so
  // sending it twice does no harm.
  if (FindId(call)) {
    // By themselves, if the answer was lost on the way.
    const std::int64_t user = FindSignedInUser(call);
    return user ? SignedIn(call, user) : SignUpPage(call, taken);
  }
  // Stands after the checks of the form and of the name, so typing errors and repeated forms
  // aren't counted.
  CountDeposit(call, "ID");
  // With OR IGNORE a name that breaks a uniqueness rule inserts nothing instead of failing, and
  // that is answered as taken too.
  if (!call.Db.Run("INSERT OR IGNORE INTO id_users (name, password_hash) VALUES (?, ?)", name,
                   NewPasswordHash(call, password))) {
    return SignUpPage(call, taken);
  }
  // Whoever came from a login is asked no second time for what they have just typed.
  const bool isLogin = !Input(call, "state").empty();
  return isLogin ? SignedIn(call, call.Db.Number("SELECT id FROM id_users WHERE name = ?", name))
                 : BackToApp("kelmor://auth/signup");
}

HttpResponse SignOut(Call& call) {
  const std::string target = Input(call, "targeturl");
  // Only links into the app are followed; with any other target this would forward visitors to
  // wherever a link says.
  if (target.starts_with(AppScheme) && IsLine(target, LongestInput)) return BackToApp(target);
  return HtmlPage("ログアウトしました · Logged out", "<p>またお会いしましょう。 See you soon.</p>");
}

HttpResponse SocialPage(const Call& call, std::string_view error) {
  std::string boxes;
  // The boxes follow the enum, so a new kind appears here and in SaveSocialLinks without a change.
  // A box is named by its wire text, which is what SaveSocialLinks looks for; the label may
  // differ. Boxes start unticked whatever was saved before.
  for (const EnumMember& kind : InfoOf(EnumSocialIdType{}).Members) {
    const std::string name = InfoOf(EnumSocialIdType{}).WireTextOf(kind.Value);
    const bool isOwn = kind.Value == static_cast<std::int64_t>(EnumSocialIdType::QVID);
    boxes += "<p><label><input type=\"checkbox\" name=\"" + name + "\" value=\"on\">" +
             (isOwn ? "VU RA" : name) + "</label></p>";
  }
  return HtmlPage("外部サービス連携 · Linked accounts",
                  std::string(error) + R"(<form method="post" action="/id/social">)" +
                      CredentialFields(call) + boxes + "<button>保存 · Save</button></form>");
}

HttpResponse SaveSocialLinks(Call& call) {
  const std::int64_t user = FindSignedInUser(call);
  if (!user) return SocialPage(call, WrongPassword);
  std::string links;
  for (const EnumMember& kind : InfoOf(EnumSocialIdType{}).Members) {
    // Browsers leave out a box that isn't ticked, so an absent field means no link.
    if (Input(call, InfoOf(EnumSocialIdType{}).WireTextOf(kind.Value)).empty()) continue;
    // The list replaces the old one as a whole: ticking the kinds 1 and 3 stores "1,3", and
    // ticking none clears it.
    links += (links.empty() ? "" : ",") + std::to_string(kind.Value);
  }
  call.Db.Run("UPDATE id_users SET social_links = ? WHERE id = ?", links, user);
  return BackToApp("kelmor://auth/social");
}

UserIdaasRefreshSocialIdLinkResponse SocialLinks(Call& call) {
  UserIdaasRefreshSocialIdLinkResponse response;
  // Goes from the game account to the ID user it belongs to. An account without one finds no row
  // and gets an empty list.
  const auto user = call.Db.First(
      "SELECT social_links FROM id_users JOIN accounts ON id_user = id_users.id "
      "WHERE accounts.id = ?",
      call.AccountId);
  const std::string links = user ? user->Text("social_links") : "";
  for (const EnumMember& kind : InfoOf(EnumSocialIdType{}).Members) {
    if (links.find(std::to_string(kind.Value)) == std::string::npos) continue;
    response.SocialIdLinks.Add({static_cast<EnumSocialIdType>(kind.Value)});
  }
  return response;
}

}  // namespace

std::optional<std::int64_t> RedeemIdCode(Call& call, std::string_view code,
                                         std::string_view state) {
  // One statement both checks and uses up the code, so a second try with it finds nothing. A wrong
  // state deletes nothing, and the code stays good for the right one.
  const auto found = call.Db.First(
      "DELETE FROM id_codes WHERE code_hash = ? AND state = ? AND created_at >= ? "
      "RETURNING id_user",
      Sha256Hex(code), state, call.Now - CodeLife);
  if (!found) return std::nullopt;
  return found->Number("id_user");
}

void AddIdServiceHandlers(Handlers& handlers) {
  handlers.On(UserApi::UserIdaasAuthPost, [](Call& call) -> UserIdaasAuthResponse {
    // The state is made here but not stored: it is kept with the code once somebody signs in.
    return {.RedirectUrl = call.BaseUrl + "/id/signin?state=" + NewToken()};
  });
  handlers.On(UserApi::UserIdaasSocialEditPost, [](Call& call) -> UserIdaasSocialEditResponse {
    return {.RedirectUrl = call.BaseUrl + "/id/social"};
  });
  handlers.On(UserApi::User, SocialLinks);

  // Puts a page and the receiver of its form under one path. The outer lambda may hold handlers by
  // reference because it is used only in this function; the inner ones outlive it and so copy page
  // and send.
  const auto form = [&](const char* path, auto page, auto send) {
    handlers.OnPage(ApiMethod::Get, path,
                    [page](Call& call, const PathValues&) { return page(call, {}); });
    handlers.OnPage(
        ApiMethod::Post, path,
        [page, send](Call& call, const PathValues&) {
          try {
            return send(call);
          } catch (const HttpError& error) {
            // Too many tries show the same form again with a notice, instead of a bare error.
            // Other errors go on to the caller.
            if (error.Status != 429) throw;
            return page(call, TooOften);
          }
        },
        Effort::Password);
  };
  form("/id/signin", SignInPage, SignIn);
  form("/id/signup", SignUpPage, SignUp);
  form("/id/social", SocialPage, SaveSocialLinks);
  handlers.OnPage(ApiMethod::Get, "/id/signout",
                  [](Call& call, const PathValues&) { return SignOut(call); });
}

}  // namespace Zorvan
