/*
 * Plays the badge screen the way a visitor does, by tapping named controls and reading what the
 * screen, the city's request log and the user settings then say. Badges are handed over first and
 * the list is opened afterwards. A choice made in the list is settled by leaving it with the back
 * button, so the tests look at the profile form behind it.
 */
#include "app/economy/badges/BadgeView.h"
#include "app/text/UserLanguage.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/store/Database.h"
#include "tests/support/LayoutCheck.h"
#include "tests/support/PlaceTest.h"
#include "tour/Cast.h"
#include "tour/ItemBoxSteps.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

constexpr std::int32_t FirstStep = 7101, Stargazer = 7102;

class BadgeViewTest : public PlaceTest {
 protected:
  void Use(std::string_view control) {
    Me.Tap(control);
    AwaitRest(Me);
  }
  void OpenBadges() {
    // The menu button is tapped just when the profile button isn't there yet, so this also works
    // with the side menu already open.
    if (!Me.Find("SideMenuProfileButton")) Use(MenuButton);
    Use("SideMenuProfileButton/button");
    Use("ProfileView(Clone)/ownBadge");
  }
  // A badge keeps its place whether or not others are owned: the Stargazer is at place 1 in both
  // tests that wear it, though the second never hands over FirstStep.
  SceneObject* Tile(int place) {
    return Me.Find<LoopList<BadgeScrollItemObject>>("badgeList")->ItemOf(place)->Owner();
  }
  void TapTile(int place) {
    Me.Press(Tile(place)->FindDescendant("badgeTile"));
    AwaitRest(Me);
  }
  bool Shows(int place, std::string_view part) {
    return Tile(place)->FindDescendant(part)->IsActive();
  }

  Visitor& Me = Arrive();
};

TEST_F(BadgeViewTest, AWonBadgeIsNewThenWornAndSeenByOthers) {
  Visitor& riku = Arrive({.Name = "リク"});
  HandOver(Town(), Me, FirstStep);
  HandOver(Town(), Me, Stargazer);
  OpenBadges();
  EXPECT_TRUE(Shows(0, "newBadge") && Shows(1, "newBadge") && Shows(2, "grayOut"));
  TapTile(2);
  EXPECT_TRUE(Me.IsTextShown("フレンドが3人できた人がもらえます。"));
  Use("BadgeInfoPreview(Clone)/closeButton");

  // Taken before the change, to show at the end that riku's app has asked for the profile again.
  const std::size_t asked = Asked("/character/getProfileDetail");
  TapTile(0);
  TapTile(1);
  EXPECT_FALSE(Shows(0, "checkMark"));
  EXPECT_TRUE(Shows(1, "checkMark"));
  // One answer to the equip request is lost. The form must name the badge all the same.
  Town().Script().Once("/badge/equip", CityScript::Lost());
  Use("BadgeView(Clone)/backButton");
  EXPECT_EQ(Me.TextOf("ProfileView(Clone)/ownBadge/badgeNameText"), "星見の人");
  riku.Step(2);
  EXPECT_GT(Asked("/character/getProfileDetail"), asked) << "nobody has looked again";

  // Leaving without a change says nothing; taking it off does.
  const std::string published = UserSettings::Current().BadgeIds.Value();
  Use("ProfileView(Clone)/ownBadge");
  EXPECT_FALSE(Shows(0, "newBadge"));
  Use("BadgeView(Clone)/backButton");
  EXPECT_EQ(UserSettings::Current().BadgeIds.Value(), published);
  Use("ProfileView(Clone)/ownBadge");
  // A tap on the badge that is worn takes it off, and leaving then sends a single unequip.
  TapTile(1);
  Use("BadgeView(Clone)/backButton");
  EXPECT_EQ(Asked("/badge/unequip"), 1u);
  EXPECT_NE(UserSettings::Current().BadgeIds.Value(), published);

  // What somebody else on this device has seen is new all the same.
  SignedIn::User().KeepLogin("somebody else", "");
  SharedScreen<BadgeViewParam>::Open();
  AwaitRest(Me);
  EXPECT_TRUE(Shows(0, "newBadge"));
}

TEST_F(BadgeViewTest, ABadgeThatIsChosenWhileTheScreenTurnsIsOnTheForm) {
  HandOver(Town(), Me, Stargazer);
  OpenBadges();
  TapTile(1);
  // The choice has been made but not yet settled, so it has to outlive the turn of the screen.
  Turn(Me);
  Use("BadgeView(Clone)/backButton");
  EXPECT_EQ(Me.TextOf("ProfileView(Clone)/ownBadge/badgeNameText"), "星見の人");
}

TEST_F(BadgeViewTest, ARefusedListIsAskedForAgain) {
  // The refusal is in the body of an answer with status 200, so the status alone doesn't show it.
  // It holds for one request; the one after OK gets the real list.
  Town().Script().Once("/badge/list",
                       CityScript::Status(200, R"({"responseCode":"500101","details":[]})"));
  SharedScreen<BadgeViewParam>::Open();
  Me.WaitForText("バッジリストの取得に失敗しました。");
  Use("okButton");
  EXPECT_TRUE(Shows(2, "grayOut"));
  UserLanguage().Set(SystemLanguage::English);
  AwaitRest(Me);
  ExpectGoodLayout("badges");
}

}  // namespace

}  // namespace Zorvan
