/*
 * Buys, previews and leafs through the shop as a player would, and checks the balance and the
 * inventory that the app then shows. A purchase goes from a package's tile through a dialog with
 * enterButton to a result with confirmButton; Buy does the first two taps and leaves the rest to
 * the test. The balance starts at 1000, so the sums expected below tell how often something was
 * paid. Several tests script the city's answers or turn the screen in the middle of a step. The
 * later ones look at the preview, its stage and its room.
 */
#include <cstdlib>
#include <filesystem>

#include "app/api/ops/item/ItemDetails.h"
#include "app/api/ops/myroom/MyroomRecords.h"
#include "app/economy/shop/ShopPrefs.h"
#include "app/economy/shop/buying/ShopDetailsObject.h"
#include "app/economy/shop/buying/ShopPurchaseItemController.h"
#include "app/economy/shop/packages/ShopScrollItemObject.h"
#include "app/economy/shop/preview/ShopItemPreview.h"
#include "app/economy/shop/preview/ShopPreviewStage.h"
#include "app/economy/unused/ShopItemPreviewShield.h"
#include "app/economy/unused/ShopScrollItemObjectBase.h"
#include "app/economy/unused/ShopScrollItemObjectData.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/text/LocalizedTextList.h"
#include "app/text/UserLanguage.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/user/SignedIn.h"
#include "engine/animation/Animator.h"
#include "engine/assets/AssetFolder.h"
#include "engine/core/AtEnd.h"
#include "engine/core/SceneManager.h"
#include "engine/render/Environment.h"
#include "engine/render/RenderImage.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Slider.h"
#include "engine/window/Screen.h"
#include "tests/app/economy/shop/ShopFixture.h"
#include "tests/support/LayoutCheck.h"
#include "tests/support/Soon.h"
#include "tests/support/TemporaryFolder.h"
#include "tour/Cast.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

// The tests get the Hat from package1 and the Bouquet from package7. The Mirror is previewed and
// not bought.
constexpr std::int32_t Hat = 4002, Mirror = 6006, Bouquet = 7001;
const DateTime LanternWeek(2026, 4, 8, 12, 0, 0, 0, DateTime::Kind::Utc);

class ShopTest : public ShopFixture {
 protected:
  // Counts the copies in the app's own inventory. It can lag behind the city, so most tests wait
  // for the number.
  std::size_t Owned(std::int32_t item) {
    return Player().CharacterData->ItemInventory.GetItemDetailsByMasterItemId(item).size();
  }
  // Returns without waiting for the city's answer. What the answer brings is for the caller to
  // wait for.
  void Buy(const char* package) {
    Mio.Tap(package);
    Mio.Tap("enterButton");
  }
};

TEST_F(ShopTest, WhatIsBoughtIsThereAtOnceAndTheHatOnlyOnce) {
  OpenShop();
  Buy("package1");
  Mio.WaitForText("麦わら帽子");
  Mio.Until([&] { return Owned(Hat) == 1; }, "the hat in the wardrobe");
  // The hat costs 200 of the 1000.
  EXPECT_EQ(Balance(), 800);
  EXPECT_EQ(Mio.TextOf("coinText"), "800");
  Mio.Tap("confirmButton");
  Mio.Tap("package1");
  Mio.WaitForText("上限まで獲得済みです");
}

TEST_F(ShopTest, ADoubleClickOnAnOfferBuysNothing) {
  OpenShop();
  const auto placeOf = [&](const char* control) {
    return RectTransform::Of(Mio.Find(control))->WorldRect();
  };
  // Measured before the dialog opens, while the tile still has its place in the list.
  const Rect offer = placeOf("package102");
  Mio.Tap("package102");
  Mio.WaitUntilReady("enterButton");
  // A point that lies both on the tile and on the dialog's button, so that the second click of a
  // double click lands on the button. The test depends on the two overlapping.
  const Vector2 overBoth = offer.Intersection(placeOf("enterButton")).Center();
  Mio.PressBack();
  AwaitRest(Mio);
  // The clicks are seven frames apart: the first opens the dialog, and the second must not buy.
  // The dialog is then still there and the balance untouched.
  for (int click = 0; click < 2; ++click) {
    Mio.TapAt(overBoth);
    Mio.Frames(7);
  }
  Mio.WaitUntilReady("enterButton");
  EXPECT_EQ(Balance(), 1000);
}

