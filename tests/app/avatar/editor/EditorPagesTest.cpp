/*
 * Checks how rows of master data become menu entries, then runs editor pages, dialogs and shop
 * panels that have to be brought up by hand. The fixture gives two whole bodies and opens the
 * editor; each test then mounts a page in place of the menus, switches the mode of the screen or
 * calls a dialog directly. From there taps work as usual, and the results are read from the page,
 * the editor's shared selection or the user's coins.
 */
#include "app/avatar/editor/CreateAvatarScreen.h"
#include "app/avatar/editor/collabo/CollaboAppealManager.h"
#include "app/avatar/editor/modes/SelectCharacterController.h"
#include "app/avatar/editor/modes/SelectControllers.h"
#include "app/avatar/editor/preview/SelectCharacterManager.h"
#include "app/avatar/unused/AvatarShopButton.h"
#include "app/avatar/unused/AvatarShopManager.h"
#include "app/avatar/unused/CollaboAppealDialog.h"
#include "app/avatar/unused/CostumeMenuController.h"
#include "app/avatar/unused/CreateAvatarSideController.h"
#include "app/avatar/unused/MotionMenuController.h"
#include "tests/app/avatar/editor/EditorTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

// What belongs to the editor and is on none of its screens.

using namespace Wardrobe;

TEST(CreateMenuDataTest, RowsBecomeEntries) {
  using enum EnumItemCategory;
  using Categories = std::vector<EnumItemCategory>;
  // Lists are split at each #, so "Hair##arm" gives three hiding places, the empty one included.
  // As categories, pieces that name none are dropped: of the body list only Hair remains, and the
  // costume list comes down to Tops and Shoes.
  const CreateMenuData coat(
      MasterAvatarCostume{.Category = 3,
                          .ExclusionBodyId = "Hair##arm",
                          .ExclusionCostumeCateroryId = "Tops##12#None#29#tops"},
      {});
  EXPECT_EQ(coat.ItemCategory, Tops);
  EXPECT_EQ(coat.HidePos->size(), 3u);
  EXPECT_EQ(*coat.ExclusionBodyCategory, Categories{Hair});
  const CreateAvatarEquipItem worn = coat.ToEquip(EnumMenuCategory::Tops, 0, nullptr);
  // The entry and the item made from it share one list, not two copies: Socks added to the entry
  // afterwards also appears in what is worn.
  coat.ExclusionCostumeCategory->push_back(Socks);
  EXPECT_EQ(*worn.ExclusionCostumeCategory, (Categories{Tops, Shoes, Socks}));

  for (const auto& [number, category] :
       {std::pair(3, Face), {4, FaceDown}, {12, Handheld}, {17, None}}) {
    EXPECT_EQ(CreateMenuData(MasterAvatarAccessory{.Category = number}, {}).ItemCategory, category);
  }
  // A number without a category gives None and no failure, for body parts as for accessories.
  EXPECT_EQ(CreateMenuData(MasterAvatarBodyPart{.Category = 0}, {}).ItemCategory, None);
}

class EditorPagesTest : public EditorTest {
 protected:
  EditorPagesTest() {
    Give(Cat, "cat");
    Give(Robot, "robot");
    OpenEditor();
  }
  // Looked up at each call, so that a test which leaves the editor and opens it again does not
  // hold on to the old screen.
  CreateAvatarScreen& Screen() { return *Editor().Get<CreateAvatarScreen>(); }
};

TEST_F(EditorPagesTest, EachFlickKeepsItsMotion) {
  auto* page = Mount<MotionMenuController>("Create/MotionMenu");
  page->Init();
  const auto bound = [](EnumMotionTrigger flick) {
    return Editor().UserDataManager.GetEquipMotion(flick).AnimeName;
  };
  Tap({"up/typeButton"});
  // With nothing bound to the flick, the first tile is the one that is on.
  EXPECT_TRUE(App().Find<Toggle>("item1/control")->IsOn());
  EXPECT_EQ(bound(EnumMotionTrigger::FlickUp), "");
  Tap({"item2", "listBackButton", "down/typeButton", "item3", "listBackButton"});
  EXPECT_TRUE(App().Find<Image>("up/thumbnail")->GetSprite() &&
              !App().Find<Image>("left/thumbnail")->GetSprite());
  EXPECT_EQ(page->GetData().size(), 4u);

  // The list is shared by the flicks, so on opening it must mark the motion of this flick and not
  // the one chosen last.
  Tap({"up/typeButton"});
  EXPECT_TRUE(App().Find<Toggle>("item2/control")->IsOn());
  EXPECT_EQ(bound(EnumMotionTrigger::FlickUp), "bow");
  // The reset clears only the flick whose list is open; the motion for the flick down stays.
  page->SelectReset();
  EXPECT_EQ(bound(EnumMotionTrigger::FlickUp), "");
  EXPECT_EQ(bound(EnumMotionTrigger::FlickDown), "clap");
}

