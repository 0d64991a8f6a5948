/*
 * Collects the stamps of a lantern walk and follows what they bring: the falling stamp, the
 * rewards at two and three stamps, and the card in the item box. Stamp asks the city first and
 * then opens the receiving view, whose task stays pending until the view is left. A test takes the
 * reward, if one comes, and then calls Leave. OpenCard needs an earlier stamp, because the first
 * one brings the card. The last test uses no fixture and taps a real lantern in its own outing.
 */
#include "app/api/facade/NetworkClientItem.h"
#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/ops/item/StampCard.h"
#include "app/core/MainSystem.h"
#include "app/economy/itembox/GetItemView.h"
#include "app/economy/rewards/StampCardReceiveView.h"
#include "app/economy/rewards/StampCardView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterItemController.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/views/ViewManager.h"
#include "app/user/SignedIn.h"
#include "engine/input/Input.h"
#include "engine/ui/CanvasGroup.h"
#include "tests/app/economy/rewards/RewardsTest.h"
#include "tests/support/Soon.h"
#include "tour/NpcSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

class StampCardTest : public RewardsTest {
 protected:
  // Whoever gives the stamps stands here too, though out of sight.
  StampCardTest()
      : RewardsTest([](AllMasterdata& master) {
          // The base gets this edit before anybody arrives. It moves the lantern people into the
          // test's place, where the stamps are asked for, and a Rate of 0 keeps them from showing.
          for (MasterNpc& npc : master.MasterNpcs.Edit()) {
            if (!npc.NpcAiGroupId.View().starts_with("lantern_")) continue;
            npc.AreaId = TestPlace;
            npc.Rate = 0;
          }
        }) {}

  // As the city's people do.
  Task<> Stamp(int page) {
    // The answer is awaited but the view is not, so a test can look at the stamp while it still
    // falls.
    const auto response = Me.Await([page] {
      return NetworkClientNpc::Current().RequestStampCardReceiveAsync(LanternWalk, page);
    });
    return Me.In([&] { return StampCardReceiveView::ShowAsync(response); });
  }
  // Works once the view lets go, and after the reward has been taken if there is one: the task
  // must have ended when the screen rests.
  void Leave(const Task<>& stamp) {
    Use("StampCardReceiveView(Clone)/backButton");
    EXPECT_FALSE(stamp.IsPending());
    EXPECT_FALSE(MainSystem::Instance()->ViewManager->HasAdditiveView());
  }
  void TakeReward() {
    Me.WaitFor("itemNameText");
    Me.Tap("GetItemView(Clone)/okButton");
  }
  // Counts places from 0, while Stamp counts pages from 1: Stamp(2) is seen at Marks(1). The view
  // has to be open; a place beyond the last page gives false.
  bool Marks(int place) {
    int index = 0;
    for (auto* page : Me.Find("StampCardReceiveView(Clone)/contentRoot")
                          ->AllInChildren<StampCardPageController>(true)) {
      if (index++ == place) return page->Owner()->FindDescendant("receivedMark")->IsActive();
    }
    return false;
  }

  // The card that the first stamp has brought.
  void OpenCard() {
    // The inventory is fetched first, since the card's own id is read from the app's copy of it.
    Me.Await([] { return NetworkClientItem::Current().RequestItemInventory(); });
    Me.Await([] {
      const auto copies = SignedIn::Character().ItemInventory.GetItemDetailsByMasterItemId(7203);
      return StampCardView::OpenAsync(copies.at(0)->ItemId);
    });
    AwaitRest(Me);
  }
  // Keys reach the world under a screen that covers all of it, too.
  bool KeysMoveMe() {
    // Holds the key for a second and lets it go before measuring. The 0.1 leaves room for a small
    // drift that is no walking.
    const Vector3 from = Me.Position();
    Input::Current().FeedKey(Key::W, true);
    Me.Step(1);
    Input::Current().FeedKey(Key::W, false);
    return Vector3::Distance(from, Me.Position()) > 0.1f;
  }

  static constexpr int LanternWalk = 1;
};

TEST_F(StampCardTest, AStampFallsAndOnlyThenLetsGo) {
  const Task<> stamp = Stamp(2);
  Me.Step(0.5);
  EXPECT_FALSE(Marks(1));
  // Pressed while the stamp falls, back must not close the view: the task is still pending half a
  // second later.
  Me.PressBack();
  Me.Step(0.5);
  EXPECT_TRUE(stamp.IsPending());
  EXPECT_SOON(Me, Marks(1));
  EXPECT_FALSE(Marks(0));
  Leave(stamp);

  const Task<> again = Stamp(2);
  Me.Step(0.5);
  // A stamp that one already has doesn't fall again: its mark is there after the same half second
  // in which it was still absent the first time.
  EXPECT_TRUE(Marks(1));
  EXPECT_EQ(Me.TextOf("messageText"), "このスタンプはもう持っています。");
  Leave(again);
}

