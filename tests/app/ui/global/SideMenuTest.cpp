/*
 * Opens the side menu with its own and added entries and follows each to the page, dialog or scene
 * it leads to. TestEntry stands for an entry whose opening takes time or fails, which shows when
 * the menu hides, stays locked or comes back. Other tests change the account, the rights, the
 * scene or the way the screen lies and check which entries are offered. The last one runs the
 * folding animations on a bare panel without the menu.
 */
#include "app/core/MainSystem.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/lists/LoopList.h"
#include "app/ui/sidemenu/GlobalSideMenuPanel.h"
#include "app/ui/sidemenu/SideMenuManagementView.h"
#include "app/ui/sidemenu/animations/SideMenuSlideAnimation.h"
#include "app/ui/unused/SideMenuButtonAnimation.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/assets/Template.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "tests/app/ui/global/GlobalUiTest.h"
#include "tests/support/LayoutCheck.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

struct TestEntry : SideMenuButtonBase {
  Task<> OpenAsync() override {
    // Counted before the wait, so an opening that fails later is counted too.
    ++Opened;
    co_await Delay(1);
    if (Fails) throw Canceled();
  }
  int Opened = 0;
  bool Fails = false;
};

class SideMenuTest : public GlobalUiTest {
 protected:
  TestEntry* Add(const char* name = "entry", int place = 0) {
    auto* entry = Ui().SideMenu().AddEntry<TestEntry>(
        {.Icon = "bell", .Caption = Texts::NewsText, .Place = place});
    // The name is what paths such as news/button look for. Each entry gets its own before it is
    // pressed.
    entry->Owner()->SetName(name);
    entry->Initialize(App().GetApp().Scenes().FindFirst<SceneMainBase>());
    return entry;
  }
};

TEST_F(SideMenuTest, OfTwoEntriesTappedTogetherOnlyTheFirstActs) {
  const TestEntry* news = Add("news");
  const TestEntry* shop = Add("shop");
  Use(MenuButton);
  bool wasHidden = false;
  Ui().SetOneTimeOnHiddenEvent([&] { wasHidden = true; });
  // No step passes between the two presses, so the second comes before the first has had time to
  // hide the menu.
  App().Press("news/button");
  App().Press("shop/button");
  App().Step(2);

  EXPECT_EQ(std::pair(news->Opened, shop->Opened), std::pair(1, 0));
  EXPECT_TRUE(wasHidden);
  EXPECT_FALSE(Ui().IsOpenSideMenu());
  EXPECT_TRUE(App().CanPress(MenuButton));
}

TEST_F(SideMenuTest, AScreenWhoseFileIsDamagedSaysSo) {
  struct DamagedView : ViewBase {};
  struct DamagedRow : ScrollItemBase<int> {
    void OnUpdateItemData(const int&) override {}
  };
  struct ListPanel : UIPanel {
    Task<> ShowInternalAsync(CancelToken) override {
      Template::Instantiate<DamagedRow>(Owner());
      co_return;
    }
    Task<> HideInternalAsync(CancelToken) override { co_return; }
    Task<> ButtonSelectHideInternalAsync(CancelToken) override { co_return; }
  };
  // Keys with Damaged in them get a text whose quote is never closed, so reading it fails. For
  // other keys the source has nothing, and their templates are found as before.
  Template::AddSource([](std::string_view key) {
    return key.find("Damaged") != key.npos ? std::optional<std::string>("text \"") : std::nullopt;
  });
  // Three ways to reach a damaged file: a view, a panel and the rows of a list. The panel and the
  // list are made while this array is built, before the first press.
  const std::function<void()> presses[] = {
      [] { MainSystem::Instance()->ViewManager->ChangeViewAsync<DamagedView>().Forget(); },
      [panel = Ui().AddPanel<ListPanel>()] { panel->ShowAsync().Forget(); },
      [list = CreateWidget<LoopList<DamagedRow>>("list", Ui().ControlCanvas()->Owner())] {
        // Refill runs inside a task, so what it throws ends that task as it does in the other two
        // cases.
        StartTask([list]() -> Task<> {
          list->Refill({1, 2});
          co_return;
        }).Forget();
      }};
  for (const auto& press : presses) {
    press();
    App().WaitForText(Texts::AnUnexpectedErrorHasOccurredText());
    App().Tap("okButton");
    // One failure for each press, taken out so that the next round counts from none.
    EXPECT_EQ(std::exchange(App().Failures, {}).size(), 1u);
    AwaitRest(App());
  }
  Use(MenuButton);
  EXPECT_TRUE(Ui().IsOpenSideMenu());
}

