/*
 * Keeps an account's flags, publishes and follows links, and hands out the master tables, update
 * texts and the time. A short link is checked by LeadsHome when it is published and again when it
 * is followed. A browser may then get a page instead of a redirect, and an /open/ address leads to
 * OpenInApp, which passes on the deep link at its end. Redirect links work apart from these: a
 * uuid leads to a row of the master tables, which holds the target. SentTables keeps the built
 * tables between calls.
 */
#include "app/api/ops/link/LinkApi.h"
#include "app/api/ops/realtimesession/RealtimeSessionApi.h"
#include "app/api/ops/system/SystemApi.h"
#include "app/core/util/StringExtensions.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/Deposits.h"
#include "city/handlers/Distinct.h"
#include "city/server/Call.h"
#include "city/server/HtmlPage.h"
#include "city/server/HttpError.h"
#include "city/server/MemoryFile.h"
#include "city/store/Language.h"
#include "city/store/Paging.h"
#include "city/store/Rewards.h"
#include "city/store/Token.h"
#include "engine/http/Url.h"

namespace Zorvan {

namespace {

// Label and value together: a label of 20 leaves 9,980 for the value.
constexpr std::size_t LongestFlag = 10'000;
// Of one account.
constexpr std::int64_t MostFlags = 1'000;
// 262,144 bytes, over the labels and values of all the account's flags.
constexpr std::int64_t MostFlagBytes = 256 << 10;
constexpr std::size_t LongestLink = 2'000;
// What follows this mark belongs to the deep link, up to the end of the address.
constexpr std::string_view DeepLinkMark = "deeplink=";

SystemFlagDetail ToFlag(const DatabaseRow& row) {
  return {row.Text("label"), row.Text("value"), row.Date("created_at"), row.Date("updated_at")};
}

// Labels that the account has not set are missing from the answer, not returned empty.
SystemFlagGetResponse GetFlags(Call& call, const SystemFlagGetRequest& request) {
  SystemFlagGetResponse response;
  response.Flags.Edit();
  for (const String& label : Distinct(request.Flags)) {
    const auto flag = call.Db.First("SELECT * FROM flags WHERE account_id = ? AND label = ?",
                                    call.AccountId, label);
    if (flag) response.Flags.Add(ToFlag(*flag));
  }
  return response;
}

SystemFlagListResponse ListFlags(Call& call, const SystemFlagListRequest& request) {
  SystemFlagListResponse response;
  const Paging page(request.Offset, request.Limit);
  for (const DatabaseRow& flag :
       call.Db.All("SELECT * FROM flags WHERE account_id = ? ORDER BY label LIMIT ? OFFSET ?",
                   call.AccountId, page.Limit, page.Offset)) {
    response.Flags.Add(ToFlag(flag));
  }
  return response;
}

// Apps enter the draws of the shop by setting a flag.
bool MayEnterByFlag(Call& call, std::string_view label) {
  // Other labels pass freely. For a lottery label the rest is read as the draw's id, so
  // LotteryFlag followed by 12 asks for draw 12. Asking is already entering: EnterLottery decides
  // and its answer is passed on.
  if (!label.starts_with(LotteryFlag)) return true;
  const std::int32_t id = StringExtensions::ToInt32(label.substr(LotteryFlag.size()), 0);
  return EnterLottery(call, id);
}

SystemFlagSetResponse SetFlags(Call& call, const SystemFlagSetRequest& request) {
  for (const SystemFlagData& flag : request.Flags) {
    if (flag.Label.empty() || flag.Label.size() + flag.Value.size() > LongestFlag) {
      return {.ResponseCode = SystemFlagSetResponseCode::_1};
    }
    // Comes before the insert, so the flag is stored only when the draw accepts the account.
    if (!MayEnterByFlag(call, flag.Label)) return {.ResponseCode = SystemFlagSetResponseCode::_1};
    // Setting a flag again replaces its value and updated_at, but leaves created_at as it was.
    call.Db.Run(
        "INSERT INTO flags (account_id, label, value, created_at, updated_at) "
        "VALUES (?1, ?2, ?3, ?4, ?4) ON CONFLICT DO UPDATE "
        "SET value = excluded.value, updated_at = excluded.updated_at",
        call.AccountId, flag.Label, flag.Value.View(), call.Now);
  }
  // Counted after the writes, so a replaced value counts with its new size only. The cast to BLOB
  // makes length count bytes instead of characters: あ counts 3, not 1.
  if (call.Db.Number("SELECT count(*) > ? OR sum(length(CAST(label || value AS BLOB))) > ? "
                     "FROM flags WHERE account_id = ?",
                     MostFlags, MostFlagBytes, call.AccountId)) {
    return {.ResponseCode = SystemFlagSetResponseCode::_1};
  }
  return {};
}

// The city's good name must not lead anywhere else.
bool LeadsHome(const Call& call, std::string_view address) {
  const Url url = Url::Parse(address);
  // Browsers take a backslash in the host for the end of it. Behind it stand names as they are.
  const bool isPlain =
      url.Authority.find('\\') == url.Authority.npos &&
      std::ranges::none_of(address, [](unsigned char c) { return c < ' ' || c == 0x7F; });
  // The dot put before the host lets zorvan.example itself and its subdomains match, but not
  // myzorvan.example. The authority must be the bare host, so a port rules the address out here.
  const bool isOwnSite = url.Scheme == "https" && url.Authority == url.Host() &&
                         ("." + url.Host()).ends_with(".zorvan.example");
  // The last comparison admits the address this city is called by, which may have another scheme,
  // host or port than the public site.
  return isPlain &&
         (url.Scheme == "kelmor" || isOwnSite || url.Scheme + "://" + url.Authority == call.BaseUrl);
}

// One address keeps one code, however often it is published.
SystemLinkShortPublishResponse PublishShortLink(Call& call,
                                                const SystemLinkShortPublishRequest& request) {
  if (!LeadsHome(call, request.Url) || request.Url.size() > LongestLink) {
    return {.ResponseCode = SystemLinkShortPublishResponseCode::INVALID_URL};
  }
  // Comes before CountDeposit, so publishing a known address again is not counted.
  if (const auto known = call.Db.First("SELECT code FROM short_links WHERE url = ?", request.Url)) {
    return {.ShortCode = known->Text("code")};
  }
  CountDeposit(call, "link");
  const std::string code = NewToken().substr(0, 10);
  call.Db.Run("INSERT INTO short_links (code, url) VALUES (?, ?)", code, request.Url);
  return {.ShortCode = code};
}

// Browsers don't keep a 302 unless told to, so following the link again asks the city again.
HttpResponse RedirectTo(std::string_view url) {
  return HttpResponse::Answer(302, {}, {{"Location", std::string(url)}});
}

// Names stand in links as they are, with blanks and all; an address can't hold those.
std::string Escaped(std::string_view address, std::string_view alsoThese) {
  // Works byte by byte and escapes blanks, control characters and bytes beyond ASCII: "a b"
  // becomes "a%20b". A percent sign stays unless alsoThese names it, so escapes already in the
  // address are not escaped twice.
  std::string escaped;
  for (const char& c : address) {
    const bool isPlain = c > ' ' && c < 0x7F && alsoThese.find(c) == alsoThese.npos;
    escaped += isPlain ? std::string(1, c) : EscapeUriData({&c, 1});
  }
  return escaped;
}

// Most computers don't know what opens the app's own links.
HttpResponse ShowWayIntoApp(const Call& call, const std::string& code, const std::string& next) {
  const bool isEnglish = BrowserLanguage(call) != "ja";
  // The command holds the short link, while the anchor below holds the address it leads to. Both
  // are escaped, since a quote in them would end the attribute.
  const std::string command =
      "<input readonly value=\"./run.sh " + EscapeHtml(call.BaseUrl + "/link/" + code) + "\">";
  const std::string open = "<a href=\"" + EscapeHtml(next) + "\">";
  if (isEnglish) {
    return HtmlPage("This link opens in the app",
                    "<p>Type this in the app's folder:</p>" + command +
                        "<p>Where your device knows the app, " + open + "open it here</a>.</p>");
  }
  return HtmlPage("アプリで開くリンクです",
                  "<p>アプリのフォルダーで、次のように入力してください。</p>" + command +
                      "<p>アプリが登録されている端末では、" + open + "ここから開けます</a>。</p>");
}

HttpResponse FollowShortLink(Call& call, const PathValues& path) {
  const auto link = call.Db.First("SELECT url FROM short_links WHERE code = ?", path[0].second);
  if (!link) throw HttpError(404, "no such link");
  std::string url = link->Text("url");
  const Url parts = Url::Parse(url);
  const bool isDeepLink = parts.Scheme == "kelmor";
  const bool isOpener = !isDeepLink && parts.Path.starts_with("/open/");
  // Who published it may know the city under another address.
  if (isOpener) url = call.BaseUrl + url.substr(url.find(parts.Path, url.find("//") + 2));
  // Checked again because BaseUrl may have changed since publishing. Another page under a former
  // address gets 404 here.
  if (!LeadsHome(call, url)) throw HttpError(404, "no such link");
  // Browsers don't send what follows a # to the server, so a deep link holding one would arrive
  // cut off at OpenInApp. In other addresses the # keeps its usual meaning.
  const std::string next = Escaped(url, url.find(DeepLinkMark) == url.npos ? "" : "#");
  // Clients that don't ask for HTML get the plain redirect, even for app links.
  const bool isBrowser = call.Http.Headers.Get("Accept").find("text/html") != std::string::npos;
  if (isBrowser && (isDeepLink || isOpener)) return ShowWayIntoApp(call, path[0].second, next);
  return RedirectTo(next);
}

// Plays the attribution service: hands on the deep link that ends the address. The app leaves names
// in it as they are, so it is not read as a parameter.
HttpResponse OpenInApp(Call& call, const PathValues&) {
  const std::string& url = call.Http.Url;
  const std::size_t found = url.find(DeepLinkMark);
  const std::string link =
      found == url.npos ? "" : UnescapeUriData(url.substr(found + DeepLinkMark.size()));
  // Also catches an address without the mark, whose link is empty. Other schemes are refused, so
  // this page redirects into the app only.
  if (!link.starts_with("kelmor://")) throw HttpError(404, "no such link");
  // The link was unescaped above, so a percent sign in it is now a plain character and must be
  // escaped again: A%23B was read as A#B and goes out as A%23B.
  return RedirectTo(Escaped(link, "%#"));
}

// One id of the master tables keeps one uuid: the first call stores it, later ones read it back.
LinkRedirectUrlPublishResponse PublishRedirect(Call& call,
                                               const LinkRedirectUrlPublishRequest& request) {
  if (!FindId(call.Content.Master().MasterLinkRedirectUrls, request.MasterLinkRedirectUrlId)) {
    return {.ResponseCode = LinkRedirectUrlPublishResponseCode::NOT_FOUND};
  }
  const auto known = call.Db.First("SELECT uuid FROM redirect_links WHERE master_id = ?",
                                   request.MasterLinkRedirectUrlId);
  // Parse is not checked, which relies on the column holding what ToString wrote below.
  if (known) return {.Uuid = *Uuid::Parse(known->Text("uuid"))};
  const Uuid uuid = Uuid::Random();
  call.Db.Run("INSERT INTO redirect_links (uuid, master_id) VALUES (?, ?)", uuid.ToString(),
              request.MasterLinkRedirectUrlId);
  return {.Uuid = uuid};
}

HttpResponse FollowRedirect(Call& call, const LinkRedirectUrlToRequest& request) {
  // The target is read when the link is followed, so a changed RedirectUrl also applies to uuids
  // handed out before.
  const auto* link = FindId(call.Content.Master().MasterLinkRedirectUrls,
                            call.Db.Number("SELECT master_id FROM redirect_links WHERE uuid = ?",
                                           request.Uuid.ToString()));
  if (!link) throw HttpError(404, "no such link");
  const std::string& target = link->RedirectUrl.Str();
  // A target such as /news is a path in this city and gets BaseUrl in front; others are used as
  // they stand.
  return RedirectTo(target.starts_with('/') ? call.BaseUrl + target : target);
}

// After an update everybody fetches the tables at once, many of them slowly: all get them from one copy.
class SentTables {
 public:
  HttpResponse Answer(Call& call) {
    // Read before the tables are built and stored with them. If a version changes during the
    // build, the next call sees the difference and builds again.
    const std::pair version(call.Town.MasterdataVersion(), call.Content.TermsVersion());
    if (!_json || _version != version) {
      std::optional<FileSlice> json;
      // Built into a local variable; the shared members are set only after Aside has returned.
      call.Aside([&] { json = MemoryFile(call.Content.MasterdataJson(version.first)); });
      _json = std::move(json);
      _version = version;
    }
    // The answer is made with an empty body, and the tables are attached as its file.
    HttpResponse answer = Handlers::JsonAnswer({});
    answer.File = _json;
    return answer;
  }

