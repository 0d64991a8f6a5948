/*
 * Plays whole visits to the avatar editor through taps, drags and the back key, then checks the
 * chosen slots, the drawn model and what the character wears. Tests on the first fixture that need
 * gifts give them before OpenEditor, and after a Save, which ends in the room, they open the
 * editor again to see what was kept. RegistrationTest instead brings a new user up to the
 * navigator, and its tests go on from there to the room or back to the title. Tests that provoke a
 * reported error take it out of App().Failures with std::exchange, which reads and empties the
 * list in one step.
 */
#include "app/audio/SoundManager.h"
#include "app/avatar/assembly/AvatarFactory.h"
#include "app/avatar/editor/menus/PartsItemComponent.h"
#include "app/avatar/editor/menus/UnderSlideMenu.h"
#include "app/avatar/editor/preview/PreviewLens.h"
#include "app/avatar/editor/preview/SelectCharacterManager.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAvatarAccessoryController.h"
#include "app/ui/sound/Se.h"
#include "app/user/AvatarDataLoader.h"
#include "app/user/SignedIn.h"
#include "city/handlers/IdServiceVisitor.h"
#include "engine/animation/Animator.h"
#include "engine/animation/SpringBone.h"
#include "engine/device/DeviceReports.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/store/FileStore.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/RectTransform.h"
#include "engine/window/Screen.h"
#include "tests/app/avatar/editor/EditorTest.h"
#include "tests/support/Soon.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

using namespace Wardrobe;
using Slot = EnumMenuCategory;

// All that is drawn of a model, by mesh and picture.
std::multiset<std::string> Look(SceneObject* model) {
  // A multiset ignores the order of the renderers but keeps duplicates, so a mesh drawn twice
  // differs from one drawn once.
  std::multiset<std::string> look;
  for (const Renderer* renderer : model->AllInChildren<Renderer>()) {
    if (!renderer->IsEnabled() || !renderer->SharedMaterial()) continue;
    const auto picture = renderer->SharedMaterial()->MainTexture();
    // Only names are compared. A changed tint on the same picture would go unnoticed here.
    look.insert(renderer->Name() + " " + (picture ? picture->Name : ""));
  }
  return look;
}

class AvatarEditorTest : public EditorTest {};

TEST_F(AvatarEditorTest, HoldingATileTellsWhatTheItemIs) {
  OpenEditor();
  Tap({"changeCostumeMenuButton"});
  // A drag of no distance keeps the finger on the tile, which makes it a long press.
  App().Drag("item3032", {0, 0}, 1.5);
  AwaitRest(App());
  EXPECT_EQ(App().TextOf("ItemDetailDialog(Clone)/itemTypeText"), "衣装");
  Tap({"ItemDetailDialog(Clone)/okButton"});
  App().WaitUntilGone("ItemDetailDialog(Clone)");
}

TEST_F(AvatarEditorTest, WhatIsSavedIsWhatOthersSeeAndWhatIsThereAfterTheNextLogin) {
  OpenEditor();
  // The bob is item2012 until color4 recolours it; from then on its tile goes by item2115, which
  // is the one looked for after the login.
  Tap({"item2012", "color4", "tabSkin", "item2063", "changeCostumeMenuButton", "item3032",
       "tabBottoms", "item3042", "changeAccessoriesToggle", "item4021"});
  // The look has to be taken before the save, because saving leaves the editor and its model.
  const auto previewed = Look(Model());
  Save();
  // The socks were not tapped, so they must come through from the starting outfit, while the
  // hoodie has pushed the shirt out of the slot they share.
  for (const int item : {PinkBob, DarkSkin, Hoodie, Skirt, Beret, Socks})
    EXPECT_TRUE(Worn().contains(item)) << item;
  EXPECT_FALSE(Worn().contains(Shirt));
  // This model is built afresh from the saved avatar, without the editor, and must still draw the
  // same meshes and pictures as the preview did.
  EXPECT_EQ(Look(Await(AvatarFactory::CreateAvatarAsync(*Own().Avatar, nullptr))), previewed);

  Restart();
  App().Tap("guestLoginButton");
  WaitForRoom();
  OpenEditor();
  EXPECT_EQ(Look(Model()), previewed);
  EXPECT_TRUE(App().Find<Toggle>("item2115/control")->IsOn());
  EXPECT_TRUE(App().Find<Toggle>("color4/toggle")->IsOn());
}

