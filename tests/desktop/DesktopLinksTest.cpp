/*
 * Takes links from where they are shared to the app that is running, mostly with real servers,
 * sockets and folders. SharedLink finds the city and the deep link behind an address, CityAddress
 * gives each city its folder, OneStart lets one app at a time be the first in a folder, and
 * LinkInbox hands a link to an app that runs. The tests of the last two depend on lifetimes: what
 * is destroyed no longer listens, so the scopes decide who can be reached.
 */
#include <chrono>
#include <filesystem>
#include <fstream>
#include <optional>
#include <thread>

#include "app/api/ops/system/SystemApi.h"
#include "app/room/visit/MyRoomPublicInviteUtility.h"
#include "city/server/CityServer.h"
#include "desktop/CityAddress.h"
#include "desktop/browser/FetchPage.h"
#include "desktop/links/LinkInbox.h"
#include "desktop/links/OneStart.h"
#include "desktop/links/SharedLink.h"
#include "engine/store/Hash.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/TestCity.h"

namespace Zorvan {

namespace {

TEST(SharedLinkTest, AShortLinkLeadsOverRealSocketsToTheRoomWhateverItsHostIsCalled) {
  TestCity city;
  const CityServer server(city.Town);
  // Space, # and % have a meaning in URLs, and the name must come through unchanged. Nothing
  // separates the fields of the invitation: the name ends where pass= begins.
  const std::string name = "ミオ #1 100%";
  city.Town.Edit([&](Database& db) {
    db.Run("INSERT INTO short_links (code, url) VALUES ('abc', ?)",
           server.Url() + "/open/x?label=roompublic&deeplink=kelmor%3A%2F%2Fopen%3Froompublic%3D" +
               "room=Rhost=Hname=" + name + "pass=secret");
  });

  const SharedLink link = SharedLink::Follow(server.Url() + "/link/abc", FetchPage);
  EXPECT_EQ(link.CityUrl, server.Url());
  const auto room = MyRoomPublicInviteUtility::GetRoomInviteData(link.DeepLink);
  EXPECT_EQ(room->HostCharacterName, name);
  EXPECT_EQ(room->Password, "secret");
  EXPECT_THROW(SharedLink::Follow(server.Url() + "/link/other", FetchPage), std::runtime_error);

  // The same town behind a second address is still the same city, so comparing the addresses would
  // not do.
  const CityServer secondAddress(city.Town);
  EXPECT_TRUE(link.IsOfCity(secondAddress.Url(), FetchPage));
  TestCity otherCity;
  EXPECT_FALSE(link.IsOfCity(CityServer(otherCity.Town).Url(), FetchPage));
}

// As when its host shares what their own machine calls the city.
TEST(SharedLinkTest, AnAddressThatLeadsNowhereFromHereIsNoHindranceInTheCity) {
  TestCity city, otherCity;
  const CityServer server(city.Town), other(otherCity.Town);
  city.Town.Edit([&](Database& db) {
    db.Run("INSERT INTO short_links (code, url) VALUES ('abc', 'kelmor://open?spawn=10101')");
  });
  const TemporaryFolder folder;
  const LinkInbox there(folder.Path(), other.Url()), here(folder.Path(), server.Url());
  // Nobody answers at the first sender, and the second is a city that does not know the code. Both
  // times the cities with an inbox in the folder are tried, and the one that knows abc becomes
  // CityUrl.
  for (const std::string& sender : {std::string("http://127.0.0.1:1"), other.Url()}) {
    const auto link =
        SharedLink::Follow(sender + "/link/abc", LinkInbox::Cities(folder.Path()), FetchPage);
    EXPECT_EQ(link.DeepLink, "kelmor://open?spawn=10101");
    EXPECT_EQ(link.CityUrl, server.Url());
  }
  EXPECT_THROW(SharedLink::Follow("http://127.0.0.1:1/link/abc", {other.Url()}, FetchPage),
               std::runtime_error);
}

TEST(SharedLinkTest, OnlyTheWebIsAskedAndNotForEver) {
  // Each answer is a redirect. One to a file is given up after the first request, and one that
  // leads on without end after six. A link that is the app's own already needs no request, so the
  // count stays as it was.
  for (const auto& [location, requests] : {std::pair{"file:///etc/passwd", 1}, {"/again", 6}}) {
    int asked = 0;
    const auto fetch = [&](const HttpRequest&) {
      ++asked;
      return HttpResponse::Answer(302, {}, {{"Location", location}});
    };
    EXPECT_THROW(SharedLink::Follow("http://city.test/link/a", fetch), std::runtime_error);
    EXPECT_EQ(asked, requests);
    EXPECT_EQ(SharedLink::Follow("kelmor://open?spawn=1", fetch).DeepLink, "kelmor://open?spawn=1");
    EXPECT_EQ(asked, requests);
  }
}

TEST(CityAddressTest, TheServicesOwnPagesAreTheCitysAndNoOthers) {
  TestCity city;
  const CityServer server(city.Town);
  const CityAddress address(server.Url());
  const std::string terms =
      "https://account.zorvan.example/t005/net/wmn036/terms-view?kiyakuCode=I042A";
  EXPECT_NE(FetchPage({.Url = address.Redirect(terms)}).Body.find("プライバシー"), terms.npos);
  // The first ends in the same letters but has no dot before them. In the second, what looks like
  // the host is a user name, and the host is b.test.
  for (const char* other : {"https://notzorvan.example/a", "https://www.zorvan.example@b.test/"}) {
    EXPECT_EQ(address.Redirect(other), other);
  }
}

TEST(CityAddressTest, TheAccountIsThereHoweverTheAddressIsTyped) {
  const TemporaryFolder phones;
  // As an earlier version named it.
  const std::string former =
      phones / "city.example-" + Sha256Hex("https://city.example:443").substr(0, 16);
  std::filesystem::create_directory(former);
  std::ofstream(former + "/account");
  // The default port, capitals and a slash or dot at the end make no difference, so each finds the
  // folder named after the hash of the older form. The scheme does make one, as the last check
  // shows.
  for (const char* typed :
       {"https://city.example:443", "https://City.example/", "HTTPS://city.example."}) {
    const CityAddress address(typed);
    EXPECT_TRUE(std::filesystem::exists(address.FolderIn(phones.Path()) + "/account")) << typed;
    EXPECT_EQ(address.Settings().APIUrl, "https://city.example");
  }
  EXPECT_NE(CityAddress("http://city.example").FolderIn(phones.Path()),
            CityAddress("https://city.example").FolderIn(phones.Path()));
}

TEST(OneStartTest, ASecondStartRaisesTheFirst) {
  const TemporaryFolder folder;
  const std::string phone = folder.Path() + "/phone";
  {
    const OneStart first(phone);
    EXPECT_TRUE(first.IsFirst());
    const OneStart early(phone);
    // There is a first one, but it does not listen yet, so it cannot be raised.
    EXPECT_FALSE(early.IsFirst() || early.RaiseFirst());
    const LinkInbox inbox(folder.Path() + "/running", "http://city");
    first.ListenAt(inbox);
    EXPECT_TRUE(OneStart(phone).RaiseFirst());
    EXPECT_EQ(inbox.Take(), "") << "a wish to see the app, and no link";
    EXPECT_EQ(inbox.Take(), std::nullopt);
    EXPECT_TRUE(OneStart(folder.Path() + "/another").IsFirst());
  }
  const OneStart next(phone);
  EXPECT_TRUE(next.IsFirst());
  EXPECT_FALSE(next.RaiseFirst()) << "what it has left leads nowhere";
}

TEST(OneStartTest, WhoStartsItAgainWhileItClosesWaitsForThat) {
  const TemporaryFolder folder;
  std::optional<OneStart> first(folder.Path());
  first->ListenAt(LinkInbox(folder.Path() + "/running", "http://city"));
  OneStart next(folder.Path());
  next.WaitForFirst();
  EXPECT_FALSE(next.IsFirst());

  first->StopListening();
  std::thread closing([&] {
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    first.reset();
  });
  // The first has stopped listening, so this wait lasts until it is gone, about 100 ms, and next
  // takes its place.
  next.WaitForFirst();
  closing.join();
  EXPECT_TRUE(next.IsFirst());
}

TEST(OneStartTest, WhoStartsItAgainRightAfterItWasKilledGetsAWindow) {
  const TemporaryFolder folder;
  const std::string inbox = folder.Path() + "/running";
  std::optional<OneStart> killed(folder.Path());
  killed->ListenAt(LinkInbox(inbox, "http://city"));
  OneStart next(folder.Path());
  // The killed one never stopped listening, so this wait ends while it is still there.
  // OutlivesFirst is what holds on for the 300 ms until it is gone.
  next.WaitForFirst();
  EXPECT_FALSE(next.IsFirst());
  std::thread dying([&] {
    std::this_thread::sleep_for(std::chrono::milliseconds(300));
    killed.reset();
  });
  EXPECT_TRUE(next.OutlivesFirst());
  dying.join();
}

TEST(LinkInboxTest, ALinkReachesTheAppOfItsCityAndNoneThatHasEnded) {
  const TemporaryFolder temporary;
  // Longer than a socket's address may be.
  const std::string folder = temporary.Path() + "/" + std::string(120, 'x');
  const auto handOver = [&](const std::string& city, const std::string& link) {
    return LinkInbox::HandOver(folder, link,
                               [&](const std::string& one) { return one.starts_with(city); });
  };
  EXPECT_FALSE(handOver("", "early"));
  {
    const LinkInbox here(folder, "http://here"), there(folder, "http://there");
    EXPECT_EQ(std::filesystem::status(folder).permissions(), std::filesystem::perms::owner_all);
    EXPECT_TRUE(handOver("http://there", "one"));
    EXPECT_FALSE(handOver("http://elsewhere", "two"));
    EXPECT_EQ(here.Take(), std::nullopt);
    EXPECT_EQ(there.Take(), "one");

    EXPECT_TRUE(handOver("", "three"));
    // Either app may get the link, but just one of them: had both, the text would be there twice.
    EXPECT_EQ(here.Take().value_or("") + there.Take().value_or(""), "three");
  }
  // As an app leaves it that is killed: nobody listens there.
  std::filesystem::create_directory(folder + "/0123456789abdead");
  std::ofstream(folder + "/0123456789abdead/socket");
  EXPECT_FALSE(handOver("", "late"));
  // The attempt that failed has also cleared away what the dead app left.
  EXPECT_TRUE(std::filesystem::is_empty(folder));
}

}  // namespace

}  // namespace Zorvan