 private:
  std::pair<std::int32_t, std::int64_t> _version;
  std::optional<FileSlice> _json;
};

// The texts follow the caller's language, while both store addresses lead to the same page of this
// city.
SystemMasterdataGetVersionUpdateTextResponse UpdateTexts(Call& call) {
  const bool isEnglish = ReadsEnglish(call);
  const auto text = [&](const char* japanese, const char* english) {
    return InLanguage(isEnglish, japanese, english);
  };
  return {.VersionErrorMsg = text("新しいバージョンがあります。\nストアから更新してください。",
                                  "There is a new version.\nPlease update the app in the store."),
          .OpenStore = text("ストアを開く", "Open the store"),
          .DialogClose = text("閉じる", "Close"),
          .StoreUrliOS = call.BaseUrl + "/store.html",
          .StoreUrlAndroid = call.BaseUrl + "/store.html"};
}

}  // namespace

void AddSystemHandlers(Handlers& handlers) {
  handlers.On(SystemApi::SystemFlagGetPost, GetFlags);
  handlers.On(SystemApi::SystemFlagListPost, ListFlags);
  handlers.On(SystemApi::SystemFlagSetPost, SetFlags);

  handlers.On(SystemApi::SystemLinkShortPublishPost, PublishShortLink);
  // The part in braces reaches the function as a path value; FollowShortLink reads the code as
  // path[0].
  handlers.OnPage(ApiMethod::Get, "/link/{code}", FollowShortLink);
  handlers.OnPage(ApiMethod::Get, "/open/{tracker}", OpenInApp);
  handlers.On(LinkApi::LinkRedirectUrlPublishPost, PublishRedirect);
  handlers.On(LinkApi::LinkRedirectUrlToGet, FollowRedirect);

  // Held by a shared pointer, so copies of this handler use the same kept tables.
  handlers.On(SystemApi::SystemMasterdataGetPost,
              [tables = std::make_shared<SentTables>()](Call& call) { return tables->Answer(call); });
  handlers.On(SystemApi::SystemMasterdataGetVersionUpdateTextPost, UpdateTexts);
  handlers.On(SystemApi::SystemTimeGetPost, [](Call& call) {
    return SystemTimeGetResponse{.RealTime = call.Now};
  });
  handlers.On(RealtimeSessionApi::RealtimeSessionIdPatternPost,
              [](Call&) { return RealtimeSessionIdPatternResponse{.Pattern = ""}; });
}

}  // namespace Zorvan
