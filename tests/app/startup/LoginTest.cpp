/*
 * Plays whole logins against a city in memory: as a guest, with an ID, on a second phone and after
 * a restart. A test taps its way through the screens, changes the city's tables by SQL or scripts
 * an answer to one call, and then checks the screen, the signed-in user and how often a call was
 * asked. What the app has stored and what the city knows both outlast Restart, while the browser
 * with its visitor and its list of pages begins anew. A script or table change therefore has to
 * stand before the tap whose calls it is meant to meet.
 */
#include <filesystem>
#include <utility>

#include "app/avatar/editor/CreateAvatarManager.h"
#include "app/core/MainSystem.h"
#include "app/startup/StartupTexts.h"
#include "app/text/UserLanguage.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "city/NewsPictures.h"
#include "city/handlers/IdServiceVisitor.h"
#include "engine/device/DeviceSharing.h"
#include "engine/http/Url.h"
#include "engine/store/FileStore.h"
#include "tests/support/CityAppTest.h"
#include "tests/support/ExpectedLog.h"

namespace Zorvan {
namespace {

class LoginTest : public CityAppTest {
 protected:
  // On the ID service's pages; the service knows nobody at first.
  void VisitAs(const std::string& name) {
    App().Device().Browser->Visit = IdServiceVisitor(Town, name, "flower");
  }
  // Starts at the title and needs a name that has no character in the city yet, for it answers
  // each question put to a newcomer. With an ID the birth date comes before the profile; a guest
  // is asked for them the other way round.
  void ArriveWithId(const std::string& name) {
    VisitAs(name);
    App().Tap("loginButton");
    App().EnterBirthDate();
    App().EnterProfile(name);
    App().Download();
    App().CreateAvatar();
    App().WaitForHome();
  }
  static std::string OwnName() { return SignedIn::Character().Name.Value(); }
  std::size_t PagesShown() { return App().Device().Browser->Shown.size(); }
  // Changes the city behind the app's back; the app learns of it only through its next calls.
  void Sql(const std::string& change) {
    Town.Edit([&](Database& db) { db.Run(change); });
  }
};

TEST_F(LoginTest, AGuestGetsFromTheIconToTheFirstSceneAndComesBack) {
  App().ArriveAsGuest("ハナ");
  EXPECT_EQ(App().SceneName(), "MyRoom");
  EXPECT_EQ(OwnName(), "ハナ");

  Restart();
  App().Tap("guestLoginButton");
  App().WaitForHome();
  EXPECT_EQ(OwnName(), "ハナ");
  // The count runs on through Restart, so 1 means that the second login used the stored guest and
  // registered nobody new.
  EXPECT_EQ(Asked("/user/register"), 1u);
  // The consent, and that the tips of the room were read.
  EXPECT_EQ(Asked("/system/flag/set"), 2u);
  App().GoToTitle();
  App().WaitFor("userIdText");
}

// Backing out must not be remembered as a consent: the second tap on the guest button brings the
// agreements up again, and until they are accepted no registration is sent.
TEST_F(LoginTest, AGuestWhoDoesNotAgreeIsNotRegistered) {
  App().Tap("guestLoginButton");
  App().Tap("tosAgreement/toggle");
  App().Tap("privacyAgreement/linkTrigger");
  EXPECT_FALSE(App().CanPress("okButton"));
  App().Tap("cancelButton");
  App().Tap("guestLoginButton");
  App().WaitFor("tosAgreement");
  EXPECT_EQ(Asked("/user/register"), 0u);
}

TEST_F(LoginTest, AFirstAvatarOutlastsARegistrationThatFails) {
  // Reads the hair that is equipped in the editor at this moment. It needs the editor to be there,
  // so openEditor comes first.
  const auto hair = [] {
    const auto& selections = CreateAvatarManager::Instance()->UserDataManager;
    return selections.Find(EnumMenuCategory::Hair)->Equip.PartsID;
  };
  // Taps away whatever stands before the editor until the editor has started. IsInstance is asked
  // first because Instance is of use only once there is one.
  const auto openEditor = [&] {
    // The navigator speaks to those who have not been here.
    while (!CreateAvatarManager::IsInstance() || !CreateAvatarManager::Instance()->IsStartUp) {
      for (const char* button : {"nextTapButton", "okButton"}) {
        if (App().CanPress(button)) App().Tap(button);
      }
      // The app moves on only when it is stepped; without this the loop would look at the same
      // screen again and again.
      App().Step(0.5);
    }
  };
  VisitAs("hana");
  App().Tap("loginButton");
  App().EnterBirthDate();
  App().EnterProfile("hana");
  App().Download();
  openEditor();
  const auto usual = hair();
  App().Tap("item2012");
  App().Step(0.3);
  // If the tapped hair were the usual one, the comparison after the restart would hold even with
  // nothing kept.
  ASSERT_NE(hair(), usual);
  const auto chosen = hair();
  // The call itself succeeds with status 200 and the refusal is in the body. It is given once, so
  // that saving after the restart reaches the city's own answer.
  Town.Script().Once("/character/create", CityScript::Status(200, R"({"responseCode":"300199"})"));
  App().Tap("saveButton");
  App().WaitForText("作成確認");
  App().Tap("okButton");
  App().Until([this] { return Asked("/character/create") == 1; }, "the registration");
  App().Step(1);

  // The city already has the account and its birth date but no character, so only the profile is
  // asked again before the editor opens.
  Restart();
  VisitAs("hana");
  App().Tap("loginToContinueButton");
  App().EnterProfile("hana");
  openEditor();
  EXPECT_EQ(hair(), chosen);
  App().Tap("saveButton");
  App().WaitForHome();
}

TEST_F(LoginTest, ClosingTheAppWhileTheRoomLoadsIsNoFailure) {
  App().ArriveAsGuest("ハナ");
  // Each Restart closes the app that the round before left on its way home. The last one, after 45
  // frames, is closed by the end of the test.
  for (const int frames : {1, 3, 8, 20, 45}) {
    Restart();
    App().Tap("guestLoginButton");
    // The frames count from the start of the scene change and not from the tap, else the small
    // numbers would fall into the login calls before it.
    App().Until([] { return MainSystem::Instance()->SceneTransition->LastLoadedSceneName() == "First" ||
                            MainSystem::Instance()->SceneTransition->IsGoingToScene(); },
                "the way home");
    App().Frames(frames);
  }
}

TEST_F(LoginTest, AnIdServiceAccountNeedsNoPageTheNextTimeUntilItsTokenIsGone) {
  ArriveWithId("hana");
  EXPECT_EQ(OwnName(), "hana");
  // Whoever creates the account there is signed in.
  EXPECT_EQ(PagesShown(), 1u);

  Restart();
  // The visitor belongs to the device that Restart replaced. It is set although no page is
  // expected, so a page that did open would show in the count and not as a login that hangs.
  VisitAs("hana");
  App().Tap("loginToContinueButton");
  App().WaitForHome();
  EXPECT_EQ(PagesShown(), 0u);

  // The city now knows none of the tokens it gave out. The one kept on the device is refused, and
  // the app has to fall back on the page.
  Sql("DELETE FROM sessions");
  Restart();
  VisitAs("hana");
  App().Tap("loginToContinueButton");
  App().WaitForHome();
  EXPECT_EQ(PagesShown(), 1u);
  EXPECT_EQ(OwnName(), "hana");
}

TEST_F(LoginTest, AGuestKeepsTheCharacterWhenLinkingAnIdServiceAccount) {
  App().ArriveAsGuest("ハナ");
  App().GoToTitle();
  VisitAs("hana");
  App().Tap("loginButton");
  App().WaitForHome();
  // The guest's name and the ID's name differ on purpose: the character must come from the guest,
  // with the ID only added to the account.
  EXPECT_EQ(OwnName(), "ハナ");
  EXPECT_EQ(Asked("/user/idaasRegister"), 1u);
}

// As in a city that began anew at the same address.
TEST_F(LoginTest, AGuestWhomTheCityForgotGoesOnAsTheyLike) {
  App().ArriveAsGuest("ハナ");
  for (const bool hasId : {false, true}) {
    // The second round forgets the guest whom the first round registered, so both buttons are
    // tried with credentials that the city does not know.
    Sql("DELETE FROM accounts");
    Restart();
    VisitAs("hana");
    const std::string button = hasId ? "loginButton" : "guestLoginButton";
    App().Tap(button);
    App().WaitForText("登録されていません");
    App().Tap("cancelButton");
    // Cancelling must not throw the guest's credentials away; the same tap then leads to the same
    // question, and only okButton begins anew.
    EXPECT_TRUE(SignedIn::User().HasGuestAuthData());
    App().Tap(button);
    App().WaitForText("登録されていません");
    App().Tap("okButton");
    // The two ways ask in a different order: a guest agrees, writes the profile and gives the
    // birth date, while somebody with an ID gives the birth date first and makes an avatar at the
    // end.
    if (!hasId) App().Agree();
    if (hasId) App().EnterBirthDate();
    App().EnterProfile("ソラ");
    hasId ? App().CreateAvatar() : App().EnterBirthDate();
    App().WaitForHome();
    EXPECT_EQ(OwnName(), "ソラ");
    EXPECT_EQ(SignedIn::User().IsIDaaSRegistered(), hasId);
  }
}

TEST_F(LoginTest, WhoLookedInAsAGuestFirstGetsToTheAccountOfTheirId) {
  ArriveWithId("hana");
  // A folder of its own makes this a second device, which knows nothing of the first one's login
  // and registers its own guest.
  const TemporaryFolder other;
  Phone phone(Town, other.Path());
  phone.Device().Browser->Visit = IdServiceVisitor(Town, "hana", "flower");
  ZorvanApp::Start({.APIUrl = "http://city.test", .S3Url = "http://city.test"});
  phone.ArriveAsGuest("ソラ");
  phone.GoToTitle();
  phone.Tap("loginButton");
  // The ID already has a character, so it can't be linked to this guest. The app asks first, and
  // okButton leaves the guest for the account of the ID.
  phone.WaitForText("別のユーザー");
  phone.Tap("okButton");
  phone.WaitForHome();
  EXPECT_EQ(OwnName(), "hana");
}

TEST_F(LoginTest, TheLanguageComesAlongToANewDevice) {
  ArriveWithId("hana");
  struct Case {
    SystemLanguage OfDevice;
    bool ChoosesEnglish;
    SystemLanguage Expected;
  };
  using enum SystemLanguage;
  // The order of the cases matters. The first shows that the account's Japanese wins over an
  // English device. The second chooses English at the title, which wins over the account and is
  // kept there. The third finds that English on a Japanese device where nobody chose anything.
  for (const auto& [ofDevice, choosesEnglish, expected] :
       {Case{English, false, Japanese}, {Japanese, true, English}, {Japanese, false, English}}) {
    const TemporaryFolder folder;
    Phone phone(Town, folder.Path());
    phone.Device().Info.Language = ofDevice;
    phone.Device().Browser->Visit = IdServiceVisitor(Town, "hana", "flower");
    ZorvanApp::Start({.APIUrl = "http://city.test", .S3Url = "http://city.test"});
    if (choosesEnglish) {
      for (const char* control : {"menuButton", "languageSettingButton", "langSelecter", "English",
                                  "backButton", "closeButton"}) {
        phone.Tap(control);
      }
    }
    phone.Tap("loginButton");
    // By this question the login has settled the language, so the test can stop here and spare
    // itself the download.
    phone.Until([&] { return phone.IsTextShown("MB"); }, "the question before the download");
    EXPECT_EQ(UserLanguage().Value(), expected);
  }
}

// Their session stands there without a user.
TEST_F(LoginTest, ALoginThatBrokeOffInAnEarlierVersionIsMended) {
  ArriveWithId("hana");
  SignedIn::User().SetLogInState("", false);
  Restart();
  VisitAs("hana");
  // A finished sign-in would be offered loginToContinueButton after a restart. Here the ordinary
  // button is there, and it must lead home without the questions for newcomers.
  App().Tap("loginButton");
  App().WaitForHome();
  EXPECT_TRUE(SignedIn::User().IsIDaaSRegistered());
}

// No visitor is set, so the page opens and nothing comes back, as when somebody closes it. The
// second tap has to open a second page, which shows that the first attempt does not block the
// title.
TEST_F(LoginTest, ClosingTheSignInPageIsNoAnswer) {
  App().WaitFor("loginButton");
  // A link of an earlier visit must not count.
  App().Device().Links->Activate("kelmor://auth/signin?code=old&state=old");
  App().Tap("loginButton");
  App().Until([this] { return PagesShown() == 1; }, "the page");
  App().Tap("loginButton");
  App().Until([this] { return PagesShown() == 2; }, "the page");
  EXPECT_EQ(Asked("/user/login"), 0u);
}

TEST_F(LoginTest, ALinkFromSomebodyElseDoesNotSignIn) {
  // One link carries a foreign state, the other none at all. Neither matches the one that the app
  // sent along with its own page.
  for (const std::string state : {"&state=theirs", ""}) {
    App().Device().Browser->Visit = [state](const std::string& page) {
      return DeviceBrowser::Answer{"kelmor://auth/signin?code=theirs" + state, page};
    };
    // Pages of the first round stay in the list, so the second has to wait for one more than there
    // were.
    const auto shown = PagesShown();
    App().Tap("loginButton");
    App().Until([&] { return PagesShown() > shown; }, "the page");
    // A login that must not happen can only be ruled out after it has had time to happen.
    App().Step(3);
  }
  EXPECT_EQ(Asked("/user/login"), 0u);
  EXPECT_TRUE(App().CanPress("loginButton"));
}

// The city has led on to another one's page, to sign in there in the user's name. An empty page is a link
// that came from another program.
TEST_F(LoginTest, ASignInCountsOnAPageOfTheOwnCityOnly) {
  const auto signInAt = [this](const std::string& site) {
    // The site is copied, since the page is visited only after signInAt has returned. The visitor
    // really signs in, so code and state are right and the page's address alone decides.
    App().Device().Browser->Visit = [this, site](const std::string& page) {
      auto answer = IdServiceVisitor(Town, "hana", "flower")(page);
      answer->Page = site.empty() ? "" : site + "/id/signin";
      return answer;
    };
    App().Tap("loginButton");
  };
  // Another host, another port, a host below the city's own, and the city's name as the user part
  // before the @, where the host is really \"other\".
  for (const char* site : {"http://city.other", "http://city.test:8080", "http://a.city.test",
                           "http://city.test@other", ""}) {
    signInAt(site);
    App().WaitForText(Texts::LoginFailedText());
    App().Tap("okButton");
    App().WaitUntilReady("loginButton");
  }
  EXPECT_EQ(Asked("/user/login"), 0u);
  // The five refusals are expected, one for each site, and are taken out of the list here.
  EXPECT_EQ(std::exchange(App().Failures, {}).size(), 5u);

  // Capital letters in a host mean nothing, and 443 is the port that https has anyway, so this is
  // still the city, unlike port 8080 above.
  signInAt("https://CITY.test:443");
  App().WaitFor("inputButton");
  EXPECT_EQ(Asked("/user/login"), 1u);
}

TEST_F(LoginTest, ThoseWhoAreTooYoungGoBackToTheTitle) {
  App().Tap("guestLoginButton");
  App().Agree();
  App().EnterProfile("ハナ");
  // Dates are stored as year, month and day in one number: 20200101 is the first of January 2020.
  // It is set in the account directly, in place of the birth date screen.
  Sql("UPDATE accounts SET birth_date = 20200101");
  App().WaitForText("13歳未満");
  App().Tap("okButton");
  App().Tap("guestLoginButton");
  App().WaitForText("13歳未満");
  // The second login is refused as well, and neither of them got as far as choosing a character.
  EXPECT_EQ(Asked("/character/select"), 0u);
}

TEST_F(LoginTest, WhoIsTooYoungKeepsNobodyElseOut) {
  App().Tap("guestLoginButton");
  App().Agree();
  App().EnterProfile("ハナ");
  Sql("UPDATE accounts SET birth_date = 20200101");
  App().WaitForText("13歳未満");
  App().Tap("okButton");
  App().WaitUntilReady("loginButton");

  VisitAs("sora");
  App().Tap("loginButton");
  App().WaitFor("inputButton");
  // The change touches all the accounts there are, and the date entered afterwards does not undo
  // it. The account made last, by ArriveWithId, comes after it and keeps its own date.
  Sql("UPDATE accounts SET birth_date = 20200101");
  App().EnterBirthDate();
  App().WaitForText("13歳未満");
  App().Tap("okButton");
  ArriveWithId("riku");
}

TEST_F(LoginTest, NewTermsWantANewConsent) {
  App().ArriveAsGuest("ハナ");
  // Consent is given to one version of the terms. With another one published, the next login asks
  // again, and cancelling there does not count as a yes.
  Town.Host().Put("/service/terms_of_service_version.json", R"({"version":"2026-05"})");
  App().GoToTitle();
  App().Tap("guestLoginButton");
  App().WaitForText("変更がありました");
  App().Tap("cancelButton");
  App().Tap("guestLoginButton");
  App().Agree();
  App().WaitForHome();
}

TEST_F(LoginTest, WhatANewcomerWroteOutlastsALoginThatBreaksOff) {
  const std::string terms = "/service/terms_of_service_version.json";
  // Only this file is out of reach, so the newcomer gets through all the screens and the login
  // breaks off after the last of them.
  Town.Script().Always(terms, CityScript::NoConnection());
  App().Tap("guestLoginButton");
  App().Agree();
  App().Tap("bodyInput");
  App().Type("bodyInput", "街が好き");
  App().EnterProfile("ハナ");
  App().EnterBirthDate();
  App().WaitForText("リトライ");
  App().Tap("cancelButton");

  App().Tap("guestLoginButton");
  App().WaitForText("リトライ");
  // The line comes back only once the second login has met the trouble too, so it is okButton that
  // has to repeat the call.
  Town.Script().Clear(terms);
  App().Tap("okButton");
  App().Download();
  App().WaitForHome();
  EXPECT_EQ(SignedIn::Character().Profile.Value(), "街が好き");
  // The text was written before the break and not asked for again, so it comes from what the app
  // kept, and it is sent a single time.
  EXPECT_EQ(Asked("/character/setProfile"), 1u);
}

TEST_F(LoginTest, WhoeverEndsAtTheTitleReadsWhy) {
  App().ArriveAsGuest("ハナ");
  App().GoToTitle();
  Town.Script().Always("/myroom/getList", CityScript::Status(500));
  App().Tap("guestLoginButton");
  App().WaitForText("ネットワーク接続に失敗しました");
  // The message must still be there after the way back to the title, and not go with the scene it
  // came up in.
  App().Step(5);
  EXPECT_EQ(App().SceneName(), "Title");
  EXPECT_TRUE(App().IsTextShown("ネットワーク接続に失敗しました"));
  Town.Script().Clear();
  App().Tap("okButton");
  App().Tap("guestLoginButton");
  App().WaitForHome();
}

TEST_F(LoginTest, NothingOfOneAccountStaysForTheNext) {
  App().ArriveAsGuest("ハナ");
  Sql("UPDATE accounts SET is_game_master = 1");
  App().GoToTitle();
  App().Tap("guestLoginButton");
  App().WaitForHome();
  // The reference is held across the next login on purpose: the same object is filled again, and a
  // value left over from before would show in it.
  CharacterData& character = SignedIn::Character();
  EXPECT_TRUE(character.IsGM());
  Sql("UPDATE accounts SET is_game_master = 0");
  // Without its flags the account counts as one that has not agreed, which is why the next login
  // passes through Agree.
  Sql("DELETE FROM flags");
  App().GoToTitle();
  App().Tap("guestLoginButton");
  App().Agree();
  App().WaitForHome();
  EXPECT_FALSE(character.IsGM());
}

TEST_F(LoginTest, APerformerIsTakenOffTheAir) {
  App().ArriveAsGuest("ハナ");
  Sql("UPDATE accounts SET liver_rank = 1");
  // The city has ended her stream by itself.
  UserSettings::Current().IsLiveStreamingState.Set(true);
  App().GoToTitle();
  App().Tap("guestLoginButton");
  App().WaitForHome();
  EXPECT_FALSE(UserSettings::Current().IsLiveStreamingState.Value());

  // This time the city confirms that it ended a stream just now, so the performer is told; in the
  // login above there was nothing left to end.
  Town.Script().Once("/liver/stream/forceEnd", CityScript::Status(200, R"({"responseCode":"0"})"));
  UserSettings::Current().IsLiveStreamingState.Set(true);
  App().GoToTitle();
  App().Tap("guestLoginButton");
  App().WaitForText("LIVEが終了しました");
  EXPECT_FALSE(UserSettings::Current().IsLiveStreamingState.Value());
}

TEST_F(LoginTest, AFullDiskIsToldAndTheNextTryWorks) {
  FileStore& files = Platform::Current().Data();
  const auto credentials = std::filesystem::path(files.Folder()).parent_path() / "credentials";
  // A folder in its place can't be written either.
  std::filesystem::create_directory(credentials);
  files.SetFreeMegabytes(0);
  App().Tap("guestLoginButton");
  App().Agree();
  App().WaitForText("空き容量がありません");
  App().Tap("okButton");
  EXPECT_EQ(std::exchange(App().Failures, {}).size(), 1u);
  // Both hindrances have to go before the next try: the folder that stands where the credentials
  // file belongs, which is still empty and can be removed, and the pretended lack of space.
  std::filesystem::remove(credentials);
  files.SetFreeMegabytes(std::nullopt);
  App().ArriveAsGuest("ハナ");
}

// Newcomers who have chosen pictures for their profile.
class NewcomersPictureTest : public CityAppTest {
 protected:
  NewcomersPictureTest()
      : CityAppTest([this] {
          CityOptions options = TestCityOptions();
          // The city gets a function and not a number, so a test can change FreeDisk while the
          // city is running.
          options.FreeDisk = [this] { return FreeDisk; };
          return options;
        }()) {}

