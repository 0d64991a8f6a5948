/*
 * Lists the city's notices and fetches single ones, for two pairs of calls that differ in where
 * the reader's language comes from. Both pairs share the same lookup, which works out a
 * publication date from the hour the city opened and shows a notice only between that date and the
 * end of its period. The opening hour is stored by whichever request needs it first, so even these
 * reading calls can write to the database.
 */
#include <algorithm>

#include "app/api/ops/information/InformationApi.h"
#include "app/api/ops/system/SystemApi.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/server/HtmlPage.h"
#include "city/store/Language.h"
#include "city/store/Paging.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// The hour in which somebody first asked for the news. The notices that come with the city are
// dated back from it, so that they are new whenever a city is opened.
DateTime Opening(Call& call) {
  constexpr std::int64_t Hour = 3'600'000;
  // The fixed id lets only the first insert succeed, and later ones are ignored, so the hour never
  // moves. Dividing and multiplying whole numbers cuts off the minutes: 7,500,000 becomes 2 and
  // then 7,200,000.
  call.Db.Run("INSERT OR IGNORE INTO opening (id, opened_at) VALUES (1, ?)",
              call.Now.ToUnixMilliseconds() / Hour * Hour);
  return DateTime::FromUnixMilliseconds(call.Db.Number("SELECT opened_at FROM opening"));
}

// What has been open for longer than the city is news since its opening.
DateTime PublicationOf(const Notice& notice, DateTime opening) {
  // A date of its own counts only when it is later than the opening. Without one, a notice given 3
  // hours and an opening at 10:00 is dated 07:00.
  if (notice.PublicationDate) return std::max(*notice.PublicationDate, opening);
  return opening.AddHours(-notice.HoursBeforeOpening);
}

// Pictures and links that begin with a slash are the city's own, wherever the reader has found it.
std::string WithAddresses(const Call& call, std::string body) {
  const std::string base = EscapeHtml(call.BaseUrl);
  for (const std::string_view start : {"src=\"/", "link=\"/"}) {
    for (std::size_t at = 0; (at = body.find(start, at)) != std::string::npos;) {
      // Moves from the start of the match to its slash, so the base goes between the quote and the
      // slash. The next search begins behind that quote and cannot find the same place again.
      at += start.size() - 1;
      body.insert(at, base);
    }
  }
  return body;
}

String BannerOf(const Call& call, const Notice& notice) {
  // Only paths that begin with a slash get the base. It is not escaped here, because the banner is
  // a field of its own and not part of the HTML body.
  if (!notice.BannerImagePath.View().starts_with('/')) return notice.BannerImagePath;
  return call.BaseUrl + notice.BannerImagePath.Str();
}

List<SystemInformations> ListNotices(Call& call, bool isEnglish, Paging page) {
  const DateTime opening = Opening(call);
  List<SystemInformations> notices;
  for (const Notice& notice : call.Content.Notices) {
    const DateTime published = PublicationOf(notice, opening);
    // Closed notices are dropped before paging, so offset and limit count only what the reader can
    // see.
    if (!IsBetween(call.Now, published, notice.PeriodDate)) continue;
    notices.Add({notice.Id, notice.Tag, InLanguage(isEnglish, notice.Title, notice.TitleEn),
                 notice.LandingNotificationFlag, BannerOf(call, notice), notice.DisplayPriority,
                 published.Format("O"), notice.PeriodDate.Format("O"), published.Format("O")});
  }
  return page.Of(notices);
}

// Empty both for an unknown id and for a notice outside its period, so the callers answer the same
// in both cases. The period is checked as in the list, which keeps a notice from being opened by
// its id before it is listed.
Box<SystemInformationDetail> FindNotice(Call& call, bool isEnglish, std::int64_t id) {
  const Notice* notice = FindId(call.Content.Notices, id);
  if (!notice) return {};
  const DateTime published = PublicationOf(*notice, Opening(call));
  if (!IsBetween(call.Now, published, notice->PeriodDate)) return {};
  return SystemInformationDetail{
      notice->Id,
      notice->Tag,
      InLanguage(isEnglish, notice->Title, notice->TitleEn),
      WithAddresses(call, InLanguage(isEnglish, notice->Body, notice->BodyEn)),
      notice->LandingNotificationFlag,
      BannerOf(call, *notice),
      notice->DisplayPriority,
      notice->SpawnPointId,
      published.Format("O"),
      notice->PeriodDate.Format("O"),
      published.Format("O")};
}

}  // namespace

void AddNoticeHandlers(Handlers& handlers) {
  handlers.On(
      SystemApi::SystemInformationListPost,
      [](Call& call, const SystemInformationListRequest& request) {
        // These two calls carry the language in the request, and anything but English counts as
        // not English. The two information calls below ask ReadsEnglish about the caller instead.
        const bool isEnglish = request.Language == EnumSupportLanguage::en;
        return SystemInformationListResponse{
            .Informations = ListNotices(call, isEnglish, Paging(request.Offset, request.Limit))};
      });
  handlers.On(SystemApi::SystemInformationGetPost, [](Call& call,
                                                      const SystemInformationGetRequest& request) {
    const bool isEnglish = request.Language == EnumSupportLanguage::en;
    SystemInformationGetResponse response{.Information = FindNotice(call, isEnglish, request.Id)};
    // An empty result has to be turned into a code here, since the lookup itself reports none.
    if (!response.Information) {
      response.ResponseCode = SystemInformationGetResponseCode::_1;
    }
    return response;
  });
  handlers.On(
      InformationApi::InformationListPost, [](Call& call, const InformationListRequest& request) {
        return InformationListResponse{
            .Informations =
                ListNotices(call, ReadsEnglish(call), Paging(request.Offset, request.Limit))};
      });
  handlers.On(
      InformationApi::InformationGetPost, [](Call& call, const InformationGetRequest& request) {
        InformationGetResponse response{.Information =
                                            FindNotice(call, ReadsEnglish(call), request.Id)};
        if (!response.Information) {
          response.ResponseCode = InformationGetResponseCode::_1;
        }
        return response;
      });
}

}  // namespace Zorvan
