/*
 * Checks escaping, splitting, comparing and resolving of addresses with fixed pairs of input and
 * result.
 */
#include <gtest/gtest.h>

#include "engine/http/Url.h"

namespace Zorvan {
namespace {

TEST(UrlTest, EscapesUriAndFormData) {
  // Covers the special cases: é is two bytes in UTF-8 and is escaped as both, ~ stays, and a real
  // plus must become %2B because form data writes a space as +.
  const std::string text = "a b&c/é~+";
  EXPECT_EQ(EscapeUriData(text), "a%20b%26c%2F%C3%A9~%2B");
  EXPECT_EQ(UnescapeUriData(EscapeUriData(text)), text);
  EXPECT_EQ(EscapeFormData(text), "a+b%26c%2F%C3%A9~%2B");
  EXPECT_EQ(UnescapeFormData(EscapeFormData(text)), text);
  // A percent sign without two hexadecimal digits after it stays as it is, and so does the plus,
  // which means a space only in form data.
  EXPECT_EQ(UnescapeUriData("100%, %4 %zz a+b %41"), "100%, %4 %zz a+b A");
  EXPECT_EQ(UnescapeUriData("%"), "%");
}

TEST(UrlTest, ReadsADeepLink) {
  const Url url = Url::Parse("Kelmor://auth/login?code=a%2Fb+c&state=&code=2#top");
  EXPECT_EQ(url.Scheme, "kelmor");
  EXPECT_EQ(url.Authority, "auth");
  EXPECT_EQ(url.Path, "/login");
  EXPECT_EQ(url.Fragment, "top");
  // The first of two equal names wins. The query is split before it is unescaped, so an escaped &
  // or = can't cut a value apart.
  EXPECT_EQ(url.Parameter("code"), "a/b c");
  EXPECT_EQ(url.Parameter("missing"), "");
  const QueryParameters parameters{{"code", "a/b c"}, {"state", ""}, {"code", "2"}};
  EXPECT_EQ(ParseQuery(url.Query), parameters);
  // A leading question mark is skipped, and order, repeated names and empty values survive the
  // round trip.
  EXPECT_EQ(ParseQuery("?" + JoinQuery(parameters)), parameters);
  EXPECT_EQ(Url::Parse("https://me@Example.com:80/x").Host(), "example.com");
  // The colons within the brackets belong to the address and don't begin a port.
  EXPECT_EQ(Url::Parse("http://[::1]:80/x").Host(), "[::1]");
}

TEST(UrlTest, ASiteHasOneFormHoweverItIsSpelled) {
  // User, path, query, capitals and the dot at the end of the host drop out. The port goes only if
  // it is the scheme's default: 080 is read as 80 and vanishes for http, while 80 stays for https.
  const std::pair<const char*, const char*> cases[] = {
      {"HTTPS://Me@City.Example.:443/a", "https://city.example"},
      {"https://city.example:", "https://city.example"},
      {"http://city.example:080?a", "http://city.example"},
      {"https://city.example:80", "https://city.example:80"},
      {"http://192.168.0.5:8080/", "http://192.168.0.5:8080"},
      {"http://[::1]:8080", "http://[::1]:8080"}};
  for (const auto& [url, site] : cases) EXPECT_EQ(Url::Parse(url).Site(), site) << url;
}

TEST(UrlTest, ResolvesReferences) {
  const Url base = Url::Parse("http://a/b/c/d;p?q");
  // A relative path replaces what follows the last slash of the base, so "g" gives /b/c/g. An
  // empty reference keeps the query, and ".." beyond the root stays at the root.
  const std::pair<const char*, const char*> cases[] = {
      {"g:h", "g:h"},
      {"g", "http://a/b/c/g"},
      {"g/", "http://a/b/c/g/"},
      {"/g", "http://a/g"},
      {"//g", "http://g"},
      {"?y", "http://a/b/c/d;p?y"},
      {"#s", "http://a/b/c/d;p?q#s"},
      {"", "http://a/b/c/d;p?q"},
      {"..", "http://a/b/"},
      {"../g", "http://a/b/g"},
      {"../../../g", "http://a/g"},
      {"./g/.", "http://a/b/c/g/"},
      {"g/../h", "http://a/b/c/h"},
  };
  for (const auto& [reference, expected] : cases) {
    EXPECT_EQ(base.Resolve(reference).ToString(), expected) << reference;
  }
}

}  // namespace
}  // namespace Zorvan