TEST_F(SideMenuTest, AFailedOpeningGivesTheMenuBack) {
  TestEntry* entry = Add();
  entry->Fails = true;
  Use(MenuButton);
  Use("entry/button");
  // The second press counts only if the first failure unlocked the menu again.
  Use("entry/button");
  EXPECT_EQ(entry->Opened, 2);
  AwaitRest(App());
  Back();
  EXPECT_FALSE(Ui().IsOpenSideMenu());
}

TEST_F(SideMenuTest, DressUpIsForAccountsInTheirRoom) {
  Use(MenuButton);
  // The room is right but the user is a guest, so the overlay brings up a dialog and the scene
  // stays.
  Use("SideMenuDressUpButton/overlayButton");
  EXPECT_TRUE(App().Find("okButton"));
  Back();
  EXPECT_EQ(App().SceneName(), "MyRoom");

  // Now the account is right, but in the City the entry isn't there at all.
  SignedIn::User().SetLogInState("someone", true);
  Enter("City");
  Use(MenuButton);
  EXPECT_FALSE(App().Find("SideMenuDressUpButton"));

  Enter("MyRoom");
  // However the screen lies: the editor turns it upright.
  Use("ScreenRotateButton/button");
  Use(MenuButton);
  // An empty scene under the editor's name gives the change somewhere to arrive.
  App().GetApp().Scenes().Register("Create", [] {});
  App().Tap("SideMenuDressUpButton/button");
  App().Until([&] { return App().SceneName() == "Create"; }, "the editor");
  EXPECT_TRUE(Ui().IsPortrait());
}

TEST_F(SideMenuTest, ManagementOpensUprightWithThePagesOfOnesRightsAndLeadsBack) {
  using Page = SideMenuManagementView::Page;
  std::vector<Page> opened;
  for (const Page page : {Page::Liver, Page::Gift, Page::Event}) {
    // Replaces three pages with ones that just note their opening. The list is held by reference
    // and the page by value, as the loop variable is gone by the time they run.
    SideMenuManagementView::AddPage(page, [&opened, page] {
      opened.push_back(page);
      return NextFrame();
    });
  }
  Enter("MyRoom");
  // As a scene's main view lies below.
  struct GroundView : ViewBase {
    // Can't be closed, so Back has to take away the management view above it and stop there.
    bool CanCloseView() const override { return false; }
  };
  MainSystem::Instance()->ViewManager->ChangeViewAsync<GroundView>().Forget();
  AwaitRest(App());
  // Emptied so that nothing of it covers the buttons pressed below.
  App().GetApp().Scenes().FindFirst<GroundView>()->Owner()->DestroyChildren();
  Me().AssignAuthority(SystemAuthority::GM);

  Use("ScreenRotateButton/button");
  Use(MenuButton);
  Use("SideMenuManagementButton/button");
  Use("eventManagementButton");
  EXPECT_TRUE(Ui().IsPortrait());
  EXPECT_FALSE(Ui().IsOpenSideMenu());
  EXPECT_EQ(opened, std::vector{Page::Event});
  // The pages for performers and gifts were added above, yet a GM isn't offered them: the rights
  // decide, not whether a page exists.
  EXPECT_FALSE(App().Find("liverManagementButton") || App().Find("giftManagementButton"));
  EXPECT_TRUE(App().Find("karaokeManagementButton"));

  Back();
  // The way back restores both the screen's direction and the open menu, which takes some time to
  // turn.
  App().Until([&] { return !Ui().IsPortrait(); }, "the screen to lie down again", 5);
  EXPECT_TRUE(App().CanPress("SideMenuSettingButton/button"));
}

