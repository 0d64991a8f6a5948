/*
 * Fills in the user's own profile form and compares three places afterwards: the city's database,
 * the user data held by the app and the requests that were sent. Names, texts and links are typed
 * into the fields, and pictures come from a gallery whose answer the test sets beforehand. Several
 * tests delay an answer and meanwhile turn the screen, leave the form or press again, to show that
 * nothing entered is lost and nothing is done twice.
 */
#include "app/api/ops/character/CharacterApi.h"
#include "app/social/SocialTexts.h"
#include "app/user/SignedIn.h"
#include "city/NewsPictures.h"
#include "engine/device/DeviceNotifications.h"
#include "engine/device/DeviceSharing.h"
#include "engine/input/Input.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RawImage.h"
#include "tests/app/ui/global/GlobalUiTest.h"
#include "tests/support/BlindTap.h"
#include "tests/support/LayoutCheck.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

std::string Times(int count, const std::string& text) {
  std::string all;
  while (count-- > 0) all += text;
  return all;
}

class OwnProfileTest : public GlobalUiTest {
 protected:
  // Requests are forgotten once the form is open, so what a test counts later starts from there.
  // Opening the form again starts the count anew.
  void OpenProfile() {
    if (!Ui().IsOpenSideMenu()) Use(MenuButton);
    Use("SideMenuProfileButton/button");
    Town.Script().ForgetRequests();
  }
  // Empties the field first, so the text replaces what was there. This hides the one-argument
  // Enter of the base class, which goes to a scene.
  void Enter(const char* field, const std::string& text) {
    App().Find<InputField>(field)->SetText("");
    App().Type(field, text);
    App().Step(0.5);
  }
  std::string Entered(const char* field) { return App().Find<InputField>(field)->GetText(); }
  void Pick(const char* button) {
    // The path has to be set before the press, as the gallery answers with it.
    App().Device().Gallery->PickedPath = NewsPictures + "map.png";
    Use(button);
  }
  // Until the answers are there: a picture is encoded on another thread.
  void Save() {
    App().Tap("okButton");
    // Either ending will do: the form is gone after a success, or a message has appeared after a
    // failure.
    App().Until([&] { return !App().Find("bodyInput") || App().Find("messageText"); }, "the save");
    AwaitRest(App());
  }
  void ExpectMessage(const std::string& text) {
    App().WaitForText(text);
    Use("okButton");
  }
  // Reads the first row of the table in no stated order, so it suits tests in which that row is
  // the user's own.
  std::string Stored(const std::string& column) {
    std::string value;
    Town.Edit([&](Database& db) { value = db.First("SELECT * FROM characters")->Text(column); });
    return value;
  }
  // Needs a free place for a link, as the button cannot be pressed at the limit.
  void AddLink(const std::string& name, const std::string& url) {
    Enter("snsLinkNameInputField", name);
    Enter("urlInputField", url);
    Use("registerButon");
  }
};

TEST_F(OwnProfileTest, TheFormTurnsWithTheScreenAndKeepsWhatWasEntered) {
  OpenProfile();
  Enter("userName", "ハナ");
  Pick("changeBaseImageButton");
  // Starts the turn without waiting for it. The entered name and the picked picture both have to
  // pass into the form that is built for the other layout.
  Ui().ScreenRotate().Forget();
  AwaitRest(App());
  ExpectGoodLayout("the turned form");
  EXPECT_TRUE(App().Find("halves"));
  EXPECT_EQ(Entered("userName"), "ハナ");
  Save();
  EXPECT_EQ(Stored("name"), "ハナ");
  EXPECT_NE(Stored("header"), "");
}

TEST_F(OwnProfileTest, APictureThatIsPickedWhileTheScreenTurnsIsInTheForm) {
  OpenProfile();
  // Holds the gallery at the cropping step, so that the picture is handed over only after the
  // screen has turned.
  App().Device().Gallery->ConfirmsCrop = false;
  Pick("changeBaseImageButton");
  Ui().ScreenRotate().Forget();
  AwaitRest(App());
  App().Device().Gallery->EndCrop(true);
  AwaitRest(App());
  Save();
  EXPECT_NE(Stored("header"), "");
}