TEST_F(AvatarEditorTest, WhoWearsSomethingLostComesHomeAndCanChange) {
  OpenEditor();
  Tap({"changeCostumeMenuButton", "item3032"});
  Save();
  ASSERT_TRUE(Worn().contains(Hoodie));

  Restart();
  App().Tap("guestLoginButton");
  App().Until([] { return SignedIn::Character().Avatar != nullptr; }, "the login");
  // Spoiling comes after the login has delivered the avatar and before the room is awaited, so
  // that room and editor both have to cope with a worn item that fails.
  Spoil(Hoodie);
  WaitForRoom();
  OpenEditor();
  EXPECT_EQ(Chosen(Slot::Tops), 0);
  Tap({"changeCostumeMenuButton", "item3032"});
  EXPECT_EQ(Chosen(Slot::Tops), 0) << "what can't be put on can't be chosen";
  // Tops that fail leave their slot at 0, but hair that fails leaves the previous style chosen.
  // The shirt tapped on the way fills the empty slot, so the save at the end has something to
  // keep.
  Spoil(Bob);
  Tap({"item3031", "changePartsMenuButton", "item2012"});
  EXPECT_EQ(Chosen(Slot::Hair), ShortHair) << "nobody can be without hair";
  EXPECT_FALSE(std::exchange(App().Failures, {}).empty());
  Save();
  EXPECT_TRUE(Worn().contains(Shirt));
}

// Each colour of a style is an item with a number of its own. Starting from the short hair, color4
// chooses 2105, and the tile of the bob changes from item2012 to item2115 although the bob is not
// worn.
TEST_F(AvatarEditorTest, ThePaletteRecoloursTheWornStyleAndAllTiles) {
  OpenEditor();
  EXPECT_FALSE(App().Find("item2115"));
  Tap({"color4"});
  EXPECT_EQ(Chosen(Slot::Hair), 2105);
  EXPECT_EQ(Editor().UserDataManager.Find(Slot::Hair)->Equip.ColorIndex, 4);
  EXPECT_TRUE(App().Find("item2115") && !App().Find("item2012"));
  // Nobody can be without hair.
  Tap({"item2105"});
  EXPECT_EQ(Chosen(Slot::Hair), 2105);

  Tap({"colorShowButton"});
  App().Step(0.5);
  EXPECT_FALSE(App().CanPress("color0"));
  // Folding the palette away on the hair tab must not keep the eye colours out of reach. The nose
  // tab has no palette, so even the button that shows it is gone.
  Tap({"tabEye", "color8", "tabNose"});
  EXPECT_EQ(Chosen(Slot::Eye), 2203);
  EXPECT_FALSE(App().Find("colorShowButton"));
}

TEST_F(AvatarEditorTest, ThePaletteOffersTheColoursThatTheWornStyleHas) {
  // Without the pink bob, the bob has no color4 left, while the short hair still has it. Going
  // from one to the other therefore has to change the palette.
  CityOperator(Town).TakeAway({PinkBob});
  Give(Wig, "wig");
  OpenEditor();
  Tap({"color4", "item2012"});
  EXPECT_TRUE(App().Find("color0") && !App().Find("color4"));
  // Leaving the tab and coming back builds the palette from the worn style again, and must not
  // bring back the colours of the style before.
  Tap({"tabEye", "tabHair"});
  EXPECT_TRUE(App().Find("color0") && !App().Find("color4"));
  Tap({"item2011"});
  EXPECT_TRUE(App().Find("color4"));
  Tap({"item2290"});
  EXPECT_FALSE(App().Find("color0")) << "a wig has no other colour";
  // The wig has left the hair tab without colours; the palette for the eyes must work all the
  // same.
  Tap({"tabEye", "color8"});
  EXPECT_EQ(Chosen(Slot::Eye), 2203);
}