TEST_F(SideMenuTest, AnUprightPageOpensUprightHoweverSlowTheLine) {
  SideMenuManagementView::AddPage(SideMenuManagementView::Page::Event, [] { return NextFrame(); });
  Enter("MyRoom");
  Use("ScreenRotateButton/button");
  Use(MenuButton);
  // The answer about the user's rights comes late, so the page has to wait for it. The turn to
  // upright must still be there when the page shows.
  Town.Script().Once("/user/isLiver", CityScript::Late(5));
  App().Tap("SideMenuManagementButton/button");
  App().Until([] { return MainSystem::Instance()->ViewManager->IsShowing(); }, "the page");
  // Checks what the interface believes and how the screen really lies, since the two could part.
  EXPECT_TRUE(Ui().IsPortrait());
  EXPECT_FALSE(Screen::Current().IsLandscape());
}

TEST_F(SideMenuTest, TheFullMenuFitsOrScrollsInBothLanguagesAndOrientations) {
  // Added in the wrong order on purpose: the place decides, and -2 comes before -1.
  Add("second", -1);
  Add("first", -2);
  // The search includes inactive entries, so the layout is tried with more of them than one user
  // would see.
  for (auto* entry : App().GetApp().Scenes().FindAll<SideMenuButtonBase>(true)) {
    entry->SetActive(true);
  }
  Me().AssignAuthority(SystemAuthority::Liver);
  Use(MenuButton);
  EXPECT_EQ(App().Find("first")->SiblingIndex(), 0);
  EXPECT_EQ(App().Find("second")->SiblingIndex(), 1);
  Use("toggleOfficialUserInfo");
  EXPECT_FALSE(UserSettings::Current().IsVisitorInfoDisplay.Value());

  for (const bool isPortrait : {true, false}) {
    for (const SystemLanguage language : {SystemLanguage::English, SystemLanguage::Japanese}) {
      UserLanguage().Set(language);
      App().Step();
      ExpectGoodLayout("side menu");
    }
    // The arrow is there only when the screen lies down.
    EXPECT_EQ(App().Find("arrowMark") == nullptr, isPortrait);
    Ui().ScreenRotate().Forget();
    AwaitRest(App());
  }
}

TEST_F(SideMenuTest, AFoldingPanelSlidesByItsWidthAndItsButtonChangesAtTheDip) {
  SceneObject* panel = CreateUi("panel", Canvas::Create("Map")->Owner());
  SceneObject *open = CreateUi("open", panel), *close = CreateUi("close", panel);
  auto* slide =
      panel->Add<SideMenuSlideAnimation>(panel->Add<CanvasGroup>(), RectTransform::Of(panel), true);
  auto* button = panel->Add<SideMenuButtonAnimation>(panel, open, close);
  for (SideMenuAnimation* animation : panel->AllInChildren<SideMenuAnimation>()) {
    animation->Initialize();
    // Both animations start from the closed state, so the opening runs its full length.
    animation->CloseImmediate();
    animation->OpenAsync({}).Forget();
  }
  App().Step(0.1);
  // Shortly after the start the panel doesn't count as open and the button still has its old face;
  // the change comes partway through.
  EXPECT_FALSE(slide->IsOpenSideMenu() || close->IsActive());
  EXPECT_SOON(App(), RectTransform::Of(panel)->AnchoredPosition().X == -100);
  EXPECT_TRUE(slide->IsOpenSideMenu() && close->IsActive() && !open->IsActive());
  // The button shrinks to swap its face and must be back at full size in the end.
  EXPECT_EQ(button->Owner()->LocalScale().X, 1);
}

}  // namespace

}  // namespace Zorvan