TEST_F(OwnProfileTest, WhatIsEnteredWaitsWhileANoticeLeadsToThePresents) {
  const auto followNotice = [&] {
    App().Device().Push->Receive({.Data = {{"kind", "Present"}, {"name", "リク"}}});
    App().WaitUntilReady("notifyButton");
    Use("notifyButton");
    EXPECT_TRUE(App().Find("ItemBoxView(Clone)"));
  };
  OpenProfile();
  Enter("bodyInput", "やあ");
  followNotice();
  Back();
  EXPECT_EQ(Entered("bodyInput"), "やあ");

  // The answer closes only the form.
  Town.Script().Once("/character/setProfile", CityScript::Late(3));
  App().Tap("okButton");
  followNotice();
  App().Step(4);
  EXPECT_EQ(Stored("profile"), "やあ");
  EXPECT_TRUE(App().Find("ItemBoxView(Clone)"));
}

TEST_F(OwnProfileTest, WhatIsSavedWhileTheFormClosesIsTheUsersToo) {
  // The form is left half a second after the press. With a delay of one second the answer comes
  // soon after that, with three it comes much later; the name must reach the city and the app
  // either way.
  for (const int seconds : {1, 3}) {
    const std::string name = "ハナ" + std::to_string(seconds);
    OpenProfile();
    Enter("userName", name);
    Town.Script().Once("/character/setProfile", CityScript::Late(seconds));
    App().Tap("okButton");
    App().Step(0.5);
    Back();
    App().Step(3);
    EXPECT_EQ(Stored("name"), name);
    EXPECT_EQ(Me().Name.Value(), name);
  }
}

TEST_F(OwnProfileTest, OnlyWhatHasChangedIsSaved) {
  OpenProfile();
  ExpectGoodLayout("the form");
  Save();
  // With nothing changed neither kind of request is sent, yet the form and the menu close as after
  // a real save.
  EXPECT_EQ(Asked("/character/setProfile") + Asked("/content/upload"), 0u);
  EXPECT_FALSE(Ui().IsOpenSideMenu());

  OpenProfile();
  Pick("changeBaseImageButton");
  Save();
  EXPECT_EQ(Asked("/character/setProfile"), 0u);
  EXPECT_NE(Stored("header"), "");
  EXPECT_EQ(Stored("icon"), "");
  // The picture is cut to the shape of the header, about 2.09 times as wide as high. The factor
  // 1.0 keeps the division from being done in whole numbers.
  const Texture& header = *Me().Header.Value()->Texture;
  EXPECT_NEAR(1.0 * header.Width() / header.Height(), 2.09, 0.01);

  // Given on the app's side only. After the save it is gone again, as checked below.
  Me().AssignAuthority(SystemAuthority::Official);
  OpenProfile();
  Enter("userName", "<b>ハナ</b>");
  Pick("changeIconButton");
  Save();
  // One upload, for the icon: the header picked in the form before was stored then and is not sent
  // again.
  EXPECT_EQ(Asked("/content/upload"), 1u);
  EXPECT_EQ(Stored("name"), "<b>ハナ</b>");
  EXPECT_NE(Stored("icon"), "");
  EXPECT_FALSE(Me().IsOfficial());
  Use(MenuButton);
  EXPECT_EQ(App().TextOf("userNameText"), Plain("<b>ハナ</b>"));
  EXPECT_EQ(App().Find<RawImage>("userIcon")->GetTexture(), Me().Icon.Value()->Texture);
}

TEST_F(OwnProfileTest, AfterAFailedUploadTheNextTryDoesTheRest) {
  OpenProfile();
  Enter("userName", "ハナ");
  Pick("changeBaseImageButton");
  Pick("changeIconButton");
  // The failure is in the body, under a status of 200, so the app has to read the code to notice
  // it.
  Town.Script().Once("/content/upload", CityScript::Status(200, R"({"responseCode":"14101"})"));
  Save();
  ExpectMessage("ErrorCode");
  EXPECT_EQ(Me().Name.Value(), "ハナ");
  EXPECT_EQ(Stored("header") + Stored("icon"), "");

  // The name was stored before the upload failed. The second try sends only the pictures, so the
  // profile is still at one request over both tries.
  Save();
  EXPECT_EQ(Asked("/character/setProfile"), 1u);
  EXPECT_NE(Stored("header"), "");
  EXPECT_NE(Stored("icon"), "");
}