TEST_F(AvatarEditorTest, WhatClashesIsTakenOffAndResetBringsBackTheStart) {
  Give(Hood, "hood");
  OpenEditor();
  const auto start = Look(Model());
  // The number of nodes is compared after the reset, so that parts which were hidden but left
  // hanging on the model are found even when the look is right.
  const std::size_t nodes = Model()->Descendants(true).size();
  Tap({"item2141", "changeCostumeMenuButton", "tabSet", "item3011"});
  // Chosen gives 0 for an empty slot and item numbers are positive, so the sum is 0 only if all
  // three slots are empty.
  EXPECT_EQ(Chosen(Slot::Tops) + Chosen(Slot::Bottoms) + Chosen(Slot::Socks), 0);
  EXPECT_TRUE(Shown(Model(), "set_obj") && !Shown(Model(), "tops_obj"));
  // Choosing tops drops the set, but the bottoms that the set displaced do not return: the legs
  // show bare, while the hoodie hides the torso until it is taken off.
  Tap({"tabTops", "item3032"});
  EXPECT_EQ(Chosen(Slot::Set), 0);
  EXPECT_TRUE(Shown(Model(), "leg_obj") && !Shown(Model(), "torso_obj"));
  Tap({"item3032"});
  EXPECT_TRUE(Shown(Model(), "torso_obj"));

  OpenTab("Covering");
  // Hair chosen under the hood is accepted but stays hidden. The beret then takes the hood off,
  // and with that the hair appears.
  Tap({"item4001", "changePartsMenuButton", "item2012"});
  EXPECT_FALSE(Shown(Model(), "hair_obj"));
  Tap({"changeCostumeMenuButton", "changeAccessoriesToggle", "item4021"});
  EXPECT_EQ(Chosen(Slot::Covering), 0);
  EXPECT_TRUE(Shown(Model(), "hair_obj") && Model()->FindDescendant("beret(Clone)"));

  // The recorder holds its own share of the list, so a sound played after the end of this test
  // still has a list to go into.
  const auto sounds = std::make_shared<std::vector<std::string>>();
  ControlSound::Current().Player = [sounds](const std::string& key, float) {
    sounds->push_back(key);
  };
  Tap({"resetButton"});
  EXPECT_EQ(*sounds, std::vector<std::string>{Se::Cancel}) << "not one for each menu";
  EXPECT_EQ(Chosen(Slot::Hair), ShortHair);
  EXPECT_EQ(Chosen(Slot::Tops), Shirt);
  EXPECT_EQ(Chosen(Slot::Head), 0);
  EXPECT_EQ(Chosen(Slot::Ear), 0);
  // The slots are reset at once, but the model is given a second to catch up before it is
  // compared.
  App().Step(1);
  EXPECT_EQ(Look(Model()), start);
  EXPECT_EQ(Model()->Descendants(true).size(), nodes);
}

// In whichever order they are chosen, the editor shows no more than the city will.
TEST_F(AvatarEditorTest, NoAccessoryIsWornWithOneThatHidesIt) {
  const auto rows = MasterDataManager::Current().AvatarAccessory->Data();
  // Every pair is tried, a row with itself included. If the list of one names the category of the
  // other once, the reverse must hold once too; as counts are compared, an entry doubled on one
  // side also fails.
  for (const auto* first : rows) {
    for (const auto* second : rows) {
      const CreateMenuData a(*first, {}), b(*second, {});
      EXPECT_EQ(std::ranges::count(*a.ExclusionAccessoryCategory, b.ItemCategory),
                std::ranges::count(*b.ExclusionAccessoryCategory, a.ItemCategory))
          << a.PartsID << " and " << b.PartsID;
    }
  }
}

TEST_F(AvatarEditorTest, TheControlsKeepClearOfANotch) {
  OpenEditor();
  const auto top = [&] {
    return App().Find("saveButton")->Get<RectTransform>()->WorldRect().MaxY();
  };
  // The notch arrives while the editor is already open, so the layout has to follow a change and
  // not just read the insets when it is built.
  Screen::Current().SetInsets(0, 200, 0, 0);
  App().Frames(3);
  EXPECT_LT(top(), Screen::Current().SafeArea().MaxY());
}

