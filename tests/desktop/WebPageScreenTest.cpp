/*
 * Uses the web page screen as a user would, with forms, links, redirects and pictures served by a
 * test city. Requests go from the page through Fetch to Line, which tests replace to count, change
 * or fail them, while LineSeconds makes them slow. Leaving the screen fills Link and LinkPage.
 * Opening a page or pressing a button needs a step afterwards before its result can be checked.
 */
#include "app/text/LocalizedTextList.h"
#include "desktop/browser/WebPageScreen.h"
#include "engine/assets/Template.h"
#include "engine/core/Wait.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"
#include "tests/support/AppTest.h"
#include "tests/support/TestCity.h"

namespace Zorvan {
namespace {

class WebPageScreenTest : public AppTest {
 protected:
  // How the user came back to the app.
  std::optional<std::string> Link;
  // The page on which the link stood, or "closed" when the user left without one.
  std::string LinkPage;
  TestCity City;
  std::function<HttpResponse(const HttpRequest&)> Line = [this](const HttpRequest& request) {
    return City.Town.Handle(request);
  };
  double LineSeconds = 0;
  WebPageScreen* Page = Template::Instantiate<WebPageScreen>(Canvas::Create("browser")->Owner());

  // The parameters are taken by value because the coroutine may wait longer than the caller's
  // arguments live. Line is asked only after the delay, so a request cancelled while waiting is
  // never counted there.
  Task<HttpResponse> Fetch(HttpRequest request, CancelToken token) {
    if (LineSeconds > 0) co_await Delay(LineSeconds, token);
    co_return Line(request);
  }
  void SetUp() override {
    Page->Fetch = std::bind_front(&WebPageScreenTest::Fetch, this);
    Page->OnLeave = [this](std::optional<DeviceBrowser::Answer> answer) {
      Link = answer ? std::optional(answer->Link) : std::nullopt;
      LinkPage = answer ? answer->Page : "closed";
    };
    Page->Open(City.NewClient().Ask(UserApi::UserIdaasAuthPost).RedirectUrl);
    Step();
  }
  // Leave again empty on the sign-in form, which has no such field. The name is typed only into an
  // empty field, so another name in a later call on the same form would have no effect.
  void Submit(const std::string& name, const std::string& password, const std::string& again = "") {
    // It stays when something is wrong.
    if (Find<InputField>("name")->GetText().empty()) Type("name", name);
    Type("password", password);
    if (!again.empty()) Type("again", again);
    // Typing takes its time: this is no double click.
    Step(1);
    Press("submit");
    Step();
  }
};

TEST_F(WebPageScreenTest, ANewUserCreatesAnAccountAndSignsIn) {
  Submit("hana", "flower");
  EXPECT_TRUE(IsTextShown("Name or password is wrong."));
  Press("link");
  Step();
  Submit("hana", "はな", "はな");
  EXPECT_TRUE(IsTextShown("日本語入力をオフに"));
  Submit("hana", "flower", "flowe");
  EXPECT_TRUE(IsTextShown("The two passwords differ."));
  Submit("hana", "flower", "flower");
  ASSERT_TRUE(Link);
  EXPECT_TRUE(Link->starts_with("kelmor://auth/signin?code="));
  // Cleared so that the check below can only pass through the second sign-in.
  Link.reset();

  Page->Open(City.NewClient().Ask(UserApi::UserIdaasAuthPost).RedirectUrl);
  Step();
  Submit("hana", "flower");
  ASSERT_TRUE(Link);
  EXPECT_TRUE(Link->starts_with("kelmor://auth/signin?code="));
}

TEST_F(WebPageScreenTest, ANameIsTheSameFromEveryKeyboard) {
  const std::string page = City.NewClient().Ask(UserApi::UserIdaasAuthPost).RedirectUrl.Str();
  Press("link");
  Step();
  Submit("Hana1 ", "flower", "flower");
  ASSERT_TRUE(Link);
  // Small letters, full-width letters and a space in front all have to lead to the account made as
  // "Hana1 ".
  for (const char* name : {"hana1", "ＨＡＮＡ１", " Hana1"}) {
    Link.reset();
    Page->Open(page);
    Step();
    Submit(name, "flower");
    EXPECT_TRUE(Link) << name;
  }

  // As again when the first answer was lost.
  Link.reset();
  Page->Open("http://city.test/id/signup?state=a");
  Step();
  // A wrong password finds the name taken, but the right one signs in, so signing up twice with
  // the same data does no harm.
  Submit("hana1", "rose", "rose");
  EXPECT_TRUE(IsTextShown("This name is taken."));
  Submit("hana1", "flower", "flower");
  EXPECT_TRUE(Link);
}

TEST_F(WebPageScreenTest, WhoGuessesTooOftenReadsWhatToDo) {
  // The fifth wrong guess brings the advice, the sixth the request to wait. No account named hana
  // exists here, so the limit holds for unknown names too.
  for (int i = 0; i < 5; ++i) Submit("hana", "guess");
  EXPECT_TRUE(IsTextShown("If you forgot it, ask"));
  Submit("hana", "guess");
  EXPECT_TRUE(IsTextShown("Please wait a minute"));
  EXPECT_EQ(Find<InputField>("name")->GetText(), "hana");
}

TEST_F(WebPageScreenTest, ABadLineLeavesTheFormAndAWayOn) {
  const auto line = Line;
  const auto noLine = [](const HttpRequest&) { return HttpResponse::NoConnection("Timeout"); };
  Line = noLine;
  Submit("hana", "flower");
  EXPECT_TRUE(IsTextShown("Please try again."));
  // The password is still in its field, so pressing submit again is enough once the line is back.
  EXPECT_EQ(Find<InputField>("password")->GetText(), "flower");
  Line = line;
  Press("submit");
  Step();
  EXPECT_TRUE(IsTextShown("Name or password is wrong."));
  EXPECT_FALSE(IsTextShown("Please try again."));

  Page->Open("http://city.test/guide?lang=en");
  Line = noLine;
  Page->Open("http://city.test/festival?lang=en");
  Step();
  Line = line;
  // The link on the error page fetches the festival again, not the guide that was opened before
  // it.
  Press("link");
  Step();
  EXPECT_TRUE(IsTextShown("The Lantern Festival"));
}

TEST_F(WebPageScreenTest, AStrangersPageNeitherCirclesForEverNorBringsMarkup) {
  int fetched = 0;
  Line = [&](const HttpRequest& request) {
    // The circle ends after 1000 requests, so the test would finish and fail, not hang, if
    // redirects were followed without limit.
    return request.Url.ends_with("circle") && ++fetched < 1000
               ? HttpResponse::Answer(302, "", {{"Location", "/circle"}})
               : HttpResponse::Answer(200, "<p>&lt;size=999&gt;big</p>");
  };
  Page->Open("https://a.example/circle");
  Step();
  EXPECT_LT(fetched, 50);

  Page->Open("https://a.example/page");
  Step();
  // Once decoded, the words look like a size tag. The text must hold them in the form that Plain
  // gives, so they are shown and not obeyed.
  EXPECT_EQ(Find<Text>("content/text")->GetText(), Plain("<size=999>big"));
}

TEST_F(WebPageScreenTest, ALinkToTheAppTellsOnWhosePageItStood) {
  const auto city = Line;
  Line = [&](const HttpRequest& request) {
    if (!request.Url.starts_with("https://a.example")) return city(request);
    return HttpResponse::Answer(302, "", {{"Location", "http://city.test/id/signin?state=a"}});
  };
  Page->Open("https://a.example/id/signin?state=a");
  Step();
  Press("link");
  Step();
  Submit("hana", "flower", "flower");
  // The redirect led from a.example to the city, and the answer must name the page the user really
  // was on, not the address that was opened.
  EXPECT_EQ(LinkPage, "http://city.test/id/signup");
}

TEST_F(WebPageScreenTest, TheWindowGoesOnWhileAPageIsOnItsWay) {
  LineSeconds = 20;
  int sent = 0;
  // The old Line is copied into the function before the new one replaces it. Captured by
  // reference, it would call itself without end.
  Line = [&, city = Line](const HttpRequest& request) {
    sent += request.Method == "POST";
    return city(request);
  };
  Submit("hana", "flower");
  EXPECT_TRUE(IsTextShown("Loading"));
  // Pressed while the first request is still waiting, so it must not send another: sent stays at
  // 1.
  Press("submit");
  Step(30);
  EXPECT_TRUE(IsTextShown("Name or password is wrong."));
  EXPECT_FALSE(IsTextShown("Loading"));
  EXPECT_EQ(sent, 1);
  Press("submit");
  Step();
  // Closing works at once, even with a request that still has 20 seconds to go.
  Press("closeButton");
  EXPECT_EQ(LinkPage, "closed");
}

TEST_F(WebPageScreenTest, APageWithoutEndShowsItsBeginning) {
  std::string words;
  // 50,000 paragraphs of 19 characters make 950,000, of which fewer than 1000 texts may be built.
  for (int i = 0; i < 50'000; ++i) words += "<p>Good morning</p>";
  Line = [&](const HttpRequest&) { return HttpResponse::Answer(200, "<h1>Hello</h1>" + words); };
  Page->Open("https://a.example/");
  Step();
  EXPECT_TRUE(IsTextShown("Hello"));
  EXPECT_LT(Page->Owner()->AllInChildren<Text>().size(), 1000u);
}

TEST_F(WebPageScreenTest, ALabelWithoutAFieldIsText) {
  const WebPage page = WebPage::Parse("<label>Name</label><label>Age</label>");
  // Without fields to belong to, the labels become two separate texts and aren't joined into one.
  ASSERT_EQ(page.Parts.size(), 2u);
  EXPECT_EQ(page.Parts[0].Text, "Name");
  EXPECT_EQ(page.Parts[1].Text, "Age");
}

TEST_F(WebPageScreenTest, TheGuideShowsItsPicturesInOneLanguage) {
  Page->Open("http://city.test/guide?lang=en");
  Step();
  EXPECT_TRUE(IsTextShown("Make friends"));
  EXPECT_FALSE(IsTextShown("フレンドになる"));
  // The words are there after the first step, while the pictures follow in the next second.
  EXPECT_FALSE(Page->Owner()->GetInChildren<RawImage>()) << "the words had to wait for it";
  Step(1);
  const auto pictures = Page->Owner()->AllInChildren<RawImage>();
  ASSERT_EQ(pictures.size(), 5u);
  // The first picture is shown twice as wide as it is high, give or take 0.05.
  EXPECT_NEAR(pictures[0]->Rect()->Size().X / pictures[0]->Rect()->Size().Y, 2, 0.05);
}

TEST_F(WebPageScreenTest, WhoClosesAPageWaitsForNoMorePictures) {
  int fetched = 0;
  Line = [&, city = Line](const HttpRequest& request) {
    ++fetched;
    return city(request);
  };
  Page->Open("http://city.test/guide?lang=en");
  Step();
  LineSeconds = 20;
  Step();
  Press("closeButton");
  EXPECT_EQ(LinkPage, "closed");
  Step(60);
  // The page itself counts as one, so at most one picture was asked for, although 60 seconds pass
  // after closing.
  EXPECT_LE(fetched, 2);
}

TEST_F(WebPageScreenTest, WhatTheAppOffersToReadIsThere) {
  const std::pair<std::string, const char*> pages[] = {
      {Texts::UrlTermsofservice(), "利用規約"},
      {Texts::UrlPrivacyPolicy(), "プライバシーポリシー"},
      {Texts::UrlAgreement(), "eL利用規約"},
      {Texts::UrlSpecifiedCommercialTransactionsLaw(), "特定商取引法"},
      {Texts::UrlPaymentService(), "資金決済法"},
      {Texts::UrlFaq(), "よくあるご質問"},
      {Texts::UrlContact(), "お問い合わせ"}};
  // The addresses come from the app's own texts, so one that doesn't lead to the right page of the
  // city fails and is named in the message.
  for (const auto& [address, title] : pages) {
    Page->Open(address);
    Step();
    EXPECT_TRUE(IsTextShown(title)) << address;
  }
}

}  // namespace
}  // namespace Zorvan