TEST_F(ShopTest, SeveralAreBoughtTogetherAndTheOfferStaysForMore) {
  OpenShop();
  Mio.Tap("specialTab");
  Mio.Tap("package7");
  // The number starts at 1, so two presses make 3, and 3 times 150 is 450.
  for (int i = 0; i < 2; ++i) {
    Mio.Tap("purchaseNumberController/plusButton");
    AwaitRest(Mio);
  }
  EXPECT_EQ(Mio.TextOf("elText"), "450eL");
  Mio.Tap("enterButton");
  Mio.WaitForText("x 3");
  Mio.Until([&] { return Owned(Bouquet) == 3; }, "three bouquets");
  Mio.Tap("confirmButton");
  EXPECT_EQ(Balance(), 550);
  // However the number is chosen, the price is for that many.
  Mio.Find<Slider>("itemValueSlider")->SetValue(2);
  // The slider was set to 2, and the button has to count on from there: 3 pieces for 450 again,
  // and not a number of its own.
  Mio.Tap("purchaseNumberController/plusButton");
  EXPECT_EQ(Mio.TextOf("elText"), "450eL");
  Mio.Tap("cancelButton");
  Mio.WaitFor("package7");
}

TEST_F(ShopTest, ASetTellsWhatOneHasAndThenWhatHasArrived) {
  constexpr std::int32_t wallpaper = 6204, stand = 6012;
  // Half of the set is owned beforehand. The price shown is then 133, and the result may list the
  // stand alone.
  Out.Give(Mio, wallpaper);
  OpenShop();
  Mio.Tap("myroomTab");
  Mio.Tap("package502");
  Mio.WaitForText("所持済み");
  AwaitRest(Mio);
  ExpectGoodLayout("a set of which one has a part");
  EXPECT_EQ(Mio.TextOf("ShopDetailsController(Clone)/priceText"), "133");
  Mio.Tap("ShopDetailsController(Clone)/enterButton");
  Mio.WaitFor("ShopPurchaseItemController(Clone)/confirmButton");
  // Looked up inside the purchase result, since the details of the set show tiles of the same
  // type.
  const auto arrived =
      Mio.Find("ShopPurchaseItemController(Clone)")->AllInChildren<ShopDetailsObject>();
  ASSERT_EQ(arrived.size(), 1u);
  EXPECT_EQ(arrived[0]->Row()->ItemId, stand);
  Mio.Until([&] { return Owned(stand) == 1; }, "the stand");
  EXPECT_EQ(Balance(), 1000 - 133);
}

TEST_F(ShopTest, WhatATileSaysStaysOnItInAWideWindowToo) {
  Out.SetTime(LanternWeek);
  UserLanguage().Set(SystemLanguage::English);
  Screen::Current().Turn(ScreenOrientation::LandscapeLeft);
  OpenShop();
  EXPECT_TRUE(Mio.IsTextShown("30 left"));
  // Each text has to stay between the left and right edges of its own tile. English and a wide
  // window are set before the shop opens, so the tiles are built for them.
  for (const auto* tile : Mio.Find("avatarLoopScroll")->AllInChildren<ShopScrollItemObject>()) {
    const Rect card = RectTransform::Of(tile->Owner())->WorldRect();
    for (Text* text : tile->Owner()->AllInChildren<Text>()) {
      const Rect place = text->Rect()->WorldRect();
      EXPECT_GE(place.X, card.X) << text->GetText();
      EXPECT_LE(place.MaxX(), card.MaxX()) << text->GetText();
    }
  }
}