TEST_F(AvatarEditorTest, AWholeBodyStandsInUntilItIsTakenOffUnlessItCannotBeHad) {
  Give(Cat, "cat");
  Give(Lantern, "lantern");
  OpenEditor();
  // The body underneath is kept and switched off while the cat stands in. Taking the cat off must
  // give back this very object, not a new one.
  SceneObject* base = Model();
  Tap({"changeCostumeMenuButton"});
  OpenTab("AllInOne");
  Tap({"item3071"});
  EXPECT_EQ(Model()->Name(), "cat(Clone)");
  EXPECT_FALSE(base->IsActive());
  Tap({"item3071"});
  EXPECT_EQ(Model(), base);

  // The loader is called directly with a path that leads nowhere. Forget lets the task run on
  // unawaited, so the short step gives it time to fail, after which the body must still be active.
  AvatarModelLoader::Instance()
      ->ChangeMesh({.MenuCategory = Slot::AllInOne, .DataPath = "lost"}, nullptr)
      .Forget();
  App().Step(0.2);
  EXPECT_TRUE(base->IsActive());

  Tap({"changeAccessoriesToggle"});
  OpenTab("Handheld");
  Tap({"item4011"});
  // The lantern is held by means of a clip for the left hand on the body itself, which has to be
  // cleared when the lantern is put away.
  EXPECT_TRUE(base->Get<Animator>()->ClipOf("LeftHand"));
  Tap({"item4011"});
  EXPECT_FALSE(base->Get<Animator>()->ClipOf("LeftHand"));
}

TEST_F(AvatarEditorTest, TheChosenCopyOfAGiftStaysTheChosenOne) {
  const Color32 red{255, 0, 0, 255}, blue{0, 0, 255, 255};
  // Both copies have the same item number and differ only in their details id and photo, so the
  // number alone can't tell which one is chosen.
  Give(PhotoShirt, "red", red);
  Give(PhotoShirt, "blue", blue);
  const auto openCopies = [&] {
    App().Drag("menuTops/list", {0, 300}, 0.5);
    Tap({"item3112"});
  };
  const auto print = [] { return PictureOf(Model(), "photo_tshirt_base")->GetPixel(0, 0); };
  OpenEditor();
  Tap({"changeCostumeMenuButton"});
  openCopies();
  // Going back from the copies chooses none of them, and the shirt stays on.
  App().PressBack();
  App().Step(1);
  EXPECT_EQ(Chosen(Slot::Tops), Shirt);
  Tap({"item3112", "copy1", "item3112", "copy2"});
  // The photo reaches the model some time after the choice, so the test waits for its colour
  // instead of a fixed time.
  App().Until([&] { return print() == blue; }, "the photo");
  Save();

  Restart();
  App().Tap("guestLoginButton");
  WaitForRoom();
  OpenEditor();
  EXPECT_EQ(print(), blue);
  EXPECT_EQ(Editor().UserDataManager.Find(Slot::Tops)->Equip.ItemDetailsId, "blue");
  Tap({"changeCostumeMenuButton"});
  openCopies();
  // Tapping the chosen copy takes it off. Had the editor forgotten after the login which copy it
  // was, this tap would put one on instead.
  Tap({"copy2"});
  EXPECT_EQ(Chosen(Slot::Tops), 0);
}

TEST_F(AvatarEditorTest, ARefusedSaveCanBeTriedAgainAndTheBackKeyLeavesWithout) {
  const auto before = Worn();
  OpenEditor();
  Tap({"item2012"});
  // The refusal is in the body of an answer with status 200, so the status alone doesn't show that
  // the save failed. Only the first call is answered like this.
  Town.Script().Once("/character/updateAvatar",
                     CityScript::Status(200, R"({"responseCode":"2006"})"));
  Tap({"saveButton", "okButton"});
  App().Step(1);
  EXPECT_EQ(App().SceneName(), "Create");
  EXPECT_TRUE(App().CanPress("saveButton"));
  App().PressBack();
  WaitForRoom();
  EXPECT_EQ(Worn(), before);
}

TEST_F(AvatarEditorTest, WhoSavesComesHomeInTheNewClothesHoweverImpatient) {
  OpenEditor();
  Tap({"item2012"});
  // The answer takes two seconds. The back key comes after half a second and the check after one,
  // both before the answer: the editor must still stand, with no change of scene begun.
  Town.Script().Once("/character/updateAvatar", CityScript::Late(2));
  App().Tap("saveButton");
  App().Step(0.5);
  App().PressBack();
  App().Step(0.5);
  EXPECT_TRUE(CreateAvatarManager::IsInstance() && !Transitions().LoadingWindowActive());
  WaitForRoom();
}