TEST_F(OwnProfileTest, TheFormCutsChecksAndGuards) {
  OpenProfile();
  // An e and its combining accent are two code points but one character to the user, so 14 of them
  // are cut to 13 and not to six and a half.
  Enter("userName", Times(14, "e\u0301"));
  EXPECT_EQ(Entered("userName"), Times(13, "e\u0301"));
  EXPECT_EQ(App().TextOf("userNameLength"), "13/13文字まで");
  Enter("bodyInput", Times(150, "あ"));
  EXPECT_EQ(Entered("bodyInput"), Times(100, "あ"));

  // The name is checked for being blank, then both fields for a character beyond the basic plane.
  // That alone is no reason to refuse one, as emoji from there can be entered.
  const std::tuple<const char*, const char*, std::string> refused[] = {
      {"", "", Texts::UsernameIsBlankText()},
      {"\U00020BB7", "", Texts::CharactersThatCannotBeEnteredText()},
      {"ハナ", "\U00020BB7", Texts::CharactersThatCannotBeEnteredText()}};
  for (const auto& [name, body, message] : refused) {
    Enter("userName", name);
    Enter("bodyInput", body);
    Use("okButton");
    ExpectMessage(message);
  }

  Enter("bodyInput", "やあ");
  // Starts editing with valid input in both fields. The press on OK that follows only ends the
  // editing: the form stays, its other buttons work, and the count at the end shows that nothing
  // was sent.
  App().Press("userName");
  Use("okButton");
  Use("idCopyBtn");
  EXPECT_EQ(Input::Current().Clipboard(), SignedIn::User().ID());
  Use("cancelButton");
  EXPECT_TRUE(Ui().IsOpenSideMenu());
  EXPECT_EQ(Asked("/character/setProfile"), 0u);
}

TEST_F(OwnProfileTest, TheEnterKeyAddsALinkAndSavesTheForm) {
  // The first press ends the writing.
  const auto pressTwice = [this] {
    for (int i = 0; i < 2; ++i) {
      // The pause sets the two presses apart, and the step between down and up lets the app see
      // the key held for a frame.
      App().Step(0.6);
      Input::Current().FeedKey(Key::Enter, true);
      App().Step();
      Input::Current().FeedKey(Key::Enter, false);
    }
  };
  OpenProfile();
  Use("externalLinkSettingsButton");
  Enter("snsLinkNameInputField", "mine");
  Enter("urlInputField", "https://page.example/");
  pressTwice();
  App().WaitForText("1/6");
  Use("closeButton");
  Enter("userName", "Hana");
  pressTwice();
  App().WaitUntilGone("bodyInput");
  EXPECT_EQ(Stored("name"), "Hana");
}

TEST_F(OwnProfileTest, EmojiCanBeEntered) {
  OpenProfile();
  Enter("userName", "ハナ🌸");
  Enter("bodyInput", "お茶とねこ🍵❤️👩‍🚀👍🏽🇯🇵");
  Save();
  EXPECT_EQ(Stored("name"), "ハナ🌸");
  EXPECT_EQ(Stored("profile"), "お茶とねこ🍵❤️👩‍🚀👍🏽🇯🇵");
}

TEST_F(OwnProfileTest, SixLinksAreAddedAndOneMakesRoomAgain) {
  OpenProfile();
  Use("externalLinkSettingsButton");
  Enter("snsLinkNameInputField", Times(16, "a"));
  EXPECT_EQ(Entered("snsLinkNameInputField"), Times(15, "a"));
  // A name without an address is not enough to add a link.
  EXPECT_FALSE(App().CanPress("registerButon"));
  AddLink("mine", "ftp://files.example");
  ExpectMessage("ErrorCode");
  // A refused link stays in the fields, so the user can correct it.
  EXPECT_EQ(Entered("urlInputField"), "ftp://files.example");

  // Every second address has no scheme and is accepted all the same.
  for (int i = 0; i < 6; ++i) AddLink("mine", i % 2 ? "page.example/" : "https://page.example/");
  EXPECT_EQ(App().TextOf("registerCountText"), "6/6");
  EXPECT_EQ(Entered("snsLinkNameInputField") + Entered("urlInputField"), "");
  ExpectGoodLayout("the links");
  Enter("snsLinkNameInputField", "more");
  Enter("urlInputField", "https://more.example/");
  EXPECT_FALSE(App().CanPress("registerButon"));

  // Forgotten here, so the zero below covers the refused deletion alone. After a refusal the list
  // is not loaded again, and the links stay at six.
  Town.Script().ForgetRequests();
  Town.Script().Once(
      "/character/externalLink/unset",
      CityScript::Json(CharacterExternalLinkUnsetResponse{
          .ResponseCode = CharacterExternalLinkUnsetResponseCode::NOT_FOUND_EXTERNAL_LINK}));
  Use("deleteButton");
  ExpectMessage("2605");
  EXPECT_EQ(Asked("/character/externalLink/list"), 0u);

  Use("deleteButton");
  EXPECT_EQ(App().TextOf("registerCountText"), "5/6");
  EXPECT_TRUE(App().CanPress("registerButon"));
  Use("linkButton");
  EXPECT_EQ(App().Device().Browser->Opened, std::vector<std::string>{"https://page.example/"});
}

