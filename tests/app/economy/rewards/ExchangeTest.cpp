/*
 * Trades star fragments for other things at a counter and checks that a trade happens once and
 * costs what it should. Fragments are given before the counter opens; then an offer is chosen and
 * traded, and both the list and the counts must follow. Several tests delay, lose or refuse the
 * answer, or change the city's table in between, and then count in the city what was really
 * traded.
 */
#include "app/api/facade/NetworkClientNpc.h"
#include "app/core/SceneTransitionManager.h"
#include "app/economy/rewards/ExchangeItemDialog.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterExchangeController.h"
#include "app/ui/dialogs/DialogManager.h"
#include "tests/app/economy/rewards/RewardsTest.h"
#include "tests/support/BlindTap.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

class ExchangeTest : public RewardsTest {
 protected:
  // The offers are requested first and passed to the dialog. Its task is kept, not awaited,
  // because it ends only when the visitor closes the counter.
  void OpenCounter() {
    const auto lineups =
        Me.Await([] { return NetworkClientNpc::Current().RequestExchangeList(Counter); });
    _visit = Me.In([&] {
      return ExchangeItemDialog::OpenAsync({.ExchangeId = Counter, .ExchangeLineUpList = lineups});
    });
    AwaitRest(Me);
  }
  const std::vector<ExchangeScrollData>& Offers() {
    return Me.Find<LoopList<ExchangeScrollItem>>("exchangeList")->Rows();
  }
  // Looks the offer up by its item, since a trade can move it to another place in the list.
  void Choose(std::int32_t item) {
    const auto& offers = Offers();
    const auto offer = std::ranges::find(
        offers, item, [](const ExchangeScrollData& data) { return data.MasterData->ItemId; });
    // A failed ASSERT leaves this method alone, not the test that called it.
    ASSERT_NE(offer, offers.end());
    Me.Press(Me.Find<LoopList<ExchangeScrollItem>>("exchangeList")
                 ->ItemOf(static_cast<int>(offer - offers.begin()))
                 ->Owner());
    AwaitRest(Me);
  }

  static constexpr std::int32_t Counter = 1;
  Task<ExchangeItemDialog::Result> _visit;
};

TEST_F(ExchangeTest, ATradeTakesWhatItCostsAndNoMore) {
  Give(StarFragment, 3);
  OpenCounter();
  const int candies = Count(Candy);
  // The first offer costs three fragments. It can be had now, but no longer after a candy has
  // taken one and left two.
  EXPECT_TRUE(Offers()[0].Exchangeble);
  const MasterExchange& counter = *MasterDataManager::Current().Exchange->GetRecordById(Counter);
  const auto lineups = MasterExchangeExtensions::Lineups(counter).ToList();
  for (const ExchangeScrollData& offer : Offers())
    EXPECT_EQ(std::ranges::count(lineups, offer.MasterData), 1);
  Choose(Candy);
  Use("createButton");
  // Going back must close the result just as its OK button does.
  Me.PressBack();
  Me.WaitUntilGone("GenerateItemOkDialog(Clone)");
  EXPECT_EQ(Count(StarFragment), 2);
  EXPECT_EQ(Count(Candy), candies + 1);
  // The list follows: the first offer can't be had for two of them.
  EXPECT_FALSE(Offers()[0].Exchangeble);
  Choose(Offers()[0].MasterData->ItemId);
  EXPECT_FALSE(Me.CanPress("createButton"));
  Back();
  Use("closeBtn");
  EXPECT_FALSE(_visit.IsPending());
}

TEST_F(ExchangeTest, WhoIsSentAwayMeanwhileHasWhatWasTraded) {
  Give(StarFragment, 1);
  OpenCounter();
  const int candies = Count(Candy);
  Choose(Candy);
  Town().Script().Once("/npc/exchangeTrade", CityScript::Late(2));
  Me.Tap("createButton");
  // The visitor is sent to another scene only once the request is out. The result then has to
  // appear after the arrival there.
  Me.Until([&] { return Asked("/npc/exchangeTrade") == 1; }, "the trade to be on its way");
  Me.In([] {
    MainSystem::Instance()->SceneTransition->GoTo("MyRoom", nullptr, {.IsForced = true});
  });
  Me.WaitForArrival();
  Me.WaitFor("GenerateItemOkDialog(Clone)");
  EXPECT_EQ(Count(StarFragment), 0);
  EXPECT_EQ(Count(Candy), candies + 1);
}

TEST_F(ExchangeTest, WhatIsUsedUpSinksToTheEndAndIsRefused) {
  // Six fragments pay for the first offer twice. The second refusal therefore comes from its
  // limit, not from a lack of fragments, and three must be left.
  Give(StarFragment, 6);
  OpenCounter();
  const std::int32_t once = Offers()[0].MasterData->ItemId;
  Choose(once);
  Use("createButton");
  Use("okButton");
  EXPECT_EQ(Offers().back().MasterData->ItemId, once);
  // It can still be asked for, and the city says no.
  Choose(once);
  Use("createButton");
  EXPECT_EQ(Count(StarFragment), 3);
  Use("okButton");
  EXPECT_TRUE(Me.CanPress("createButton"));
}

TEST_F(ExchangeTest, AfterARefusalTheCounterTakesThePiecesThatAreLeft) {
  Give(StarFragment, 2);
  OpenCounter();
  Choose(Candy);
  const int candies = Count(Candy);
  // Removes one of the two fragments behind the app's back. The first try is refused, the next has
  // to pay with the one that is left: 2 - 1 - 1 = 0.
  Town().Edit([](Database& db) {
    db.Run("DELETE FROM items WHERE rowid = (SELECT min(rowid) FROM items "
           "WHERE master_item_id = 7201)");
  });
  Use("createButton");
  Use("okButton");
  Use("createButton");
  EXPECT_EQ(Count(Candy), candies + 1);
  EXPECT_EQ(Count(StarFragment), 0);
}

TEST_F(ExchangeTest, WhileOneTradeIsAskedForNothingElseIs) {
  Give(StarFragment, 6);
  OpenCounter();
  Town().Script().Once("/npc/exchangeTrade", CityScript::Late(2));
  Choose(Candy);
  // Three taps 0.4 apart take 1.2, less than the delay of 2, so they and the step back all fall
  // into the wait for the one trade.
  for (const char* button : {"createButton", "createButton", "cancelButton"}) {
    BlindTap(Me, button);
    Me.Step(0.4);
  }
  Me.PressBack();
  Me.WaitFor("GenerateItemOkDialog(Clone)");
  EXPECT_EQ(CountInTheCity("SELECT count(*) FROM trades"), 1);
}

TEST_F(ExchangeTest, ALostAnswerNeitherLosesNorDoublesATrade) {
  Give(StarFragment, 6);
  OpenCounter();
  Town().Script().Once("/npc/exchangeTrade", CityScript::Lost());
  // After the lost answer the reload fails too. One trade is stored and five of six fragments
  // remain, so the repeated request has cost nothing more.
  Town().Script().Once("/item/inventory", CityScript::Status(500));
  Choose(Candy);
  Me.Press("createButton");
  Me.Until([&] { return Me.Find("GenerateItemOkDialog(Clone)"); }, "the thing", 200);
  EXPECT_EQ(CountInTheCity("SELECT count(*) FROM trades"), 1);
  EXPECT_EQ(CountInTheCity("SELECT count(*) FROM items WHERE master_item_id = 7201"), 5);
}

}  // namespace

}  // namespace Zorvan