TEST_F(AvatarEditorTest, WhatAnotherPhoneHasGivenAwayComesOffAfterTheRefusedSave) {
  OpenEditor();
  Tap({"item2012", "changeCostumeMenuButton", "changeAccessoriesToggle", "item4021"});
  // The beret vanishes from the city's database only, so the editor goes on offering it until the
  // refused save makes it look again.
  Town.Edit([](Database& db) { db.Run("DELETE FROM items WHERE master_item_id = ?", Beret); });
  Tap({"saveButton", "okButton"});
  App().WaitUntilReady("saveButton");
  EXPECT_EQ(Chosen(Slot::Head), 0);
  EXPECT_FALSE(App().Find("item4021"));
  Save();
  EXPECT_TRUE(Worn().contains(Bob) && !Worn().contains(Beret));
}

TEST_F(AvatarEditorTest, WhoseHairIsGoneGetsAnother) {
  OpenEditor();
  Tap({"item2012"});
  Save();
  Town.Edit([](Database& db) { db.Run("DELETE FROM items WHERE master_item_id = ?", Bob); });
  // The character is fetched anew outside the editor, so the app already knows of the loss when
  // the editor opens.
  Await(NetworkClientInventory::Current().RequestUpdateCharacter());
  OpenEditor();
  EXPECT_EQ(Chosen(Slot::Hair), ShortHair);
  // The start to which a reset returns must be the replacement as well, not the bob that is gone.
  Tap({"resetButton"});
  EXPECT_EQ(Chosen(Slot::Hair), ShortHair);
}

TEST_F(AvatarEditorTest, AFullDiskKeepsNobodyFromDressing) {
  OpenEditor();
  Tap({"item2012"});
  // Nothing can be written in the place of this folder.
  AvatarDataLoader::ClearLocalData();
  // Creating x makes AvatarEquipData.json itself a folder, so no file can take that name. Any file
  // lying there has to be cleared first, or the folder could not be made.
  Platform::Current().Data().CreateFolder("Data/AvatarEquipData.json/x");
  Save();
  EXPECT_TRUE(Worn().contains(Bob));
  EXPECT_EQ(std::exchange(App().Failures, {}).size(), 1u) << "it is reported";
  // This visit can't rely on the local file, and still has to show the bob.
  OpenEditor();
  EXPECT_EQ(Chosen(Slot::Hair), Bob);
}

TEST_F(AvatarEditorTest, ALostThumbnailLeavesOnlyItsOwnTileEmpty) {
  // The file has to be replaced before the editor opens and loads its thumbnails.
  AssetLoader::Current().AddFile("avatar/tops/hoodie.png", "no picture");
  OpenEditor();
  Tap({"changeCostumeMenuButton"});
  App().Step(1);
  EXPECT_FALSE(App().Find<Image>("item3032/iconImage")->GetSprite());
  EXPECT_TRUE(App().Find<Image>("item3110/iconImage")->GetSprite());
  EXPECT_EQ(std::exchange(App().Failures, {}).size(), 1u) << "it is reported";
}

TEST_F(AvatarEditorTest, APartsMusicPlaysWhileItIsChosen) {
  Give(Firefly, "firefly");
  OpenEditor();
  const auto playing = [] { return SoundManager::Current().Bgm().CurrentKey(); };
  const std::string editorMusic = playing();
  EXPECT_NE(editorMusic, "");
  Tap({"changeCostumeMenuButton", "changeAccessoriesToggle"});
  OpenTab("Floating");
  Tap({"item4009"});
  App().Step(2);
  EXPECT_NE(playing(), editorMusic);
  EXPECT_TRUE(App().Find("item4009/bgmIcon"));
  Tap({"item4009"});
  App().Step(2);
  EXPECT_EQ(playing(), editorMusic);
}