// One that is given to a performer, too.
TEST_F(ShopTest, AGiftTellsHowLongItCanBeGiven) {
  OpenShop();
  Mio.Tap("specialTab");
  Mio.Tap("package7");
  // The text says that it can be given for 180 days from the purchase.
  Mio.WaitForText("購入から180日");
}

TEST_F(ShopTest, AnOpenOfferTellsWhatIsLeftOfIt) {
  Out.SetTime(LanternWeek);
  OpenShop();
  Mio.Tap("myroomTab");
  // Three for each.
  Mio.Tap("package512");
  EXPECT_EQ(Mio.Find<Slider>("itemValueSlider")->Max(), 3);
  // Two of the three are bought first, so the open dialog must fall back to the single one left,
  // at 120.
  Mio.Find<Slider>("itemValueSlider")->SetValue(2);
  Mio.Tap("enterButton");
  Mio.Tap("confirmButton");
  Mio.Until([&] { return Mio.TextOf("elText") == "120eL"; }, "the price of the one that is left");
  // With one left there is nothing to add, so the number can't be raised.
  EXPECT_FALSE(Mio.CanPress("purchaseNumberController/plusButton"));
  Mio.Tap("enterButton");
  Mio.Tap("confirmButton");
  // After the third piece the dialog has nothing more to sell and closes by itself. Three at 120
  // make 360, which leaves 640.
  Mio.WaitUntilGone("ShopMultipleBuyDialog(Clone)");
  EXPECT_EQ(Balance(), 640);
}

// Whatever becomes of the answer, or of the city that gave it.
TEST_F(ShopTest, ALostAnswerLosesAndDoublesNothing) {
  CityScript& script = Out.Town().Script();
  OpenShop();
  // The city hears these requests but five answers in a row are lost, until the app asks whether
  // to try again. A repeated request must not count as a new purchase.
  for (int i = 0; i < 5; ++i) script.Once("/shop/purchase", CityScript::Lost());
  script.Always("/currency/get", CityScript::NoConnection());
  Buy("package1");
  Mio.WaitForText("リトライ");
  Mio.Tap("okButton");
  // It is shown although the balance can't be read.
  Mio.WaitForText("獲得しました");
  Mio.WaitUntilReady("okButton");
  // Cleared before the button is tapped, so the balance can be read from then on.
  script.Clear();
  Mio.Tap("okButton");
  // Both are checked together: a second hat or a second price would each break it.
  Mio.Until([&] { return Owned(Hat) == 1 && Balance() == 800; }, "one hat for one price");
}

TEST_F(ShopTest, WhatWasBoughtCanBePutAwayWhileTheListsStillCome) {
  OpenShop();
  // The lists take four seconds and the check comes well before that, so the button must not wait
  // for them.
  for (const char* list : {"/shop/getPackages", "/item/inventory"})
    Out.Town().Script().Always(list, CityScript::Late(4));
  Buy("package1");
  Mio.WaitForText("獲得しました");
  Mio.Step(1);
  EXPECT_TRUE(Mio.CanPress("confirmButton"));
}

