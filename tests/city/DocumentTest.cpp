/*
 * Asks a city for web pages as a browser would and checks what comes back. One test covers how the
 * language is chosen, the other whether a short link redirects or shows a page with a command.
 */
#include "tests/support/TestCity.h"

namespace Zorvan {
namespace {

// As they say themselves, or their browser does.
TEST(DocumentTest, ReadersGetAPageInTheirLanguage) {
  TestCity city;
  const auto ask = [&](const std::string& path, const std::string& languages) {
    HttpRequest request{.Url = "http://city.test" + path};
    if (!languages.empty()) request.Headers.Set("Accept-Language", languages);
    return city.Town.Handle(request).Body;
  };
  const std::string terms = "/t005/net/wmn036/terms-view?kiyakuCode=I041A";
  // Without a header the page holds both languages. In the fourth row English has the weight 1
  // against 0.5 for Japanese, and French falls back to English.
  for (const auto& [languages, isJapanese, isEnglish] :
       {std::tuple{"", true, true},
        {"ja", true, false},
        {"ja-JP,ja;q=0.9,en;q=0.8", true, false},
        {"en-GB,ja;q=0.5", false, true},
        {"fr", false, true}}) {
    const std::string page = ask(terms, languages);
    EXPECT_EQ(page.find("利用規約") != page.npos, isJapanese) << languages;
    EXPECT_EQ(page.find("Terms of service") != page.npos, isEnglish) << languages;
  }
  // The query outranks the header.
  EXPECT_EQ(ask("/guide?lang=ja", "en"), ask("/guide", "ja"));
}

// Who is invited clicks the link, and hardly any computer knows the app's own ones.
TEST(DocumentTest, ABrowserTellsHowAShortLinkOpensInTheApp) {
  TestCity city;
  city.Town.Edit([](Database& db) {
    db.Run("INSERT INTO short_links (code, url) VALUES ('app', 'kelmor://open?spawn=10101'), "
           "('opener', 'http://localhost/open/x?deeplink=kelmor%3A%2F%2Fopen%3Fspawn%3D10101'), "
           "('page', 'http://city.test/guide')");
  });
  const auto statusOf = [&](const std::string& code, const char* accepted) {
    const HttpResponse answer = city.Town.Handle(
        {.Url = "http://city.test/link/" + code, .Headers = {{"Accept", accepted}}});
    const bool hasCommand =
        answer.Body.find("./run.sh http://city.test/link/" + code) != std::string::npos;
    EXPECT_EQ(hasCommand, answer.Status == 200) << code;
    return answer.Status;
  };
  for (const char* code : {"app", "opener", "page"}) {
    EXPECT_EQ(statusOf(code, "*/*"), 302);
    // Only links into the app get the page. The std::string makes this compare characters and not
    // pointers.
    EXPECT_EQ(statusOf(code, "text/html,*/*;q=0.8"), code == std::string("page") ? 302 : 200);
  }
}

}  // namespace
}  // namespace Zorvan