TEST_F(AvatarEditorTest, TheCameraFollowsMenusAndFingers) {
  OpenEditor();
  const SceneObject& eye = *App().GetApp().Scenes().FindFirst<PreviewLens>()->Owner();
  const Vector3 atFace = eye.Position();
  Tap({"tabEye"});
  // The face is already in view on opening, so a tab for another part of it must not move the
  // camera.
  EXPECT_LT(Vector3::Distance(eye.Position(), atFace), 0.01f);
  Tap({"changeCostumeMenuButton"});
  AwaitRest(App());
  const Vector3 atBody = eye.Position();
  EXPECT_GT(atBody.Z, atFace.Z + 1);
  // Head and feet show, above the sheet.
  const Camera& camera = *eye.Get<Camera>();
  EXPECT_LT(camera.WorldToViewportPoint({0, 1.5f, 0}).Y, 1);
  EXPECT_GT(camera.WorldToScreenPoint({}).Y,
            App().Find<RectTransform>("sheet")->WorldRect().MaxY());

  Tap({"previewButton"});
  AwaitRest(App());
  // What a short, steep slip of the finger has summed up must not decide the next drag.
  for (const auto& [phase, y] : {std::pair(TouchPhase::Began, 900.f),
                                 {TouchPhase::Moved, 1500.f},
                                 {TouchPhase::Ended, 1500.f}}) {
    Input::Current().FeedTouch(0, phase, {500, y});
    App().Frames(1);
  }
  // The quick slip has ended the preview and brought the sheet back. The preview is then entered
  // anew, so that a later drag would show whatever had been left over.
  EXPECT_TRUE(App().Find("sheet"));
  AwaitRest(App());
  Tap({"previewButton"});
  AwaitRest(App());
  App().PressBack();
  App().Step(1);
  EXPECT_TRUE(App().Find("sheet")) << "the back key leaves the preview, not the editor";
  Tap({"previewButton"});
  AwaitRest(App());
  // A sideways drag leads the eye around the model at the same height and does not end the
  // preview.
  App().LookAround({200, 0});
  App().Step(1);
  EXPECT_FALSE(App().Find("sheet"));
  EXPECT_GT(eye.Position().X, 0.5f);
  EXPECT_NEAR(eye.Position().Y, atBody.Y, 0.001f);

  App().LookAround({0, 900}, 3);
  // The eye stops at a height of 0.2, however far the drag goes on.
  EXPECT_FLOAT_EQ(eye.Position().Y, 0.2f);
  AwaitRest(App());
  App().Pinch(4, 2);
  // The pinch brings the eye to a local distance of 0.75 * 4.05, about 3.04. One step of scrolling
  // then has to take it more than 0.1 further away.
  EXPECT_NEAR(eye.LocalPosition().Z, 0.75f * 4.05f, 0.01f);
  App().TapAt({540, 1400});
  AwaitRest(App());
  Input::Current().FeedScroll({0, -1});
  App().Step(0.5);
  EXPECT_GT(eye.LocalPosition().Z, 0.75f * 4.05f + 0.1f);

  // The pause separates what went before from the two taps. At 0.2 seconds apart these count as a
  // double tap, which returns the eye to its place for the costume menu.
  App().Step(1);
  for (int tap = 0; tap < 2; ++tap) {
    App().TapAt({540, 1400});
    App().Step(0.2);
  }
  EXPECT_SOON(App(), Vector3::Distance(eye.Position(), atBody) < 0.01f);
}

TEST_F(AvatarEditorTest, ATileTellsTapsFromLongPressesAndDrags) {
  OpenEditor();
  auto* tile = App().Find<UIToggle>("item2012/control");
  int taps = 0, longTaps = 0;
  tile->OnTap = [&] { ++taps; };
  tile->OnLongTap = [&] { ++longTaps; };
  // This takes as long as the hold that opens the item's details elsewhere, but the movement makes
  // it neither a tap nor a long press.
  App().Drag("item2012", {0, 120}, 1.5);
  App().Step(1);
  EXPECT_EQ(taps + longTaps, 0);
  // However long the finger rests, it counts as one long press, and lifting it adds no tap.
  App().Drag("item2012", {}, 2.5);
  EXPECT_TRUE(longTaps == 1 && taps == 0 && tile->IsOn());
  Tap({"item2012"});
  EXPECT_EQ(taps, 1);
}

