#include "app/text/LocalizedTextList.h"
#include "desktop/browser/WebPageScreen.h"
#include "engine/assets/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"
#include "tests/support/AppTest.h"
#include "tests/support/TestCity.h"

namespace Zorvan {
namespace {

class WebPageScreenTest : public AppTest {
 protected:
  // Where the app sends those who want to sign in.
  std::optional<std::string> Link;
  TestCity City;
  WebPageScreen* Page = Template::Instantiate<WebPageScreen>(Canvas::Create("browser")->Owner());

  void SetUp() override {
    Page->Fetch = [this](const HttpRequest& request) { return City.Town.Handle(request); };
    Page->OnLeave = [this](std::optional<std::string> link) { Link = link; };
    Page->Open(City.NewClient().Ask(UserApi::UserIdaasAuthPost).RedirectUrl);
    Step();
  }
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
  Submit("hana1", "rose", "rose");
  EXPECT_TRUE(IsTextShown("This name is taken."));
  Submit("hana1", "flower", "flower");
  EXPECT_TRUE(Link);
}

TEST_F(WebPageScreenTest, WhoGuessesTooOftenReadsWhatToDo) {
  for (int i = 0; i < 5; ++i) Submit("hana", "guess");
  EXPECT_TRUE(IsTextShown("If you forgot it, ask"));
  Submit("hana", "guess");
  EXPECT_TRUE(IsTextShown("Please wait a minute"));
  EXPECT_EQ(Find<InputField>("name")->GetText(), "hana");
}

TEST_F(WebPageScreenTest, ABadLineLeavesTheFormAndAWayOn) {
  const auto line = Page->Fetch;
  const auto noLine = [](const HttpRequest&) { return HttpResponse::NoConnection("Timeout"); };
  Page->Fetch = noLine;
  Submit("hana", "flower");
  EXPECT_TRUE(IsTextShown("Please try again."));
  EXPECT_EQ(Find<InputField>("password")->GetText(), "flower");
  Page->Fetch = line;
  Press("submit");
  Step();
  EXPECT_TRUE(IsTextShown("Name or password is wrong."));
  EXPECT_FALSE(IsTextShown("Please try again."));

  Page->Open("http://city.test/guide?lang=en");
  Page->Fetch = noLine;
  Page->Open("http://city.test/festival?lang=en");
  Step();
  Page->Fetch = line;
  Press("link");
  Step();
  EXPECT_TRUE(IsTextShown("The Lantern Festival"));
}

TEST_F(WebPageScreenTest, AStrangersPageNeitherCirclesForEverNorBringsMarkup) {
  int fetched = 0;
  Page->Fetch = [&](const HttpRequest& request) {
    return request.Url.ends_with("circle") && ++fetched < 1000
               ? HttpResponse::Answer(302, "", {{"Location", "/circle"}})
               : HttpResponse::Answer(200, "<p>&lt;size=999&gt;big</p>");
  };
  Page->Open("https://a.example/circle");
  Step();
  EXPECT_LT(fetched, 50);

  Page->Open("https://a.example/page");
  Step();
  EXPECT_EQ(Find<Text>("content/text")->GetText(), Plain("<size=999>big"));
}

TEST_F(WebPageScreenTest, ALabelWithoutAFieldIsText) {
  const WebPage page = WebPage::Parse("<label>Name</label><label>Age</label>");
  ASSERT_EQ(page.Parts.size(), 2u);
  EXPECT_EQ(page.Parts[0].Text, "Name");
  EXPECT_EQ(page.Parts[1].Text, "Age");
}

TEST_F(WebPageScreenTest, TheGuideShowsItsPicturesInOneLanguage) {
  Page->Open("http://city.test/guide?lang=en");
  Step();
  EXPECT_TRUE(IsTextShown("Make friends"));
  EXPECT_FALSE(IsTextShown("フレンドになる"));
  EXPECT_FALSE(Page->Owner()->GetInChildren<RawImage>()) << "the words had to wait for it";
  Step(1);
  const auto pictures = Page->Owner()->AllInChildren<RawImage>();
  ASSERT_EQ(pictures.size(), 5u);
  EXPECT_NEAR(pictures[0]->Rect()->Size().X / pictures[0]->Rect()->Size().Y, 2, 0.05);
}

TEST_F(WebPageScreenTest, WhoClosesAPageWaitsForNoMorePictures) {
  const auto line = Page->Fetch;
  int fetched = 0;
  Page->Fetch = [&](const HttpRequest& request) {
    ++fetched;
    return line(request);
  };
  Page->Open("http://city.test/guide?lang=en");
  Step();
  Press("closeButton");
  EXPECT_EQ(fetched, 1);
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
  for (const auto& [address, title] : pages) {
    Page->Open(address);
    Step();
    EXPECT_TRUE(IsTextShown(title)) << address;
  }
}

}  // namespace
}  // namespace Zorvan