  // Up to the last question before the city has them.
  static void Register(Phone& phone) {
    // Both buttons pick this one file. The path has to be set before they are tapped, as the
    // gallery answers with it.
    phone.Device().Gallery->PickedPath = NewsPictures + "map.png";
    phone.Tap("guestLoginButton");
    phone.Agree();
    for (const char* button : {"changeBaseImageButton", "changeIconButton"}) {
      phone.Tap(button);
      phone.Step(0.5);
    }
    phone.EnterProfile("ハナ");
  }
  static bool HasIcon() { return SignedIn::Character().Icon.Value() != nullptr; }

  // Ten times 2 to the power of 30, which is 10737418240: plenty, until a test lowers it.
  std::uintmax_t FreeDisk = 10ull << 30;
};

// Each of these would be the same at the next try.
TEST_F(NewcomersPictureTest, WhoseIsRefusedGetsInAndIsToldOnce) {
  const ExpectedLog log("The disk is nearly full");
  const std::function<void()> troubles[] = {
      [this] { FreeDisk = 0; },
      [this] {
        // The disk must have room again, or the first trouble would hide this one. Then the
        // allowance for pictures is taken until nothing is left.
        FreeDisk = 10ull << 30;
        while (Town.Deposits().Take("picture ", TestCityTime)) {
        }
      },
      [this] { Town.Script().Always("/content/upload", CityScript::Status(413)); }};
  for (const auto& begin : troubles) {
    const TemporaryFolder folder;
    Phone phone(Town, folder.Path());
    ZorvanApp::Start({.APIUrl = "http://city.test", .S3Url = "http://city.test"});
    Register(phone);
    // The trouble begins after the pictures are chosen and before the birth date, the last answer,
    // which sets off the upload. Each round has a new folder and so a new newcomer.
    begin();
    phone.EnterBirthDate();
    phone.WaitForText(Texts::ProfileNotSavedText());
    phone.Tap("okButton");
    phone.Download();
    phone.WaitForHome();
    EXPECT_FALSE(HasIcon());
  }
}

TEST_F(NewcomersPictureTest, ALostLineLosesNone) {
  Register(App());
  // A lost connection is no refusal: the app offers to try again, and the chosen pictures must
  // outlast cancelling and a second login.
  Town.Script().Always("/content/upload", CityScript::NoConnection());
  App().EnterBirthDate();
  App().WaitForText("リトライ");
  App().Tap("cancelButton");
  App().Tap("guestLoginButton");
  App().WaitForText("リトライ");
  Town.Script().Clear();
  App().Tap("okButton");
  App().Download();
  App().WaitForHome();
  EXPECT_TRUE(HasIcon());
}

// Else nobody could mend it: each login would end there.
TEST_F(LoginTest, WhatTheCityRefusesOfSomebodyKeepsThemOutOfNothing) {
  // Builds an answer that arrives well but says no: the code 2030 becomes
  // {\"responseCode\":\"2030\"} with status 200.
  const auto refuse = [this](const char* call, const std::string& code) {
    Town.Script().Always(call, CityScript::Status(200, R"({"responseCode":")" + code + "\"}"));
  };
  refuse("/character/setProfile", "2030");
  App().Tap("guestLoginButton");
  App().Agree();
  App().EnterProfile("ハナ");
  App().EnterBirthDate();
  App().WaitForText(Texts::ProfileNotSavedText());
  App().Tap("okButton");
  App().Download();
  App().WaitForHome();

  // With its parts gone from the city, the next login sends the avatar again. The count at the end
  // shows that this call was made and refused, and not left out.
  Sql("DELETE FROM avatar_parts");
  refuse("/character/updateAvatar", "2006");
  App().GoToTitle();
  App().Tap("guestLoginButton");
  App().WaitForHome();
  EXPECT_EQ(Asked("/character/updateAvatar"), 1u);
}

TEST_F(LoginTest, AMissingPictureDoesNotStopTheLogin) {
  const ExpectedLog log("Download Failed: ");
  App().ArriveAsGuest("ハナ");
  Sql("UPDATE characters SET icon = 'gone.png'");
  App().GoToTitle();
  // The answer is held back for longer than the Step(1) below, so the button is looked at while
  // the login still waits for the picture.
  Town.Script().Once("/pictures/gone.png", CityScript::Late(5));
  App().Tap("guestLoginButton");
  App().Until([this] { return Asked("/pictures/gone.png") == 1; }, "the picture");
  App().Step(1);
  EXPECT_FALSE(App().CanPress("guestLoginButton")) << "it would do nothing";
  App().WaitForHome();
}

}  // namespace
}  // namespace Zorvan