TEST_F(ShopTest, WhoIsSentAwayMeanwhileIsToldOnArrivalWhatBecameOfThePurchase) {
  const auto soldOut =
      CityScript::Json(ShopPurchaseResponse{.ResponseCode = ShopPurchaseResponseCode::_17306});
  // In the first round the city's answer is replaced by a refusal. In the second an unscripted one
  // is merely delayed, so that purchase really happens and accounts for the one hat at the end.
  for (const bool isSoldOut : {true, false}) {
    OpenShop();
    CityScript::Answer answer = isSoldOut ? soldOut : CityScript::Answer();
    // Longer than the half second before the visitor is sent away, so the answer arrives during or
    // after the change of scene.
    answer.DelaySeconds = 2;
    Out.Town().Script().Once("/shop/purchase", answer);
    Buy("package1");
    Mio.Step(0.5);
    MainSystem::Instance()->SceneTransition->GoTo("MyRoom", nullptr, {.IsForced = true});
    Mio.WaitForArrival();
    Mio.WaitForText(isSoldOut ? "商品が売り切れました" : "獲得しました");
    if (isSoldOut) Mio.Tap("okButton");
    // The second round needs to start from the plaza again, as the first did.
    if (isSoldOut) Mio.GoTo(Plaza);
  }
  Mio.Until([&] { return Owned(Hat) == 1 && Balance() == 800; }, "one hat for one price");
}

TEST_F(ShopTest, WhoIsLedToTheTitleReadsOfTheMusicAfterTheNextLogin) {
  constexpr std::int32_t firefly = 4009;
  // Not awaited: the scene changes while the purchase result is still open.
  ShopPurchaseItemController::ShowAsync({.ItemIds = {firefly}}).Forget();
  AwaitRest(Mio);
  SceneTransitionManager& way = *MainSystem::Instance()->SceneTransition;
  way.GoTo(SceneTransitionManager::TITLE_SCENE);
  Mio.WaitForArrival();
  AwaitRest(Mio);
  // The message about the music must not appear over the title. It is kept until the visitor
  // enters a room again, where the text is awaited.
  EXPECT_FALSE(MainSystem::Instance()->Dialog->IsOpenDialog());
  way.GoTo("MyRoom");
  Mio.WaitForText("オルゴール");
}

TEST_F(ShopTest, RefusalsAreExplainedAndTheShopGoesOn) {
  using Code = ShopPurchaseResponseCode;
  // Each code with a piece of the text it must bring. The last has no sentence of its own, so its
  // number is expected on the screen.
  constexpr std::pair<Code, const char*> refusals[] = {
      {Code::_17304, "販売期間が終了しました"},
      {Code::_17306, "商品が売り切れました"},
      {Code::_17307, "上限まで獲得済みです"},
      {Code::_17308, "必要eLが不足しています"},
      {Code::_17305, "17305"}};
  OpenShop();
  for (const auto& [code, text] : refusals) {
    Out.Town().Script().Once("/shop/purchase",
                             CityScript::Json(ShopPurchaseResponse{.ResponseCode = code}));
    Buy("package1");
    Mio.WaitForText(text);
    // For _17308 okButton would lead away to the currency shop, as WhoCantPayIsLedToTheCurrency
    // shows, and the loop needs to stay here for the next round.
    Mio.Tap(code == Code::_17308 ? "cancelButton" : "okButton");
    Mio.WaitFor("package1");
    EXPECT_EQ(Balance(), 1000);
  }
}

TEST_F(ShopTest, WhoCantPayIsLedToTheCurrency) {
  OpenShop();
  Mio.Tap("myroomTab");
  Mio.Tap("package5");
  Mio.Tap("enterButton");
  Mio.WaitForText("必要eLが不足しています");
  Mio.Tap("okButton");
  Mio.WaitFor("ElShopScrollItem(Clone)");
  EXPECT_FALSE(MainSystem::Instance()->Dialog->IsOpenDialog());
  // The app sees by itself that the balance is too low, and doesn't ask the city to sell.
  EXPECT_TRUE(Out.Town().Script().Requests("/shop/purchase").empty());
}

TEST_F(ShopTest, AGuestLooksAroundAndIsToldHowToRegister) {
  // Has to come before the shop opens, since the fixture has logged the visitor in.
  Player().SetLogInState(Mio.UserId, false);
  OpenShop();
  Mio.Tap("package1");
  AwaitRest(Mio);
  EXPECT_FALSE(Mio.Find("enterButton"));
  EXPECT_TRUE(MainSystem::Instance()->Dialog->IsOpenDialog());
}