TEST_F(EditorPagesTest, BodiesAreBrowsedDressedAndChosenBare) {
  SelectCharacterManager& bodies = *SelectCharacterManager::Instance();
  // Copies of the first body make three pages. From page 0 the left button goes round to 2, and
  // from 2 the right button returns to 0.
  bodies.CharacterData.resize(3, bodies.CharacterData[0]);
  Screen().CharacterMode().Init();
  Screen().ShowOnly(Screen().CharacterMode());
  Tap({"leftButton"});
  EXPECT_EQ(bodies.SelectNumber, 2);
  EXPECT_EQ(App().Find("currentPage")->SiblingIndex(), 2);
  EXPECT_TRUE(Shown(bodies.SelectCharacter(), "tops_obj"));
  Tap({"rightButton", "selectButton"});
  App().Step(1);
  EXPECT_TRUE(bodies.SelectCharacterDecision && bodies.SelectNumber == 0);
  Tap({"item2012"});
  // The chosen body itself becomes the editor's model, so later choices dress the same object that
  // was browsed.
  EXPECT_EQ(Model(), bodies.SelectCharacter().Get());
  EXPECT_EQ(Chosen(EnumMenuCategory::Hair), Bob);
}

TEST_F(EditorPagesTest, ACollaborationHasItsBannerAndItsTabForItsTime) {
  CollaboAppealManager& appeals = Screen().Collaborations();
  const DateTime now = App().GetApp().Time().WallClock();
  const auto in = [&](int minutes) {
    return now.AddMinutes(minutes).Format("yyyy/MM/dd HH:mm:ss");
  };
  const std::string picture = "avatar/allinone/cat.png";
  AssetLoader::Current().AddFile("Create/Collaborations.data",
                                 "collaboration id=7 thumbnail=" + picture + " image=" + picture +
                                     " start=\"" + in(2) + "\" end=\"" + in(5) + "\"\n");
  // Dropping what was read when the fixture opened the editor makes the next opening read the file
  // added above.
  appeals.CollaboDatas = nullptr;
  App().Tap("backButton");
  WaitForRoom();
  OpenEditor();
  // Each minute is passed as 61 seconds with frames in between, so the editor can notice each
  // step. Three of them make 183 seconds, past the start at 120; six make 366, past the end at
  // 300.
  const auto pass = [&](int minutes) {
    for (int i = 0; i < minutes; ++i) {
      App().GetApp().Time().Advance(61);
      App().Frames(2);
    }
  };
  EXPECT_TRUE(Editor().GetOpenCollaboIds().empty());
  pass(3);
  EXPECT_EQ(Editor().GetOpenCollaboIds(), std::vector<std::int64_t>{7});

  // Only the robot is assigned to the collaboration, so its tab must show item3072 and leave out
  // the cat, item3071.
  std::ranges::find(Editor().MenuItems, Robot, &CreateMenuData::PartsID)->CollaboId = 7;
  auto* mode = PartsMenusController::Create<SelectAllInOneController>(App().Find("modes"));
  mode->Init();
  mode->AddList(7);
  Screen().ShowOnly(*mode);
  EXPECT_FALSE(App().Find("buttonImage"));
  Tap({"tab7"});
  EXPECT_TRUE(App().Find("buttonImage") && App().Find("item3072") && !App().Find("item3071"));
  // The banner has to go when the time is over, even though its tab is still open.
  pass(3);
  EXPECT_FALSE(App().Find("buttonImage"));

  // The dialog is awaited only after the tap, since it does not finish until a button is pressed.
  const auto appeal = CollaboAppealDialog::OpenAsync();
  Tap({"okButton"});
  EXPECT_TRUE(Await(appeal).IsOk);
}

TEST_F(EditorPagesTest, WhatIsRuledOutSaysSoInsteadOfBeingWorn) {
  Tap({"changeCostumeMenuButton", "tabSet", "item3011", "tabTops"});
  // The exclusions have to be worked out from the chosen set before the tiles can show them. A
  // tile ruled out this way gets a button that explains, and the set stays on, where otherwise the
  // tap would replace it.
  Editor().FillExclusionList();
  Screen().CostumeMode().UpdateExclusionDisp();
  Tap({"item3032/disableButton"});
  App().WaitForText("装備不可能");
  EXPECT_EQ(Chosen(EnumMenuCategory::Set), Overall);
}

