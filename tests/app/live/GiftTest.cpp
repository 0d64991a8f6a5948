/*
 * Plays gifts through from the sending to the performer's answer, with several apps in one city.
 * The fixture adds master data, lets Mio and Riku arrive and waits until they see each other; Own
 * puts an item into Mio's hands, and Give sends one to Riku through the app's own client. What
 * comes of it is then read from the icons over the avatars, from Riku's badge and list, or from
 * the city's database. Sending and arriving are separate moments, so tests wait with Until before
 * they look.
 */
#include "app/api/facade/NetworkClientInventory.h"
#include "app/api/ops/gift/GiftRecords.h"
#include "app/core/MainSystem.h"
#include "app/live/flowerstand/FlowerStandPresentFlow.h"
#include "app/live/gifts/LiverGiftView.h"
#include "app/live/gifts/SentGiftEffectController.h"
#include "app/live/gifts/SideMenuGiftManagementView.h"
#include "app/live/unused/PresentPanel.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterLiverGiftController.h"
#include "app/room/items/InteriorController.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/layout/UiLayers.h"
#include "app/ui/views/ViewManager.h"
#include "app/world/interactables/kinds/InteractableSeat.h"
#include "city/content/FindRow.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"
#include "engine/render/MeshRenderer.h"
#include "engine/store/Database.h"
#include "engine/store/FileStore.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "tests/app/realtime/MeetingTest.h"
#include "tests/support/Soon.h"
#include "tour/Arrivals.h"
#include "tour/Cast.h"
#include "tour/ScreenRest.h"
#include "tour/ThingSteps.h"
#include "tour/stage/ThankForGift.h"

namespace Zorvan {

namespace {

constexpr std::int32_t BouquetDance = 7001, SouvenirPhoto = 7002, Flowers = 7003;
constexpr std::int32_t OtherFlowers = 7202, OtherStand = 6012;

// Riku performs, Mio listens.
class GiftTest : public MeetingTest {
 protected:
  // The rows go to the base's constructor, so they are in place before the body lets the first
  // visitor arrive.
  GiftTest()
      : MeetingTest([](AllMasterdata& master) {
          for (const std::int32_t item : {BouquetDance, 99, Flowers}) {
            master.MasterSocialTips.Add({.Id = item, .ItemId = item, .Cost = 50});
          }
          // Answered by the first of several emotes, which in its own sequence waits for a tap.
          for (MasterLiverGift& gift : master.MasterLiverGifts.Edit()) {
            if (gift.ItemId == BouquetDance) gift.Param1 = 1;
          }
          // Flowers of another kind.
          master.MasterMessageItemGifts.Add({.Id = 2, .ItemId = OtherStand});
          MasterLiverGift flowers = *FindRow(
              master.MasterLiverGifts, [](const auto& row) { return row.ItemId == Flowers; });
          flowers.Id = 9;
          flowers.ItemId = OtherFlowers;
          flowers.Param1 = OtherStand;
          master.MasterLiverGifts.Add(flowers);
        }) {
    // Each has to see the other before a test begins, since tests dereference Known without a
    // check.
    Mio = &Arrive();
    Riku = &Arrive({.Name = "リク", .IsPerformer = true});
    WaitToSee(*Mio, *Riku);
    WaitToSee(*Riku, *Mio);
  }

  ItemDetails Own(std::int32_t masterItemId) {
    return {.ItemId = Out.Give(*Mio, masterItemId), .MasterItemId = masterItemId};
  }
  // Each call makes a new item first, so a test can give the same kind many times. Await lasts
  // until the request is done; Riku's app may learn of it later, which is why callers go on with
  // Until.
  void Give(std::int32_t masterItemId) {
    const ItemDetails item = Own(masterItemId);
    Mio->Await([&] {
      return NetworkClientInventory::Current().SendLiverGiftAsync(Riku->CharacterId, item, nullptr,
                                                         RequestLevel::Block);
    });
  }
  // Local heights in the order of the children, and the size serves as the number of icons. Hidden
  // icons and other children of the avatar are left out.
  static std::vector<float> IconHeights(const SceneObject& giver) {
    std::vector<float> heights;
    for (const SceneObject* child : giver.Children()) {
      if (child->Name() == "GiftIcon(Clone)" && child->IsActiveSelf())
        heights.push_back(child->LocalPosition().Y);
    }
    return heights;
  }
  // The avatar as its owner's app shows it; what somebody else sees of it comes from Known or
  // WaitToSee.
  SceneObject& OwnAvatar(Visitor& visitor) { return *visitor.Player()->Owner(); }