// A new user of the ID service, in front of the navigator.
class RegistrationTest : public CityAppTest {
 protected:
  RegistrationTest() {
    // The visitor has to be in place before the login button is tapped, because the login goes
    // through the browser. Waiting for the greeting ensures that each test starts with the
    // navigator on screen.
    App().Device().Browser->Visit = IdServiceVisitor(Town, "sora", "flower");
    App().Tap("loginButton");
    App().EnterBirthDate();
    App().EnterProfile("sora");
    App().Download();
    App().WaitForText("はじめまして");
  }
  void PassTheNavigator() {
    for (const char* button : {"nextTapButton", "nextTapButton", "okButton"}) App().Tap(button);
  }
  // Before there is an avatar the answer is false, so this can be asked at any stage of the
  // registration.
  static bool Wears(std::int32_t item) {
    const auto& avatar = SignedIn::Character().Avatar;
    return avatar && std::ranges::count(avatar->AvatarParts, item, &AvatarPart::MasterItemId);
  }
};

TEST_F(RegistrationTest, TheNewCharacterWearsWhatWasConfirmed) {
  App().Step(0.5);
  const auto* navigator = App().GetApp().Scenes().FindFirst<Animator>();
  EXPECT_EQ(navigator->CurrentState().Name, AnimatorName("hi01_0"));
  EXPECT_FALSE(App().CanPress("saveButton"));
  PassTheNavigator();
  App().Tap("item2012");
  // There is no way back by button once a body stands there; it is offered when none could be had,
  // as the next test shows.
  EXPECT_FALSE(App().Find("backButton"));
  App().Tap("changeCostumeMenuButton");
  App().Drag("categoryButtons", {-600, 0}, 0.5);
  AwaitRest(App());
  App().Tap("tabAllInOne");
  App().WaitForText("現在身につけられる");
  App().WaitForText("ショップやプレゼントで");

  App().Tap("saveButton");
  App().WaitForText("作成確認");
  AwaitRest(App());
  // The back key closes just the confirmation. The registration goes on, and saving can be tried
  // again.
  App().PressBack();
  EXPECT_SOON(App(), App().CanPress("saveButton") && CreateAvatarManager::Instance()->IsFirst());

  App().Tap("saveButton");
  App().Tap("okButton");
  App().Until([&] { return App().SceneName() == "MyRoom"; }, "the room");
  EXPECT_TRUE(Wears(Bob) && Wears(Shirt) && !Wears(ShortHair));
  // A first outfit must reach the city without the call that later changes use, and the event is
  // sent once although the confirmation was opened twice.
  EXPECT_EQ(Asked("/character/updateAvatar"), 0u);
  EXPECT_EQ(std::ranges::count(App().Device().Analytics->Events, "character_create",
                               &AnalyticsEvent::Name),
            1);
  EXPECT_FALSE(CreateAvatarManager::PendingRegistration());
}

TEST_F(RegistrationTest, WhoGetsNoBodyFindsAWayBack) {
  // The bodies are removed before the navigator is passed, so there is none to show afterwards.
  // This is reported once, and the back button appears.
  SelectCharacterManager::Instance()->CharacterData.clear();
  PassTheNavigator();
  App().Tap("backButton");
  App().Until([&] { return !CreateAvatarManager::IsInstance(); }, "the title");
  EXPECT_EQ(std::exchange(App().Failures, {}).size(), 1u);
}

TEST_F(RegistrationTest, TheBackKeyLeadsToATitleFromWhichItCanBeTriedAgain) {
  // The file left here names the bob. Short hair at the end therefore proves that the second
  // attempt did not start from it.
  AvatarDataLoader::SaveLocal(
      std::vector<CreateAvatarEquipItem>{{.PartsID = Bob, .MenuCategory = Slot::Hair}});
  App().PressBack();
  App().Tap("OkCancelDialog(Clone)/okButton");
  EXPECT_SOON(App(), !CreateAvatarManager::PendingRegistration());
  // The title may offer either button after the return, so the test takes the one that is there.
  App().Tap(App().Find("loginButton") ? "loginButton" : "loginToContinueButton");
  App().WaitFor("userName");
  EXPECT_EQ(App().Find<InputField>("userName")->GetText(), "sora") << "nobody types it twice";
  App().EnterProfile("sora");
  App().CreateAvatar();
  App().Until([&] { return App().SceneName() == "MyRoom"; }, "the room");
  // Though an old file lay there.
  EXPECT_TRUE(Wears(ShortHair) && Wears(Shirt));
}

}  // namespace

}  // namespace Zorvan