TEST_F(StampCardTest, AFullCardBringsItsRewardsOnce) {
  Leave(Stamp(1));
  const Task<> second = Stamp(2);
  Me.WaitFor("itemNameText");
  // The second stamp brings two star fragments, the third a badge, which shows a message instead
  // of an amount.
  EXPECT_EQ(Me.TextOf("itemNameText"), "星のかけら\n×2");
  TakeReward();
  Leave(second);
  const Task<> last = Stamp(3);
  // A badge is not in the item box.
  Me.WaitFor("GetItemView(Clone)/messageText");
  EXPECT_EQ(Me.TextOf("GetItemView(Clone)/messageText"),
            "灯りめぐりのしるし。プロフィールにつけられます。");
  TakeReward();
  EXPECT_EQ(Me.TextOf("messageText"), "スタンプがぜんぶそろいました！");
  Leave(last);
  // Stamped once more, the last page can be left at once, with no reward to take in between.
  Leave(Stamp(3));
}

TEST_F(StampCardTest, TheKeyThatTouchesALanternAlsoGoesOn) {
  Leave(Stamp(1));
  const Task<> second = Stamp(2);
  Me.WaitFor("itemNameText");
  // Five presses are the limit, so a key without effect fails the check below instead of hanging
  // the test.
  for (int i = 0; i < 5 && second.IsPending(); ++i) {
    Input::Current().FeedKey(Key::E, true);
    Me.Step();
    Input::Current().FeedKey(Key::E, false);
    Me.Step(1);
  }
  EXPECT_FALSE(second.IsPending());
}

TEST_F(StampCardTest, TheCardIsLeafedThrough) {
  Leave(Stamp(1));
  OpenCard();
  EXPECT_EQ(Me.TextOf("progressText"), "1/3");
  // The first of two pages has no way back, and the second neither the progress nor a way on.
  EXPECT_FALSE(Me.Find("prevPageButton"));
  Use("nextPageButton");
  EXPECT_FALSE(Me.Find("progressText"));
  EXPECT_FALSE(Me.Find("nextPageButton"));
  Use("prevPageButton");
  EXPECT_EQ(Me.TextOf("progressText"), "1/3");

  Use("rewardInfoButton");
  // With one stamp on the card, the reward shown is the one for two stamps.
  EXPECT_EQ(Me.TextOf("StampCardRewardGroupController(Clone)/titleText"), "スタンプ2個");
  Back();
  Use("detailInfoButton");
  Use("TextPopupView(Clone)/closeButton");
  Use("backButton");
  EXPECT_FALSE(Me.Find("StampCardView(Clone)"));
}

TEST_F(StampCardTest, KeysWalkNobodyBehindACardOrWhatItBrings) {
  Leave(Stamp(1));
  OpenCard();
  EXPECT_FALSE(KeysMoveMe());
  Use("backButton");
  // Shown after the card has closed, so the second check is about the gift alone. W moves the
  // visitor again once both are gone.
  const Task<> gift = Me.In([] {
    return GetItemView::ShowAsync(
        {{.MasterItemData = MasterDataManager::Current().Item->GetRecord(StarFragment)}});
  });
  AwaitRest(Me);
  EXPECT_FALSE(KeysMoveMe());
  TakeReward();
  AwaitRest(Me);
  EXPECT_TRUE(KeysMoveMe());
}

// Without a failure, which the end of the test would tell.
TEST_F(StampCardTest, AStampCanBeLeftWhileItFalls) {
  const Task<> stamp = Stamp(2);
  Me.Step(0.5);
  // Another screen takes over in the middle of the fall. The task must end by itself then, or
  // whoever waits for it would wait on.
  SharedScreen<ItemBoxParam>::Open();
  Me.WaitUntilReady("ItemBoxView(Clone)/backButton");
  EXPECT_FALSE(stamp.IsPending());
}

// The machine that takes its fragments stands beside the lantern.
TEST(StampRewardTest, WhatAStampBringsCanBeTradedInAtOnce) {
  constexpr int riverside = 10201, lantern = 8, starFragment = 7201;
  Outing out;
  Visitor& mio = out.Arrive(riverside);
  out.Town().Edit([&](Database& db) {
    // Page 1 is already stamped, so the lantern gives the second stamp, the one that brings two
    // fragments.
    db.Run("INSERT INTO stamps (character_id, page_id) VALUES (?, 1)", mio.CharacterId);
  });
  TapNpc(mio, lantern);
  mio.Tap("GetItemView(Clone)/okButton");
  // Counted right after the button, without asking for the inventory: the app must know of the
  // fragments by then.
  EXPECT_EQ(ExchangeCosts::CountOwned(starFragment), 2);
  // The fixtures aren't used here, so the test ends the outing itself and checks that nothing was
  // reported.
  EXPECT_EQ(out.End(), std::vector<std::string>());
}

}  // namespace

}  // namespace Zorvan