  Visitor* Mio = nullptr;
  Visitor* Riku = nullptr;
};

TEST_F(GiftTest, AGiftShowsOverItsGiverForAllAndForItsReceiverOnceItHasArrived) {
  Visitor& kei = Arrive({.Name = "ケイ"});
  const NetworkAvatarModel& seenByKei = WaitToSee(kei, *Mio);
  const NetworkAvatarModel& seenByRiku = *Known(*Riku, *Mio);
  Give(BouquetDance);
  Mio->Until([&] { return IconHeights(OwnAvatar(*Mio)).size() == 1; }, "the giver's own view");
  kei.Until([&] { return IconHeights(*seenByKei.Owner()).size() == 1; }, "the onlooker's view");
  Riku->Until([&] { return IconHeights(*seenByRiku.Owner()).size() == 1; }, "the performer's view");
  EXPECT_NE(seenByKei.Owner()->FindChild("gift_shower(Clone)"), nullptr);
  // Long enough for icon and shower to end. Mio's steps move Kei's app on too.
  Mio->Step(8);
  EXPECT_EQ(IconHeights(OwnAvatar(*Mio)).size(), 0u);
  EXPECT_EQ(seenByKei.Owner()->FindChild("gift_shower(Clone)"), nullptr);
}

// Each one is asked for behind her back.
TEST_F(GiftTest, ARainOfGiftsTakesNoTapFromThePerformer) {
  const std::size_t asked = Asked("/gift/receivedList");
  const CityScript::Answer slow = CityScript::Late(0.5);
  for (const char* path : {"/gift/receivedList", "/character/getProfile"})
    Town().Script().Always(path, slow);
  // The first request for the list fails, the later ones come through half a second late.
  Town().Script().Once("/gift/receivedList", CityScript::Status(500));
  for (int gift = 0; gift < 4; ++gift) {
    Give(BouquetDance);
    // Ten steps of 0.15 make 1.5 seconds for each gift, so the button is tried before, during and
    // after an answer that takes 0.5.
    for (int i = 0; i < 10; ++i) {
      Riku->Step(0.15);
      EXPECT_TRUE(Riku->CanPress("EmoteButton/button"));
    }
  }
  EXPECT_GT(Asked("/gift/receivedList"), asked + 1);
}

TEST_F(GiftTest, WhatIsGivenWhileThePerformerIsCutOffCountsWhenSheIsBack) {
  Weather(*Riku).IsCut = true;
  // Without this wait the gift could still reach Riku over the old connection.
  Mio->Until([&] { return !Known(*Mio, *Riku); }, "the loss");
  Give(BouquetDance);
  Weather(*Riku).IsCut = false;
  Riku->Until([&] { return Riku->Find("LiverGiftButton/badgeText"); }, "the badge", 100);
}

// The dialog stands for the notice that the gift was sent. While it is open the icon holds back,
// and closing it lets the icon appear.
TEST_F(GiftTest, ItsGiverFirstReadsThatItWasSent) {
  Mio->In([] { OkCancelDialog::Open({.Message = "sent"}); });
  Give(BouquetDance);
  Mio->Step(1);
  EXPECT_EQ(IconHeights(OwnAvatar(*Mio)).size(), 0u);
  Mio->Tap("okButton");
  Mio->Until([&] { return IconHeights(OwnAvatar(*Mio)).size() == 1; }, "the gift");
}

// ThankForGift tells whether there was a gift to thank for: false with none, true once for either
// gift, and false again when both are done.
TEST_F(GiftTest, ThePerformersOfTheCityGiveWhatTheirGiftsPromise) {
  const NetworkAvatarModel& seen = *Known(*Mio, *Riku);
  bool hasDanced = false;
  // Riku's emote may be over when ThankForGift returns, so it is looked for after each step, and
  // through Mio's app rather than her own.
  const auto thank = [&] {
    return ThankForGift(*Riku, [&](double seconds) {
      Riku->Step(seconds);
      hasDanced |= seen.Character()->ExecuteEmoteId.Value() != LiveCharacter::NoEmote;
    });
  };
  EXPECT_FALSE(thank());
  Give(SouvenirPhoto);
  Give(BouquetDance);
  const auto badge = [&] { return Riku->Find("LiverGiftButton/badgeText"); };
  // Both gifts have to be there before the first thanks. The badge is missing until the first one
  // comes, hence the check before its text is read.
  Riku->Until([&] { return badge() && badge()->Get<Text>()->GetText() == "2"; }, "the gifts");
  // The list has come, and its shield goes.
  Riku->Step(1);
  EXPECT_TRUE(thank());
  EXPECT_TRUE(hasDanced);
  Riku->WaitUntilReady("EmoteButton/button");
  EXPECT_TRUE(thank());
  Town().Edit([&](Database& db) {
    EXPECT_EQ(
        db.Number("SELECT count(*) FROM items WHERE character_id = ? AND master_item_id = 7012",
                  Mio->CharacterId),
        1)
        << "her photo";
  });
  Riku->WaitUntilReady("EmoteButton/button");
  EXPECT_FALSE(thank()) << "once";
}

TEST_F(GiftTest, TheListOfGiftsHoldsNobodyBackWhenNothingCanBeRemembered) {
  Give(BouquetDance);
  // A folder in the file's place refuses it, as a full disk does.
  Riku->In([] { Platform::Current().Data().CreateFolder("Data/received_gift_data.qv/full"); });
  Riku->Tap("LiverGiftButton/button");
  Riku->Step(3);
  Riku->GoTo(OtherPlace);
  EXPECT_EQ(AreaOf(*Riku), OtherPlace);
  // Takes the expected failures off Riku's list; if there were none, the folder was not in the
  // way.
  EXPECT_FALSE(std::exchange(Riku->Failures, {}).empty()) << "else this tries nothing";
}

// The liar announces gifts under ids that are still to come, then again after Mio has given one.
// The first round must not make Riku's app take the real gift for an old one, the second must not
// put an icon over the liar.
TEST_F(GiftTest, NobodyHidesAGiftOrTakesTheCredit) {
  Visitor& liar = Arrive({.Name = "うそつき"});
  const auto showsAt = [&](Visitor& watcher, Visitor& giver) {
    return IconHeights(*WaitToSee(watcher, giver).Owner()).size();
  };
  const std::size_t asked = Asked("/gift/receivedList");
  const auto claim = [&](std::int64_t id) {
    liar.In([&] {
      Known(liar, liar)->RPC_GiftSent(Known(liar, *Riku)->userIdValue(), BouquetDance, id);
    });
  };
  // The ids count up, so the next ones are known.
  for (std::int64_t id = 1; id < 5; ++id) claim(id);
  liar.Step(3);
  EXPECT_EQ(Asked("/gift/receivedList"), asked);
  Give(BouquetDance);
  for (std::int64_t id = 1; id < 5; ++id) claim(id);
  Riku->Until([&] { return showsAt(*Riku, *Mio) == 1; }, "the performer's view", 5);
  for (Visitor* watcher : {Mio, Riku}) EXPECT_EQ(showsAt(*watcher, liar), 0u);
}

TEST_F(GiftTest, IconsPileUpAndTheOldestGoesFirst) {
  SceneObject& avatar = OwnAvatar(*Mio);
  const auto* gift = MasterDataManager::Current().LiverGift->TryGetRecordByItemId(BouquetDance);
  for (int i = 0; i < 6; ++i) {
    SentGiftEffectController::Show(avatar, *gift);
    Mio->Step(0.2);
  }
  Mio->Step(1);
  const std::vector<float> heights = IconHeights(avatar);
  // Six were shown and five remain: the first has gone and the others have moved down, to 2.1,
  // 2.65, 3.2, 3.75 and 4.3.
  ASSERT_EQ(heights.size(), 5u);
  for (int i = 0; i < 5; ++i) EXPECT_NEAR(heights[i], 2.1f + 0.55f * i, 0.01f);

  // No step between them, so nothing can end meanwhile. The limit of 60 counts all children of the
  // avatar, so leftover effects count too.
  for (int i = 0; i < 500; ++i) SentGiftEffectController::Show(avatar, *gift);
  Mio->Step(1);
  EXPECT_LT(avatar.Children().size(), 60u) << "nobody can bury the others in gifts";
}

// Goes the whole way: badge, list, emote, question, and a list in which the gift is done. Mio's
// app watches whom Riku turns to, which is set with the emote and emptied when she confirms.
TEST_F(GiftTest, ThePerformerAnswersWithAnEmote) {
  Give(BouquetDance);
  Riku->Until([&] { return Riku->Find("LiverGiftButton/badgeText"); }, "the badge");
  Riku->Tap("LiverGiftButton/button");
  Riku->Tap("LiverGiftScrollItem(Clone)/button");
  Riku->Tap("emotePlayButton");
  // Everybody sees whom she thanks.
  const NetworkAvatarModel& seen = *Known(*Mio, *Riku);
  Mio->Until([&] { return seen.focusCharacterIdValue() == Mio->CharacterId; }, "the thanks");
  Riku->WaitForText("対応を完了しますか");
  Riku->Tap("okButton");
  Mio->Until([&] { return seen.focusCharacterIdValue().empty(); }, "the end");
  Riku->WaitUntilGone("LiverGiftView(Clone)");
  EXPECT_FALSE(Riku->Find("LiverGiftButton/badgeText")) << "nothing is new any more";
  Riku->Tap("LiverGiftButton/button");
  Riku->Until([&] { return Riku->Find("LiverGiftScrollItem(Clone)"); }, "the gift");
  EXPECT_FALSE(Riku->CanPress("LiverGiftScrollItem(Clone)/button"));
  Riku->Tap("LiverGiftView(Clone)/backButton");
  Riku->WaitUntilGone("LiverGiftView(Clone)");
  // WalkTo fails if she cannot get there, so this shows that she is free to move after the dance.
  Riku->WalkTo(Riku->Player()->Owner()->Position() + Vector3{0, 0, 1});
}

// Hardly anything can be danced on one, and the giver would get nothing.
TEST_F(GiftTest, APerformerOnABenchGetsUpToDance) {
  Give(BouquetDance);
  Riku->GoTo(Plaza);
  // She sits when the list opens; the emote starting at all means that she got up for it.
  Use(*Riku, Nearest<InteractableSeat>(*Riku));
  Riku->Tap("LiverGiftButton/button");
  Riku->Tap("LiverGiftScrollItem(Clone)/button");
  Riku->Tap("emotePlayButton");
  const auto& performer = *Known(*Riku, *Riku)->Character();
  EXPECT_SOON(*Riku, performer.ExecuteEmoteId.Value() != LiveCharacter::NoEmote);
}

TEST_F(GiftTest, OnAScreenThatLiesTheGiftsLeaveTheControlsFree) {
  const auto isFree = [&](const char* control) {
    return !RectTransform::Of(Riku->Find("slideAnimation"))
                ->WorldRect()
                .Overlaps(RectTransform::Of(Riku->Find(control))->WorldRect());
  };
  Riku->Tap("LiverGiftButton/button");
  // The list slides, so it is measured once it rests, here and after the turn.
  AwaitRest(*Riku);
  Turn(*Riku);
  AwaitRest(*Riku);
  for (const char* control : {"EmoteButton/button", "LiverGiftButton/button"})
    EXPECT_TRUE(isFree(control)) << control;
  Riku->Tap("LiverGiftView(Clone)/backButton");
  Riku->WaitUntilGone("LiverGiftView(Clone)");
  // The first list was open during the turn; this one is opened on the lying screen and has to
  // find its place anew.
  Riku->Tap("LiverGiftButton/button");
  Riku->WaitUntilReady("LiverGiftView(Clone)/backButton");
  EXPECT_TRUE(isFree("EmoteButton/button"));
}

TEST_F(GiftTest, AGiftThatComesWhileTheListIsOpenIsShownAsNew) {
  const auto rows = [&] {
    return Riku->Find<LoopList<LiverGiftScrollItem>>("giftScrollView")->Rows();
  };
  Riku->Tap("LiverGiftButton/button");
  Riku->WaitForText("もらったギフトはありません。");
  Give(BouquetDance);
  Riku->Until([&] { return rows().size() == 1; }, "the gift");
  EXPECT_TRUE(rows()[0].IsNew);
  Riku->Tap("LiverGiftView(Clone)/backButton");
  Riku->Step(1);
  EXPECT_FALSE(Riku->Find("LiverGiftButton/badgeText")) << "she has seen it";
}

TEST_F(GiftTest, ATapWhileTheListStillGoesOpensItAgain) {
  Riku->Tap("LiverGiftButton/button");
  Riku->Tap("LiverGiftView(Clone)/backButton");
  // A Ref turns false when its object is destroyed, so it tells the old list from the new one of
  // the same name.
  const Ref<SceneObject> leaving = Riku->Find("LiverGiftView(Clone)");
  Riku->Until([&] { return Riku->CanPress("LiverGiftButton/button"); }, "the button");
  // Were the old list gone already, the press below would be an ordinary opening.
  ASSERT_TRUE(leaving);
  Riku->Press("LiverGiftButton/button");
  // First the old one goes; otherwise its back button could be taken for that of the new list.
  Riku->Until([&] { return !leaving; }, "the end of the list");
  Riku->WaitUntilReady("LiverGiftView(Clone)/backButton");
}

TEST_F(GiftTest, TheListOpensOnARoofToo) {
  constexpr std::int32_t Roof = 10401;
  Give(BouquetDance);
  Riku->GoTo(Roof);
  Riku->Tap("LiverGiftButton/button");
  Riku->WaitUntilReady("LiverGiftScrollItem(Clone)/button");
  Riku->PressBack();
  Riku->WaitUntilGone("LiverGiftView(Clone)");
  EXPECT_TRUE(Riku->CanPress("LiverGiftButton/button"));
}

TEST_F(GiftTest, APhotoGiftLeadsFromTheListToTheAlbum) {
  Give(SouvenirPhoto);
  Riku->Tap("LiverGiftButton/button");
  Riku->Tap("LiverGiftScrollItem(Clone)/button");
  Riku->WaitUntilReady("CameraView(Clone)/backButton");
  EXPECT_FALSE(Riku->Find("LiverGiftView(Clone)"));
  // She has none yet.
  Riku->WaitForText("カメラで撮ると、ここに並びます");
  Riku->Tap("CameraView(Clone)/backButton");
  Riku->WaitUntilReady("LiverGiftButton/button");
}

TEST_F(GiftTest, BackLeadsFromTheExplanationToTheGifts) {
  Give(SouvenirPhoto);
  Riku->In([] {
    MainSystem::Instance()->ViewManager->ChangeViewAsync<SideMenuGiftManagementView>().Forget();
  });
  Riku->Tap("infoButton");
  AwaitRest(*Riku);
  // The first step back closes the explanation alone, and the gifts below it can be used again.
  Riku->PressBack();
  Riku->WaitUntilGone("blockButton");
  Riku->WaitUntilReady("infoButton");
}

// Nobody would get the photo.
TEST_F(GiftTest, GiftsOfSomebodyWhoLeftStayAndTheDanceCanStillBeDone) {
  Give(SouvenirPhoto);
  // Sets the two gifts apart in time, so that their order in the list is certain: the later dance
  // first, the photo second.
  Riku->Step(0.1);
  Give(BouquetDance);
  Town().Edit([&](Database& db) {
    db.Run("DELETE FROM accounts WHERE character_id = ?", Mio->CharacterId);
  });
  Riku->Tap("LiverGiftButton/button");
  Riku->WaitForText("退会済み");
  std::vector<bool> usable;
  for (const Button* gift : Riku->Find("giftScrollView")->AllInChildren<Button>())
    usable.push_back(gift->IsInteractable());
  EXPECT_EQ(usable, (std::vector{true, false}));
}

TEST_F(GiftTest, AFlowerStandCarriesTheGiversWords) {
  const ItemDetails item = Own(Flowers);
  // In hands the task back while it is still running, so the test can work the dialogs that the
  // flow waits for.
  const auto sending = Mio->In([&] {
    return FlowerStandPresentFlow::SendFlowerStandAsync(Riku->CharacterId, item);
  });
  Mio->WaitUntilReady("inputField");
  EXPECT_TRUE(Mio->Find<InputField>("inputField")->IsEditing()) << "one can type at once";
  Mio->Type("inputField", "おめでとう！");
  Mio->Tap("decideButton");
  Mio->Tap("FlowerStandMessageLayoutDialog(Clone)/plusButton");
  Mio->Tap("FlowerStandMessageLayoutDialog(Clone)/alignRightToggle");
  // Back leads to the words, which are still there.
  Mio->Tap("FlowerStandMessageLayoutDialog(Clone)/backButton");
  Mio->WaitUntilReady("FlowerStandMessageInputDialog(Clone)/decideButton");
  Mio->Tap("FlowerStandMessageInputDialog(Clone)/decideButton");
  Mio->WaitUntilReady("FlowerStandMessageLayoutDialog(Clone)/decideButton");
  // The size after the one tap on plus; it has lasted through the way back to the words.
  EXPECT_EQ(Mio->TextOf("textSizeText"), "51");
  Mio->Tap("FlowerStandMessageLayoutDialog(Clone)/decideButton");
  Mio->Tap("FlowerStandMessageConfirmDialog(Clone)/decideButton");
  Mio->Until([&] { return !sending.IsPending(); }, "the end of it");
  EXPECT_TRUE(sending.Result());

  Town().Edit([&](Database& db) {
    const auto stand = db.First("SELECT gift_info FROM items WHERE character_id = ? AND "
                                "gift_info NOT NULL",
                                Riku->CharacterId);
    // ASSERT_TRUE leaves this lambda alone, which is enough to keep the next line from reading a
    // missing row.
    ASSERT_TRUE(stand);
    EXPECT_NE(stand->Text("gift_info").find("おめでとう！"), std::string::npos);
  });
}

TEST_F(GiftTest, EachKindOfFlowersArrivesAsItsOwnStand) {
  const ItemDetails item = Own(OtherFlowers);
  // Sent without the dialogs, as the point is the item: 7202 is sent, and its Param1 makes 6012
  // arrive.
  Mio->Await([&] {
    return NetworkClientInventory::Current().SendLiverGiftAsync(
        Riku->CharacterId, item, GiftMessageInfo{.Text = "祝"}, RequestLevel::Block);
  });
  Town().Edit([&](Database& db) {
    EXPECT_EQ(db.Number("SELECT master_item_id FROM items WHERE character_id = ? AND "
                        "gift_info NOT NULL",
                        Riku->CharacterId),
              OtherStand);
  });
}

TEST_F(GiftTest, NothingMoreIsAskedAfterAllDialogsWereClosed) {
  const ItemDetails item = Own(Flowers);
  const auto sending = Mio->In([&] {
    return FlowerStandPresentFlow::SendFlowerStandAsync(Riku->CharacterId, item);
  });
  Mio->Tap("FlowerStandMessageInputDialog(Clone)/decideButton");
  Mio->WaitUntilReady("FlowerStandMessageLayoutDialog(Clone)/decideButton");
  // Back would lead from the layout to the words, so the flow must tell a dialog closed by this
  // call from one closed by back, and end.
  Mio->In([] { MainSystem::Instance()->Dialog->CloseDialogAll(); });
  Mio->Step(1);
  EXPECT_FALSE(sending.IsPending());
  EXPECT_FALSE(Mio->Find("FlowerStandMessageInputDialog(Clone)"));
}

TEST_F(GiftTest, ThePanelOfTipsAsksOnlyWhileItIsOpen) {
  const Ref<PresentPanel> panel = Template::Instantiate<PresentPanel>(
      Canvas::Create("Tips", UiLayers::Dialogs - 1, nullptr)->Owner());
  Mio->Step(1);
  const auto rows = panel->Owner()->AllInChildren<PresentScrollItem>();
  // The fixture adds three tips, yet two rows are expected, the second of them with an empty name.
  ASSERT_EQ(rows.size(), 2u);
  EXPECT_EQ(rows[1]->Row()->ItemName, "");
  const auto tap = [&] { rows[0]->GetInChildren<Button>()->Click(); };
  tap();
  EXPECT_FALSE(Mio->IsTextShown("エルを消費して"));
  panel->Owner()->GetInChildren<SlidePanel>()->Open();
  tap();
  Mio->WaitForText("エルを消費して");
  Mio->Tap("okButton");
  EXPECT_EQ(panel->SelectData().Id, BouquetDance);
  Mio->Step(1);
}

TEST_F(GiftTest, TheWordsAreOnTheBoardInARoom) {
  SceneObject* stand = SceneObject::Create("stand");
  auto* board = SceneObject::Create("MessageBoard", stand)->Add<MeshRenderer>(
      Mesh::Quad(), Material::Create("Unlit"));
  InteriorItemData data;
  data.GiftedItemInfo = GiftedItemInfo{.MessageInfo = GiftMessageInfo{.Text = "祝", .FontSize = 90}};
  // The board is not passed in, so the controller has to find it under the stand by itself.
  stand->Add<InteriorController>()->Initialize(7013, "stand", MasterInterior(), data);
  const std::shared_ptr<Texture> picture = board->OwnMaterial()->MainTexture();
  ASSERT_TRUE(picture);
  EXPECT_GT(picture->Height(), picture->Width());
}

}  // namespace

}  // namespace Zorvan