TEST_F(ShopTest, BackClosesOneThingAfterTheOther) {
  OpenShop();
  Mio.Tap("package1");
  Mio.Tap("detailButton");
  AwaitRest(Mio);
  const auto isThere = [&](const char* control) { return Mio.Find(control) != nullptr; };
  // From the top down: the preview, the purchase dialog and the shop. That each is still there
  // before its turn shows that the press before closed one layer and not two.
  for (const char* closed : {"rawImage", "enterButton", "avatarTab"}) {
    EXPECT_TRUE(isThere(closed));
    Mio.PressBack();
    AwaitRest(Mio);
    EXPECT_FALSE(isThere(closed)) << closed;
  }
}

TEST_F(ShopTest, WithoutItsTemplateItIsRefusedWithAWord) {
  namespace fs = std::filesystem;
  // All that comes with the app, but for the shop.
  const TemporaryFolder rest;
  fs::create_directory(rest / "templates");
  // Links the entries of both folders one by one. The templates folder is made anew instead of
  // linked, because a link would bring the shop's template along with it.
  for (const std::string folder : {"", "templates/"}) {
    for (const auto& entry : fs::directory_iterator(AssetFolder() + "/" + folder)) {
      const std::string name = entry.path().filename();
      if (name != "templates" && name != "Shop")
        fs::create_symlink(entry.path(), rest / (folder + name));
    }
  }
  setenv("ZORVAN_ASSETS", rest.Path().c_str(), true);
  // Declared after the folder and so run before the folder goes, also when the test returns early.
  // The variable then never points to a folder that is gone.
  const AtEnd back([] { unsetenv("ZORVAN_ASSETS"); });
  SharedScreen<ShopViewParam>::Open();
  Mio.WaitForText(Texts::AnUnexpectedErrorHasOccurredText());
  Mio.Tap("okButton");
  // Takes the one expected failure out of the list, so that it isn't left for the fixture's check
  // at the end.
  EXPECT_EQ(std::exchange(Mio.Failures, {}).size(), 1u);
}

TEST_F(ShopTest, AFailedListIsAskedForAgain) {
  // Fails the first request alone, so the one that follows okButton gets the real list.
  Out.Town().Script().Once("/shop/getPackages", CityScript::Json(ShopGetPackagesResponse{
                                                    .ResponseCode =
                                                        ShopGetPackagesResponseCode::_17202}));
  SharedScreen<ShopViewParam>::Open();
  Mio.WaitForText("再取得を行います");
  Mio.Tap("okButton");
  Mio.WaitFor("package1");
}

TEST_F(ShopTest, NewPackagesAreMarkedUntilTheirTabWasOpen) {
  OpenShop();
  // The avatar tab is the one that is open from the start, so it has no mark, while the unopened
  // tab still counts more than ten packages.
  EXPECT_FALSE(Mio.Find("avatarTab/badgeText"));
  EXPECT_GT(std::stoi(Mio.TextOf("myroomTab/badgeText")), 10);
  Mio.Tap("myroomTab");
  Mio.WaitUntilGone("myroomTab/badgeText");
  Mio.In([] {
    EXPECT_FALSE(Prefs::MyRoomShopPackageIsDisplayed.Get().empty());
    // What has been displayed is remembered for one login. Another name must start with an empty
    // list.
    SignedIn::User().KeepLogin("somebody else", "");
    EXPECT_TRUE(Prefs::MyRoomShopPackageIsDisplayed.Get().empty());
  });
}

