#include <regex>
#include <set>
#include <vector>

#include "app/api/ops/link/LinkApi.h"
#include "app/api/ops/system/SystemApi.h"
#include "app/ui/rich/XMLTransfer.h"
#include "tests/support/TestCity.h"

namespace Zorvan {
namespace {

class CityNoticeTest : public testing::Test, protected TestCity {
 protected:
  HttpResponse Get(const std::string& url) { return Town.Handle({.Method = "GET", .Url = url}); }
  List<SystemInformations> Notices() {
    return NewClient().Ask(SystemApi::SystemInformationListPost, {.Limit = 100}).Informations;
  }
  // How many there were.
  int ExpectAddressesToBeServed(const std::string& text, const std::string& base = "") {
    static const std::regex address("(?:src|link)=\"([^\"]*)\"");
    int count = 0;
    for (std::sregex_iterator at(text.begin(), text.end(), address), end; at != end;
         ++at, ++count) {
      const std::string url = base + (*at)[1].str();
      EXPECT_TRUE(url.starts_with("http://city.test/")) << url;
      EXPECT_EQ(Get(url).Status, 200) << url;
    }
    return count;
  }
};

TEST_F(CityNoticeTest, EveryNoticeCanBeReadInBothLanguagesWithItsPictures) {
  std::set<std::int64_t> read;
  // On a Wednesday the Expo is announced, and on a Saturday evening everything is open.
  for (const int day : {1, 4}) {
    Now = DateTime(2026, 4, day, 11, 0, 0, 0, DateTime::Kind::Utc);
    for (const SystemInformations& notice : Notices()) {
      if (!read.insert(notice.Id).second) continue;
      SCOPED_TRACE(notice.Id);
      EXPECT_EQ(Get(notice.BannerImagePath).Status, 200);
      std::set<std::string> bodies;
      for (const auto language : {EnumSupportLanguage::ja, EnumSupportLanguage::en}) {
        const auto answer = NewClient().Ask(SystemApi::SystemInformationGetPost,
                                            {.Id = notice.Id, .Language = language});
        const std::string& body = *bodies.insert(answer.Information->Body.Str()).first;
        EXPECT_GE(XMLTransfer::ToRichText(body).size(), 2u);
        EXPECT_GE(ExpectAddressesToBeServed(body), 1);
      }
      EXPECT_EQ(bodies.size(), 2u);
    }
  }
  EXPECT_EQ(read.size(), DemoContent()->Notices.size());
}

TEST_F(CityNoticeTest, NoticesAreNewWhenTheCityOpensAndThenGrowOld) {
  Now = Now.AddDays(1000);
  const List<SystemInformations> first = Notices();
  const DateTime welcome = DateTime::ParseIso(first[0].PublicationDate)->ToUtc();
  EXPECT_LT(welcome, Now);
  EXPECT_GT(welcome, Now.AddDays(-1));
  Now = Now.AddDays(30);
  EXPECT_EQ(Notices()[0], first[0]);
}

TEST_F(CityNoticeTest, WhatHasBeenOpenForLongerThanTheCityIsNewWithIt) {
  // The Expo since Saturday; what "--open" opened, since long ago.
  Now = DateTime(2026, 4, 5, 11, 0, 0, 0, DateTime::Kind::Utc);
  std::vector<DateTime> published;
  for (const SystemInformations& notice : Notices()) {
    if (notice.BannerImagePath.View().ends_with("/news/expo.png"))
      published.push_back(DateTime::ParseIso(notice.PublicationDate)->ToUtc());
  }
  EXPECT_EQ(published, std::vector{Now});
}

TEST_F(CityNoticeTest, WhatIsOpenForAWhileIsNewsForAsLong) {
  const auto ids = [&](int day, int hour) {
    Now = DateTime(2026, 4, day, hour, 0, 0, 0, DateTime::Kind::Utc);
    std::set<std::int64_t> spawnPoints;
    int toldOfTheExpo = 0;
    for (const SystemInformations& notice : Notices()) {
      toldOfTheExpo += notice.BannerImagePath.View().ends_with("/news/expo.png");
      const auto answer = NewClient().Ask(SystemApi::SystemInformationGetPost, {.Id = notice.Id});
      spawnPoints.insert(answer.Information->SpawnPointId.value_or(0));
    }
    EXPECT_EQ(toldOfTheExpo, 1) << day;
    return std::pair(spawnPoints.contains(13001), spawnPoints.contains(50101));
  };
  // The Expo and Pumpkin Lane: "Go" never leads to a gate that is shut.
  EXPECT_EQ(ids(1, 3), std::pair(false, false));
  EXPECT_EQ(ids(1, 11), std::pair(false, true));
  EXPECT_EQ(ids(4, 3), std::pair(true, false));
  EXPECT_EQ(ids(4, 11), std::pair(true, true));
}

// Apps remember by the id what has been read.
TEST_F(CityNoticeTest, WhatComesBackIsNewsAgainOnceAWeek) {
  const auto idOf = [&](const char* picture, int day) {
    // In the evening.
    Now = DateTime(2026, 4, day, 11, 0, 0, 0, DateTime::Kind::Utc);
    for (const SystemInformations& notice : Notices()) {
      if (notice.BannerImagePath.View().ends_with(picture)) return notice.Id;
    }
    return std::int64_t{0};
  };
  constexpr int Monday = 6, Saturday = 11, Sunday = 12;
  EXPECT_EQ(idOf("halloween.png", Monday), idOf("halloween.png", Sunday));
  EXPECT_NE(idOf("halloween.png", Sunday), idOf("halloween.png", Monday + 7));
  EXPECT_EQ(idOf("expo.png", Saturday), idOf("expo.png", Sunday));
  EXPECT_NE(idOf("expo.png", Saturday), idOf("expo.png", Saturday + 7));
  EXPECT_EQ(idOf("plaza.png", Monday), idOf("plaza.png", Monday + 7));
}

TEST_F(CityNoticeTest, RedirectLinksLeadToTheCitysPages) {
  Client client = NewClient();
  client.SignUp("mio");
  for (const std::int32_t id : {1, 2}) {
    const auto link =
        client.Ask(LinkApi::LinkRedirectUrlPublishPost, {.MasterLinkRedirectUrlId = id});
    const HttpResponse redirect =
        Get("http://city.test/link/redirectUrl/to/" + link.Uuid.ToString());
    const std::string page = redirect.Headers.Get("Location");
    EXPECT_EQ(page, id == 1 ? "http://city.test/guide" : "http://city.test/festival");
    EXPECT_GE(ExpectAddressesToBeServed(Get(page).Body, "http://city.test"), 1);
  }
}

}  // namespace
}  // namespace Zorvan