TEST_F(EditorPagesTest, PagesKnowWhatIsChosenOnThem) {
  auto* special = Mount<SpecialCostumeMenuController>("Special");
  special->Get<RectTransform>()->Stretch();
  special->Init();
  Tap({"item3072"});
  // any_cast throws unless the entry is held as exactly an int, so this checks the type as well as
  // the value.
  EXPECT_EQ(std::any_cast<int>(special->GetData()[0]), 1);
  special->SelectReset();
  EXPECT_EQ(Chosen(EnumMenuCategory::AllInOne), 0);

  auto* page = Mount<CostumeMenuShopController>("Create/PartsMenus");
  Tap({"tabBottoms", "item3042"});
  EXPECT_EQ(page->GetSelectedItemId(), Skirt);
  // The reset also leads from the bottoms back to the tab for tops.
  page->SelectReset();
  EXPECT_TRUE(App().Find("menuTops") && !App().Find("menuBottoms"));
}

TEST_F(EditorPagesTest, TheSidePanelSlidesOneWayAtATime) {
  // Other keys get nullopt, which leaves them to the other sources. The panel is 400 wide, hence
  // its closed position at -400.
  Template::AddSource([](std::string_view key) -> std::optional<std::string> {
    if (key != "Side") return std::nullopt;
    return "root at=fill\nbutton openButton at=left\ntoggle toggle at=top-right\npanel "
           "viewPortRect at=left width=400\n";
  });
  auto* side = Mount<CreateAvatarSideController>("Side");
  const auto* panel = App().Find<RectTransform>("viewPortRect");
  EXPECT_EQ(panel->AnchoredPosition().X, -400);
  App().Tap("openButton");
  App().Step(0.6);
  // While it slides, and so without effect.
  side->OnToggleChange(false);
  App().Step(0.5);
  EXPECT_TRUE(side->IsOpen() && panel->AnchoredPosition().X == 0 && !App().Find("openButton"));
  // Now that the panel rests, the same call takes effect, and true is the value that closes it.
  side->OnToggleChange(true);
  EXPECT_SOON(App(), !side->IsOpen() && App().CanPress("openButton"));
}

TEST_F(EditorPagesTest, TheShopTakesWhatRemainsOnItsList) {
  auto* shop = Mount<AvatarShopButton>("Create/AvatarShopButton");
  Editor().UserDataManager.UserDatas.back().Item.IsPurchased = true;
  Tap({"shopButton"});
  EXPECT_EQ(App().TextOf("listCountText"), "1");
  EXPECT_FALSE(App().Find("decideButton"));

  // The amount lies beyond 32 bits, so coins, prices and their sum all need a wider type. Together
  // the items cost 3,000,000,001, which is one more than there is.
  Own().Coin.Set(3'000'000'000);
  shop->Items = {{"a", 1, "lost.png", 3'000'000'000}, {"b", 2, "avatar/tops/hoodie.png", 1}};
  shop->openPurchaseConfirmDialog().Forget();
  Tap({"decideButton"});
  App().WaitForText("1エルが足りませんでした");
  Tap({"cancelButton"});

  // Without the second line the price matches the coins exactly. The first round cancels at the
  // last step, and the check at the head of the second proves that this cost nothing. Removing a
  // line counts for one dialog only, as the line is there again in the second round.
  for (const char* second : {"cancelButton", "decideButton"}) {
    EXPECT_EQ(Own().Coin.Value(), 3'000'000'000);
    const Task<> purchase = shop->openPurchaseConfirmDialog();
    Tap({"line2/removeButton"});
    // The last remaining line can't be removed, so the list is never emptied this way.
    EXPECT_FALSE(App().Find("line1/removeButton"));
    Tap({"decideButton"});
    App().WaitFor("inputField");
    Tap({second});
    AwaitRest(App());
  }
  EXPECT_EQ(Own().Coin.Value(), 0);
  EXPECT_TRUE(App().Find("line1") && !App().Find("line2"));
  Tap({"okButton"});
  App().WaitUntilGone("listCountObj");
}

TEST_F(EditorPagesTest, TheTrialScreenBuysItsSample) {
  auto* trial = SceneObject::Create("trial")->Add<AvatarShopManager>();
  // The component is made in code, and a frame passes before its button handler is called, so that
  // it can start first.
  App().Frames(1);
  trial->OnClickDecision();
  Tap({"decideButton"});
  App().WaitForText("購入成功しました");
  EXPECT_EQ(Own().Coin.Value(), 400);
}

}  // namespace

}  // namespace Zorvan