TEST_F(ShopTest, ItFollowsTheScreenAndStaysWhereItWas) {
  SharedScreen<ShopViewParam>::Open({.IsPopup = true, .ShopId = 1});
  Mio.WaitFor("package1");
  Mio.Tap("specialTab");
  AwaitRest(Mio);
  Turn(Mio);
  // The tab isn't chosen again after the turn, so its package shows up only if the shop has stayed
  // where it was.
  Mio.WaitFor("package7");
  Mio.Tap("package7");
  Mio.Tap("cancelButton");
  AwaitRest(Mio);
  Mio.PressBack();
  Mio.WaitUntilReady("EmoteButton/button");
  // Back must lead to the world itself and not to a side menu.
  EXPECT_FALSE(GlobalUIManager::Current().IsOpenSideMenu());
}

TEST_F(ShopTest, ATurnAtAnyMomentDisturbsNoPurchase) {
  SharedScreen<ShopViewParam>::Open();
  // Turned right after opening, before the packages are awaited. The second turn comes while the
  // purchase dialog is open.
  Turn(Mio);
  Mio.WaitFor("package1");
  Mio.Step(1);
  // The shop covers the world's controls although the screen was turned while it opened.
  EXPECT_FALSE(Mio.CanPress("MiniMapPanel(Clone)/openButton"));
  Mio.Tap("package1");
  Turn(Mio);
  Mio.Tap("enterButton");
  Mio.Tap("confirmButton");
  EXPECT_EQ(Owned(Hat), 1u);
  Mio.Tap("package1");
  Mio.WaitForText("上限まで獲得済みです");
}

TEST_F(ShopTest, APreviewLeavesTheWorldAsItWas) {
  const Vector3 sun = Environment::CurrentMood().SunLight;
  OpenShop();
  for (const std::int32_t item : {Hat, Mirror, 5022, 6203, Bouquet}) {
    ShopItemPreview::Open({.ItemId = item});
    // The hat's preview is closed after a tenth of a second, when it has hardly begun, and the
    // others after two seconds.
    Mio.Step(item == Hat ? 0.1 : 2);
    Mio.Tap("cancelButton");
    // The light is compared after the stage has gone, because until then the preview may still
    // have its own.
    EXPECT_SOON(Mio, App::Current().Scenes().FindFirst<ShopPreviewStage>() == nullptr);
    EXPECT_EQ(Environment::CurrentMood().SunLight, sun);
  }
}

TEST_F(ShopTest, WhoTriesOnALanternHoldsItUp) {
  constexpr std::int32_t HandLantern = 4011;
  const auto heightOfHands = [this](std::int32_t item) {
    ShopItemPreview::Open({.ItemId = item});
    // Gives null until the stage and a figure on it exist, so it can be asked in every step of the
    // wait below.
    const auto hand = [] {
      auto* stage = App::Current().Scenes().FindFirst<ShopPreviewStage>();
      auto* worn = stage ? stage->GetInChildren<Animator>() : nullptr;
      return worn ? worn->Bone(HumanBone::LeftHand) : nullptr;
    };
    Mio.Until([&] { return hand(); }, "somebody who wears it");
    Mio.Step(1);
    const float height = hand()->Position().Y;
    Mio.Tap("cancelButton");
    return height;
  };
  OpenShop();
  // The hat leaves the hands free and serves as the measure. C++ doesn't fix which call runs
  // first, but each opens and cancels its own preview.
  EXPECT_GT(heightOfHands(HandLantern), heightOfHands(Hat) + 0.1f);
}

TEST_F(ShopTest, TheShieldBehindAPreviewReachesOverTheEdgesAlsoAfterATurn) {
  const auto* shield =
      CreateUi("shield", Canvas::Create("Screen")->Owner())->Add<ShopItemPreviewShield>();
  // The first round measures before a turn and the second after it. The screen's size is read anew
  // each time, and the shield must reach more than 100 beyond each edge.
  for (int turns = 0; turns < 2; ++turns) {
    Mio.Step(1);
    const Rect covered = RectTransform::Of(shield->Owner())->WorldRect();
    EXPECT_LT(covered.X, -100);
    EXPECT_LT(covered.Y, -100);
    EXPECT_GT(covered.MaxX(), Screen::Current().Width() + 100);
    EXPECT_GT(covered.MaxY(), Screen::Current().Height() + 100);
    Turn(Mio);
  }
}