TEST_F(OwnProfileTest, WhatIsTypedAsSoonAsALinkIsSavedStays) {
  OpenProfile();
  Use("externalLinkSettingsButton");
  Enter("snsLinkNameInputField", "first");
  Enter("urlInputField", "https://page.example/");
  Town.Script().Once("/character/externalLink/set", CityScript::Late(2));
  App().Press("registerButon");
  App().Type("snsLinkNameInputField", "second");
  App().WaitForText("1/6");
  // The typed name is newer than the saved link and must stay, while the address that was sent is
  // cleared.
  EXPECT_EQ(Entered("snsLinkNameInputField") + "|" + Entered("urlInputField"), "second|");
}

TEST_F(OwnProfileTest, ASecondPressOnASlowLineChangesNoLinkTwice) {
  OpenProfile();
  Use("externalLinkSettingsButton");
  Enter("snsLinkNameInputField", "mine");
  Enter("urlInputField", "https://page.example/");
  const std::pair<const char*, const char*> changes[] = {
      {"registerButon", "/character/externalLink/set"},
      {"deleteButton", "/character/externalLink/unset"}};
  // Both presses fall within the two seconds that the answer takes, and only one request may go
  // out. The link added in the first round is the one deleted in the second.
  for (const auto& [button, path] : changes) {
    Town.Script().Once(path, CityScript::Late(2));
    for (int press = 0; press < 2; ++press) {
      BlindTap(App(), button);
      App().Step(0.5);
    }
    App().Step(3);
    EXPECT_EQ(Asked(path), 1u);
  }
  EXPECT_EQ(App().TextOf("registerCountText"), "0/6");
  // A second request to delete the same link would have ended in a message.
  EXPECT_FALSE(App().Find("messageText"));
}

TEST_F(OwnProfileTest, ASecondPressDoesNotDeleteTheLinkThatTakesThePlaceOfTheFirst) {
  OpenProfile();
  Use("externalLinkSettingsButton");
  for (const char* name : {"first", "second"}) AddLink(name, "https://page.example/");
  Town.Script().ForgetRequests();
  Town.Script().Once("/character/externalLink/list", CityScript::Late(1));
  App().Press("deleteButton");
  App().Until([&] { return Asked("/character/externalLink/list") == 1; }, "the new list");
  // The second press lands just before the new list arrives, a second after it was asked for. It
  // was meant for "first", and must not take "second", which moves up into its place.
  App().Step(0.95);
  BlindTap(App(), "deleteButton");
  App().Step(2);
  EXPECT_EQ(App().TextOf("registerCountText"), "1/6");
  EXPECT_EQ(Asked("/character/externalLink/unset"), 1u);
}

TEST_F(OwnProfileTest, TurnedALinkOpensInFullScreenUntilTheUserIsBack) {
  Use("ScreenRotateButton/button");
  OpenProfile();
  EXPECT_TRUE(App().Find("halves"));
  EXPECT_EQ(Entered("userName"), "ミオ");
  ExpectGoodLayout("the turned form");
  Use("externalLinkSettingsButton");
  AddLink("mine", "https://page.example/");
  // Keeps the user on the opened page until Return is called, so that full screen can be checked
  // both during the visit and after it.
  App().Device().Browser->StaysOnPage = true;
  Use("linkButton");
  EXPECT_TRUE(App().Device().Screen->IsFullScreen());
  App().Device().Browser->Return();
  App().Step(0.1);
  EXPECT_FALSE(App().Device().Screen->IsFullScreen());
}

}  // namespace
}  // namespace Zorvan