// Gives the template base a concrete class of its own, whose name the created row bears as
// ItemRow(Clone).
class ItemRow : public ShopScrollItemObjectBase<ShopScrollItemObjectData> {};

TEST_F(ShopTest, ARowWithoutAPackageShowsItsItemAndTellsOfATap) {
  const MasterItem& hat = *MasterDataManager::Current().Item->GetRecord(Hat);
  std::int32_t chosen = 0;
  auto* row = Template::Instantiate<ItemRow>(Canvas::Create("Screen", 10'000)->Owner());
  // The callback writes into chosen by reference. It starts at 0, so the Hat's id can come from
  // the tap alone.
  row->UpdateItemData({hat, [&](const ShopScrollItemObjectData& data) { chosen = data.Id; }});
  Mio.Until([&] { return Mio.Find<Image>("ItemRow(Clone)/thumbnail")->GetSprite() != nullptr; },
            "its picture");
  Mio.Tap("ItemRow(Clone)/button");
  EXPECT_SOON(Mio, chosen == Hat);
}

TEST_F(ShopTest, APreviewWhoseRoomDidNotComeCanBeAskedForItAgain) {
  OpenShop();
  ShopItemPreview::Open({.ItemId = Mirror});
  AwaitRest(Mio);
  Out.Town().Script().Once("/myroom/getStyle",
                           CityScript::Json(MyroomGetStyleResponse{
                               .ResponseCode = MyroomGetStyleResponseCode::_200801}));
  // Asks for the room, which is refused, confirms the message and goes back to the details, so the
  // preview stands as it did before the first try.
  for (const char* press : {"roomPreviewToggle", "okButton", "itemDetailToggle"}) {
    Mio.Tap(press);
    AwaitRest(Mio);
  }
  Out.Town().Script().Once("/myroom/getStyle", CityScript::Late(2));
  Mio.Tap("roomPreviewToggle");
  // The cover must still lie over the toggles at this point, so nobody can switch away while the
  // room is being made.
  Mio.Step(2);
  EXPECT_FALSE(Mio.CanPress("itemDetailToggle")) << "it lies below the cover";
  Mio.Until([&] { return Mio.Find<RenderImage>("roomImage")->Target() != nullptr; }, "the room");
}

TEST_F(ShopTest, ThePreviewedRoomHasTheHeightBetweenTheButtonsAlsoAfterATurn) {
  OpenShop();
  ShopItemPreview::Open({.ItemId = Mirror});
  Mio.Tap("roomPreviewToggle");
  Mio.WaitFor("cameraRotateBtn");
  const auto placeOf = [&](const char* part) {
    return Mio.Find<RectTransform>(part)->WorldRect();
  };
  // Tall, wide and tall again: the last size repeats the first, to see that the layout comes back
  // after a turn.
  for (const auto [width, height] : {std::pair{1080, 2520}, {1920, 1080}, {1080, 2520}}) {
    Screen::Current().Resize(width, height);
    AwaitRest(Mio);
    EXPECT_TRUE(Mio.CanPress("cameraRotateBtn") && Mio.CanPress("cancelButton"));
    // There the buttons lie at the side.
    if (width > height) continue;
    // Y grows upwards, so this is the gap from the top of cancelButton to the bottom of the
    // toggles. If they lay at 300 and 2100, the gap would be 1800 and the room would have to be
    // higher than 1260.
    const float between = placeOf("toggles").Y - placeOf("cancelButton").MaxY();
    EXPECT_GT(placeOf("roomViewArea").Height, 0.7f * between) << width << " x " << height;
    EXPECT_GT(placeOf("cameraRotateBtn").Y, placeOf("cancelButton").MaxY());
  }
}

}  // namespace

}  // namespace Zorvan
